// What the login bonus of an event holds.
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

    // The event's own items have their pictures in its bundle.
    static Ref<EventLoginBonusContent> ShowPopup(std::vector<Connection::LoginBonusItemStatus> iItemList, int iEventId,
                                                 HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    int eventId_ = 0;
    std::vector<Connection::LoginBonusItemStatus> loginBonusItemStatusList_;
};

}  // namespace Ovra
