// What opens a story of an event, and what reading it brings.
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

    // Closed with 1, it is to lead on by the story's hurdle.
    static Ref<EventStoryInfoContent> ShowEventOpenPopup(const Connection::EventStoryStatus& status, bool isEpilogue, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);
    // For a story that an item opens early; closed with 1, the item is to be used.
    static Ref<EventStoryInfoContent> ShowEventClosePopup(int iStoryMstId, int iOpenItemMstId, int iUseCount, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);

private:
    static Ref<EventStoryInfoContent> Show(const PopupButtonInfo& button, HiddenCallback onHidden, DestroyCallback onDestroyed);
    void ShowReward(int item, int amount, Connection::ItemType type) const;
};

}  // namespace Ovra
