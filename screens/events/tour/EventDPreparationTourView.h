// A tour: the server deals up to four cards, of which the player plays one.
#pragma once
#include <array>

#include "assets/BindingAssetBundleUI.h"
#include "screens/events/tour/EventDPreparationTourItem.h"
#include "shell/views/ViewBase.h"

namespace Ovra {
class OvraButton;
}

namespace Ovra::Lumeth {

class EventDPreparationTourView : public ViewBase {
    COMPONENT(EventDPreparationTourView, ViewBase)
public:
    using Hand = std::array<std::optional<Connection::EventTourItemStatus>, 4>;

    Ref<BindingAssetBundleUI> bindingUI;
    std::vector<Ref<SceneObject>> BackgroundObjects;  // one for each idol type
    Ref<OvraButton> ReturnButton, DecideButton;
    Ref<Image> EventPlayableIcon;
    Ref<Text> EventPlayableCountText;

    void SelectTour(int iTourIndex);
    void OnClickDecide();
    void OnClickReturnEventTop();
    void OnClickViewReturn() override { OnClickReturnEventTop(); }

    // Places the cards. If there are three, the second place stays empty; one or two take the last places.
    static Hand Arrange(const std::vector<Connection::EventTourItemStatus>& items);
    static int Recommended(const Hand& hand);  // index of the card with the highest multiplier, ignoring the event's song; -1: none

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    using EventTourStatus = Connection::EventTourStatus;

    Routine _InitializeData(EventTourStatus tour);
    Routine _LoadResource();
    void _InitializeUI();
    int Price() const;
    void AskMagnification();
    void _DecideTour(int index, int magnification);
    Routine _StartJob(Connection::JobStatus job, int magnification);

    Hand eventTourItemStatuses_;
    std::vector<Ref<EventDPreparationTourItem>> tourItems_;
    int eventID_ = 0, playableCount_ = 0, playCourseID_ = 0;
    std::shared_ptr<Connection::GetEventType4Reply> eventType4Reply_;
    int selectTourIndex_ = -1;
};

}  // namespace Ovra::Lumeth
