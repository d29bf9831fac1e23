// How to unlock an event's story, and the rewards for reading it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Events.h"

class Image;
class Text;

namespace Ovra {

class EventStoryInfoContent : public ViewPopupContentBase {
    COMPONENT(EventStoryInfoContent, ViewPopupContentBase)
public:
    Ref<Text> irCondition_, irBonus_;
    Ref<Image> irBonusImage_;

    // Closed with 1, the caller follows the story's Hurdle.
    static Ref<EventStoryInfoContent> ShowEventOpenPopup(const Connection::EventStoryStatus& status, bool isEpilogue, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);
    // For a story that an item can open early. Closed with 1, the caller uses the item.
    static Ref<EventStoryInfoContent> ShowEventClosePopup(int iStoryMstId, int iOpenItemMstId, int iUseCount, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);

private:
    static Ref<EventStoryInfoContent> Show(const PopupButtonInfo& button, HiddenCallback onHidden, DestroyCallback onDestroyed);
    void ShowReward(int item, int amount, Connection::ItemType type) const;
};

}  // namespace Ovra
