/*
 * Turns stored nodes and two act point names into a path that can be sampled by rate or distance.
 * Init must run first; it looks up the ends and, for the way back, swaps them and reverses the
 * nodes. The getters for ends and seats return null where a point wasn't found.
 */
#include "chara/acts/LumethPath.h"

#include "chara/acts/LumethActPointData.h"
#include "chara/acts/LumethPathData.h"
#include "engine/core/Maths.h"

namespace Ovra::Lumeth {
namespace {

constexpr float DirectionReach = 0.15f;  // metres; GetDirectionByRate measures from this far back on the path to this far ahead

SceneObject* ObjectOf(LumethActPointData* point) { return point ? point->Host() : nullptr; }
SceneObject* SeatOf(LumethActPointData* point) { return point ? ObjectOf(point->GetSitDownActPoint()) : nullptr; }

}  // namespace

void LumethPath::Init(const LumethPathData& path_data, const ActPoints& actpoints, bool reverse) {
    const auto find = [&](const std::string& name) {
        const auto found = actpoints.find(name);
        return found == actpoints.end() ? nullptr : found->second.Get();
    };
    startActPoint_ = find(reverse ? path_data.endActPointName : path_data.startActPointName);
    endActPoint_ = find(reverse ? path_data.startActPointName : path_data.endActPointName);
    pathName_ = path_data.pathName + (reverse ? "_reverse" : "");
    std::vector<Vector3> nodes = path_data.nodes;
    if (reverse) std::ranges::reverse(nodes);
    path_ = Path(nodes);
    Host()->SetName(pathName_);
    if (!nodes.empty()) Place().SetPosition(nodes.front());
}

// On a path of 3 m the reach is a rate of 0.05, so rate 0.5 compares the positions at 0.45 and
// 0.55, which smooths the direction at corners. The rate is clamped before the reach is applied,
// so at the ends one of the two rates lies outside 0 to 1.
Vector3 LumethPath::GetDirectionByRate(float rate) const {
    const float reach = DirectionReach / path_.Length();
    rate = Maths::Clamp01(rate);
    return Maths::Normalize(path_.At(rate + reach) - path_.At(rate - reach));
}

SceneObject* LumethPath::GetStartTransform() const { return ObjectOf(startActPoint_); }
SceneObject* LumethPath::GetEndTransform() const { return ObjectOf(endActPoint_); }
SceneObject* LumethPath::GetStartPointSitDownTransform() const { return SeatOf(startActPoint_); }
SceneObject* LumethPath::GetEndPointSitDownTransform() const { return SeatOf(endActPoint_); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LumethPath)
