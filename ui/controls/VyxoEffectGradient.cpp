#include "ui/controls/VyxoEffectGradient.h"

#include <algorithm>

namespace Vyxo::Components {

void VyxoEffectGradient::Modify(ElementMesh& mesh) {
    if (mesh.vertices.empty()) return;
    const auto along = [this](const BatchVertex& vertex) { return VerticalEffect ? vertex.position.y : vertex.position.x; };
    const auto [low, high] = std::minmax_element(mesh.vertices.begin(), mesh.vertices.end(),
                                                 [&](const BatchVertex& a, const BatchVertex& b) { return along(a) < along(b); });
    const float begin = along(*low), extent = along(*high) - begin;
    const Color32 from = VerticalEffect ? BottomColor : TopColor, to = VerticalEffect ? TopColor : BottomColor;
    for (BatchVertex& vertex : mesh.vertices) {
        const float t = extent > 0 ? (along(vertex) - begin) / extent : 0;
        const auto mix = [t](uint8_t a, uint8_t b) { return uint8_t(float(a) + float(int(b) - int(a)) * t); };
        vertex.color = {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
    }
}

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::VyxoEffectGradient, FIELDS(VerticalEffect, TopColor, BottomColor))
