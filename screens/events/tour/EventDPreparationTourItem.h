// One card of a tour's hand: a job, a live, or a live of the event's own song.
#pragma once
#include <unordered_map>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Sprite.h"
#include "wire/Events.h"

class Image;
class Text;

namespace Ovra::Lumeth {

class EventDPreparationTourItem : public SceneBehaviour {
    COMPONENT(EventDPreparationTourItem, SceneBehaviour)
public:
    using Status = Connection::EventTourItemStatus;
    using Sprites = std::unordered_map<std::string, Asset<Sprite>>;

    std::vector<Ref<SceneObject>> GroupObjects;  // the face and the back
    std::vector<Ref<Text>> Texts;                // multiplier, points, name, level, price
    Ref<Image> TypeIconImage, JacketImage;
    Ref<SceneObject> FlashPanel, JobWarningObject, FrameObject, RibbonObject, Filter;
    std::vector<Ref<SceneObject>> IdolTypeIconObjects;

    int IdolType = 0;  // index into the screen's BackgroundObjects
    bool IsSelectable = false;

    // Null status: an empty place.
    void Initialize(const Status* status, int course, bool isRecommended, bool isEventLivePlayable, int price, const Sprites& sprites);
    Routine Appear(bool hasSound);
    void Select();
    void UnSelect();

private:
    void ShowJob(const Sprites& sprites);
    void ShowSong(const Sprites& sprites, int course);
    void ShowRibbon(const Sprites& sprites, const char* name);

    std::optional<Status> status_;
    Vector2 frameBaseSize_;
};

}  // namespace Ovra::Lumeth
