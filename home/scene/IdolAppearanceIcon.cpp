/*
 * Slides a panel with an idol's picture and name in and out by moving the pivot of its rectangle.
 * OnStart takes the pivot from the layout as the hidden place, and Show and Hide act on the single
 * instance, with isActive_ as their shared state.
 */
#include "home/scene/IdolAppearanceIcon.h"

#include "catalog/IdolUtility.h"
#include "engine/core/Placement.h"
#include "engine/motion/Tween.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/GeneralUtility.h"
#include "rooms/LumethUtil.h"

namespace Ovra::Lumeth::Home {
namespace {
constexpr float SlideTime = 0.4f;
}

void IdolAppearanceIcon::OnStart() {
    hidePos_ = Place().Rect()->Pivot();
    appearPos_ = {0, hidePos_.y};
}

void IdolAppearanceIcon::Show(int idol_id) {
    const auto icon = Instance();
    // The exchange sets the flag and returns its old value, so a second Show before Hide leaves
    // picture and name as they are.
    if (!icon || std::exchange(icon->isActive_, true)) return;
    icon->iconImage->sprite = GeneralUtility::GetDefaultIconSprite(LumethUtil::GetResourceId(idol_id));
    icon->nameTextField->text = IdolUtility::GetFullName(idol_id);
    Tween::Pivot(icon->Host(), icon->appearPos_, SlideTime, EaseType::OutCubic);
}

void IdolAppearanceIcon::Hide() {
    const auto icon = Instance();
    if (icon && std::exchange(icon->isActive_, false)) Tween::Pivot(icon->Host(), icon->hidePos_, SlideTime, EaseType::InCubic);
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::IdolAppearanceIcon, FIELDS(iconImage, nameTextField))
