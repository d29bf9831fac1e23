// What PerformanceController can change in the 3D scene of a running live.
#pragma once

namespace Ovra {

// How dancers begin or end an intended delay behind the music: by a jump or by a change of speed. None: they have no delay.
enum class DanceLagMode { Seek, Speed, None };

class LiveVisuals {
public:
    virtual ~LiveVisuals() = default;
    virtual void SetDanceLagMode(DanceLagMode mode) = 0;

    virtual bool UsesCharacterDrawers() const = 0;
    // These apply to all dancers.
    virtual void SetDetail(int lod) = 0;
    virtual void SetMeshesMerged(bool merged) = 0;   // heads and bodies take fewer draw calls
    virtual void SetMotionsCloned(bool cloned) = 0;  // the other dancers copy the first dancer's motion
};

}  // namespace Ovra
