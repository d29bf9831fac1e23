/*
 * Shows one of two banners by swapping the sprites and clips of a single panel. Initialize loads
 * both banners and switches the panel off, Show puts one up with its fade-in, and Hide plays its
 * fade-out. The panel goes off only in Update, which must therefore go on being called while a
 * banner leaves.
 */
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
    constexpr int Sparks = 6;  // particle systems in the template
    for (int i = 1; i <= Sparks; ++i) {
        const std::string number = std::to_string(i);
        const auto picture = sprites.Get("ResultParticle" + number);
        SceneObject* sparks = line_->Host()->Find("Particle System" + number);
        // If the object or its picture is missing, that particle system is left as it is in the
        // template.
        if (sparks && picture) UtilTervel::SetSprite(*sparks->Get<Particles>(), *picture);
    }
    fullCombo_ = {sprites.Get("ResultFullComboTrue"), sprites.Get("ResultLineFullCombo"), "ResultFullComboFadeIn", "ResultFullComboFadeOut"};
    clear_ = {sprites.Get("ResultClear"), sprites.Get("ResultLineClear"), "ResultLiveClearFadeIn", "ResultLiveClearFadeOut"};
    panel.SetActive(false);
}

void ResultPanel::Show(ResultType type) {
    type_ = type;
    // Show may come during a fade-out. Without this, Update would switch the panel off at the end
    // of the fade-in.
    isLeaving_ = false;
    text_->sprite = Shown().text;
    line_->sprite = Shown().line;
    panel_->SetActive(true);
    Play(Shown().fadeIn);
}

void ResultPanel::Hide() {
    isLeaving_ = true;
    Play(Shown().fadeOut);
}

void ResultPanel::Play(const char* clip) {
    animation_->Stop();
    animation_->Play(clip);
}

void ResultPanel::Update() {
    if (isLeaving_ && panel_->IsActive() && !animation_->IsPlaying()) panel_->SetActive(false);
}

}  // namespace Ovra::Live
