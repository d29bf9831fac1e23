/*
 * Copies the engine's times into static fields, so that they can be read without an instance. The
 * first component to wake becomes ea and owns these fields; for another one, OnStep and
 * OnDestroyed do nothing.
 */
#include "shell/boot/EarlyAdopter.h"

#include "engine/core/FrameTime.h"

namespace Ovra {

void EarlyAdopter::OnWake() {
    if (ea) return Destroy(this);
    ea = this;
    frameCount = 0;
    earlyUpdate = nullptr;
    time = sceneLoadTime = FrameTime::Time();
    timeSinceSceneLoad = 0;
    realtimeSinceStartup = FrameTime::RealTime();
    stopWatch.Restart();
    Scenes::onLoaded.Add(this, [](const std::string&, LoadMode mode) {
        // A load in another mode adds to what is there, so the time since the scene load runs on.
        if (mode != LoadMode::Single) return;
        sceneLoadTime = FrameTime::Time();
        timeSinceSceneLoad = 0;
    });
    ready = true;
}

void EarlyAdopter::OnStep() {
    if (ea != this) return;
    ++frameCount;
    time = FrameTime::Time();
    realtimeSinceStartup = FrameTime::RealTime();
    deltaTime = FrameTime::Delta();
    smoothDeltaTime = FrameTime::SmoothDelta();
    timeSinceSceneLoad = float(time - sceneLoadTime);
    // Comes last, so that the callback already sees the values of this frame.
    if (earlyUpdate) earlyUpdate();
}

void EarlyAdopter::OnDestroyed() {
    if (ea != this) return;
    ready = false;
    earlyUpdate = nullptr;
    ea = nullptr;
    stopWatch.Reset();
}

}  // namespace Ovra

DESCRIBE(Ovra::EarlyAdopter)
