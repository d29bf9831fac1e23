// Base of managers that exist once. They are placed in scenes and templates, and found by their class.
#pragma once
#include "engine/core/SceneObject.h"

namespace Vyxo {

// Returns the component of this class that has run longest. If none runs, returns one that hasn't woken yet, or null.
SceneBehaviour* FindSingleton(const ClassInfo& type);

//   class ViewManager : public Vyxo::SceneBehaviourSingleton<ViewManager> {
//       COMPONENT(ViewManager, SceneBehaviour)
//
//   ViewManager::Instance()->JumpView(...);                      raises an error if there is none
//   if (auto sounds = LumethSoundManager::Instance()) ...        where it may be missing
template <class T, class Base = SceneBehaviour>
class SceneBehaviourSingleton : public Base {
public:
    static Ref<T> Instance() {
        if (instance_ || missedIn_ == SceneObject::TreeVersion()) return instance_;
        instance_ = static_cast<T*>(FindSingleton(T::Info()));
        if (!instance_) missedIn_ = SceneObject::TreeVersion();
        return instance_;
    }
    // A scene that has its own manager of this class calls this when it starts.
    static void ResetInstance() { instance_ = nullptr; }

private:
    static inline Ref<T> instance_;
    static inline uint32_t missedIn_ = 0;  // the TreeVersion in which none was found; Instance searches again when that has changed
};

}  // namespace Vyxo
