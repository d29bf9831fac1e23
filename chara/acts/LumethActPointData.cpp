/*
 * Ties a seat and its entry together through the scene hierarchy: an entry finds its seat in its
 * parent, a seat finds its entry in its first child. When it is enabled, an entry with a seat
 * moves to the fixed offset for its side. Points of other types keep their place.
 */
#include "chara/acts/LumethActPointData.h"

#include "engine/core/Maths.h"

namespace Ovra::Lumeth {
namespace {
// Positions of SitEntry_L, SitEntry_R, SitEntry_F and SitEntry_B relative to their seat.
constexpr Vector3 SitOffsets[] = {{0.49f, 0, 0.34f}, {-0.49f, 0, 0.34f}, {}, {}};
}  // namespace

DESCRIBE_ENUM(LumethActPointData::PointType, Stand, RoomEntry, SitEntry_L, SitEntry_R, SitEntry_F, SitEntry_B, Sit, Attract, Commu, CostumeChange,
              GoThrough)

void LumethActPointData::OnEnabled() {
    Host()->SetTag("LumethActPointData");
    SnapToSitPoint();
}

void LumethActPointData::Init(const LumethActPointData& src_actpoint) {
    Place().SetPosition(src_actpoint.Place().Position());
    Place().SetRotation(src_actpoint.Place().Rotation());
    CopyFields(src_actpoint, *this);
}

// The seat check also guarantees an entry type, so the index stays within the four offsets;
// SitEntry_R gives 1, the offset with x -0.49. The rotation is reset even if the position already
// fits, but only a move returns true.
bool LumethActPointData::SnapToSitPoint() {
    if (!GetSitDownActPoint()) return false;
    const Vector3 target = SitOffsets[int(pointType) - int(PointType::SitEntry_L)];
    const bool moves = Maths::Distance(target, Place().LocalPosition()) > 1e-5f;
    if (moves) Place().SetLocalPosition(target);
    Place().SetLocalRotation({});
    return moves;
}

LumethActPointData* LumethActPointData::GetSitDownActPoint() const {
    return IsSitEntry() && Host()->Parent() ? Host()->Parent()->Get<LumethActPointData>() : nullptr;
}

LumethActPointData* LumethActPointData::GetSitEntryActPoint() const {
    return pointType == PointType::Sit && Host()->Child(0) ? Host()->Child(0)->Get<LumethActPointData>() : nullptr;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LumethActPointData, FIELDS(actPointName, linkedActPointName, pointType, groupId))
