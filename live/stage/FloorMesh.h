// Draws the audience as at most four meshes: people and their sticks, in the half far from the stage and in the near one. All corners
// of a quad lie at the seat. The normals tell the shader which corner each one is; its place relative to the seat comes from AnimWatcher.
#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Material.h"
#include "live/stage/CyaGen.h"
#include "live/stage/MeshBuilder.h"

class MeshShape;

namespace Ovra::Live {

class FloorMesh : public SceneBehaviour {
    COMPONENT(FloorMesh, SceneBehaviour)
public:
    static constexpr int SilCode = 224;  // x of people's normals is at least this, that of sticks is smaller

    void init();
    void initColor();  // gives each stick a random colour of the palette
    void late_update2();
    void update_afterCam(Vector3 camForward);
    void SetSilRatio();
    void SetCyaBri();
    void SetUoRatio();
    void on_destroy();

    size_t StickCount() const { return nCyaReal_; }
    const std::vector<std::unique_ptr<MeshNR>>& Halves() const { return meshNRs_; }

    static Vector3 getNormInfo(int movpat, int iHandCya, int iV, float silRnd, float handRnd, float cyaRnd);
    static void OneSil(int silhouette, Vector3 posi, float silRnd, MeshBuilder& mb);
    static void OneCya(int movpat, Vector3 posi, float silRnd, MeshBuilder& mb);  // adds as many sticks as a person can hold

private:
    struct Row {
        int first, count;  // index of the first seat in CyaGen::Seats(), number of seats
    };
    std::vector<Row> Rows() const;
    void MakeHalf(const char* name, std::span<const Row> rows);
    SceneObject* MakeSub(const char* name, const char* kind, bool isSticks);
    template <class F> void EachMaterial(F&& change);

    Ref<CyaGen> cyaGen_;
    Ref<SceneObject> cyaBase_;
    std::vector<Ref<MeshShape>> meshRens_;
    std::vector<std::unique_ptr<MeshNR>> meshNRs_;
    size_t nCyaReal_ = 0;
};

}  // namespace Ovra::Live
