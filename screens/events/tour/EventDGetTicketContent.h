// The player's progress to the next ticket of a tour event: one panel for each step.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Events.h"

class Image;
class Text;

namespace Ovra {

class EventDGetTicketContent : public ViewPopupContentBase {
    COMPONENT(EventDGetTicketContent, ViewPopupContentBase)
public:
    Ref<SceneObject> progressIconsParent, baseObject;  // the panels' parent and their template
    Ref<Image> ticketIcon;
    Ref<SceneObject> progressResult, progressTop, countResult, countTop;  // ...Result shows a change, ...Top the present state
    Ref<Text> curentProgressTetx, curentCountTetx, beforeProgressTetx, afterProgressText, beforeCountTetx, afterCountText;

    // Pass either `result`, to show what a live or job has changed, or `tour`, to show the present state. The other must be null.
    static Ref<CommonPopupWindow> ShowPopup(const Connection::ResultEventTour* result, const Connection::EventTourStatus* tour,
                                            HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

private:
    void Show(const Connection::ResultEventTour& result);
    void Show(const Connection::EventTourStatus& tour);
    void Fill(int event, int required, int reached);
};

}  // namespace Ovra
