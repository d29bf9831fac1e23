// A walk from one place of a room to another. Distances are metres from its start.
#pragma once
#include <functional>
#include <map>
#include <string>

#include "engine/core/SceneObject.h"
#include "engine/motion/Path.h"

namespace Ovra::Lumeth {

class LumethActPointData;
class LumethPathData;

class LumethPath : public SceneBehaviour {
    COMPONENT(LumethPath, SceneBehaviour)
public:
    using ActPoints = std::map<std::string, Ref<LumethActPointData>, std::less<>>;  // all act points of the room, by name

    void Init(const LumethPathData& path_data, const ActPoints& actpoints, bool reverse);

    const std::string& GetPathName() const { return pathName_; }
    float GetTotalLengthOfPath() const { return path_.Length(); }
    Vector3 GetPositionByRate(float rate) const { return path_.At(rate); }
    Vector3 GetPositionByDistance(float dist) const { return path_.At(dist / path_.Length()); }
    Vector3 GetDirectionByRate(float rate) const;  // direction of travel, length 1
    Vector3 GetDirectionByDistance(float dist) const { return GetDirectionByRate(dist / path_.Length()); }

    LumethActPointData* GetStartActPoint() const { return startActPoint_; }
    LumethActPointData* GetEndActPoint() const { return endActPoint_; }
    SceneObject* GetStartTransform() const;
    SceneObject* GetEndTransform() const;
    SceneObject* GetStartPointSitDownTransform() const;  // the seat to which the start belongs, or null
    SceneObject* GetEndPointSitDownTransform() const;

private:
    std::string pathName_;
    Path path_;
    Ref<LumethActPointData> startActPoint_, endActPoint_;
};

}  // namespace Ovra::Lumeth
