// A part of a live's screen that is shown by one clip and hidden by another. A hidden object is switched off.
#pragma once
#include "engine/core/SceneObject.h"

class ClipPlayer;

namespace Ovra::Live {

class ClipPart {
public:
    // The object counts as shown at first. Its ClipPlayer must have both clips.
    void Bind(SceneObject& object, const char* showClip, const char* hideClip);

    // Show and Hide return false if nothing had to change. `instant` skips the clip, also one that is already running.
    bool Show(bool instant);
    bool Hide(bool instant);
    void ShowWith(std::string_view clip, bool restarts = true);  // shows it with another clip
    void Update();

    bool IsShown() const { return isShown_; }
    SceneObject& Object() const { return *object_; }

private:
    bool Turn(bool shown, bool instant);

    Ref<SceneObject> object_;
    Ref<ClipPlayer> player_;
    const char *showClip_ = nullptr, *hideClip_ = nullptr;
    bool isShown_ = true;
};

}  // namespace Ovra::Live
