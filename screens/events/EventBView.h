// The top screen of an event in which lives and jobs give coins. With them the player buys random prizes from a box.
#pragma once
#include "screens/events/EventAView.h"

namespace Ovra::Lumeth {

class EventBView : public EventAView {
    COMPONENT(EventBView, EventAView)
public:
    Ref<Text> irCoin;

    void OnCoinGashaButton();

protected:
    Connection::EventType Kind() const override { return Connection::EventType::VantorLiveCollection; }
    const char* Music() const override { return "caravan_top"; }
    const char* RewardPicture() const override { return "eventpic_btn_cardinfo"; }
    Routine FetchState() override;
    std::string DurationText(bool isHeld) const override;
    void ShowState(bool isHeld) override;
    void ShowRewards() override;

private:
    int coins_ = 0;
};

}  // namespace Ovra::Lumeth
