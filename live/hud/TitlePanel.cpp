/*
 * Shows a title as either one centred sprite or two lines, by filling one set of images and
 * emptying the other.
 */
#include "live/hud/TitlePanel.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Image.h"

namespace Ovra::Live {

void TitlePanel::Initialize(SceneObject& panel) {
    fade_.Bind(panel, "TitleIn", "TitleOut");
    fade_.Hide(true);
}

void TitlePanel::SetTitle(Asset<Sprite> first, Asset<Sprite> second) {
    const auto line = [&](const char* name) -> Asset<Sprite>& { return fade_.Object().Find(name)->Get<Image>()->sprite; };
    // Tested before the moves below can empty the arguments. If both are null, the veil is hidden
    // and no image has a sprite.
    const bool isOneLine = !second;
    fade_.Object().Find("Veil")->SetActive(bool(first));
    line("Title") = isOneLine ? first : nullptr;
    line("Title1") = isOneLine ? nullptr : std::move(first);
    line("Title2") = std::move(second);
}

}  // namespace Ovra::Live
