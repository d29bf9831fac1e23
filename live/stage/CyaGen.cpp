/*
 * Fills the stage's floors with people and keeps them up to date in each frame. Start2 copies the
 * materials, fetches the animated template, turns the floors it finds into seats, and then starts
 * FloorMesh, for which the seats, plans and palette must be ready. Until Start2 has reached its
 * end, ready_ is false and the work of each frame is skipped. Events of the direction store values
 * or pass calls on. OnLateStep compares the ratios and brightness with the values sent last, and
 * tells FloorMesh about differences. The template is static, so getAnim needs no CyaGen.
 */
#include "live/stage/CyaGen.h"

#include <algorithm>

#include "assets/AssetBundleManager.h"
#include "chara/model/CustomShaderUtility.h"
#include "engine/core/Maths.h"
#include "engine/core/Numbers.h"
#include "engine/core/Pattern.h"
#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "engine/draw/MeshShape.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Toggle.h"
#include "live/core/AssetBundleLoader.h"
#include "live/core/MainLoop.h"
#include "live/direction/UtilPelkin.h"
#include "live/stage/AnimWatcher.h"
#include "live/stage/BGBake.h"
#include "live/stage/FloorMesh.h"
#include "live/stage/LightColors.h"
#include "live/stage/SeatPlan.h"
#include "session/LiveSceneParameter.h"

DESCRIBE(Ovra::Live::CyaGen, FIELDS(cyaSilMaterial, cyaMaterial, silMaterial, SeparateMesh, randomLayout, animMag, silMag, cyaMag, cyaOffset,
                                    CyaBriAdd, CyaBriMul, honsuus, cyaDelay, quiverOn, quiverSpeedMag, quiverAmpMagT, quiverAmpMagR, quiverMinAmp,
                                    quiverMinVelo, MarkerBlueprint, showMarker, AnimToggles, ToggleOrg, cyaAssignTest))

namespace Ovra::Live {

// ---- the template ----

SceneObject* CyaGen::getAnim() {
    // The game mode matters only while the template is being created; later calls return the same
    // object in any mode. If the blueprint is missing, the result is null and the next call tries
    // again.
    if (animObj) return animObj;
    const bool isExperience = MainLoop::instance && MainLoop::instance->param().gameMode == GameMode::LiveExperience;
    const std::string_view path = isExperience ? "ChemicalLight_Motion2" : animBlueprintPath;
    const Asset<Bundle> bundle = AssetBundleLoader::inst().BundleAt(AssetBundleLoader::CLight);
    const Asset<SceneObject> blueprint = AssetBundles::AssetBundleManager::GetResource<SceneObject>(bundle, path);
    if (!blueprint) return nullptr;
    // Set before cloning, so that the copy doesn't start a clip before ChemicalLightMotion asks
    // for one.
    if (const auto player = blueprint->Get<ClipPlayer>()) player->startsByItself = false;
    animObj = Clone(blueprint.Get());
    animObj->SetName(blueprint->Name());
    if (SceneObject* conductor = Scenes::FindObject("Conductor")) animObj->SetParent(conductor, false);
    UtilPelkin::resetTransform(animObj);
    return animObj;
}

// ---- start and end ----

void CyaGen::OnWake() {
    cyagen = this;
    SetShares();
}

// Turns the frequencies into running totals: {10, 20, 30, 40, 0} gives 0.1, 0.3, 0.6, 1. The fifth
// share needs no entry, as it is what remains up to 1. If the sum is 0, the four totals are 0.
void CyaGen::SetShares() {
    float sum = 0;
    for (const float count : honsuus) sum += count;
    float reached = 0, shares[4];
    for (size_t i = 0; i < 4; ++i) shares[i] = reached += sum > 0 ? honsuus[i] / sum : 0;
    cps_ = {shares[0], shares[1], shares[2], shares[3]};
}

void CyaGen::OnStart() {
    if (!MainLoop::instance) Start2();
}

void CyaGen::OnDestroyed() {
    // FloorMesh sits on the seating object, and the template may hang under the conductor, so
    // neither goes away together with this object.
    if (fm_) fm_->on_destroy(), Destroy(fm_.Get());
    for (const Ref<Toggle>& toggle : toggles_)
        if (toggle) Destroy(toggle->Host());
    if (animObj) DestroyNow(animObj);
    // Another CyaGen may have registered itself in OnWake by now; its entry must stay.
    if (cyagen == this) cyagen = nullptr;
}

void CyaGen::Start2() {
    // Copies keep changes made at run time out of the shared assets. The name is read first, as
    // the assignment replaces the original.
    for (Asset<Material>* material : {&cyaSilMaterial, &cyaMaterial, &silMaterial}) {
        if (!*material) continue;
        const std::string name = (*material)->Name() + "(CyaGen)";
        *material = (*material)->Copy();
        CustomShaderUtility::attachLocalShader(**material);
        (*material)->SetName(name);
    }
    SceneObject* anim = getAnim();
    SceneObject* zaseki = BGBake::Zaseki;
    // Leaves ready_ false, so OnLateStep and update_afterCam, which rely on the objects made
    // below, keep doing nothing.
    if (!anim || !zaseki) return;
    if (!cyaMotion_) cyaMotion_ = std::make_unique<ChemicalLightMotion>(anim);
    anim->place.SetPosition(Place().Position() + Vector3(0, 1.3f, 5));
    animWatcher_ = anim->Add<AnimWatcher>();

    static const Pattern floorName("^Floor(\\d)");
    zaseki->Walk(Search::ActiveOnly, [&](SceneObject& object) {
        // The remainder keeps the index inside sps_: Floor0 and Floor1 get 0 and 1, Floor2 gets 0
        // again.
        if (const auto name = floorName.Find(object.Name())) LayOut(object, Numbers::ParseInt(name->Group(1)).value_or(0) % nFloor);
        return false;
    });
    // Must come after the walk, which fills seats_, sps_ and palette_.
    fm_ = zaseki->GetOrAdd<FloorMesh>();
    fm_->init();
    ready_ = true;
}

// ---- seats ----

std::vector<Flag> CyaGen::makeChairs(std::span<const int> blocks) {
    // Blocks {3, 2} give three chairs, an aisle and two chairs: 1 1 1 0 1 1. A block of 0 or less
    // adds no chairs but keeps its aisle.
    std::vector<Flag> chairs;
    for (size_t i = 0; i < blocks.size(); ++i) {
        if (i > 0) chairs.push_back(false);
        chairs.insert(chairs.end(), size_t(std::max(blocks[i], 0)), true);
    }
    return chairs;
}

void CyaGen::LayOut(SceneObject& floor, int number) {
    const auto shape = floor.Get<MeshShape>();
    const Mesh* mesh = shape ? shape->mesh.Get() : nullptr;
    SeatPlan* plan = floor.Get<SeatPlan>();
    if (!mesh || mesh->VertexCount() < 4 || !plan) return;
    // Corners of the floor in the world. Rows run from the edge c[2]-c[0] to the edge c[3]-c[1],
    // and follow one another from c[2] towards c[0].
    std::array<Vector3, 4> c;
    for (size_t i = 0; i < c.size(); ++i) c[i] = floor.place.PointToWorld(mesh->Positions()[i]);
    const float u = Maths::Distance(c[2], c[0]);
    sps_[size_t(number)] = plan;
    const std::vector<Flag> across = makeChairs(plan->n_yokos), along = makeChairs(plan->n_tates);
    const float v = u / (float(along.size()) + float(plan->n_tates.size() - 1) * (1 - plan->isleZScale));
    float t = v / 2;
    for (const Flag isRow : along) {
        if (isRow) LayOutRow(Maths::Lerp(c[2], c[0], t / u), Maths::Lerp(c[3], c[1], t / u), across, v, plan->isleXScale, int(plan->n_yokos.size()));
        t += plan->isleZScale * v;
    }
    // The shape has served its purpose once its corners are known, so it is no longer drawn.
    shape->SetEnabled(false);
    if (LightColors::lightColors) palette_ = LightColors::lightColors->idleColors;
}

void CyaGen::LayOutRow(Vector3 a, Vector3 b, std::span<const Flag> chairs, float rowPitch, float isle, int blocks) {
    // With randomLayout off, both give 0, which removes the shifts below; rnd is still drawn at
    // random.
    const auto random = [this] { return randomLayout ? Random::Value() : 0.0f; };
    const auto around = [this] { return randomLayout ? Random::Value() - 0.5f : 0.0f; };
    const float d = Maths::Distance(a, b), pitch = d / (float(chairs.size()) + float(blocks - 1) * (1 - isle));
    float s = pitch / 2;
    // Pattern of the previous chair in this row, even across an aisle; -1 at the start. If it is
    // 2, a draw from 0 to 3 becomes 0, 1, 3 or 4: values from 2 upwards move up by one, so 2 can't
    // come twice running.
    int before = -1;
    for (size_t k = 0; k < chairs.size(); ++k) {
        if (!chairs[k]) {
            s += pitch * isle;
            continue;
        }
        Seat seat;
        // The shifts follow the world's axes. With a pitch of 0.5, a person moves by up to 0.025
        // to either side and 0.015 up, and the sticks by up to 0.1 more in both directions.
        seat.sil = Maths::Lerp(a, b, s / d) + Vector3(pitch * around() * 0.1f, pitch * random() * 0.03f, rowPitch * around() * 0.1f);
        seat.cya = seat.sil + Vector3(pitch * around() * 0.4f, pitch * random() * 0.2f, 0);
        seat.rnd = std::min(Random::Value(), UtilPelkin::LT_ONE);
        // Neighbours in a row get different patterns.
        if (cyaAssignTest) seat.pattern = int(k) % nCyaPattern;
        else if (before < 0) seat.pattern = UtilPelkin::RandomInt(nCyaPattern);
        else if (seat.pattern = UtilPelkin::RandomInt(nCyaPattern - 1); seat.pattern >= before) ++seat.pattern;
        before = seat.pattern;
        seats_.push_back(seat);
        s += pitch;
    }
}

// ---- events of the direction ----

void CyaGen::SetPalette(std::span<const Color> colors) {
    if (colors.empty() || std::ranges::equal(colors, palette_)) return;  // the same palette would only give the sticks new random colours
    palette_.assign(colors.begin(), colors.end());
    if (fm_) fm_->initColor();
}

void CyaGen::SetHonsuu(std::span<const int> nums) {
    // Fewer than five numbers are ignored as a whole; those after the fifth are not used.
    if (nums.size() < honsuus.size()) return;
    std::copy_n(nums.begin(), honsuus.size(), honsuus.begin());
    SetShares();
}

void CyaGen::PlayMotion(int id) {
    // The -1 means that no other motion is pending, so id itself is played. Before Start2 has made
    // cyaMotion_, the call has no effect.
    if (cyaMotion_) cyaMotion_->setChemicalLightEvent(id, -1);
}
bool CyaGen::IsPlaying() const { return cyaMotion_ && cyaMotion_->isPlaying(); }

void CyaGen::update_afterCam(Vector3 camForward) {
    if (ready_ && fm_) fm_->update_afterCam(camForward);
}

// ---- every frame ----

void CyaGen::OnLateStep() {
    if (!ready_) return;
    // The template's vertices are recorded before FloorMesh passes them on. SendChanges comes
    // last, so that a ratio changed by SweepFillRatio goes out in the same frame.
    animWatcher_->late_update2();
    fm_->late_update2();
    RepeatMotions();
    SweepFillRatio();
    SendChanges();
}

void CyaGen::SendChanges() {
    if (silRatio != silRatio_) {
        // The clamped value is written back, then compared with the one sent last. If 1 was sent
        // and an event sets 1.5, it becomes 1 again and nothing is sent.
        silRatio = Maths::Clamp01(silRatio);
        if (std::exchange(silRatio_, silRatio) != silRatio) fm_->SetSilRatio();
    }
    if (CyaBriAdd != cyaBriAdd_ || CyaBriMul != cyaBriMul_) {
        cyaBriAdd_ = CyaBriAdd, cyaBriMul_ = CyaBriMul;
        fm_->SetCyaBri();
    }
    if (uoRatio != uoRatio_) {
        uoRatio = Maths::Clamp01(uoRatio);
        if (std::exchange(uoRatio_, uoRatio) != uoRatio) fm_->SetUoRatio();
    }
}

}  // namespace Ovra::Live
