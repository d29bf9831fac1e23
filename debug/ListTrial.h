// Lists of all kinds to scroll and fling: ./play --View.Initialize=Trials/Lists/Lists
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
    Ref<Vyxo::CustomGUI::VyxoScroll> songs;   // 10,000 rows of unequal heights
    Ref<Vyxo::CustomGUI::VyxoScroll> wheel;   // goes round and rests on its middle
    Ref<Vyxo::CustomGUI::VyxoScroll> cells;   // six in a row; the tabs choose how many there are
    Ref<TabController> tabs;
    Ref<Lumeth::PageDisplay> pages;           // of ten rows of cells

protected:
    Routine OnInitialize() override;

private:
    void ShowSong(int item, SceneObject* element);
    void ShowCells(int tab);
};

}  // namespace Ovra
