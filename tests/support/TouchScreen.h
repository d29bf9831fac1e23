// An empty canvas over the whole logical screen, touched by scripts.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/InputScript.h"
#include "engine/toolkit/Keys.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/TouchArea.h"
#include "engine/toolkit/Touches.h"
#include "tests/support/Recorder.h"

struct TouchScreen : World0 {
    void SetUp() override {
        World0::SetUp();
        Touches::Reset();
        Keys::Reset();
        Pointer::Reset();
        InputScript::Reset();
        root = SceneObject::Create("root");
        canvas = root->Add<Canvas>();
        group = root->Add<Group>();
        Frames(1);
    }

    // Makes an object. The rectangle is measured from its parent's lower left corner.
    static SceneObject* Place(const char* name, SceneObject* parent, Rect rect, bool takesTouches = true) {
        SceneObject* object = SceneObject::Create(name, parent);
        Rectangle& place = object->place.MakeRect();
        place.SetAnchors({0, 0}, {0, 0});
        place.SetPivot({0, 0});
        place.SetAnchoredPosition(rect.Min());
        place.SetSizeDelta({rect.width, rect.height});
        if (takesTouches) object->Add<TouchArea>();
        return object;
    }

    // Plays the script to its end, and one frame more.
    static void Play(std::string_view script) {
        InputScript::Play(script);
        while (InputScript::IsPlaying()) Frames(1);
        Frames(1);
    }

    SceneObject* root = nullptr;
    Canvas* canvas = nullptr;
    Group* group = nullptr;
};
