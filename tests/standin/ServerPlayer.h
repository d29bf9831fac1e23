// For each test, a server and a new player who calls it as a client does.
#pragma once
#include <gtest/gtest.h>

#include "engine/data/Files.h"
#include "engine/link/HttpRequest.h"
#include "standin/Server.h"
#include "tests/support/Frames.h"
#include "wire/BodyCipher.h"
#include "wire/JsonResponse.h"

using namespace StandIn;
using namespace StandIn::Method;

struct StandInServer : ::testing::Test {
    static constexpr int AllowsJobs = 460;  // the experience of the first level on which players can do jobs

    void SetUp() override {
        server.reset();
        Files::Delete(state);
        Start();
        const auto account = Call(AuthService::Register);
        user = account.user_id;
        secret = account.secret;
        LogIn();
    }
    void Start() {
        server.reset();
        server.emplace(
            Server::Options{.texts = texts, .bundles = Files::Join(Files::TemporaryFolder(), "bundles"), .state = state, .experience = experience});
        ASSERT_TRUE(server->Order("time season+17d1h"));  // so that the same event runs, whatever the date
    }
    // Fails with a clear message if the content no longer has an event that the test needs.
    void NeedEvents(std::initializer_list<int> events) {
        const World world = World::Load(texts, Calendar{DateTime::UtcNow()});
        for (const int event : events)
            ASSERT_TRUE(std::ranges::count(world.event_master_list, event, [](const EventMaster& one) { return one.event.mst_event_id; }))
                << "there is no event " << event;
    }
    void LogIn() { token = Call(AuthService::Login, LoginArgs{user, secret}).token; }

    std::shared_ptr<HttpRequest> Send(const std::string& path, const std::string& body) {
        auto request = HttpRequest::Post(server->Address() + path);
        request->Headers().Add("Authorization", "Bearer " + token);
        request->SetBody(body);
        request->Send();
        EXPECT_TRUE(FramesUntil([&] { return request->IsDone(); }));
        return request;
    }
    template <class Args>
    static std::string Body(const std::string& method, const Args& args) {
        return BodyCipher::EncryptStringToBytes(R"({"method":")" + method + R"(","params":[)" + Json::Write(args) + "]}");
    }
    template <class Args, class Reply>
    Reply Call(const Method::Call<Args, Reply>& method, const std::type_identity_t<Args>& args = {}, int errorCode = 0) {
        return Ask<Reply>(method.name, Body(method.name, args), errorCode);
    }
    template <class Reply>
    Reply Ask(const std::string& method, const std::string& body, int errorCode = 0) {
        const std::string entry = method.starts_with("Auth") || method.starts_with("GameService") ? "auth/" : "rpc/";
        const auto request = Send(entry + method, body);
        EXPECT_EQ(request->Response()->status, 200);
        const auto text = BodyCipher::DecryptStringFromBytes(request->Response()->data, "");
        const auto reply = Json::Read<JsonResponse<Reply>>(text.value_or(""));
        EXPECT_EQ(reply.GetErrorCode(), errorCode) << method;
        return reply.result;
    }
    GetSelfReply Self() { return Call(UserService::GetSelf); }
    int Jewels() { return Call(JewelService::GetJewel).jewel.free_jewel_amount; }
    std::vector<CardStatus> Cards() { return Call(CardService::GetCardList).card_list; }

    const std::string state = Files::Join(Files::TemporaryFolder(), "standin-players");
    std::string texts = Files::Join(Files::BuiltInFolder(), "server");
    int experience = 0;  // of new players; call SetUp after a change
    std::optional<Server> server;
    std::string user, secret, token;
};
