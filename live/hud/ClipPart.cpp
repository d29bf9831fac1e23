/*
 * Show and Hide share Turn, which starts a clip or jumps to its end. A hide that plays out is
 * completed by Update, so the owner must call that regularly.
 */
#include "live/hud/ClipPart.h"

#include "engine/motion/ClipPlayer.h"

namespace Ovra::Live {

void ClipPart::Bind(SceneObject& object, const char* showClip, const char* hideClip) {
    object_ = &object;
    player_ = object.Get<ClipPlayer>();
    showClip_ = showClip;
    hideClip_ = hideClip;
}

bool ClipPart::Show(bool instant) { return Turn(true, instant); }
bool ClipPart::Hide(bool instant) { return Turn(false, instant); }

bool ClipPart::Turn(bool shown, bool instant) {
    // An instant call goes on even if the state is right, to finish a clip that still runs.
    if (isShown_ == shown && !(instant && player_->IsPlaying())) return false;
    isShown_ = shown;
    if (shown) object_->SetActive(true);
    player_->Stop();
    player_->Play(shown ? showClip_ : hideClip_);
    if (!instant) return true;
    player_->JumpToEnd();
    // Applies the clip's last pose before the player stops.
    player_->Evaluate();
    player_->Stop();
    if (!shown) object_->SetActive(false);
    return true;
}

void ClipPart::ShowWith(std::string_view clip, bool restarts) {
    isShown_ = true;
    object_->SetActive(true);
    if (restarts) player_->Stop();
    player_->Play(clip);
}

void ClipPart::Update() {
    if (!isShown_ && object_->IsActive() && !player_->IsPlaying()) object_->SetActive(false);
}

}  // namespace Ovra::Live
