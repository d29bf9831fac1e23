/*
 * Drives a live's displays from a clock instead of a game. OnStart prepares the displays, and
 * OnStep counts quarter seconds and starts a part of the show at fixed steps, with Hit inventing
 * the judgements in between. The show repeats from step 8, while score, combo and life carry over.
 */
#include "debug/HudTrial.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "engine/data/Resources.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

namespace {

constexpr float HitEvery = 0.25f;
constexpr int RankEvery = 6000;

}  // namespace

void HudTrial::OnStart() {
    SceneObject& panel = *Host()->Find("GamePanel");
    const SpritePool sprites(*Host()->Find("SpritePool"));
    hud_.Initialize(panel, sprites);
    hud_.targets.Initialize(*Host()->Find("Target"), sprites, {.lane = 4});
    hud_.SetTitle(Resources::Get<Sprite>("Live/Hud/Banners#ResultClear"), nullptr);
    for (int i = 0; i < 5; ++i) hud_.SetIcon(i, Resources::Get<Sprite>(i % 2 ? "UI/SpritePack/Marks#fairy" : "UI/SpritePack/Marks#princess"));
    hud_.fader.Fade(false, 0.4f);
    hud_.ShowTitle();
}

// Shows each judgement in turn, with its effects.
void HudTrial::Hit(int number) {
    // Each judgement lasts four hits: 4 to 7 give 0, 8 to 11 give 1, and 24 to 27 give 5.
    const auto eva = Evaluation((number / 4 + 5) % 6);
    const bool isGood = eva >= Evaluation::GOOD;
    combo_ = isGood ? combo_ + 1 : 0;
    // Jumps ahead so that hits 25 and 26 bring the combo to 49 and 50.
    if (number == 24) combo_ = 48;
    score_ += isGood ? 731 : 0;
    // Thirty hits down, thirty up, kept between 8 and 100.
    life_ = number % 60 < 30 ? std::max(8.0f, life_ - 4) : std::min(100.0f, life_ + 6);
    hud_.SetEvaluation(eva, 731);
    hud_.SetCombo(combo_);
    hud_.SetScore(score_, ScoreRank(std::min(5, score_ / RankEvery)), false);
    hud_.SetLife(life_, false);
    if (number % 16 == 4) hud_.ShowSkill(number / 16 % 5, SkillType(1 + number / 16 % 6));
    // Hits 20 and 31 both give icon 1, so the skill shown is the one removed.
    if (number % 16 == 15) hud_.ShowSkill(number / 16 % 5, SkillType::None);
}

void HudTrial::OnStep() {
    time_ += FrameTime::Delta();
    if (time_ >= HitEvery) {
        // Keeps the remainder, so that uneven frames don't slow the pace.
        time_ -= HitEvery;
        ++step_;
        if (step_ == 8) hud_.HideTitle(false);
        if (step_ == 10) {
            hud_.ShowUI(false);
            hud_.targets.Animate(TargetPanel::AnimationType::FadeIn);
        }
        if (step_ > 12 && step_ < 120) Hit(step_ - 12);
        if (step_ == 120) hud_.ShowResult(ResultPanel::ResultType::Clear);
        if (step_ == 130) hud_.HideResult();
        if (step_ == 133) hud_.ShowResult(ResultPanel::ResultType::FullCombo);
        if (step_ == 143) hud_.HideResult();
        // Three steps for each number: 146 shows 3, 149 shows 2, 152 shows 1.
        if (step_ >= 146 && step_ < 155) hud_.ShowCount(3 - (step_ - 146) / 3);
        if (step_ == 155) hud_.ShowCount(0);
        if (step_ == 156) hud_.HideUI(false);
        if (step_ == 160) step_ = 8;
    }
    hud_.Update();
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::HudTrial)
