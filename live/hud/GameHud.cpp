#include "live/hud/GameHud.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <string>

#include "engine/core/FrameTime.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"

namespace Ovra::Live {

namespace {

constexpr float FadeSeconds = 0.3f, EvaluationSeconds = 0.5f, PulseSeconds = 0.12f;
constexpr float LowLife = 20;  // percent
constexpr Color Green{0.41f, 1, 0.16f, 1}, Red{1, 0.12f, 0, 1}, White{1, 1, 1, 1};
constexpr Color SkillColors[] = {White, {1, 0.65f, 0.86f, 1}, {1, 0.96f, 0.12f, 1}, {0.59f, 1, 0.25f, 1}, {0, 0.98f, 1, 1}, {1, 0.53f, 0, 1}, {0.75f, 0.35f, 1, 1}};

struct EvaluationLook {
    const char* name;
    Color color;
} constexpr Evaluations[] = {
    {"MISS", {0.6f, 0.62f, 0.72f, 1}}, {"SLOW", {0.45f, 0.75f, 1, 1}}, {"FAST", {1, 0.6f, 0.4f, 1}},
    {"GOOD", {0.5f, 1, 0.55f, 1}},     {"GREAT", {1, 0.62f, 0.85f, 1}}, {"PERFECT", {1, 0.88f, 0.35f, 1}},
};

}  // namespace

void GameHud::Part::Show(bool shown, bool instant) {
    if (shown) object->SetActive(true);
    target = shown ? 1 : 0;
    if (instant) alpha = target;
    object->GetOrAdd<Group>()->alpha = alpha;
    if (alpha == 0 && target == 0) object->SetActive(false);
}

void GameHud::Part::Update() {
    if (alpha == target) return;
    const float step = FrameTime::Delta() / FadeSeconds;
    alpha = std::clamp(target, alpha - step, alpha + step);
    object->Get<Group>()->alpha = alpha;
    if (alpha == 0) object->SetActive(false);
}

void GameHud::Initialize(SceneObject& gamePanel) {
    const auto part = [&](const char* name) { return Part{.object = gamePanel.Find(name)}; };
    information_ = part("InfoPanelLeft");
    score_ = part("ScorePanel");
    combo_ = part("Combo");
    title_ = part("TitlePanel");
    result_ = part("ResultPanel");
    scoreText_ = score_.object->Find("Score")->Get<Text>();
    rankText_ = score_.object->Find("ScoreRank")->Get<Text>();
    comboText_ = combo_.object->Find("Count")->Get<Text>();
    evaluationText_ = gamePanel.Find("Evaluation/eval")->Get<Text>();
    countText_ = gamePanel.Find("CountDown")->Get<Text>();
    resultText_ = result_.object->Find("Text")->Get<Text>();
    gauge_ = information_.object->Find("LifeGaugeBase/GaugeRange/Gauge")->Get<Image>();
    for (int i = 0; i < 5; ++i) {
        SceneObject* idol = information_.object->Find("IdolIconPanel/Idol" + std::to_string(i));
        icons_[i] = idol->Find("IconImage")->Get<Image>();
        rings_[i] = idol->Find("Ring")->Get<Image>();
    }
    for (Part* each : {&information_, &score_, &combo_, &title_, &result_}) each->Show(false, true);
    evaluationText_->Host()->SetActive(false);
    ShowCount(0);
    fader.Initialize(*gamePanel.Find("Fader"));
    fader.Fade(true, 0);
}

void GameHud::SetTitle(Asset<Sprite> first, Asset<Sprite> second) {
    title_.object->Find("Title1")->Get<Image>()->sprite = std::move(first);
    title_.object->Find("Title2")->Get<Image>()->sprite = std::move(second);
}

void GameHud::SetIcon(int idol, Asset<Sprite> icon) { icons_[idol]->sprite = std::move(icon); }

void GameHud::ShowUI(bool instant) {
    isShown_ = true;
    if (hasInformation) information_.Show(true, instant);
    if (hasScore) score_.Show(true, instant);
    if (hasCombo && comboValue_ > 1) combo_.Show(true, instant);
}

void GameHud::HideUI(bool instant) {
    isShown_ = false;
    for (Part* part : {&information_, &score_, &combo_}) part->Show(false, instant);
}

void GameHud::ShowTitle() { title_.Show(true, false); }
void GameHud::HideTitle(bool instant) { title_.Show(false, instant); }
void GameHud::ShowResult(ResultType type) {
    resultText_->text = type == ResultType::FullCombo ? "FULL COMBO" : "LIVE CLEAR";
    result_.Show(true, false);
}
void GameHud::HideResult() { result_.Show(false, false); }

void GameHud::ShowCount(int number) {
    countText_->Host()->SetActive(number > 0);
    if (number > 0) countText_->text = char('0' + number);
}

void GameHud::SetJudgementsShown(bool shown) { areJudgementsShown_ = shown; }

void GameHud::Update() {
    fader.Update();
    targets.Update();
    for (Part* part : {&information_, &score_, &combo_, &title_, &result_}) part->Update();
    const float delta = FrameTime::Delta();
    if (evaluationTime_ > 0) {
        evaluationTime_ -= delta;
        const float passed = EvaluationSeconds - evaluationTime_, pulse = std::max(0.0f, 1 - passed / PulseSeconds);
        evaluationText_->Host()->place.SetLocalScale(Vector3{1, 1, 1} * (1 + 0.25f * pulse));
        evaluationText_->color.a = std::clamp(evaluationTime_ * 5, 0.0f, 1.0f);
        if (evaluationTime_ <= 0) evaluationText_->Host()->SetActive(false);
    }
    if (comboTime_ > 0) {
        comboTime_ = std::max(0.0f, comboTime_ - delta);
        comboText_->Host()->place.SetLocalScale(Vector3{1, 1, 1} * (1 + 0.2f * comboTime_ / PulseSeconds));
    }
    if (shownLife_ != life_) SetLife(life_, false);
}

// ---- the rules ----

void GameHud::SetScore(int score, ScoreRank rank, bool) {
    char digits[8];
    score = std::clamp(score, 0, 9'999'999);
    for (int i = 6; i >= 0; --i, score /= 10) digits[i] = char('0' + score % 10);
    scoreText_->text.assign(digits, 7);
    rankText_->text = "EDCBAS"[int(rank)];
}

void GameHud::SetCombo(int combo) {
    comboValue_ = combo;
    if (!hasCombo || !areJudgementsShown_) return;
    char digits[12];
    comboText_->text.assign(digits, std::to_chars(digits, digits + sizeof digits, combo).ptr);
    comboTime_ = PulseSeconds;
    if (combo > 1 && isShown_) combo_.Show(true, true);
    else if (combo <= 1) combo_.Show(false, true);
}

void GameHud::SetEvaluation(Evaluation eva, int) {
    if (!areJudgementsShown_ || eva < Evaluation::MISS || eva > Evaluation::PERFECT) return;
    const EvaluationLook& look = Evaluations[int(eva)];
    evaluationText_->text = look.name;
    evaluationText_->color = look.color;
    evaluationText_->Host()->SetActive(true);
    evaluationTime_ = EvaluationSeconds;
}

void GameHud::SetLife(float percent, bool instant) {
    life_ = percent;
    shownLife_ = instant ? life_ : shownLife_ + (life_ - shownLife_) * std::min(1.0f, FrameTime::Delta() * 5);
    if (std::abs(shownLife_ - life_) < 0.05f) shownLife_ = life_;
    gauge_->Place().Rect()->SetAnchorMax({shownLife_ / 100, 1});
    gauge_->color = shownLife_ > LowLife ? Green : Red;
}

void GameHud::ShowSkill(int idol, SkillType skill) { rings_[idol]->color = SkillColors[int(skill)]; }

}  // namespace Ovra::Live
