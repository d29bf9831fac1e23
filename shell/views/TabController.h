// A row of tabs, of which one is chosen, and the content of each. Templates use UI/Common/TabBar.
#pragma once
#include "engine/core/Event.h"
#include "engine/core/SceneObject.h"
#include "ui/controls/VyxoCustomGUIBase.h"

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra {

class TabController : public Vyxo::CustomGUI::VyxoCustomGUIBase {
    COMPONENT(TabController, VyxoCustomGUIBase)
public:
    struct TabContentInfo {
        RECORD(TabContentInfo)
        std::string TabTextKey;
        Ref<SceneObject> TabContentObject;  // shown while the tab is chosen
    };

    int SelectIndex = 0;
    bool ChangeContentFlg = true;
    bool AutoResize = true;  // takes the size of its tabs
    std::vector<TabContentInfo> TabContentInfoList;
    Asset<SceneObject> TabEdgeBlueprint;  // the first and the last, which is mirrored
    Asset<SceneObject> TabBlueprint;
    Event<int> OnChangeToggle;

    void ResetTab();  // after a change of the entries
    void Refresh();
    void SetTabIndex(int iTabIndex);
    void OnChangeTab(int iSelectToggleID, int iPrevToggleID);  // for the toggle group

protected:
    void OnInitialize() override { ResetTab(); }

private:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> group_;
};

}  // namespace Ovra
