// Flower stands that producers send each other: received, sent, and friends who can still get one today.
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
    static constexpr int ToProfile = 3;  // the button with which it closes when a producer's profile was chosen

    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> goSendText, goResText, goAllText;  // how many today, and in all
    std::vector<Asset<Sprite>> stands;  // each producer has a different one
    Ref<SceneObject> goDetailText, goNoItemText, goTabNew;

    static void ShowPopup(std::function<void(int id, const std::string& producer)> onClosed);

    void Initialize() override;
    void OnChangeContentTab(int aTab) override;
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    enum class Group { Received, Sent, Friends, Num };  // in reverse order of the tabs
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
    DateTime newDate_;  // newer entries are marked as new
    std::string targetId_;
    Asset<SpritePack> pRankSpritePack_;
};

}  // namespace Ovra
