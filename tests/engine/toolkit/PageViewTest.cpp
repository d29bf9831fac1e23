/*
 * Checks how a PageView turns a web page into elements of a scrolled list: where the page begins,
 * which taps follow a link and how pictures are laid out. Two tests install OnePage as the
 * WebPages; Show changes its static view, and after some frames the test reads the list that
 * MakeView returned. The third loads a page from an HttpServer through the real WebPages. The
 * installed object is reached through static calls, so each test ends by replacing it with
 * nullptr.
 */
#include "engine/toolkit/PageView.h"

#include "engine/device/WebPages.h"
#include "engine/draw/PictureFile.h"
#include "engine/link/HttpServer.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"
#include "tests/support/Frames.h"
#include "tests/support/TouchScreen.h"

namespace {

// Does nothing but hand out a view and note the address given to Follow. Both are static, so Show
// and the tests reach them while WebPages owns the object.
struct OnePage : WebPages {
    void Open(Rect, const WebPageSettings&) override {}
    void SetListener(std::shared_ptr<WebPageListener>) override {}
    void Resize(Rect) override {}
    void SetPadding(float, float, float, float) override {}
    void SetVisible(bool) override {}
    void Load(const std::string&, const std::string&) override {}
    void SetHeader(const std::string&, const std::string&) override {}
    void ClearHeaders() override {}
    void RunScript(const std::string&) override {}
    void Pause() override {}
    void Resume() override {}
    const WebPageView& View() const override { return view; }
    void Follow(const std::string& url) override { followed = url; }

    static inline WebPageView view;
    // Keeps its value from tap to tap, so a check proves a new tap only if it expects another
    // address than the last one, as /five after /four.
    static inline std::string followed;
};

// Replaces the whole view, so pictures and hasAllPictures fall back to their defaults; a test must
// set them after this call.
void Show(const char* url, const char* html) { OnePage::view = {.visible = true, .page = std::make_shared<WebPage>(WebPage::FromHtml(url, html))}; }

// Makes a window of 400 by 300, and returns the list that will hold the page's elements.
SceneObject* MakeView(SceneObject* root) {
    SceneObject* window = TouchScreen::Place("window", root, {100, 100, 400, 300});
    SceneObject* list = TouchScreen::Place("list", window, {0, 0, 400, 0}, false);
    // With anchors and pivot at the window's upper edge, the list has a y of 0 at the page's
    // start. A larger y moves it up and shows what lies further down.
    list->place.Rect()->SetAnchors({0, 1}, {1, 1});
    list->place.Rect()->SetPivot({0, 1});
    list->place.Rect()->SetSizeDelta({0, 0});
    auto* view = window->Add<PageView>();
    view->scroll = window->Add<ScrollView>();
    view->scroll->content = list;
    SceneObject* paragraph = TouchScreen::Place("paragraph", window, {0, 0, 400, 30}, false);
    paragraph->place.Rect()->SetAnchors({0, 1}, {1, 1});
    paragraph->place.Rect()->SetPivot({0, 1});
    paragraph->place.Rect()->SetSizeDelta({0, 30});
    view->paragraph = paragraph->Add<Text>();
    paragraph->SetActive(false);

    SceneObject* picture = TouchScreen::Place("picture", window, {0, 0, 100, 100}, false);
    picture->place.Rect()->SetAnchors({0, 1}, {0, 1});
    picture->place.Rect()->SetPivot({0, 1});
    view->picture = picture->Add<Image>();
    // The caption must stay the picture's first child, since the tests read an element's words
    // through Child(0).
    SceneObject* caption = TouchScreen::Place("caption", picture, {0, 0, 0, 20}, false);
    caption->place.Rect()->SetAnchors({0, 0}, {1, 0});
    caption->place.Rect()->SetPivot({0.5f, 1});
    caption->Add<Text>();
    picture->SetActive(false);
    return list;
}

std::string Png(int width, int height) {
    const std::vector<uint8_t> bytes = EncodePng(width, height, std::vector<uint8_t>(size_t(width) * size_t(height) * 4, 255).data());
    return std::string(bytes.begin(), bytes.end());
}

}  // namespace

TEST_F(TouchScreen, PagesBeginWhereTheirAddressLeadsAndFollowTouchedLinks) {
    WebPages::Replace(std::make_unique<OnePage>());
    SceneObject* list = MakeView(root);
    Show("http://a/#end", "<p>one two</p><p id=end>three <a href=/four>four</a></p>");
    Frames(3);
    ASSERT_EQ(list->Children().size(), 2u);
    Text& last = *list->Child(1)->Get<Text>();
    EXPECT_NEAR(last.Place().Position().y, 400, 0.5f);  // the window's upper edge
    // The caret stands before the word; 10 to the right and 5 up is a point within it, which is
    // then turned from the text's own coordinates into the screen's.
    const Vector3 link = last.Place().PointToWorld(Vector3(last.CaretAt(last.text.find("four")) + Vector2(10, 5)));
    Play("tap " + std::to_string(link.x) + " " + std::to_string(link.y));
    EXPECT_EQ(OnePage::followed, "http://a/four");
    Play("tap 110 325");  // there is no link at this place

    // If PageView::button is set, a paragraph that is only a link is shown as a button.
    const auto view = list->Parent()->Get<PageView>();
    // The picture serves as the button's pattern too, so the link's words are found one level
    // deeper, in the caption.
    view->button = view->picture;
    Show("http://a/", "<p><a href=/five>five</a></p>");
    Frames(2);
    ASSERT_EQ(list->Children().size(), 1u);
    EXPECT_EQ(list->Child(0)->Child(0)->Get<Text>()->text, "five");
    Play("tap 110 390");
    EXPECT_EQ(OnePage::followed, "http://a/five");
    Show("http://a/", "");
    Frames(2);
    EXPECT_TRUE(list->Children().empty());
    WebPages::Replace(nullptr);
}

// When pictures arrive, the page stays at the place that its address names, unless the reader has scrolled away from there.
TEST_F(TouchScreen, PagesDoNotMoveTheReaderWhenTheirPicturesCome) {
    WebPages::Replace(std::make_unique<OnePage>());
    Rectangle& place = *MakeView(root)->place.Rect();
    // With 0 the reader is still at the named paragraph, with 20 a little above it. Show starts
    // each round without pictures again.
    for (const float read : {0.0f, 20.0f}) {
        Show("http://a/#begin", "<p>one</p><img src=http://a/b.png><p id=begin>two</p><p>three</p>");
        OnePage::view.hasAllPictures = false;
        Frames(3);
        const float begin = place.AnchoredPosition().y;
        EXPECT_GT(begin, 0);
        place.SetAnchoredPosition({0, begin - read});
        // The picture is 50 high and comes in above the named paragraph, which moves down by 50.
        // With read at 0 the list follows to begin + 50; with 20 it stays at begin - 20 exactly.
        OnePage::view.pictures["http://a/b.png"] = Sprite::Make("b", Texture::Blank("b", 50, 50));
        OnePage::view.hasAllPictures = true;
        Frames(3);
        if (read > 0) EXPECT_EQ(place.AnchoredPosition().y, begin - read);
        else EXPECT_NEAR(place.AnchoredPosition().y, begin + 50, 1);
    }
    WebPages::Replace(nullptr);
}

TEST_F(TouchScreen, PagesShowTheirPicturesInRows) {
    // Half a PNG file arrives like any other answer but gives no sprite, so its alt words are
    // expected with a height of 0.
    std::string cut = Png(50, 50);
    cut.resize(cut.size() / 2);
    const std::unordered_map<std::string, std::string> files = {
        {"/shop/page",
         "<p>Cards:<a href=/buy><img src=wide.png></a></p><p><img src=/small.png width=150 height=150><figure><img src=/small.png width=150>"
         "<figcaption>Her<br>name</figcaption></figure><img src=cut.png alt=lost width=90 height=90><img src=huge.png alt=large><img src=none.png "
         "alt=none></p>"
         "<img src='file:///etc/x.png' alt=local>"},
        {"/buy", "<p>Thank you!</p>"},
        {"/shop/wide.png", Png(800, 200)},
        {"/small.png", Png(10, 10)},
        {"/shop/cut.png", cut},
        {"/shop/huge.png", Png(8192, 2100)}};
    HttpServer server([&](const HttpServer::Request& request, HttpServer::Answer& answer) {
        if (const auto file = files.find(request.path); file != files.end()) answer.Send(200, file->second);
    });
    WebPages::Replace(nullptr);
    WebPages& pages = WebPages::Instance();
    SceneObject* list = MakeView(root);
    pages.Open({}, {});
    pages.Load(server.Address() + "shop/page");
    ASSERT_TRUE(FramesUntil([&] { return !pages.View().pictures.empty() && pages.View().hasAllPictures; }));
    Frames(2);

    struct Seen {
        Rect place;  // x is measured from the list's left edge; y is left out
        std::string words;
        bool operator==(const Seen&) const = default;
    };
    std::vector<Seen> seen;
    SceneObject* wide = nullptr;
    for (SceneObject* each : list->Children()) {
        const Rectangle& place = *each->place.Rect();
        const auto image = each->Get<Image>();
        if (!image) continue;
        if (!wide) wide = each;
        seen.push_back({{place.AnchoredPosition().x, 0, place.Width(), place.Height()}, each->Child(0)->Get<Text>()->text});
        EXPECT_EQ(bool(image->sprite), place.Height() > 0);
    }
    ASSERT_EQ(seen.size(), 6u);
    EXPECT_EQ(seen[0], (Seen{{0, 0, 400, 100}, ""}));  // as wide as the page
    EXPECT_EQ(seen[1], (Seen{{0, 0, 150, 150}, ""}));
    EXPECT_EQ(seen[2].words, "Her\nname");
    // The page gives only the width of 150; the height follows from the file's 10 by 10.
    EXPECT_EQ(seen[2].place.height, 150);
    EXPECT_GT(seen[2].place.x, 150);
    EXPECT_EQ(seen[3], (Seen{{0, 0, 90, 0}, "lost"}));  // in the next row
    EXPECT_EQ(seen[4].words, "large");
    EXPECT_EQ(seen[5].words, "none");
    EXPECT_EQ(list->Children().back()->Get<Text>()->text, "local");

    // The picture's pivot is its upper left corner, so 200 to the right and 50 down is the middle
    // of 400 by 100. The link lies around the picture.
    const Vector3 touch = wide->place.PointToWorld({200, -50, 0});
    Play("tap " + std::to_string(touch.x) + " " + std::to_string(touch.y));
    EXPECT_TRUE(FramesUntil([&] { return pages.View().page->url == server.Address() + "buy"; }));
    WebPages::Replace(nullptr);
}
