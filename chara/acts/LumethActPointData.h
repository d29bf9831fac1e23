// A place of a room where idols stand, sit down, come in or present themselves.
#pragma once
#include <string>

#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth {

class LumethActPointData : public SceneBehaviour {
    COMPONENT(LumethActPointData, SceneBehaviour)
public:
    enum class PointType {
        Stand,
        RoomEntry,                                       // the door: whoever walks through doesn't stop
        SitEntry_L, SitEntry_R, SitEntry_F, SitEntry_B,  // from where she sits down on the seat that it is a child of
        Sit,
        Attract,                                         // where contact and the navigator take place
        Commu,
        CostumeChange,
        GoThrough,
    };

    std::string actPointName;        // its own in the room
    std::string linkedActPointName;  // from a seat to its entry, and back
    PointType pointType = PointType::Stand;
    int groupId = 0;  // of those of one group, one is taken at a time; 0: of none

    void Init(const LumethActPointData& src_actpoint);  // its place and all that it says
    PointType GetPointType() const { return pointType; }
    bool IsSitEntry() const { return pointType >= PointType::SitEntry_L && pointType <= PointType::SitEntry_B; }
    bool SnapToSitPoint();  // puts an entry beside its seat; whether it moved
    LumethActPointData* GetSitDownActPoint() const;   // the seat of an entry
    LumethActPointData* GetSitEntryActPoint() const;  // the entry of a seat

    void OnEnabled() override;
};
const EnumInfo& DescribeEnum(LumethActPointData::PointType);

}  // namespace Ovra::Lumeth
