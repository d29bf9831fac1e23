// A part of a live's screen that one clip brings in and another takes away. What has gone is switched off.
#pragma once
#include "engine/core/SceneObject.h"

class ClipPlayer;

namespace Ovra::Live {

class ClipPart {
public:
    // The object starts as shown. Its player must have both clips.
    void Bind(SceneObject& object, const char* showClip, const char* hideClip);

    // Does nothing if it is in that state already, but `instant` ends a running change at once. True if anything changed.
    bool Show(bool instant);
    bool Hide(bool instant);
    void ShowWith(std::string_view clip, bool restarts = true);  // by another clip
    void Update();  // every frame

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
