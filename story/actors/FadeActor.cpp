#include "story/actors/FadeActor.h"

#include "engine/core/FrameTime.h"
#include "session/CommuSettings.h"
#include "story/flow/ADVManager.h"
#include "story/flow/FadeImage.h"

namespace Ovra {

static const CutRow fadeScreen({"actor_fade_screen"}, AddActor<FadeActor>);

// Real time: a fade goes on while the story is paused.
static void Cover(double since, float seconds, bool isFadeout) {
    const float share = float(FrameTime::RealTime() - since) / seconds;
    ADVManager::Instance()->MaskImage->SetRange(isFadeout ? share : 1 - share);
}

FadeActor::FadeActor(const Sequences& row) : ICutActorInterface(row), FadeType(row.arg5) {
    fadetime = float(to - from_cut) / CommuSettings::COMMUEDITOR_FRAME_RATE;
    if (FadeType.starts_with("white")) color = {1, 1, 1, 1};
    isFadeout = FadeType.find("_fadeout_") != std::string::npos;
    ExcludeUI = FadeType.ends_with("_ex_ui");
}

void FadeActor::onEnter() {
    const auto manager = ADVManager::Instance();
    startSeconds = FrameTime::RealTime();
    manager->MaskImage->SetColor(color);
    manager->MaskImage->SetRange(isFadeout ? 0 : 1);
    if (ExcludeUI) manager->SetUIAsExcludeMessageFade();
    else manager->SetUIAsIncludeMessageFade();
}
void FadeActor::update() { Cover(startSeconds, fadetime, isFadeout); }
void FadeActor::onExit() { ADVManager::Instance()->MaskImage->SetRange(isFadeout ? 1 : 0); }

void OpenCutAutoFadeInActor::onEnter() {
    startSeconds = FrameTime::RealTime();
    fadetime = float(to - from_cut) / float(CommuSettings::TARGET_FRAME_RATE);
}
void OpenCutAutoFadeInActor::update() { Cover(startSeconds, fadetime, false); }
void OpenCutAutoFadeInActor::onExit() { ADVManager::Instance()->MaskImage->SetRange(0); }

}  // namespace Ovra
