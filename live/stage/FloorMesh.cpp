/*
 * Builds the audience from the seats of CyaGen, then animates it through material values rather
 * than by changing the vertices. init clears what an earlier call made, splits the rows into two
 * halves and has MakeHalf write a person and eight sticks for each seat. From then on late_update2
 * passes the corners from AnimWatcher and the eye to the materials, and the setters write to the
 * same materials, so a single call reaches both halves. init must come first and needs
 * CyaGen::cyagen; the setters and late_update2 do nothing before it.
 */
#include "live/stage/FloorMesh.h"

#include <algorithm>

#include "engine/core/Maths.h"
#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshShape.h"
#include "live/direction/CameraCtrl.h"
#include "live/direction/UtilPelkin.h"
#include "live/stage/AnimWatcher.h"
#include "live/stage/LightColors.h"
#include "live/stage/SeatPlan.h"

DESCRIBE(Ovra::Live::FloorMesh)

namespace Ovra::Live {

namespace {

constexpr int Hands = 2, SticksInHand = 4, Silhouettes = 3, Corners = 3;  // the fourth corner follows from the others

// Texture coordinates: the first quarter of the texture has a stick in its middle, the others have a person each.
Vector2 SilCoordinate(int silhouette, Vector2 corner) { return {(float(silhouette) + 1 + corner.x) * 0.25f, corner.y}; }
// Takes the middle half of the first quarter: x from 0 to 1 gives 0.0625 to 0.1875.
Vector2 CyaCoordinate(Vector2 corner) { return {corner.x * 0.125f + 0.0625f, corner.y}; }

using PatternIds = std::array<std::array<std::array<NameId, Hands>, CyaGen::nCyaPattern>, Corners>;
struct Ids {
    PatternIds cyas;
    std::array<NameId, Corners> sils;
    Ids() {
        constexpr std::string_view heads[] = {"_VDL", "_VDR", "_VUL"};
        for (size_t h = 0; h < sils.size(); ++h) {
            // People's names end in s, as in _VDLs; sticks add the pattern and 0 or 4 for the
            // hand, so pattern 3 in the second hand is _VDL34.
            sils[h] = std::string(heads[h]) + "s";
            for (size_t p = 0; p < cyas[h].size(); ++p)
                for (size_t j = 0; j < Hands; ++j) cyas[h][p][j] = std::string(heads[h]) + std::to_string(p) + std::to_string(4 * j);
        }
    }
};
const NameId id_CPs("_CPs"), id_CamPosi("_CamPosi"), id_SilRatio("_SilRatio"), id_CyaBriAdd("_CyaBriAdd"), id_CyaBriMul("_CyaBriMul"),
    id_UoColor("_UoColor"), id_UoRatio("_UoRatio");

Vector4 Wide(Vector3 v) { return {v.x, v.y, v.z, 0}; }
float Share() { return std::min(Random::Value(), UtilPelkin::LT_ONE); }

}  // namespace

// ---- seats ----

Vector3 FloorMesh::getNormInfo(int movpat, int iHandCya, int iV, float silRnd, float handRnd, float cyaRnd) {
    // x packs pattern, stick, corner and a random share: 2, 5, 3 and 0.25 give 64 + 20 + 3 + 0.25
    // = 87.25. The share must stay below 1, or it would spill into the corner. Patterns 0 to 6
    // stay below SilCode, since 6 * 32 + 7 * 4 + 3 = 223.
    return {float(movpat * 32 + iHandCya * 4 + iV) + silRnd, handRnd, cyaRnd};
}

void FloorMesh::OneSil(int silhouette, Vector3 posi, float silRnd, MeshBuilder& mb) {
    for (size_t corner = 0; corner < MeshBuilder::uv4.size(); ++corner) {
        mb.verts.push_back(posi);
        mb.uvs.push_back(SilCoordinate(silhouette, MeshBuilder::uv4[corner]));
        // The whole part runs from 224 to 227 over the corners. y and z hold -1, as people have no
        // hand or stick.
        mb.norms.push_back({float(SilCode) + float(corner) + silRnd, -1, -1});
    }
    mb.CloseQuad();
}

void FloorMesh::OneCya(int movpat, Vector3 posi, float silRnd, MeshBuilder& mb) {
    for (int hand = 0; hand < Hands; ++hand) {
        const float handRnd = Share();
        for (int stick = 0; stick < SticksInHand; ++stick) {
            const float cyaRnd = Share();
            for (int corner = 0; corner < 4; ++corner) {
                mb.verts.push_back(posi);
                mb.uvs.push_back(CyaCoordinate(MeshBuilder::uv4[size_t(corner)]));
                mb.norms.push_back(getNormInfo(movpat, hand * SticksInHand + stick, corner, silRnd, handRnd, cyaRnd));
            }
            mb.CloseQuad();
        }
    }
}

std::vector<FloorMesh::Row> FloorMesh::Rows() const {
    std::vector<Row> rows;
    int first = 0;
    // Seats are numbered plan by plan and row by row: two rows of 10, then a row of 5 give {0,
    // 10}, {10, 10}, {20, 5}. The order must match CyaGen::Seats(). A null plan adds nothing.
    for (const Ref<SeatPlan>& plan : cyaGen_->Plans())
        for (int row = 0; plan && row < plan->nTateTotal; ++row) {
            rows.push_back({first, plan->nYokoTotal});
            first += plan->nYokoTotal;
        }
    return rows;
}

SceneObject* FloorMesh::MakeSub(const char* name, const char* kind, bool isSticks) {
    SceneObject* sub = SceneObject::Create(std::string("cyasub") + name + kind, cyaBase_);
    UtilPelkin::resetTransform(sub);
    auto* shape = sub->Add<MeshShape>();
    shape->SetMaterial(cyaGen_->MaterialOf(isSticks));
    shape->SetMesh(Mesh::Make(std::string("Mesh") + name + kind));
    meshRens_.emplace_back(shape);
    return sub;
}

void FloorMesh::MakeHalf(const char* name, std::span<const Row> rows) {
    const bool isSeparate = cyaGen_->SeparateMesh;
    SceneObject* sticks = MakeSub(name, "Cya", true);
    SceneObject* people = isSeparate ? MakeSub(name, "Sil", false) : nullptr;
    MeshBuilder stickBuilder, peopleBuilder;
    // Without a separate mesh, people and sticks go into one builder, and initColor tells them
    // apart by their normals.
    MeshBuilder& silBuilder = isSeparate ? peopleBuilder : stickBuilder;
    const Placement& place = sticks->place;
    for (const Row& row : rows)
        for (int i = row.first; i < row.first + row.count; ++i) {
            const CyaGen::Seat& seat = cyaGen_->Seats()[size_t(i)];
            OneSil(UtilPelkin::RandomInt(Silhouettes), place.PointToLocal(seat.sil), seat.rnd, silBuilder);
            OneCya(seat.pattern, place.PointToLocal(seat.cya), seat.rnd, stickBuilder);
        }
    nCyaReal_ += stickBuilder.verts.size() / 4;
    Mesh& stickMesh = *sticks->Get<MeshShape>()->Mesh();
    if (nCyaReal_) stickBuilder.ToMesh(stickMesh);
    if (people) {
        Mesh& peopleMesh = *people->Get<MeshShape>()->Mesh();
        if (nCyaReal_) peopleBuilder.ToMesh(peopleMesh);
        // Sticks reach beyond the seats, so the bounds must be larger.
        const Box a = stickMesh.Bounds(), b = peopleMesh.Bounds();
        // Both boxes have the same centre and the larger of the two extents, widened and raised: a
        // half width of 10 in x becomes 10.5, for the sticks 10.55.
        const Vector3 centre = (a.centre + b.centre) * 0.5f + Vector3(0, 1, -0.25f);
        const Vector3 half = Vector3(std::max(a.extents.x, b.extents.x), std::max(a.extents.y, b.extents.y), std::max(a.extents.z, b.extents.z)) +
                             Vector3(0.5f, 1, 0.25f);
        stickMesh.SetBounds({centre, half + Vector3(0.05f, 0, 0.05f)});
        peopleMesh.SetBounds({centre, half + Vector3(0, 0.05f, 0)});
    }
    meshNRs_.push_back(std::make_unique<MeshNR>(sticks, people));
}

void FloorMesh::init() {
    cyaGen_ = CyaGen::cyagen;
    on_destroy();
    cyaBase_ = SceneObject::Create("cyabase", Host());
    cyaBase_->place.SetLocalPosition({});
    const std::vector<Row> rows = Rows();
    // Favours the far half: 5 rows split into 3 and 2, 2 rows into 2 and 0. The minimum matters
    // when there are no rows, where the sum alone would give 1.
    const size_t far = std::min(rows.size(), rows.size() / 2 + 1);
    if (far > 0) MakeHalf("Far", std::span(rows).first(far));
    if (far < rows.size()) MakeHalf("Near", std::span(rows).subspan(far));
    SetSilRatio();
    initColor();
}

void FloorMesh::initColor() {
    const std::vector<Color>& palette = cyaGen_->Palette();
    if (palette.empty()) return;
    for (const auto& half : meshNRs_) {
        const std::vector<Vector3>& norms = half->Sticks(false).Normals();
        std::vector<Color>& colors = half->Sticks(false).EditColors();
        colors.assign(norms.size(), Color(1, 1, 1));
        for (size_t i = 0; i < colors.size(); i += 4) {
            // People stay white where they share the mesh; each stick's four corners get one
            // colour.
            if (int(norms[i].x) >= SilCode) continue;
            std::fill_n(colors.begin() + std::ptrdiff_t(i), 4, palette[size_t(UtilPelkin::RandomInt(int(palette.size())))]);
        }
        // The other mesh takes the colours in reverse, so its first vertex has the colour of the
        // last one here.
        half->Sticks(true).EditColors().assign(colors.rbegin(), colors.rend());
    }
}

// ---- every frame ----

// The far and the near half of the audience share their materials.
template <class F>
void FloorMesh::EachMaterial(F&& change) {
    if (!cyaGen_) return;
    if (const Asset<Material>& sticks = cyaGen_->MaterialOf(true)) change(*sticks);
    if (const Asset<Material>& people = cyaGen_->MaterialOf(false); cyaGen_->SeparateMesh && people) change(*people);
}

void FloorMesh::late_update2() {
    static const Ids ids;
    if (!cyaBase_ || nCyaReal_ == 0 || !cyaGen_) return;
    const Camera* camera = CameraCtrl::camCtrl ? CameraCtrl::camCtrl->curCam() : Camera::Main();
    if (!camera || !camera->IsRunning()) return;
    AnimWatcher& watcher = *cyaGen_->Watcher();
    // One local position serves all meshes, as MakeSub resets each under the same parent.
    // nCyaReal_ above zero means that meshRens_ has a first entry.
    const Vector3 eye = meshRens_.front()->Place().PointToLocal(camera->Place().Position());
    EachMaterial([&](Material& mat) {
        for (size_t h = 0; h < Corners; ++h) mat.SetVector(ids.sils[h], Wide(watcher.silVerts[h]));
        mat.SetVector(id_CPs, cyaGen_->Cps());
        mat.SetVector(id_CamPosi, Wide(eye));
    });
    Material& sticks = *cyaGen_->MaterialOf(true);
    for (size_t p = 0; p < CyaGen::nCyaPattern; ++p) {
        static constexpr AnimWatcher::Corners still{};
        // A pattern that is switched off gets equal corners, so its quads have no area.
        const AnimWatcher::Corners& verts = cyaGen_->enableMovpats[p] ? watcher.getDelayedVerts(int(p)) : still;
        // The second hand starts at index 4, so its corners are 4, 5 and 6; the fourth of each
        // hand isn't sent.
        for (size_t h = 0; h < Corners; ++h)
            for (size_t j = 0; j < Hands; ++j) sticks.SetVector(ids.cyas[h][p][j], Wide(verts[4 * j + h]));
    }
}

void FloorMesh::update_afterCam(Vector3 camForward) {
    for (const auto& half : meshNRs_) half->update_afterCam(camForward);
}

void FloorMesh::SetSilRatio() {
    EachMaterial([&](Material& mat) { mat.SetFloat(id_SilRatio, cyaGen_->silRatio); });
}

void FloorMesh::SetCyaBri() {
    EachMaterial([&](Material& mat) {
        mat.SetFloat(id_CyaBriAdd, cyaGen_->CyaBriAdd);
        mat.SetFloat(id_CyaBriMul, cyaGen_->CyaBriMul);
    });
}

void FloorMesh::SetUoRatio() {
    const auto colors = LightColors::lightColors;
    EachMaterial([&](Material& mat) {
        // Without an idle colour the material keeps its former one, but the ratio is sent all the
        // same.
        if (colors && !colors->idleColors.empty()) mat.SetColor(id_UoColor, colors->idleColors.front());
        mat.SetFloat(id_UoRatio, cyaGen_->uoRatio);
    });
}

void FloorMesh::on_destroy() {
    meshNRs_.clear();
    meshRens_.clear();
    nCyaReal_ = 0;
    // DestroyNow, because init makes a new base right after this.
    if (cyaBase_) DestroyNow(cyaBase_);
    cyaBase_ = nullptr;
}

}  // namespace Ovra::Live
