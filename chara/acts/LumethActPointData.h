// A place in a room where idols stand, sit, enter or wait to be talked to.
#pragma once
#include <string>

#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth {

class LumethActPointData : public SceneBehaviour {
    COMPONENT(LumethActPointData, SceneBehaviour)
public:
    // clang-format off
    enum class PointType {
        Stand,
        RoomEntry,                                       // the door: idols walk through it without stopping
        SitEntry_L, SitEntry_R, SitEntry_F, SitEntry_B,  // where she stands before she sits down; LumethRoom makes it a child of the seat
        Sit,
        Attract,                                         // in front of the camera: for talks with the player, and for the navigator
        Commu,
        CostumeChange,
        GoThrough,
    };
    // clang-format on

    std::string actPointName;        // unique in the room
    std::string linkedActPointName;  // for a seat, the name of its entry; for an entry, the name of its seat
    PointType pointType = PointType::Stand;
    int groupId = 0;  // the same for places that belong together, such as those for a talk; 0: no group

    void Init(const LumethActPointData& src_actpoint);  // copies position, rotation and fields
    PointType GetPointType() const { return pointType; }
    bool IsSitEntry() const { return pointType >= PointType::SitEntry_L && pointType <= PointType::SitEntry_B; }
    bool SnapToSitPoint();                            // moves an entry next to its seat; true if it wasn't there yet
    LumethActPointData* GetSitDownActPoint() const;   // the seat of an entry
    LumethActPointData* GetSitEntryActPoint() const;  // the entry of a seat

    void OnEnabled() override;
};
const EnumInfo& DescribeEnum(LumethActPointData::PointType);

}  // namespace Ovra::Lumeth
