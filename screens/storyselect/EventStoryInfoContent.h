// How to unlock an event's story, and the first reward for reading it.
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

    // Closes with Ok if the player wants to go where the story can be unlocked. The caller must then call UnlockCondition::Go.
    static Ref<EventStoryInfoContent> ShowEventOpenPopup(const Connection::EventStoryStatus& status, bool isEpilogue, HiddenCallback iOnHidden,
                                                         DestroyCallback iOnDestroyed);
    // Offers to use an item that unlocks a story early; closes with Ok for yes. Ignores the first three arguments: always offers item 10.
    static Ref<EventStoryInfoContent> ShowEventClosePopup(int iStoryMstId, int iOpenItemMstId, int iUseCount, HiddenCallback iOnHidden,
                                                          DestroyCallback iOnDestroyed);

private:
    static Ref<EventStoryInfoContent> Show(const PopupButtonInfo& button, HiddenCallback onHidden, DestroyCallback onDestroyed);
    void ShowReward(int item, int amount, Connection::ItemType type) const;
};

}  // namespace Ovra
