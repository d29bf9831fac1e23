// All of the audience in at most four meshes: people and their sticks, in the far half and in the near one. The corners of a quad
// all lie at the seat; its normal tells the shader whose they are, and the corners' places come from the watched template.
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
    static constexpr int SilCode = 224;  // in the normals' x, with the corner on top; sticks lie below

    void init();
    void initColor();  // each stick takes a colour of the palette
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
    static void OneCya(int movpat, Vector3 posi, float silRnd, MeshBuilder& mb);  // all of one person

private:
    struct Row {
        int first, count;  // seats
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
