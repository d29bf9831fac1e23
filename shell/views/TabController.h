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
        Ref<SceneObject> TabContentObject;  // with ChangeContentFlg, shown only while the tab is chosen
    };

    int SelectIndex = 0;
    bool ChangeContentFlg = true;
    bool AutoResize = true;  // whether the object is resized to fit its tabs
    std::vector<TabContentInfo> TabContentInfoList;
    Asset<SceneObject> TabEdgeBlueprint;  // for the first tab and the last one, which is mirrored
    Asset<SceneObject> TabBlueprint;
    Event<int> OnChangeToggle;

    void ResetTab();  // call it after changing TabContentInfoList
    void Refresh();
    void SetTabIndex(int iTabIndex);                           // chooses a tab; Refresh then shows its content
    void OnChangeTab(int iSelectToggleID, int iPrevToggleID);  // called by the toggle group, which then calls Refresh

protected:
    void OnInitialize() override { ResetTab(); }

private:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> group_;
};

}  // namespace Ovra
