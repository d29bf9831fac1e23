// Two popups of the events' top screens: the next reward, and the event's card, whose master rank rises with the points.
#pragma once
#include <span>

#include "frame/popups/ViewPopupContentBase.h"
#include "screens/events/EventRewards.h"
#include "wire/Events.h"

namespace Ovra {

// Holds the widgets of the reward popup and the one method that fills them for both kinds of
// event. The derived classes only choose a blueprint and a letter, then hand the items and points
// to Fill. The card popups further down share their drawing in the same way, but through
// Initialize and a virtual Letter.
class EventRewardDetailContentBase : public ViewPopupContentBase {
    COMPONENT(EventRewardDetailContentBase, ViewPopupContentBase)
public:
    Ref<Image> rewardIcon;
    // Passed to EventRewards::Show together with rewardIcon, whatever the reward is.
    Ref<CardIconM> rewardCardIcon;
    // masterRank stays empty unless the reward is a card of master rank 1 or more.
    Ref<Text> rewardName, nextRewardPoint, masterRank;
    // Used for card rewards only.
    std::vector<Ref<SceneObject>> m_objIdolTypeIconList, m_objRarityList;

protected:
    // The letter selects the texts; of the items, only the first is shown.
    void Fill(std::string_view letter, std::span<const Connection::EventRewardItemStatus> items, int pointsLeft);
};

class EventCRewardDetailContent : public EventRewardDetailContentBase {
    COMPONENT(EventCRewardDetailContent, EventRewardDetailContentBase)
public:
    static Ref<EventCRewardDetailContent> ShowPopup(std::span<const Connection::EventRewardItemStatus> iItemList, int iPointsLeft,
                                                    HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
};
class EventDRewardDetailContent : public EventRewardDetailContentBase {
    COMPONENT(EventDRewardDetailContent, EventRewardDetailContentBase)
public:
    static Ref<EventDRewardDetailContent> ShowPopup(std::span<const Connection::EventRewardItemStatus> iItemList, int iPointsLeft,
                                                    HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
};

// Draws itself from card_ in Initialize, so the card must have been stored by then.
class EventEXCardCheckContentBase : public ViewPopupContentBase {
    COMPONENT(EventEXCardCheckContentBase, ViewPopupContentBase)
public:
    Ref<Text> irCurrentMasterRank_, irCardName_, irNextPt_;
    Ref<SceneObject> irCard_;  // its children Parts0 to Parts5 show the six pieces of the card's picture
    Ref<Image> irCardIdolType_, irCardRarity_;

    void Initialize() override;

protected:
    // The default serves EventCEXCardCheckContent, which overrides nothing; the other popup
    // replaces it.
    virtual std::string_view Letter() const { return "c"; }
    // A copy, so the popup doesn't depend on the caller's card staying alive.
    Connection::EventRewardCardStatus card_;
};

class EventCEXCardCheckContent : public EventEXCardCheckContentBase {
    COMPONENT(EventCEXCardCheckContent, EventEXCardCheckContentBase)
public:
    static Ref<EventCEXCardCheckContent> ShowPopup(const Connection::EventRewardCardStatus& iCard, HiddenCallback iOnHiddenCallback = {},
                                                   DestroyCallback iOnDestroyCallback = {});
};
class EventDEXCardCheckContent : public EventEXCardCheckContentBase {
    COMPONENT(EventDEXCardCheckContent, EventEXCardCheckContentBase)
public:
    static Ref<EventDEXCardCheckContent> ShowPopup(const Connection::EventRewardCardStatus& iCard, HiddenCallback iOnHiddenCallback = {},
                                                   DestroyCallback iOnDestroyCallback = {});

protected:
    // Must match the letter that the tour's other texts use, as it becomes part of each key.
    std::string_view Letter() const override { return "d"; }
};

}  // namespace Ovra
