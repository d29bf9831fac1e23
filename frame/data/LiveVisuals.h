// The 3D side of a running live, as the performance controller sees it.
#pragma once

namespace Ovra {

// How dancers catch up when the music has run ahead: by a jump, by moving faster, or not at all.
enum class DanceLagMode { Seek, Speed, None };

class LiveVisuals {
public:
    virtual ~LiveVisuals() = default;
    virtual void SetDanceLagMode(DanceLagMode mode) = 0;

    virtual bool UsesCharacterDrawers() const = 0;
    // For all dancers.
    virtual void SetDetail(int lod) = 0;
    virtual void SetMeshesMerged(bool merged) = 0;  // heads and bodies drawn with fewer meshes
    virtual void SetMotionsCloned(bool cloned) = 0;  // all move as the first one
};

}  // namespace Ovra
