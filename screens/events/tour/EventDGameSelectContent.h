// Asks what to do in a tour event: begin a tour in one of the courses, rehearse the event's song, or watch its MV.
#pragma once
#include <map>

#include "frame/popups/ViewPopupContentBase.h"
#include "screens/events/tour/EventDGameSelectTabs.h"
#include "wire/Lives.h"

class Text;

namespace Ovra {

class EventDGameSelectContent : public ViewPopupContentBase {
    COMPONENT(EventDGameSelectContent, ViewPopupContentBase)
public:
    Ref<SceneObject> TitleGroupObject;
    std::vector<Ref<SceneObject>> BorderSceneObjects;  // left and right of the title
    Ref<Text> TitleText;

    std::map<Connection::LiveCourse, int> CourseCosts;
    Connection::SongStatus EventSongStatus;
    int PlayableCount = 0;

    static Ref<EventDGameSelectContent> ShowPopup(std::map<Connection::LiveCourse, int> costs, const Connection::SongStatus& song, int playableCount);

    void Initialize() override;
    void OnChangeContentTab(int iTabIndex) override;
    void OnClickButton(PopupAnswer answer) override;
    void Terminate() override;

private:
    EventDGameSelectTabBase* Tab(int index) const;
};

}  // namespace Ovra
