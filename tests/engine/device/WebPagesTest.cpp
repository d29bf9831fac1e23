/*
 * Runs WebPages against small local servers and follows what a listener hears from it. Loading is
 * asynchronous: a test asks for a page, then lets frames pass until the expected message is the
 * last one heard. Each of these tests starts with a fresh WebPages, as listener, headers and page
 * belong to the shared instance. The last test needs neither server nor frames, since it passes
 * HTML straight to WebPage::FromHtml.
 */
#include "engine/device/WebPages.h"

#include <gmock/gmock.h>

#include "engine/link/HttpServer.h"
#include "tests/support/Frames.h"

using testing::ElementsAre;

namespace {

struct PageListener : WebPageListener {
    std::vector<std::string> heard;
    void OnReady() override { heard.push_back("ready"); }
    void OnPageStarted(const std::string& url) override { heard.push_back("start " + url); }
    void OnPageFinished(const std::string& url) override { heard.push_back("finish " + url); }
    bool OnError(int code, const std::string&, const std::string& url) override {
        heard.push_back("error " + std::to_string(code) + " " + url);
        // An error starts another load from within the callback, so a failed load ends with
        // "finish about:blank".
        WebPages::Instance().Load("about:blank");
        return true;
    }
    bool OnAppLink(const std::string& scheme, const std::string& url) override {
        heard.push_back(scheme + " " + url);
        return true;
    }
    // Looks at the last entry only, so an older message of the same text counts again as soon as
    // it stands at the end.
    bool Heard(const std::string& last) const { return !heard.empty() && heard.back() == last; }
};

// Serves an account page with a link to a second page. The second page's link is redirected to a game: address, which the game handles.
void Serve(const HttpServer::Request& request, HttpServer::Answer& answer) {
    // Without the header the name is empty, which is how a test sees whether it was sent.
    std::string user = request.headers.Get("X-User");
    if (request.path == "/account") return answer.Send(200, "<h1>Hello " + user + "</h1><a href='next?step=2'>On</a>");
    if (request.path == "/next") return answer.Send(200, "<p>" + request.query + user + "<a href='/done'>OK</a>");
    // Any other path ends here: /loop redirects to itself for ever, and the rest, such as /done,
    // leads to the game: address.
    answer.headers.Add("Location", request.path == "/loop" ? "/loop" : "game:transfer?result=1&secret=x");
    answer.Send(302);
}

WebPages& Fresh() {
    // Drops the shared instance, so that nothing set by an earlier test is carried over.
    WebPages::Replace(nullptr);
    return WebPages::Instance();
}

}  // namespace

TEST(WebPages, LeadOverPagesAndARedirectIntoTheGame) {
    HttpServer server(Serve);
    WebPages& pages = Fresh();
    auto listener = std::make_shared<PageListener>();
    pages.SetListener(listener);
    pages.SetHeader("X-User", "7");
    WebPageSettings settings;
    // The page must load even while the view is hidden; the check of visible below relies on this.
    settings.isInitWithWindwShow = false;
    settings.overrideURLScheme = "mailto:default;game:app";
    pages.Open({0, 100, 600, 800}, settings);
    std::string account = server.Address() + "account";
    pages.Load(account);  // the view isn't ready yet, so the page is loaded later
    EXPECT_TRUE(listener->heard.empty());
    ASSERT_TRUE(FramesUntil([&] { return listener->Heard("finish " + account); }));
    EXPECT_THAT(listener->heard, ElementsAre("ready", "start " + account, "finish " + account));
    EXPECT_FALSE(pages.View().visible);

    auto page = pages.View().page;
    ASSERT_EQ(page->paragraphs.size(), 2u);
    EXPECT_EQ(page->paragraphs[0].heading, 1);
    EXPECT_EQ(page->paragraphs[0].runs[0].text, "Hello 7");
    std::string next = page->paragraphs[1].runs[0].link;
    // The page's link is relative and has been resolved against the address of the page.
    EXPECT_EQ(next, server.Address() + "next?step=2");

    pages.Follow(next);
    ASSERT_TRUE(FramesUntil([&] { return listener->Heard("finish " + next); }));
    // The server puts the query and the header's value side by side: "step=2" and "7". So the
    // header is sent for followed links too.
    EXPECT_EQ(pages.View().page->paragraphs[0].runs[0].text, "step=27");
    pages.Follow(pages.View().page->paragraphs[0].runs[1].link);
    EXPECT_TRUE(listener->Heard("finish " + next)) << "never inside the call that asked";
    EXPECT_TRUE(FramesUntil([&] { return listener->Heard("game game:transfer?result=1&secret=x"); }));
    // The redirect went to the listener instead of a page, so the page before it stays.
    EXPECT_EQ(pages.View().page->url, next);
}

TEST(WebPages, ErrorsAreAnsweredWithTheEmptyPage) {
    HttpServer server(Serve);
    WebPages& pages = Fresh();
    auto listener = std::make_shared<PageListener>();
    pages.SetListener(listener);
    pages.Open({}, {});
    for (std::string url : {server.Address() + "loop", std::string("http://127.0.0.1:1/")}) {
        // The last round also ended with "finish about:blank"; if that entry stayed, the wait
        // would be over before the new load had begun.
        listener->heard.clear();
        pages.Load(url);
        ASSERT_TRUE(FramesUntil([&] { return listener->Heard("finish about:blank"); })) << url;
        // The list ends with the error, the start of the empty page and its finish, so the error
        // is third from the end.
        EXPECT_TRUE(listener->heard[listener->heard.size() - 3].starts_with("error -"));
        EXPECT_TRUE(pages.View().page->paragraphs.empty());
    }
}

TEST(WebPages, OnlyTheLastLoadCounts) {
    HttpServer server(Serve);
    WebPages& pages = Fresh();
    auto listener = std::make_shared<PageListener>();
    pages.SetListener(listener);
    pages.Open({}, {});
    MainQueue::Run();
    pages.Load(server.Address() + "account");
    MainQueue::Run();
    pages.Load("about:blank");
    ASSERT_TRUE(FramesUntil([&] { return listener->Heard("finish about:blank"); }));
    // The replaced load of the account page must not leave anything waiting either.
    EXPECT_FALSE(MainQueue::Pending::Any());
}

// Headers with the player's identity are only sent to the server that the game has chosen.
TEST(WebPages, HeadersStayWithTheirServer) {
    // Must be declared before the server below, whose answer refers to it; being destroyed in
    // reverse order, it also outlives that server.
    HttpServer other(Serve);
    HttpServer server([&](const HttpServer::Request&, HttpServer::Answer& answer) {
        answer.headers.Add("Location", other.Address() + "account");
        answer.Send(302);
    });
    WebPages& pages = Fresh();
    auto listener = std::make_shared<PageListener>();
    pages.SetListener(listener);
    pages.SetHeader("X-User", "7");
    pages.Open({}, {});
    pages.Load(server.Address());
    ASSERT_TRUE(FramesUntil([&] { return listener->Heard("finish " + other.Address() + "account"); }));
    // If the header had followed the redirect to the other server, this would be "Hello 7". The
    // blank at the end of the paragraph is dropped.
    EXPECT_EQ(pages.View().page->paragraphs[0].runs[0].text, "Hello");
}

TEST(WebPage, TextsAndLinksOfAPage) {
    auto page = WebPage::FromHtml("https://a.example/help/index.html", R"(<!doctype html><html><head><title>Help
 page</title><style>p{}</style></head><body><h2 id="news">お知らせ</h2> loose <b>text</b>, <a href="../new page?x=1&amp;y=2">link <i>one</i></a>.
<script>ignored()</script><ul><li>a<br>b</li><li> <a href="mailto:x@y">mail</a></ul><p></p><div><div>deep</div></div>)");
    EXPECT_EQ(page.title, "Help page");
    EXPECT_EQ(page.paragraphs[0].id, "news");
    std::string all;
    for (auto& paragraph : page.paragraphs) {
        all += std::to_string(paragraph.heading) + ":";
        // Writes a run with a link as [text|link], so that one string shows paragraphs, runs and
        // links together.
        for (auto& run : paragraph.runs) all += run.link.empty() ? run.text : "[" + run.text + "|" + run.link + "]";
        all += ";";
    }
    // Blanks and line breaks in the source shrink to one space, while br gives a real line break.
    // List items get a dot in front, and neither the script nor the empty paragraph leaves a
    // trace. Text outside any block, with its link, forms a paragraph of its own.
    EXPECT_EQ(all, "2:お知らせ;0:loose text, [link one|https://a.example/new%20page?x=1&y=2].;0:・ a\nb;0:・ [mail|mailto:x@y];0:deep;");

    std::string japanese = "<meta charset=Shift_JIS><p>\x93\xfa\x96\x7b";
    // The encoding is taken from the page's meta tag here, and from the third argument in the next
    // line.
    EXPECT_EQ(WebPage::FromHtml("", japanese).paragraphs[0].runs[0].text, "日本");
    EXPECT_EQ(WebPage::FromHtml("", "<p>\x93\xfa", "Shift_JIS").paragraphs[0].runs[0].text, "日");
    EXPECT_TRUE(WebPage::FromHtml("", "").paragraphs.empty());
}
