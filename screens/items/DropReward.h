// The reward boxes of a live or a job. Those with normal items open together, the others one after another. Skip shortens this.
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

// Each element of the grid has the children "Empty", the closed box, and "Reward", the open one. "Reward" has "Item" (a button with
// "Image"), "CardIconM" and "CostumeIconM". Boxes for which there is no element show only their popups.
class DropReward : public SceneBehaviour {
    COMPONENT(DropReward, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoGridLayout> glGridLayout;
    Asset<SceneObject> efDropIcon, efTicket;  // efDropIcon: a box opens; efTicket: a card that the player already has becomes a ticket
    Ref<SceneObject> irEventMonny;            // shown at the end if any box had money; its "Text" is the total

    bool bEndRewardOpen = false;

    Routine Initialize(Connection::LiveResultDropReward iReward);
    void StartDropRewardOpen();
    // Opens boxes at once, up to the next costume or new card, which has a popup. Has no effect while a box opens.
    void Skip() { isSkipped_ = true; }

    // Sorts by drop_reward_group_type. In a group, cards come first, then costumes, then all else; of equal cards, the new one is first.
    static int CompareByID(const Connection::DropRewardBoxStatus& a, const Connection::DropRewardBoxStatus& b);

private:
    using Box = Connection::DropRewardBoxStatus;

    void SetDropReward(Connection::LiveResultDropReward reward);
    void InitSetting() const;
    void ShowContent(const Vyxo::VyxoGUI& element, const Box& box) const;
    void ShowCard(const Vyxo::VyxoGUI& element, int mstCardId, const CardIconMOption& option) const;
    Vyxo::VyxoGUI Element(int index) const;  // null if the grid has no such element
    void Open(int index, bool hasEffect) const;
    void Play(const Asset<SceneObject>& effect, int index) const;

    Routine OpenAll();
    Routine Introduce(Connection::RewardItemStatus reward);
    Routine IntroduceCard(Connection::CardStatus card);
    Routine MakeTickets();

    const std::vector<Box>& Boxes() const { return dataResultDropReward_.drop_reward_box_list; }
    int Last() const { return int(Boxes().size()) - 1; }

    Connection::LiveResultDropReward dataResultDropReward_;  // its boxes are sorted by CompareByID
    bool isEventMoney_ = false;
    bool isSkipped_ = false;
};

}  // namespace Ovra::Lumeth
