// The boxes that a live or a job has brought: they open one after another, and a tap opens what is left.
//
//   co_await panel->Initialize(reply.result_drop_reward);   while the screen loads
//   panel->StartDropRewardOpen();
//   co_await Until([=] { return panel->bEndRewardOpen; });
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "wire/Common.h"

namespace Vyxo {
class VyxoGUI;
}
namespace Vyxo::CustomGUI {
class VyxoGridLayout;
}

namespace Ovra {
struct CardIconMOption;
}

namespace Ovra::Lumeth {

// Its grid's elements have the closed box "Empty" and the open one "Reward", with "Item" (a button, its picture "Image"),
// "CardIconM" and "CostumeIconM". Boxes that don't fit the grid are counted but not shown.
class DropReward : public SceneBehaviour {
    COMPONENT(DropReward, SceneBehaviour)
public:
    enum class DropRewardState { Init, ItemOpen, PopupCheck, NextCheck, Ticket, End };

    Ref<Vyxo::CustomGUI::VyxoGridLayout> glGridLayout;
    Asset<SceneObject> efDropIcon, efTicket;  // where a box opens, and where a card that the player has becomes a ticket
    Ref<SceneObject> irEventMonny;            // shown at the end when there was money; its "Text" tells how much

    bool bEndRewardOpen = false;

    Routine Initialize(Connection::LiveResultDropReward iReward);
    void StartDropRewardOpen();
    void Skip();  // stops at a costume or a new card, which have popups
    void SetState(DropRewardState state);

    void OnStep() override;

    // Cards, costumes, then all else; of like cards the new one first.
    static int CompareByID(const Connection::DropRewardBoxStatus& a, const Connection::DropRewardBoxStatus& b);

private:
    using Box = Connection::DropRewardBoxStatus;

    void SetDropReward(Connection::LiveResultDropReward reward);
    void InitSetting() const;
    void ShowContent(const Vyxo::VyxoGUI& element, const Box& box) const;
    void ShowCard(const Vyxo::VyxoGUI& element, int mstCardId, const CardIconMOption& option) const;
    Vyxo::VyxoGUI Element(int index) const;  // none beyond the grid
    void Open(int index, bool hasEffect) const;
    void Play(const Asset<SceneObject>& effect, int index) const;

    void OpenItem(bool skipsEffect);
    void ShowNormalItem(bool skipsEffect);
    void CheckPopup();
    void CheckNext();
    void MakeTickets();
    void Finish();
    void ContinueLater(DropRewardState state);
    Routine Continue(DropRewardState state);
    Routine GoNext();
    Routine Introduce(Connection::CardStatus card);
    Routine ShowTickets(std::vector<int> boxes);

    int Last() const { return int(dataResultDropReward_.drop_reward_box_list.size()) - 1; }

    Connection::LiveResultDropReward dataResultDropReward_;  // sorted
    DropRewardState subState_ = DropRewardState::Init;
    bool bPlaying_ = false;    // the next frame runs the step; false while waiting
    bool enableSkip_ = false;  // between two boxes
    bool isEventMoney_ = false;
    int iNowRewardNum_ = 0;
    RoutineHandle next_;
};

}  // namespace Ovra::Lumeth
