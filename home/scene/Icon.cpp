/*
 * Keeps an idol's balloons at her KUBI node and turned like the camera of her room. Init ties the
 * component to one character and finds the balloon objects; until then OnLateStep does nothing.
 * SetActive records the wanted state in isShown_ and starts a fade, and OnLateStep counts
 * durations_ down and flips a balloon back through SetActive.
 */
#include "home/scene/Icon.h"

#include "chara/runtime/Character.h"
#include "engine/core/FrameTime.h"
#include "engine/draw/Camera.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "home/scene/LumethCharacter.h"
#include "home/scene/LumethRoom.h"
#include "ui/core/SoftShow.h"

namespace Ovra::Lumeth::Home {
namespace {

// Names of the balloons' objects, in the order of Type.
constexpr const char* Names[] = {"contact_balloon", "adv_balloon", "main_balloon", "touch_balloon", "confirm_adv",
                                 "confirm_main",    "gaya_touch",  "gaya3_L",      "gaya3_R"};
constexpr const char* Neck = "KUBI";

}  // namespace

void Icon::Init(LumethCharacter& chr) {
    targetCharacter_ = &chr;
    targetNode_ = LumethUtil::FindRecursive(chr.GetCharacter()->Host(), Neck);
    for (size_t i = 0; i < Count; ++i) iconObjs_[i] = Host()->Find(Names[i]);
    for (const Type type : {Type::ConfirmAdv, Type::ConfirmMain})
        if (SceneObject* text = iconObjs_[size_t(type)] ? iconObjs_[size_t(type)]->Find("Text") : nullptr)
            text->Get<Text>()->text = TextOf("home_home_balloon_00");
}

void Icon::SetActive(Type type, bool value) {
    constexpr float fadeTime = 0.2f;
    // Type::None has no slot in the arrays. A request for the state a balloon already has ends
    // here, so its fade doesn't start again.
    if (type >= Type::None || ActiveSelf(type) == value) return;
    isShown_[size_t(type)] = value;
    ShowSoftly(iconObjs_[size_t(type)], value, fadeTime);
}

void Icon::SetActiveDuration(Type type, bool value, float duration) {
    if (type >= Type::None) return;
    SetActive(type, value);
    // Written even if SetActive had nothing to change, so a repeated call restarts the countdown
    // and a duration of 0 cancels it.
    durations_[size_t(type)] = duration;
}

bool Icon::ActiveSelf(Type type) const { return type < Type::None && isShown_[size_t(type)]; }

void Icon::OnLateStep() {
    if (!targetCharacter_ || !targetNode_) return;
    Place().SetPosition(targetNode_->place.Position());
    // Tried in each frame until the room has a camera; after that the found object is kept.
    if (!targetCamera_ && targetCharacter_->GetRoom())
        if (const Camera* camera = targetCharacter_->GetRoom()->GetCamera()) targetCamera_ = camera->Host();
    if (targetCamera_) Place().SetRotation(targetCamera_->place.Rotation());
    for (size_t i = 0; i < Count; ++i)
        if (durations_[i] > 0 && (durations_[i] -= FrameTime::Delta()) <= 0) {
            durations_[i] = 0;
            SetActive(Type(i), !ActiveSelf(Type(i)));
        }
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::Icon)
