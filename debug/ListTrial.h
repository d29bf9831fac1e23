// Three kinds of lists to scroll and fling: ./play --View.Initialize=Trials/Lists/Lists
#pragma once
#include "shell/views/ViewBase.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class TabController;
namespace Lumeth {
class PageDisplay;
}

class ListTrial : public ViewBase {
    COMPONENT(ListTrial, ViewBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> songs;  // 10,000 rows of unequal heights
    Ref<Vyxo::CustomGUI::VyxoScroll> wheel;  // endless; stops with an item in the middle
    Ref<Vyxo::CustomGUI::VyxoScroll> cells;  // six in a row; the tabs choose the number of cells
    Ref<TabController> tabs;
    Ref<Lumeth::PageDisplay> pages;  // a page is ten rows of cells

protected:
    Routine OnInitialize() override;

private:
    void ShowSong(int item, SceneObject* element);
    void ShowCells(int tab);
};

}  // namespace Ovra
