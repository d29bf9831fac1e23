// Turns plain texts into stored tables, which are built in or offered for download.
#pragma once
#include <gtest/gtest.h>

#include "engine/core/SceneObject.h"
#include "frame/data/TableCipher.h"
#include "frame/data/TextManager.h"
#include "tests/support/ContentTest.h"

// Tables reach a test in two ways: BuildIn makes one the built-in content, and Serve puts one on
// the test server, for a routine started through Run.
struct TableTest : ContentTest {
    // Takes the built-in content away, so that the next test can't read this one's tables.
    void TearDown() override {
        ContentTest::TearDown();
        AssetStore::SetBuiltIn(nullptr);
    }

    static void BuildIn(const std::string& path, std::string_view plain) { UseContent({{path, Ovra::TableCipher::Encrypt(plain)}}); }
    // Serves the files just as they are, so a test can also offer unencrypted ones or several in
    // one bundle.
    void Serve(const std::string& name, const Texts& files) { server.Serve(name, files); }
    void Serve(const std::string& name, std::string_view plain) { Serve(name, {{name, Ovra::TableCipher::Encrypt(plain)}}); }

    template <class T> static T* Make() { return SceneObject::Create("manager")->Add<T>(); }
    // Runs a routine with the files that the server offers now.
    static void Run(Routine routine) {
        ContentTest::Run(AssetBundles::AssetBundleManager::InitDefaultSettings(true));
        ContentTest::Run(std::move(routine));
        AssetBundles::AssetBundleManager::UnloadAssetBundleTag(AssetBundles::AssetBundleTag::Downloader);
    }

    // The table is built in first, because Initialize already reads it.
    static Ovra::TextManager* MakeTexts(std::string_view plain) {
        BuildIn("TextAsset/jp/BI_jp.gtx", plain);
        auto* texts = Make<Ovra::TextManager>();
        texts->Initialize();
        return texts;
    }
};
