/*
 * Fills three scrolling lists with made-up content to try them out. Each list asks a callback for
 * the content of an element, so the callbacks are added before the number of items is set. The
 * tabs set the length of the cell list and of its page display together, and choosing a page
 * scrolls the cells.
 */
#include "debug/ListTrial.h"

#include "engine/toolkit/Image.h"
#include "shell/views/PageDisplay.h"
#include "shell/views/TabController.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {
namespace {

constexpr int Songs = 10000, CellsPerPage = 60;
constexpr float RowSpace = 8;

// Evaluated from left to right: item 2 gives 14, then 3, then 3, so four lines. The result is 1 to
// 4 and repeats every 11 items.
int Lines(int item) { return 1 + item * 7 % 11 % 4; }

}  // namespace

Routine ListTrial::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    songs->RefreshElementCallback.Add(this, [this](int item, int, SceneObject* element) { ShowSong(item, element); });
    const auto rows = std::make_shared<Vyxo::CustomGUI::VyxoPlacementItemManager>();
    // The height must fit the text that ShowSong writes from the same Lines: 88 for one line, 148
    // for four.
    for (int i = 0; i < Songs; ++i) rows->AddItem(68 + float(Lines(i)) * 20, RowSpace);
    songs->SetScrollItemVal(Songs, rows);

    wheel->RefreshElementCallback.Add(this, [](int item, int page, SceneObject* element) {
        Vyxo::GetGUI(element, "Text").SetText("{0}", item + 1);
        Vyxo::GetGUI(element, "Detail").SetText("{0}", page);
    });
    wheel->SetScrollItemVal(12);
    cells->RefreshElementCallback.Add(this, [](int item, int, SceneObject* element) { Vyxo::GetGUI(element, "Text").SetText("{0}", item + 1); });
    tabs->OnChangeToggle.Add(this, [this](int tab) { ShowCells(tab); });
    pages->OnChangePageCallback = [this](int page) {
        // Page 1 starts after 60 / 6 = 10 rows of 84, at 840.
        cells->PlayAutoMoveFromTime(float(page * CellsPerPage / 6 * 84), 0.3f, false, Vyxo::Easing::VyxoEaseOutCubic());
    };
    ShowCells(0);
    co_return;
}

void ListTrial::ShowSong(int item, SceneObject* element) {
    static const char* const words[] = {"星空のステージ", "Beyond the lights", "夏色レッスン", "Encore!"};
    Vyxo::GetGUI(element, "Title").SetText("{0}. {1}", item + 1, words[item % 4]);
    std::string text;
    for (int i = 0; i < Lines(item); ++i) text += "この曲は、みんなでステージに立つための歌です。\n";
    Vyxo::GetGUI(element, "Text").SetText(text);
}

void ListTrial::ShowCells(int tab) {
    // The tab is used as an index unchecked, so there may be no more than three tabs.
    const int count[] = {600, 60, 20};
    cells->SetScrollItemVal(count[tab]);
    cells->SetScrollPosition(0);
    // Rounds up: 600 cells make 10 pages, 20 cells make 1.
    pages->SetPageInfo((count[tab] + CellsPerPage - 1) / CellsPerPage, true);
    pages->SetPageIndex(0);
}

}  // namespace Ovra

DESCRIBE(Ovra::ListTrial, FIELDS(songs, wheel, cells, tabs, pages))
