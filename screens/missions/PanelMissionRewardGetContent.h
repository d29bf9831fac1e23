// The popup for the rewards of pieces or a panel that the player has just completed.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

class Image;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class PanelMissionRewardGetContent : public ViewPopupContentBase {
    COMPONENT(PanelMissionRewardGetContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "PanelMission/PanelMissionRewardGetContent";

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;

    // Pictures that aren't in the sprite cache yet appear late.
    static Ref<PanelMissionRewardGetContent> ShowPopup(std::vector<Connection::MissionRewardStatus> iGetRewardList,
                                                       HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
    static std::string NameOf(const Connection::MissionRewardStatus& reward, bool withAmount);  // empty if the reward is empty

    static void AttachIcon(const Connection::MissionRewardStatus& reward, const Ref<Image>& icon);

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    std::vector<Connection::MissionRewardStatus> infoRewards_;
};

}  // namespace Ovra
