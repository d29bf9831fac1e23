/*
 * Shows the unit's life on a gauge, its five idols as round icons, and a banner for a skill that
 * has begun. Initialize finds the scene's objects and must run first, as the other methods use
 * them without a check. SetHP sets a target to which Update moves the gauge over several frames.
 * SkillExec colours the idol's ring and flare and slides the banner in; shownSkill_ ties the
 * banner to one idol, so that the end of another idol's skill leaves it alone.
 */
#include "live/hud/InformationDisp.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Image.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

namespace {

constexpr float LowLife = 20, GaugePace = 5, Close = 0.05f;
// Place 0 thus uses the object Idol2, and place 3 uses Idol0 at the far left.
constexpr int IconOfPlace[] = {2, 1, 3, 0, 4};  // icons are counted from the left: the unit's first idol is in the middle

constexpr Color Rgb(int r, int g, int b) { return {r / 255.0f, g / 255.0f, b / 255.0f, 1}; }
constexpr Color Red = Rgb(255, 30, 0), Green = Rgb(105, 255, 40), White{1, 1, 1, 1};

struct SkillLook {
    const char* plate;
    Color color;
} constexpr Skills[] = {
    {"SkillScoreUp", Rgb(255, 167, 220)},   {"SkillComboBonus", Rgb(255, 244, 30)},   {"SkillLifeRecover", Rgb(150, 255, 65)},
    {"SkillDamageGuard", Rgb(0, 250, 255)}, {"SkillComboContinue", Rgb(255, 135, 0)}, {"SkillJudgeRaising", Rgb(190, 90, 255)},
};
// The table has no row for SkillType::None, so callers must rule it out first, as SkillExec does.
const SkillLook& LookOf(SkillType skill) { return Skills[int(skill) - 1]; }

// Cuts a card's square picture to a circle.
Asset<Sprite> CutRound(const Sprite& icon) {
    const int width = int(icon.Rect().width), height = int(icon.Rect().height);
    std::vector<Color32> pixels = icon.Texture()->Pixels(int(icon.Rect().x), int(icon.Rect().y), width, height);
    const float radius = float(std::min(width, height)) / 2;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            // Measured from the pixel's middle, hence the 0.5.
            const float away = std::hypot(float(x) + 0.5f - float(width) / 2, float(y) + 0.5f - float(height) / 2);
            uint8_t& alpha = pixels[y * width + x].a;
            // The edge fades over one pixel. With a radius of 50, a pixel 49.5 away keeps its
            // alpha, one 50 away keeps half, and one 50.5 away is clear.
            alpha = uint8_t(float(alpha) * Maths::Clamp01(radius - away + 0.5f));
        }
    const auto picture = Texture::Blank(icon.Name(), width, height);
    picture->SetPixels(pixels);
    picture->Apply();
    return Sprite::Make(icon.Name(), picture);
}

}  // namespace

void InformationDisp::Initialize(SceneObject& panel, SceneObject& skillPanel, const SpritePool& sprites) {
    fade_.Bind(panel, "InformationFadeIn", "InformationFadeOut");
    SceneObject& life = *panel.Find("LifeGaugeBase");
    gauge_ = life.Find("GaugeRange/Gauge");
    gaugeImage_ = gauge_->Find("GaugeSprite")->Get<Image>();
    heart_ = life.Find("Heart/HeartImage")->Get<Image>();
    heartGlow_ = life.Find("Heart/HeartSprite")->Get<Image>();
    gaugeAnimation_ = life.Get<ClipPlayer>();

    for (size_t i = 0; i < idols_.size(); ++i) {
        SceneObject& object = *panel.Find("IdolIconPanel/Idol" + std::to_string(IconOfPlace[i]));
        Idol& idol = idols_[i];
        idol.icon = object.Find("IconImage")->Get<Image>();
        idol.ring = object.Find("Ring")->Get<Image>();
        idol.flare = object.Find("Flare")->Get<Image>();
        idol.flareAnimation = idol.flare->Host()->Get<ClipPlayer>();
        idol.flare->Host()->SetActive(false);
    }

    skillPanel_ = &skillPanel;
    skillAnimation_ = skillPanel.Get<ClipPlayer>();
    skillPlate_ = skillPanel.Find("Base")->Get<Image>();
    skillIcon_ = skillPanel.Find("IdolIcon/Sprite")->Get<Image>();
    for (size_t i = 0; i < plates_.size(); ++i) plates_[i] = sprites.Get(Skills[i].plate);
    HideSkill();
    // Forced, because life begins at 100 without crossing LowLife, and the colour and clip would
    // otherwise not be set.
    DrawGauge(true, true);
}

void InformationDisp::SetIcon(int idol, const Asset<Sprite>& icon) { idols_[idol].icon->sprite = icon ? CutRound(*icon) : nullptr; }

// ---- life ----

void InformationDisp::SetHP(float hp, bool instant) {
    // std::clamp would let NaN through, and the gauge could then never reach its target.
    hpTarget_ = std::isnan(hp) ? 0 : std::clamp(hp, 0.0f, 100.0f);
    if (instant) DrawGauge(true, false);
}

void InformationDisp::DrawGauge(bool instant, bool forceAnimation) {
    const bool wasLow = hpTmp_ <= LowLife;
    // Covers a share of the remaining way: at 60 frames a second 1/12 of it, so from 100 towards
    // 40 the first step ends at 95. The limit of 1 keeps a frame longer than 0.2 s from
    // overshooting.
    hpTmp_ += (hpTarget_ - hpTmp_) * std::min(1.0f, FrameTime::Delta() * GaugePace);
    // Ends the approach, whose steps keep shrinking, so that Update can stop redrawing.
    if (instant || std::abs(hpTarget_ - hpTmp_) < Close) hpTmp_ = hpTarget_;
    gauge_->place.Rect()->SetAnchorMax({hpTmp_ / 100, gauge_->place.Rect()->AnchorMax().y});
    const bool isLow = hpTmp_ <= LowLife;
    // Restarting the clip on each step would hold the blinking at its beginning.
    if (isLow == wasLow && !forceAnimation) return;
    gaugeImage_->color = heart_->color = heartGlow_->color = isLow ? Red : Green;
    gaugeAnimation_->Stop();
    gaugeAnimation_->Play(isLow ? "LifeGaugeBlink" : "LifeGaugeOff");
}

// ---- skills ----

void InformationDisp::ShowFlare(Idol& idol) {
    idol.ring->color = idol.flare->color = LookOf(idol.skill).color;
    idol.flare->Host()->SetActive(true);
    idol.flareAnimation->Stop();
    idol.flareAnimation->Play("IdolIconFlare");
}

void InformationDisp::HideSkill() {
    shownSkill_ = -1;
    skillPanel_->SetActive(false);
}

void InformationDisp::SkillExec(int place, SkillType skill) {
    Idol& idol = idols_[place];
    idol.skill = skill;
    if (skill == SkillType::None) {
        idol.ring->color = White;
        idol.flare->Host()->SetActive(false);
        // The banner may meanwhile belong to another idol whose skill still lasts.
        if (shownSkill_ == place) HideSkill();
        return;
    }
    ShowFlare(idol);
    if (shownSkill_ == place) return;
    shownSkill_ = place;
    skillPlate_->sprite = plates_[int(skill) - 1];
    skillIcon_->sprite = idol.icon->sprite;
    skillPanel_->SetActive(fade_.IsShown());
    skillAnimation_->Stop();
    skillAnimation_->Play("SkillSlideIn");
}

// ---- all of it ----

void InformationDisp::Show(bool instant) {
    if (fade_.Show(instant)) DrawGauge(true, true);
}

void InformationDisp::Hide(bool instant) {
    if (!fade_.Hide(instant)) return;
    // Without a current skill there is nothing to fade out.
    if (instant || shownSkill_ < 0) return skillPanel_->SetActive(false);
    skillAnimation_->Stop();
    skillAnimation_->Play("SkillFadeOut");
}

void InformationDisp::Update() {
    fade_.Update();
    if (hpTmp_ != hpTarget_) DrawGauge(false, false);
    // Puts the panel away when its clip is over, after sliding in as well as after fading out.
    // shownSkill_ stays, so the idol still counts as shown.
    if (skillPanel_->IsActive() && !skillAnimation_->IsPlaying()) skillPanel_->SetActive(false);
}

}  // namespace Ovra::Live
