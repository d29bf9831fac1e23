// A content server for tests: offers bundles made of texts, and can be told to fail.
#pragma once
#include <algorithm>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "assets/AssetBundleInfoList.h"
#include "assets/AssetBundleManager.h"
#include "engine/data/MessagePack.h"
#include "engine/link/Codecs.h"
#include "engine/link/HttpServer.h"
#include "tests/support/Content.h"

class ContentServer {
public:
    using Script = std::function<void(HttpServer::Answer&)>;

    // Offers a bundle. Clients notice changes at their next InitDefaultSettings(true).
    void Serve(const std::string& name, const Texts& files) {
        const std::lock_guard lock(mutex_);
        std::string& bytes = files_[name + ".engine3d"];
        bytes = Packed(name + ".engine3d", files);
        catalogue_.assetbundles[name + ".engine3d"] = {Codecs::ToHex(Codecs::Md5(bytes)), name + ".engine3d", int64_t(bytes.size())};
        files_["catalogue"] = MessagePack::Write(catalogue_);
    }
    void Withdraw(const std::string& name) {
        const std::lock_guard lock(mutex_);
        catalogue_.assetbundles.Remove(name + ".engine3d");
        files_["catalogue"] = MessagePack::Write(catalogue_);
    }
    // Replaces the normal answer for a file; an empty script restores it.
    void Answer(const std::string& file, Script script) {
        const std::lock_guard lock(mutex_);
        scripts_[file] = std::move(script);
    }
    void Answer(const std::string& file, int status, std::string body = {}) {
        Answer(file, [=](HttpServer::Answer& answer) { answer.Send(status, body); });
    }
    // The requests since the last call: "GET catalogue, GET a.engine3d".
    std::string Asked() {
        const std::lock_guard lock(mutex_);
        return std::exchange(asked_, {});
    }
    // Makes the client load from this server.
    void Use() {
        AssetBundles::AssetBundleManager::SetSourceAssetBundleURL(server_.Address());
        AssetBundles::AssetBundleManager::SetAssetsInfoName("catalogue");
    }

private:
    void Handle(const HttpServer::Request& request, HttpServer::Answer& answer) {
        std::unique_lock lock(mutex_);
        const std::string name = request.path.substr(1);
        asked_ += (asked_.empty() ? "" : ", ") + request.method + " " + name;
        if (const Script script = scripts_[name]) {
            lock.unlock();
            return script(answer);
        }
        const auto file = files_.find(name);
        if (file == files_.end()) return;
        const std::string bytes = file->second, tag = "\"" + Codecs::ToHex(Codecs::Md5(bytes)) + "\"";
        lock.unlock();
        answer.headers.Add("ETag", tag);
        if (request.headers.Get("If-None-Match") == tag) answer.Send(304);
        else answer.Send(200, bytes);
    }

    std::mutex mutex_;
    std::map<std::string, std::string> files_;
    std::map<std::string, Script> scripts_;
    AssetBundles::AssetBundleInfoList catalogue_;
    std::string asked_;
    HttpServer server_{[this](const auto& request, auto& answer) { Handle(request, answer); }};
};
