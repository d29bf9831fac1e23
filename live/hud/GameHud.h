// All that the rhythm game shows beside its notes: score, combo, judgements, life, skills, titles and banners.
#pragma once
#include <array>

#include "engine/core/SceneObject.h"
#include "live/core/GameDisplays.h"
#include "live/hud/Fader.h"
#include "live/hud/TargetPanel.h"

class Image;
class Sprite;
class Text;

namespace Ovra::Live {

class GameHud : public GameDisplays {
public:
    enum class ResultType { FullCombo, Clear };

    void Initialize(SceneObject& gamePanel);  // everything is hidden then, the fader black
    void SetTitle(Asset<Sprite> first, Asset<Sprite> second);
    void SetIcon(int idol, Asset<Sprite> icon);

    // What a mode of play doesn't use stays hidden for good.
    bool hasInformation = true, hasScore = true, hasCombo = true;
    void ShowUI(bool instant);
    void HideUI(bool instant);

    void ShowTitle();
    void HideTitle(bool instant);
    void ShowResult(ResultType type);
    void HideResult();
    void ShowCount(int number);  // of the way back from a pause; 0 hides it
    void SetJudgementsShown(bool shown);
    Fader fader;
    TargetPanel targets;
    void Update();  // every frame

    // ---- the rules ----

    void SetScore(int score, ScoreRank rank, bool isHold) override;
    void SetCombo(int combo) override;
    void SetEvaluation(Evaluation eva, int points) override;
    void SetLife(float percent, bool instant) override;
    void ShowSkill(int idol, SkillType skill) override;
    void EnableHoldParticle(int lane, bool enable) override { targets.EnableHoldParticle(lane, enable); }

private:
    // A part that fades in and out.
    struct Part {
        Ref<SceneObject> object;
        float alpha = 0, target = 0, pace = 0;
        void Show(bool shown, bool instant);
        void Update();
    };
    Part information_, score_, combo_, title_, result_;
    Ref<Text> scoreText_, rankText_, comboText_, evaluationText_, countText_, resultText_;
    Ref<Image> gauge_;
    std::array<Ref<Image>, 5> icons_, rings_;
    float life_ = 100, shownLife_ = 100;
    int comboValue_ = 0;
    float evaluationTime_ = 0, comboTime_ = 0;
    bool isShown_ = false, areJudgementsShown_ = true;
};

}  // namespace Ovra::Live
