/*
 * Fades the screen by moving the range of one shared mask between 0 (uncovered) and 1 (covered).
 * Both actors note the real time in onEnter, compute the range from it in update, and set the
 * exact end in onExit, which also serves breaks and skips.
 */
#include "story/actors/FadeActor.h"

#include "engine/core/FrameTime.h"
#include "session/CommuSettings.h"
#include "story/flow/ADVManager.h"
#include "story/flow/FadeImage.h"

namespace Ovra {

static const CutRow fadeScreen({"actor_fade_screen"}, AddActor<FadeActor>);

// Uses real time, which also passes while the story is paused. So a fade may be complete after a pause.
static void Cover(double since, float seconds, bool isFadeout) {
    // After 1.5 of 3 seconds the share is 0.5. A late frame can bring it above 1, and onExit then
    // sets the exact end.
    const float share = float(FrameTime::RealTime() - since) / seconds;
    ADVManager::Instance()->MaskImage->SetRange(isFadeout ? share : 1 - share);
}

FadeActor::FadeActor(const Sequences& row) : ICutActorInterface(row), FadeType(row.arg5) {
    fadeTime_ = float(to - from_cut) / CommuSettings::COMMUEDITOR_FRAME_RATE;
    if (FadeType.starts_with("white")) color_ = {1, 1, 1, 1};
    // "black_fadeout_ex_ui" contains this part and covers the screen; a type without it uncovers.
    isFadeout_ = FadeType.find("_fadeout_") != std::string::npos;
    excludeUI_ = FadeType.ends_with("_ex_ui");
}

void FadeActor::onEnter() {
    const auto manager = ADVManager::Instance();
    startSeconds_ = FrameTime::RealTime();
    manager->MaskImage->SetColor(color_);
    // Sets the starting range at once, so the mask doesn't keep the end of an earlier fade until
    // the first update.
    manager->MaskImage->SetRange(isFadeout_ ? 0 : 1);
    if (excludeUI_) manager->SetUIAsExcludeMessageFade();
    else manager->SetUIAsIncludeMessageFade();
}
void FadeActor::update() { Cover(startSeconds_, fadeTime_, isFadeout_); }
void FadeActor::onExit() { ADVManager::Instance()->MaskImage->SetRange(isFadeout_ ? 1 : 0); }

// Leaves the mask's colour and its place relative to the message window as they are, unlike
// FadeActor.
void OpenCutAutoFadeInActor::onEnter() {
    startSeconds_ = FrameTime::RealTime();
    // The length counts as frames of TARGET_FRAME_RATE here, but as frames of
    // COMMUEDITOR_FRAME_RATE in FadeActor.
    fadeTime_ = float(to - from_cut) / float(CommuSettings::TARGET_FRAME_RATE);
}
void OpenCutAutoFadeInActor::update() { Cover(startSeconds_, fadeTime_, false); }
void OpenCutAutoFadeInActor::onExit() { ADVManager::Instance()->MaskImage->SetRange(0); }

}  // namespace Ovra
