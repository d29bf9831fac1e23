#include "ui/core/VyxoAutoLayouter.h"

#include "engine/core/SceneObject.h"

namespace Vyxo::Components {

void VyxoAutoLayouter::Refresh() {
    for (SceneObject* object = Host(); object; object = object->Parent())
        if (const auto layouter = object->Part<VyxoAutoLayouter>()) layouter->Layout();
}

void VyxoAutoLayouter::Layout() {
    const bool isVertical = AxisType == Vyxo::AxisType::Vertical;
    const auto along = [&](Vector2& v) -> float& { return isVertical ? v.y : v.x; };
    const bool fromHighEdge = isVertical != FlipFlg;  // from the top, or from the right
    const float way = fromHighEdge ? -1 : 1, edge = fromHighEdge ? 1 : 0;
    float end = HeaderMargin;  // where the children placed so far end
    bool isFirst = true;
    for (SceneObject* child : Host()->Children()) {
        Rectangle* rect = child->place.Rect();
        if (!rect || !child->IsActive() || child->IsDoomed() || child->Part<VyxoAutoLayouterIgnoreElement>()) continue;
        if (!std::exchange(isFirst, false)) end += Spacing;
        Vector2 min = rect->AnchorMin(), max = rect->AnchorMax(), position = rect->AnchoredPosition(), pivot = rect->Pivot(), size = rect->Size();
        along(min) = along(max) = edge;
        along(position) = way * end + along(size) * (along(pivot) - edge);
        rect->SetAnchors(min, max);
        rect->SetAnchoredPosition(position);
        end += along(size);
    }
    Rectangle& own = *Host()->place.Rect();
    Vector2 size = own.SizeDelta();
    along(size) = end + FooterMargin;
    own.SetSizeDelta(size);
}

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::VyxoAutoLayouter, FIELDS(AxisType, FlipFlg, Spacing, HeaderMargin, FooterMargin))
DESCRIBE(Vyxo::Components::VyxoAutoLayouterIgnoreElement)
