/*
 * Turns flat beam cards towards the camera and hands brightness tables to the materials. The start
 * method collects cards and materials below the stage and the control object and uploads the
 * tables; from then on OnLateStep turns the collected cards once a frame. Cards must be in their
 * rest rotation when they are collected, because that rotation is stored and later turns build on
 * it.
 */
#include "live/stage/SpotCtrl.h"

#include <algorithm>

#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Shape.h"
#include "live/direction/CameraCtrl.h"
#include "live/stage/StageMgr.h"

DESCRIBE(Ovra::Live::SpotCtrl, FIELDS(stageBeamTable, ctrlBeamTable, frontTable))

namespace Ovra::Live {

namespace {

bool Has(const std::string& name, std::string_view part) { return name.find(part) != std::string::npos; }
bool IsBeam(const std::string& name) { return Has(name, "lt_glow_beam") || Has(name, "lt_glow_gobo"); }

}  // namespace

void SpotCtrl::OnStart() {
    SceneObject* const own[] = {Host(), Scenes::FindObject("Ts_Controll")};
    // With a StageMgr on the host, its Init calls start instead, after it has given the lamps
    // their own material copies.
    if (!Host()->Get<StageMgr>()) start(own);
}

void SpotCtrl::start(std::span<SceneObject* const> objs) {
    for (size_t i = 0; i < objs.size(); ++i)
        if (objs[i]) startRens(objs[i]->GetAllBelow<Shape>(), i == 0);
}

void SpotCtrl::startRens(std::span<Shape* const> rens, bool isStage) {
    for (Shape* ren : rens) {
        const std::string& name = ren->Host()->Name();
        Material* material = ren->FirstMaterial();
        if ((!IsBeam(name) && !Has(name, "lt_glow_center")) || !material || material->ShaderName() != "Custom/Bg_Add_Spot") continue;
        // The card is kept before the check for known materials, as several cards may share one
        // material.
        if (IsBeam(name)) beams_.push_back({ren->Host(), ren->Place().LocalRotation()});
        Materials& list = !IsBeam(name) ? frontMatList_ : isStage ? stageBeamMatList_ : ctrlBeamMatList_;
        if (std::ranges::find(list, material, &Ref<Material>::Get) == list.end()) list.emplace_back(material);
    }
    uploadTables();
}

void SpotCtrl::uploadTables() {
    const auto upload = [](const Materials& materials, const Table& table) {
        for (const Ref<Material>& material : materials) {
            if (!material) continue;
            for (size_t n = 0; n < table.size(); ++n) {
                // The first and last angle, 0 and 180 in the default tables, aren't sent.
                if (n >= 1 && n <= 4) material->SetFloat("_Deg" + std::to_string(n), table[n].x);
                material->SetFloat("_Bri" + std::to_string(n), table[n].y);
            }
        }
    };
    upload(stageBeamMatList_, stageBeamTable);
    upload(ctrlBeamMatList_, ctrlBeamTable);
    upload(frontMatList_, frontTable);
}

// Narrows the range by halves, then interpolates; tbl must be sorted by x. With ctrlBeamTable, the
// range 0 to 5 and 20 degrees, entries 1 and 2 remain, which gives (20 - 10) / (35 - 10) = 0.4.
float SpotCtrl::ang2inten(float ang, const Table& tbl, int start, int end) {
    while (end - start > 1) {
        const int mid = start + (end - start) / 2;
        (ang < tbl[size_t(mid)].x ? end : start) = mid;
    }
    const Vector2 a = tbl[size_t(start)], b = tbl[size_t(end)];
    return start == end || a.x == b.x ? a.y : a.y + (b.y - a.y) * (ang - a.x) / (b.x - a.x);
}

// With the default lightVec, p = (0, 0, 1) gives c = (0, 1, 0) and no turn, while p = (0, 1, 0)
// gives c = (0, 0, -1) and -90.
float SpotCtrl::TurnToward(Vector3 p, Vector3 lightVec) {
    const Vector3 c = Maths::Cross(lightVec, p);
    return Maths::Angle({0, 1, 0}, c) * (c.z >= 0 ? 1.0f : -1.0f);
}

Camera* SpotCtrl::FindCamera() {
    if (CameraCtrl::camCtrl) {
        if (Camera* current = CameraCtrl::camCtrl->curCam()) camTra_ = current;
        else return nullptr;
    }
    if (!camTra_)
        for (Camera* camera : Camera::All())
            if (!camera->isOrthographic && !camTra_) camTra_ = camera;
    return camTra_;
}

void SpotCtrl::OnLateStep() {
    const Camera* camera = beams_.empty() ? nullptr : FindCamera();
    if (!camera) return;
    const Vector3 eye = camera->Place().Position();
    for (const Beam& beam : beams_) {
        if (!beam.card || !beam.card->IsActiveInTree()) continue;
        Placement& place = beam.card->place;
        // PointToLocal must see the rest rotation, or the turn would be measured from that of the
        // last frame.
        place.SetLocalRotation(beam.rotation);
        const float turn = TurnToward(place.PointToLocal(eye), lightVec);
        place.SetLocalRotation(beam.rotation * Maths::AngleAxis(turn, {1, 0, 0}));
    }
}

}  // namespace Ovra::Live
