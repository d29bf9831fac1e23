// Lists the flower stands that the player has received and sent, and the player's friends. Each row has a button to send a stand.
#pragma once
#include <array>

#include "assets/SpritePack.h"
#include "engine/core/DateTime.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/community/FriendParameter.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class FlowerStandContent : public ViewPopupContentBase {
    COMPONENT(FlowerStandContent, ViewPopupContentBase)
public:
    static constexpr PopupAnswer ToProfile{3};  // the popup closes with this answer if the player has chosen a producer's profile

    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> goSendText, goResText, goAllText;  // numbers of stands: sent today, received today, received in all
    std::vector<Asset<Sprite>> stands;                  // pictures of flower stands; a producer's id decides which one is shown
    Ref<SceneObject> goDetailText, goNoItemText, goTabNew;

    static void ShowPopup(std::function<void(PopupAnswer answer, const std::string& producer)> onClosed);

    void Initialize() override;
    void OnChangeContentTab(int aTab) override;
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    enum class Group { Received, Sent, Friends, Num };  // the tabs have the reverse order
    struct FlowerParameter {
        Lumeth::FriendParameter Param;
        std::string SendResDate;
        bool Sendable = false;
    };

    Routine Appear();
    void _ParseItemParameter();
    void ShowGroup(Group group);
    void SettingFlowerInfo() const;
    void OnClickSendFlower(const Lumeth::FriendParameter& who);
    std::vector<FlowerParameter>& Shown() { return flowerGroupParameters_[size_t(currentTab_)]; }

    std::array<std::vector<FlowerParameter>, size_t(Group::Num)> flowerGroupParameters_;
    Group currentTab_ = Group::Received;
    bool isLoaded_ = false;
    Connection::GetFlowerStandListReply dataFlowerStandList_;
    DateTime newDate_;  // stands received after this date are marked as new
    std::string targetId_;
    Asset<SpritePack> pRankSpritePack_;
};

}  // namespace Ovra
