// The presents of an event's login bonus.
#pragma once
#include <vector>

#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Events.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class EventLoginBonusContent : public ViewPopupContentBase {
    COMPONENT(EventLoginBonusContent, ViewPopupContentBase)
public:
    static constexpr const char* BlueprintPath = "Event/EventLoginBonusContent";

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;

    // The pictures of the event's own items are in the bundle of event iEventId.
    static Ref<EventLoginBonusContent> ShowPopup(std::vector<Connection::LoginBonusItemStatus> iItemList, int iEventId,
                                                 HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    int eventId_ = 0;
    std::vector<Connection::LoginBonusItemStatus> loginBonusItemStatusList_;
};

}  // namespace Ovra
