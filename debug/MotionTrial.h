// A scene that shows motions: ./play --FirstScene=Trials/Motion/Motion. Its state machine calls functions of this class.
#pragma once
#include "engine/core/SceneObject.h"

class SpriteMotion;

class MotionTrial : public SceneBehaviour {
    COMPONENT(MotionTrial, SceneBehaviour)
public:
    Ref<SpriteMotion> burst;
    Ref<SceneObject> window, stage;

    void Shine();  // plays the effect up to the key with the text "stop", then sends the event "resting"
    void Fade();   // plays the end of the effect
    void Dip();    // moves the window down and back, then shakes the stage; sends the event "dipped"

    void OnStart() override;

private:
    void Send(const char* event);
};
