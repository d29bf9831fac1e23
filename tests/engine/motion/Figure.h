// A small figure for animation tests: an object with a bone, and a listener that records its clips' events.
#pragma once
#include <cstdio>

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/StateController.h"
#include "engine/motion/Tween.h"
#include "tests/support/Recorder.h"

class Ears : public SceneBehaviour {
    COMPONENT(Ears, SceneBehaviour)
public:
    std::function<void(Clip*)> onEnd;
    void Ended(Ref<Clip> clip) {
        trace.push_back(clip ? clip->Name() : "none");
        if (onEnd) onEnd(clip);
    }
    void Heard() { trace.push_back("heard"); }
};

// Makes a clip that moves x of a bone from one value to another, and reports its end.
inline Asset<Clip> MakeClip(std::string name, float length, bool loops, float from, float to, std::string bone = "Bone") {
    Asset<Clip> clip = Clip::Make(std::move(name), length, loops);
    clip->AddTrack({.node = std::move(bone), .drive = Clip::Drive::Position, .keys = {0, from, 0, 0, length, to, 0, 0}});
    clip->AddEvent(length, "Ended", clip.Get());
    return clip;
}

inline std::string Rounded(double value) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", value);
    return text;
}

struct Motion : World0 {
    SceneObject *figure = nullptr, *bone = nullptr;
    void SetUp() override {
        World0::SetUp();
        figure = SceneObject::Create("Figure");
        bone = SceneObject::Create("Bone", figure);
        figure->Add<Ears>();
        Frames(1);
        trace.clear();
    }
    float X() const { return bone->place.LocalPosition().x; }
    static void FramesAt(int framesPerSecond, int count) {
        for (int i = 0; i < count; ++i) {
            TestClock::Advance(Clock::Second / framesPerSecond);
            FrameLoop::Frame();
        }
    }
};
