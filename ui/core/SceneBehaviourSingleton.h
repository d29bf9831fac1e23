// Managers of which a scene holds one. They stand in scenes and templates, are never made by code, and are found by type.
#pragma once
#include "engine/core/SceneObject.h"

namespace Vyxo {

// The active component of a class that has run longest, else one that is still to wake; none when there is none.
SceneBehaviour* FindSingleton(const ClassInfo& type);

//   class ViewManager : public Vyxo::SceneBehaviourSingleton<ViewManager> {
//       COMPONENT(ViewManager, SceneBehaviour)
//
//   ViewManager::Instance()->JumpView(...);                      raises an error when there is none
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
    // A scene that brings its own copy calls this when it starts.
    static void ResetInstance() { instance_ = nullptr; }

private:
    static inline Ref<T> instance_;
    static inline uint32_t missedIn_ = 0;  // nothing to find before the tree changes again
};

}  // namespace Vyxo
