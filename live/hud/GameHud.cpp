/*
 * Connects the displays to the objects of the game panel and passes each update on to them.
 * Initialize must run first, since the other methods use the references that it fills in.
 */
#include "live/hud/GameHud.h"

#include <string>

#include "engine/core/FrameTime.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Image.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

void GameHud::Initialize(SceneObject& gamePanel, const SpritePool& sprites) {
    const auto part = [&](const char* name) -> SceneObject& { return *gamePanel.Find(name); };
    information_.Initialize(part("InfoPanelLeft"), part("SkillPanel"), sprites);
    combo_.Initialize(part("Combo"), sprites);
    score_.Initialize(part("ScorePanel"), sprites);
    evaluation_.Initialize(part("Evaluation"), sprites);
    title_.Initialize(part("TitlePanel"));
    result_.Initialize(part("ResultPanel"), sprites);
    count_ = part("CountDown").Get<Image>();
    countAnimation_ = count_->Host()->Get<ClipPlayer>();
    // counts_[0] is the sprite for 1, so ShowCount looks up number - 1.
    for (size_t i = 0; i < counts_.size(); ++i) counts_[i] = sprites.Get("CountDown" + std::to_string(i + 1));
    ShowCount(0);
    HideUI(true);
    fader.Initialize(part("Fader"));
    // Must follow the fader's Initialize, which would otherwise replace this black with the
    // element's own opacity.
    fader.Fade(true, 0);
}

void GameHud::ShowUI(bool instant) {
    if (hasInformation) information_.Show(instant);
    if (hasCombo) combo_.Show(instant);
    if (hasScore) score_.Show(instant);
}

// Ignores the flags for the play mode, so a part is hidden even if its flag was cleared after it
// had been shown.
void GameHud::HideUI(bool instant) {
    information_.Hide(instant);
    combo_.Hide(instant);
    score_.Hide(instant);
}

void GameHud::ShowCount(int number) {
    // `number` must be from 0 to 3, as there are three sprites. This line comes before the return
    // so that 0 also hides the last number.
    count_->Host()->SetActive(number > 0);
    if (number == 0) return;
    count_->sprite = counts_[number - 1];
    countAnimation_->Stop();
    countAnimation_->Play("CountDown");
}

void GameHud::Update() {
    information_.Update();
    combo_.Update();
    score_.Update();
    evaluation_.Update();
    targets.Update();
    title_.Update();
    result_.Update();
    fader.Update();
    // Game time is stopped during the countdown, so the clip is moved on here.
    if (countAnimation_->IsPlaying()) countAnimation_->Find("CountDown")->time += FrameTime::UnscaledDelta();
}

}  // namespace Ovra::Live
