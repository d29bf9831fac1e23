/*
 * Builds a tab bar and a page selector from JSON templates, drives them by direct calls and
 * simulated taps, and compares layout, visible content and reported changes with expected values.
 * Callbacks append their argument to the shared trace. Traced() returns what has gathered there
 * and starts afresh, so a check covers only what happened since the previous one. New tabs need
 * frames to pass before their layout can be measured.
 */
#include "engine/data/Template.h"
#include "engine/toolkit/Image.h"
#include "shell/views/PageDisplay.h"
#include "shell/views/TabController.h"
#include "tests/support/TouchScreen.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/VyxoGUI.h"

using namespace Ovra;
using Vyxo::VyxoGUI;

struct Selectors : TouchScreen {
    // Both blueprints are 50 high and differ only in width, so a tab's measured width tells which
    // blueprint it was made from.
    static Asset<SceneObject> Tab(float width) {
        const auto tab = Template::FromText(R"({"anchor": "bottom-left", "TouchArea": {}, "VyxoToggle": {"ImageList": ["Back"]},
            "children": [{"name": "Back", "Image": {}}]})");
        tab->place.Rect()->SetSizeDelta({width, 50});
        return tab;
    }
    TabController& Make(int count) {
        // Static, so the text is parsed once and each call clones it. The path ".." leads from
        // Layout to the bar that carries the TabController.
        static const auto bar = Template::FromText(R"({"anchor": "bottom-left", "TabController": {}, "children": [
            {"name": "Layout", "anchor": "stretch", "VyxoToggleGroup": {"OnChangeToggle": [["..", "OnChangeTab"], ["..", "Refresh"]]}}]})");
        const auto tabs = Clone(bar.Get(), root)->Get<TabController>();
        edge = Tab(120);
        middle = Tab(100);
        tabs->TabEdgeBlueprint = edge;
        tabs->TabBlueprint = middle;
        for (int i = 0; i < count; ++i) tabs->TabContentInfoList.push_back({"", SceneObject::Create("content" + std::to_string(i), root)});
        tabs->OnChangeToggle.Add([](int tab) { trace.push_back(std::to_string(tab)); });
        return *tabs;
    }
    // One digit for each tab in order: "010" means that only the second content is active.
    static std::string Shown(const TabController& tabs) {
        std::string shown;
        for (const auto& info : tabs.TabContentInfoList) shown += info.TabContentObject->IsActive() ? '1' : '0';
        return shown;
    }
    Asset<SceneObject> edge, middle;
};

TEST_F(Selectors, TabsShowTheirContent) {
    TabController& tabs = Make(3);
    // Set before the first frame, so the bar starts on this tab and reports it once.
    tabs.SelectIndex = 1;
    Frames(2);
    EXPECT_EQ(Traced(), "1");
    EXPECT_EQ(Shown(tabs), "010");
    const VyxoGUI bar(tabs.Host());
    // Two edge tabs and a middle one: 120 + 100 + 120 = 340.
    EXPECT_EQ(bar.GetSize(), Vector2(340, 50));
    for (int i = 0; i < 3; ++i) {
        const VyxoGUI tab = bar.GetGUI("Layout/Tab{0}", i);
        EXPECT_EQ(tab.GetPosition(), Vector2(i == 0 ? 0 : i == 1 ? 120 : 220, 0));
        EXPECT_EQ(tab.GetWidth(), i == 1 ? 100 : 120);
        EXPECT_EQ(tab.GetGUI("Back").GetRotateY(), i == 2 ? 180 : 0);  // the last one is the first one's mirror image
    }
    Play("tap 30 25");
    EXPECT_EQ(Shown(tabs), "100");
    EXPECT_EQ(tabs.SelectIndex, 0);
    EXPECT_EQ(Traced(), "0");
    // There is no tab 7, so this call leaves no trace; only the following one is reported.
    tabs.SetTabIndex(7);
    tabs.SetTabIndex(2);
    EXPECT_EQ(Traced(), "2");

    // The selected index 2 no longer exists and falls back to 0. A single tab is made from the
    // middle blueprint, hence the width of 100.
    tabs.TabContentInfoList.resize(1);
    tabs.ResetTab();
    Frames(1);
    EXPECT_EQ(bar.GetGUI("Layout").GetChildVal(), 1);
    EXPECT_EQ(bar.GetGUI("Layout/Tab0").GetWidth(), 100);
    EXPECT_EQ(tabs.SelectIndex, 0);
    // With no tabs left, both calls just have to return without failing.
    tabs.TabContentInfoList.clear();
    tabs.ResetTab();
    tabs.SetTabIndex(0);
}

TEST_F(Selectors, PagesGoRound) {
    const auto blueprint = Template::FromText(R"({"size": [300, 60],
        "PageDisplay": {"LeftMoveButton": "Left", "RightMoveButton": "Right", "DisplayIndexObject": "Index", "DisplayIndexText": "Index"},
        "children": [{"name": "Left"}, {"name": "Right"}, {"name": "Index", "Text": {}}]})");
    const auto pages = Clone(blueprint.Get(), root)->Get<Lumeth::PageDisplay>();
    const VyxoGUI gui(pages->Host());
    const auto state = [&] {
        return std::string(gui.GetGUI("Left").Active() ? "<" : "") + (gui.GetGUI("Index").Active() ? gui.GetGUI("Index").GetText() : "");
    };
    pages->OnChangePageCallback = [](int page) { trace.push_back(std::to_string(page)); };
    pages->SetPageInfo(3, true);
    EXPECT_EQ(state(), "<1/3");
    pages->MovePrevPage();
    EXPECT_EQ(state(), "<3/3");
    // Stepping back from page 0 gave 2 and this step returns to 0. The calls with 5 and 2 yield a
    // single report of 2, and -4 ends on 0. SetPageInfo itself reports nothing.
    pages->MoveNextPage();
    pages->SetPageIndex(5);
    pages->SetPageIndex(2);
    pages->SetPageIndex(-4);
    EXPECT_EQ(Traced(), "2 0 2 0");
    // A single page has no left button, and moving on from it isn't reported.
    pages->SetPageInfo(1, true);
    pages->MoveNextPage();
    EXPECT_EQ(state(), "1/1");
    // With false the buttons work as before, but the page text is hidden.
    pages->SetPageInfo(2, false);
    EXPECT_EQ(state(), "<");
    pages->SetPageInfo(0, true);
    pages->SetPageIndex(1);
    EXPECT_EQ(state(), "");
    EXPECT_EQ(Traced(), "");
}
