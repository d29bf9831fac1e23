// What the trial scene of the motions needs beside its story: ./play --FirstScene=Trials/Motion/Motion
#pragma once
#include "engine/core/SceneObject.h"

class SpriteMotion;

class MotionTrial : public SceneBehaviour {
    COMPONENT(MotionTrial, SceneBehaviour)
public:
    Ref<SpriteMotion> burst;
    Ref<SceneObject> window, stage;

    void Shine();  // sends "resting" when the effect has stopped by itself
    void Fade();   // lets it go on
    void Dip();    // the window, shaking the stage; sends "dipped"

    void OnStart() override;

private:
    void Send(const char* event);
};
