/*
 * Plays one SpriteMotion and halts it when a text it passes has the line "stop();". Initialize
 * must come first, since Play and Stop use the root it stores.
 */
#include "ui/effects/FlipstageController.h"

#include "engine/core/Strings.h"

namespace Ovra {

void FlipstageController::Initialize(SpriteMotion& root) {
    flipstageRoot_ = &root;
    root.onText = [](const SpriteMotion::Text& passed) {
        for (const std::string& line : Strings::Split(passed.text, "\n"))
            if (Strings::Trim(line) == "stop();") passed.root.Stop();
    };
}

void FlipstageController::Stop(std::string_view iLabel) const {
    if (!iLabel.empty()) Play(iLabel);
    flipstageRoot_->Stop();
}

Routine FlipstageController::WaitAnimation() const {
    // The lambda gets its own reference as an argument, so the routine doesn't depend on this
    // controller.
    return [](Ref<SpriteMotion> root) -> Routine {
        while (root && root->IsPlaying()) co_await EndOfFrame();
    }(flipstageRoot_);
}

}  // namespace Ovra
