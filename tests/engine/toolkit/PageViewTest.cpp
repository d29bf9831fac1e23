#include "engine/toolkit/PageView.h"

#include "engine/device/WebPages.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"
#include "tests/support/TouchScreen.h"

namespace {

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
    static inline std::string followed;
};

void Show(const char* url, const char* html) { OnePage::view = {.visible = true, .page = std::make_shared<WebPage>(WebPage::FromHtml(url, html))}; }

}  // namespace

TEST_F(TouchScreen, PagesBeginWhereTheirAddressLeadsAndFollowTouchedLinks) {
    WebPages::Replace(std::make_unique<OnePage>());
    SceneObject* window = Place("window", root, {100, 100, 400, 300});
    SceneObject* list = Place("list", window, {0, 0, 400, 0}, false);
    list->place.Rect()->SetAnchors({0, 1}, {1, 1});
    list->place.Rect()->SetPivot({0, 1});
    list->place.Rect()->SetSizeDelta({0, 0});
    auto* view = window->Add<PageView>();
    view->scroll = window->Add<ScrollView>();
    view->scroll->content = list;
    SceneObject* paragraph = Place("paragraph", window, {0, 0, 400, 30}, false);
    paragraph->place.Rect()->SetAnchors({0, 1}, {1, 1});
    paragraph->place.Rect()->SetPivot({0, 1});
    paragraph->place.Rect()->SetSizeDelta({0, 30});
    view->paragraph = paragraph->Add<Text>();
    paragraph->SetActive(false);

    Show("http://a/#end", "<p>one two</p><p id=end>three <a href=/four>four</a></p>");
    Frames(3);
    ASSERT_EQ(list->Children().size(), 2u);
    Text& last = *list->Child(1)->Get<Text>();
    EXPECT_NEAR(last.Place().Position().y, 400, 0.5f);  // the window's upper edge
    const Vector3 link = last.Place().PointToWorld(Vector3(last.CaretAt(last.text.find("four")) + Vector2(10, 5)));
    Play("tap " + std::to_string(link.x) + " " + std::to_string(link.y));
    EXPECT_EQ(OnePage::followed, "http://a/four");
    Play("tap 110 325");  // no link
    Show("http://a/", "");
    Frames(2);
    EXPECT_TRUE(list->Children().empty());
    WebPages::Replace(nullptr);
}
