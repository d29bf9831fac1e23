/*
 * Runs GET and HEAD requests against a local server and looks at their status, headers, body,
 * progress and error. The requests start when they are made, and FramesUntil runs frames until the
 * awaited change is visible. Handlers run on other threads, so what they share with a test is
 * atomic. The last tests drop a request or end the program while a transfer is under way.
 */
#include "engine/link/WebRequest.h"

#include <atomic>

#include <gtest/gtest.h>

#include "engine/link/HttpServer.h"
#include "tests/support/Frames.h"

TEST(WebRequest, GetHeadAndRedirects) {
    HttpServer server([](const HttpServer::Request& request, HttpServer::Answer& answer) {
        // The redirect leads to a path with an escaped space. The server decodes the path and
        // splits off the query before the handler sees them, hence the comparison with "/new
        // place" below.
        if (request.path == "/old") {
            answer.headers.Add("Location", "/new%20place?x=1");
            return answer.Send(302, "moved");
        }
        if (request.headers.Get("If-None-Match") == "\"7\"") return answer.Send(304);
        answer.headers.Add("ETag", "\"7\"");
        answer.Send(request.path == "/new place" && request.query == "x=1" ? 200 : 404, "content");
    });
    std::string url = server.Address() + "old";

    auto get = WebRequest::Get(url);
    auto head = WebRequest::Head(server.Address() + "new%20place?x=1");
    HttpHeaders headers;
    headers.Add("If-None-Match", "\"7\"");
    // The header has to go along to the redirect's target as well, since /old itself would answer
    // 302 instead of 304.
    auto same = WebRequest::Head(url, headers);
    auto moved = WebRequest::Get(url, {}, WebRequest::Redirects::Report);
    auto missing = WebRequest::Get(server.Address());
    ASSERT_TRUE(FramesUntil([&] { return get.IsDone() && head.IsDone() && same.IsDone() && moved.IsDone() && missing.IsDone(); }));

    EXPECT_EQ(get.Status(), 200);
    EXPECT_EQ(get.Data(), "content");
    // Url stays the address that was asked for, even after a redirect.
    EXPECT_EQ(get.Url(), url);
    EXPECT_EQ(get.Progress(), 1);
    EXPECT_EQ(head.Status(), 200);
    EXPECT_EQ(head.Header("etag"), "\"7\"");
    EXPECT_EQ(head.Data(), "");
    EXPECT_EQ(same.Status(), 304);
    EXPECT_EQ(moved.Status(), 302);
    EXPECT_EQ(moved.Header("location"), "/new%20place?x=1");
    EXPECT_EQ(missing.Status(), 404);
    EXPECT_EQ(missing.Error(), "") << "an answer with any status is no transport error";
}

TEST(WebRequest, ProgressMovesWithEveryArrivalWhateverTheLength) {
    // Holds the server back: it writes piece n once `allowed` is at least n, so the test can watch
    // each arrival by itself.
    std::atomic<int> allowed{0};
    HttpServer server([&](const HttpServer::Request& request, HttpServer::Answer& answer) {
        answer.Begin(200, request.path == "/known" ? 400 : HttpServer::Answer::Unknown);
        for (int piece = 1; piece <= 4; ++piece) {
            while (allowed < piece) std::this_thread::yield();
            answer.Write(std::string(100, 'x'));
        }
    });
    for (std::string path : {"known", "unknown"}) {
        // The handler of the request before has passed its last check by now, since all of its 400
        // bytes have arrived.
        allowed = 0;
        auto request = WebRequest::Get(server.Address() + path);
        float last = request.Progress();
        EXPECT_EQ(last, 0);
        // The loop stops at three pieces because the fourth completes the body. Until then
        // progress must stay below 1, even if the server hasn't told the length.
        for (int piece = 1; piece <= 3; ++piece) {
            allowed = piece;
            ASSERT_TRUE(FramesUntil([&] { return request.Progress() != last; })) << path << piece;
            EXPECT_GT(request.Progress(), last);
            EXPECT_LT(request.Progress(), 1);
            last = request.Progress();
        }
        allowed = 4;
        ASSERT_TRUE(FramesUntil([&] { return request.IsDone(); }));
        EXPECT_EQ(request.Data().size(), 400u);
    }
}

TEST(WebRequest, ACutBodyIsAnErrorAndNoBody) {
    HttpServer server([](const HttpServer::Request&, HttpServer::Answer& answer) {
        // Four of 1000 announced bytes arrive, so the transfer fails, and Data must not pass them
        // off as a body.
        answer.Begin(200, 1000);
        answer.Write("half");
        answer.Cut();
    });
    auto request = WebRequest::Get(server.Address());
    ASSERT_TRUE(FramesUntil([&] { return request.IsDone(); }));
    EXPECT_NE(request.Error(), "");
    EXPECT_EQ(request.Data(), "");
}

TEST(WebRequest, GivingItUpCancelsTheTransfer) {
    std::atomic<bool> left{false};
    HttpServer server([&](const HttpServer::Request&, HttpServer::Answer& answer) {
        answer.Begin(200);
        answer.Write("half");
        answer.Stall();
        // Reached when Stall returns, which shows the test that the server has noticed the end of
        // the connection.
        left = true;
    });
    auto request = WebRequest::Get(server.Address());
    // Both handles share one transfer. Dropping the first must leave it running, and dropping the
    // last cancels it at once, without another frame.
    auto copy = request;
    ASSERT_TRUE(FramesUntil([&] { return request.Progress() > 0; }));
    request = nullptr;
    EXPECT_FALSE(copy.IsDone());
    EXPECT_TRUE(MainQueue::Pending::Any());
    copy = nullptr;
    EXPECT_FALSE(MainQueue::Pending::Any());
    EXPECT_TRUE(FramesUntil([&] { return left.load(); })) << "the server still serves it";
}

TEST(WebRequestDeathTest, TheProgramEndsInMidTransfer) {
    // In this style the child starts the test program anew instead of going on from a fork, which
    // would carry over just the calling thread and not those of a server.
    testing::GTEST_FLAG(death_test_style) = "threadsafe";
    // std::exit destroys the static request while its transfer is still open, but not the server,
    // which is allocated and kept. Code 1 means that no data arrived, and code 0 that the program
    // also ended without a crash.
    EXPECT_EXIT(
        {
            static auto& server = *new HttpServer([](const HttpServer::Request&, HttpServer::Answer& answer) {
                answer.Begin(200);
                answer.Write("half");
                answer.Stall();
            });
            static WebRequest kept = WebRequest::Get(server.Address());
            if (!FramesUntil([] { return kept.Progress() > 0; })) std::exit(1);
            std::exit(0);
        },
        testing::ExitedWithCode(0), "");
}
