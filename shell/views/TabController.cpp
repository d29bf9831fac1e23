/*
 * Builds a row of tabs from TabContentInfoList and keeps the toggle group, SelectIndex and the
 * contents in step. ResetTab clones the tabs and ends in Refresh, which sets the texts, the choice
 * and the visible content. A new choice passes from SetTabIndex to OnChangeTab, which stores it
 * and raises OnChangeToggle.
 */
#include "shell/views/TabController.h"

#include "engine/toolkit/Image.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/VyxoGUI.h"

namespace Ovra {

using Vyxo::VyxoGUI;

void TabController::ResetTab() {
    const VyxoGUI layout(Host(), "Layout");
    // The other methods use group_ unchecked, so ResetTab has to run before them.
    group_ = layout.VyxoToggleGroup;
    layout.RemoveChildren();
    group_->ToggleList.clear();
    const size_t count = TabContentInfoList.size();
    if (!count || !TabEdgeBlueprint || !TabBlueprint) return;

    Vector2 size;
    for (size_t i = 0; i < count; ++i) {
        // Of 4 tabs, 0 and 3 are edges. A single tab uses the plain blueprint.
        const bool isEdge = count > 1 && (i == 0 || i == count - 1);
        const VyxoGUI tab(Clone((isEdge ? TabEdgeBlueprint : TabBlueprint).Get(), layout.GO.Get()));
        tab.GO->SetName("Tab" + std::to_string(i));
        tab.VyxoToggle->ToggleID = int(i);
        group_->ToggleList.push_back(tab.VyxoToggle);
        // size.x is the end of the row so far: widths 100 and 80 give positions 0 and 100, and a
        // total of 180.
        tab.SetPosition({size.x, 0});
        size = {size.x + tab.GetWidth(), std::max(size.y, tab.GetHeight())};
    }
    if (count > 1)
        for (const Ref<Image>& image : group_->ToggleList.back()->ImageList) VyxoGUI(image->Host()).SetRotateY(180);
    group_->Refresh();
    if (AutoResize) VyxoGUI(Host()).SetSize(size);
    Refresh();
}

void TabController::Refresh() {
    for (size_t i = 0; i < group_->ToggleList.size(); ++i)
        group_->ToggleList[i]->SetText(i < TabContentInfoList.size() ? TabContentInfoList[i].TabTextKey : std::string());
    // SetTabIndex returns early for the tab already chosen, so the group is refreshed here in that
    // case.
    if (group_->SelectToggleID == SelectIndex && SelectIndex < int(group_->ToggleList.size())) group_->Refresh();
    else SetTabIndex(SelectIndex);  // selects the last tab if SelectIndex is too large
    if (!ChangeContentFlg) return;
    for (size_t i = 0; i < TabContentInfoList.size(); ++i)
        if (SceneObject* content = TabContentInfoList[i].TabContentObject) content->SetActive(int(i) == group_->SelectToggleID);
}

void TabController::SetTabIndex(int iTabIndex) {
    // Without tabs the upper limit of the clamp would be -1, below its lower limit.
    if (group_->ToggleList.empty()) return;
    const int index = std::clamp(iTabIndex, 0, int(group_->ToggleList.size()) - 1);
    if (index == group_->SelectToggleID) return;
    const int previous = std::exchange(group_->SelectToggleID, index);
    group_->Refresh();
    OnChangeTab(index, previous);
}

void TabController::OnChangeTab(int iSelectToggleID, int) {
    SelectIndex = iSelectToggleID;
    OnChangeToggle(SelectIndex);
}

}  // namespace Ovra

DESCRIBE(Ovra::TabController::TabContentInfo, FIELDS(TabTextKey, TabContentObject))
DESCRIBE(Ovra::TabController, FIELDS(SelectIndex, ChangeContentFlg, AutoResize, TabContentInfoList, TabEdgeBlueprint, TabBlueprint, OnChangeToggle),
         HANDLERS(OnChangeTab, Refresh))
