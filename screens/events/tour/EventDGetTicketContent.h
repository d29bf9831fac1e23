// How far the player is on the way to the next ticket of a tour: one panel for each step.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Events.h"

class Image;
class Text;

namespace Ovra {

class EventDGetTicketContent : public ViewPopupContentBase {
    COMPONENT(EventDGetTicketContent, ViewPopupContentBase)
public:
    Ref<SceneObject> progressIconsParent, baseObject;  // where the panels go, and what each is a copy of
    Ref<Image> ticketIcon;
    Ref<SceneObject> progressResult, progressTop, countResult, countTop;  // a change, or how things stand
    Ref<Text> curentProgressTetx, curentCountTetx, beforeProgressTetx, afterProgressText, beforeCountTetx, afterCountText;

    // What a live or a job has changed, or how things stand: one of the two.
    static Ref<CommonPopupWindow> ShowPopup(const Connection::ResultEventTour* result, const Connection::EventTourStatus* tour,
                                            HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

private:
    void Show(const Connection::ResultEventTour& result);
    void Show(const Connection::EventTourStatus& tour);
    void Fill(int event, int required, int reached);
};

}  // namespace Ovra
