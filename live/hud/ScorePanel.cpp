/*
 * Shows the score and its rank. SetScore only stores values and marks what has changed, so it may
 * be called several times in a frame; Update then draws the digits at most once and plays the
 * effect of a new rank. Initialize must come first, since it finds the images and loads the
 * sprites that the rest uses.
 */
#include "live/hud/ScorePanel.h"

#include <algorithm>
#include <string>

#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Image.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

namespace {

constexpr int MostScoreShown = 9'999'999;
constexpr float FaintZero = 0.3f;  // opacity of leading zeros
// The tables of sprites are filled in this order and read with int(rank_), so it must match the
// values of ScoreRank.
constexpr std::string_view Ranks = "EDCBAS";

}  // namespace

void ScorePanel::Initialize(SceneObject& panel, const SpritePool& sprites) {
    fade_.Bind(panel, "ScoreFadeIn", "ScoreFadeOut");
    // n1 is the rightmost digit, since Draw begins with the units.
    for (int i = 0; i < KETA; ++i) digits_[i] = panel.Find("Score/n" + std::to_string(i + 1) + "/Sprite")->Get<Image>();
    for (size_t digit = 0; digit < 10; ++digit) {
        const std::string number = std::to_string(digit);
        for (size_t rank = 0; rank < Ranks.size(); ++rank)
            scoreSprites_[rank][digit] = sprites.Get("ScoreNum" + std::string(1, Ranks[rank]) + number);
        scoreWhiteSprites_[digit] = sprites.Get("ScoreNumW" + number);
    }
    for (size_t rank = 0; rank < Ranks.size(); ++rank) rankSprites_[rank] = sprites.Get("ScoreRank" + std::string(1, Ranks[rank]));
    SceneObject& rank = *panel.Find("ScoreRank");
    rankImage_ = rank.Find("Image")->Get<Image>();
    rankFlash_ = rank.Find("Sprite")->Get<Image>();
    rankEffect_ = rank.Find("Effect");
    rankAnimation_ = rank.Get<ClipPlayer>();
    ShowRank();
    Draw();
}

void ScorePanel::SetScore(int score, ScoreRank rank, bool isHold) {
    score = std::clamp(score, 0, MostScoreShown);
    // Both flags are added to, never cleared here, so a second call with the same score cannot
    // cancel the redraw that the first one asked for.
    needRedraw_ |= score != score_ || isHold;
    isHold_ |= isHold;
    score_ = score;
    if (rank == rank_) return;
    // A change to E plays no effect, and also cancels one that is still waiting.
    isRankUp_ = rank > ScoreRank::E;
    rank_ = rank;
    needRedraw_ = true;
    ShowRank();
}

void ScorePanel::Show(bool instant) {
    fade_.Show(instant);
    needRedraw_ = true;
}

void ScorePanel::ShowRank() { rankImage_->sprite = rankFlash_->sprite = rankSprites_[int(rank_)]; }

void ScorePanel::Draw() {
    const Digits& look = isHold_ ? scoreWhiteSprites_ : scoreSprites_[int(rank_)];
    int rest = score_;
    for (int i = 0; i < KETA; ++i, rest /= 10) {
        digits_[i]->sprite = look[rest % 10];
        // rest is 0 only beyond the highest digit. For 1050 it is 1050, 105, 10 and 1, so the
        // zeros inside the number stay opaque and those further left are faint. A score of 0 still
        // has one opaque zero.
        digits_[i]->color = {1, 1, 1, rest > 0 || i == 0 ? 1 : FaintZero};
    }
    needRedraw_ = isHold_;  // the next frame shows the rank's colour again, unless the hold goes on
    isHold_ = false;
}

void ScorePanel::Update() {
    fade_.Update();
    if (needRedraw_) Draw();
    // A new rank reached while the panel is hidden waits here until the fade has shown it.
    if (isRankUp_ && fade_.IsShown()) {
        isRankUp_ = false;
        rankEffect_->SetActive(true);
        rankAnimation_->Stop();
        rankAnimation_->Play("ScoreRankUp");
    } else if (rankEffect_->IsActive() && !rankAnimation_->IsPlaying()) {
        rankEffect_->SetActive(false);
    }
}

}  // namespace Ovra::Live
