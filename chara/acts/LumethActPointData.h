// A place in a room where idols stand, sit, enter or wait to be talked to.
#pragma once
#include <string>

#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth {

class LumethActPointData : public SceneBehaviour {
    COMPONENT(LumethActPointData, SceneBehaviour)
public:
    enum class PointType {
        Stand,
        RoomEntry,                                       // the door: who walks through doesn't stop there
        SitEntry_L, SitEntry_R, SitEntry_F, SitEntry_B,  // where she stands before she sits down on the seat, its parent
        Sit,
        Attract,                                         // where idols with a contact, and the navigator, stand
        Commu,
        CostumeChange,
        GoThrough,
    };

    std::string actPointName;        // its own in the room
    std::string linkedActPointName;  // links a seat with its entry
    PointType pointType = PointType::Stand;
    int groupId = 0;  // only one place of a group is used at a time; 0: no group

    void Init(const LumethActPointData& src_actpoint);  // its place and all that it says
    PointType GetPointType() const { return pointType; }
    bool IsSitEntry() const { return pointType >= PointType::SitEntry_L && pointType <= PointType::SitEntry_B; }
    bool SnapToSitPoint();  // moves an entry next to its seat; false if it needn't move
    LumethActPointData* GetSitDownActPoint() const;   // the seat of an entry
    LumethActPointData* GetSitEntryActPoint() const;  // the entry of a seat

    void OnEnabled() override;
};
const EnumInfo& DescribeEnum(LumethActPointData::PointType);

}  // namespace Ovra::Lumeth
