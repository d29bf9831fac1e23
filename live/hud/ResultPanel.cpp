#include "live/hud/ResultPanel.h"

#include <string>

#include "engine/draw/Particles.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Image.h"
#include "live/core/SceneTervel.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

void ResultPanel::Initialize(SceneObject& panel, const SpritePool& sprites) {
    panel_ = &panel;
    animation_ = panel.Get<ClipPlayer>();
    text_ = panel.Find("Text")->Get<Image>();
    line_ = panel.Find("Line")->Get<Image>();
    for (int i = 1; i <= 6; ++i) {
        const std::string number = std::to_string(i);
        const auto picture = sprites.Get("ResultParticle" + number);
        SceneObject* sparks = line_->Host()->Find("Particle System" + number);
        if (sparks && picture) UtilTervel::SetSprite(*sparks->Get<Particles>(), *picture);
    }
    fullCombo_ = {sprites.Get("ResultFullComboTrue"), sprites.Get("ResultLineFullCombo")};
    clear_ = {sprites.Get("ResultClear"), sprites.Get("ResultLineClear")};
    panel.SetActive(false);
}

void ResultPanel::Show(ResultType type) {
    type_ = type;
    isLeaving_ = false;
    const Banner& banner = type == ResultType::FullCombo ? fullCombo_ : clear_;
    text_->sprite = banner.text;
    line_->sprite = banner.line;
    panel_->SetActive(true);
    animation_->Stop();
    animation_->Play(type == ResultType::FullCombo ? "ResultFullComboFadeIn" : "ResultLiveClearFadeIn");
}

void ResultPanel::Hide() {
    isLeaving_ = true;
    animation_->Stop();
    animation_->Play(type_ == ResultType::FullCombo ? "ResultFullComboFadeOut" : "ResultLiveClearFadeOut");
}

void ResultPanel::Update() {
    if (isLeaving_ && panel_->IsActive() && !animation_->IsPlaying()) panel_->SetActive(false);
}

}  // namespace Ovra::Live
