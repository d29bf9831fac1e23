// The displays of the rhythm game, such as the score, the combo, the life gauge and the targets, but not the notes.
#pragma once
#include "engine/draw/Sprite.h"
#include "live/hud/ComboDisp.h"
#include "live/hud/EvaluationDisp.h"
#include "live/hud/Fader.h"
#include "live/hud/InformationDisp.h"
#include "live/hud/ResultPanel.h"
#include "live/hud/ScorePanel.h"
#include "live/hud/TargetPanel.h"
#include "live/hud/TitlePanel.h"

namespace Ovra::Live {

class GameHud : public GameDisplays {
public:
    using ResultType = ResultPanel::ResultType;

    void Initialize(SceneObject& gamePanel, const SpritePool& sprites);  // hides everything and makes the fader black
    void SetTitle(Asset<Sprite> first, Asset<Sprite> second) { title_.SetTitle(std::move(first), std::move(second)); }
    void SetIcon(int idol, const Asset<Sprite>& icon) { information_.SetIcon(idol, icon); }

    // Whether the play mode uses these parts. Otherwise they are never shown.
    bool hasInformation = true, hasScore = true, hasCombo = true;
    void ShowUI(bool instant);
    void HideUI(bool instant);

    void ShowTitle() { title_.Show(); }
    void HideTitle(bool instant) { title_.Hide(instant); }
    void ShowResult(ResultType type) {
        combo_.Hide(false);  // it would overlap the banner
        result_.Show(type);
    }
    void HideResult() { result_.Hide(); }
    void ShowCount(int number);  // the countdown from 3 to 1 after a pause; 0 hides it
    void SetJudgementsShown(bool shown) {
        combo_.SetDisp(shown);
        evaluation_.SetDisp(shown);
    }
    Fader fader;
    TargetPanel targets;
    void Update();

    // ---- called by the rules ----

    void SetScore(int score, ScoreRank rank, bool isHold) override { score_.SetScore(score, rank, isHold); }
    void SetCombo(int combo) override {
        if (hasCombo) combo_.Set(combo);
    }
    void SetEvaluation(Evaluation eva, int) override { evaluation_.Set(eva); }
    void SetLife(float percent, bool instant) override { information_.SetHP(percent, instant); }
    void ShowSkill(int idol, SkillType skill) override { information_.SkillExec(idol, skill); }
    void EnableHoldParticle(int lane, bool enable) override { targets.EnableHoldParticle(lane, enable); }

private:
    InformationDisp information_;
    ComboDisp combo_;
    ScorePanel score_;
    EvaluationDisp evaluation_;
    TitlePanel title_;
    ResultPanel result_;
    Ref<Image> count_;
    Ref<ClipPlayer> countAnimation_;
    std::array<Asset<Sprite>, 3> counts_;
};

}  // namespace Ovra::Live
