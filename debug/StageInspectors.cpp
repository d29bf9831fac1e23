/*
 * Changes or marks the objects of a running stage so that effects, outlines, normals and lights
 * can be judged by eye. PostEffDebug and OutlineTester collect their targets in OnStart and change
 * them later, so they miss what is created afterwards and skip what has been destroyed.
 * NormalViewer and TestLightScaling make their changes once, at the start, while WaveTest reads
 * the keys in each step. The components work independently of one another.
 */
#include "debug/StageInspectors.h"

#include <cmath>

#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/draw/LineShape.h"
#include "engine/draw/MeshShape.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Keys.h"
#include "engine/toolkit/Toggle.h"
#include "live/stage/DofLx.h"
#include "shell/boot/EarlyAdopter.h"

DESCRIBE(Ovra::Live::PostEffDebug, HANDLERS(OnToggle, on_click))
DESCRIBE(Ovra::Live::NormalViewer, FIELDS(LineObjBlueprint, useSoftNorm, normLength))
DESCRIBE(Ovra::Live::OutlineTester, FIELDS(OutlineThick, period))
DESCRIBE(Ovra::Live::WaveTest)
DESCRIBE(Ovra::Live::TestLightScaling, FIELDS(lightScale))

namespace Ovra::Live {

// ---- the cameras' effects ----

void PostEffDebug::OnStart() {
    for (DofLx* dof : Scenes::FindAll<DofLx>()) dofScrs_.emplace_back(dof);
    for (BloomStencilWithDof* bloom : Scenes::FindAll<BloomStencilWithDof>()) bloomScrs_.emplace_back(bloom);
}

void PostEffDebug::on_click() { Host()->SetActive(!Host()->IsActive()); }

void PostEffDebug::SwitchBloom(Toggle& toggle) {
    const bool on = toggle.IsOn();
    // Looked up at the first use and then kept. The flare's toggle has to be a sibling of the
    // bloom's.
    if (!flareTglTra_) flareTglTra_ = toggle.Host()->Parent()->Find("FlareTgl");
    if (flareTglTra_) {
        // OnToggle changes flares only where the bloom is on, so without bloom their toggle is
        // locked and turns grey.
        if (const auto flare = flareTglTra_->Get<Toggle>()) flare->SetTakesInput(on);
        if (auto* image = flareTglTra_->GetBelow<Image>()) image->color = on ? Color(1, 1, 1) : Color(0.5f, 0.5f, 0.5f);
    }
    for (const auto& bloom : bloomScrs_)
        if (bloom) bloom->enableAll = on;
}

void PostEffDebug::OnToggle(Ref<SceneObject> tglObj) {
    Toggle* toggle = tglObj ? tglObj->Get<Toggle>() : nullptr;
    if (!toggle) return;
    const std::string& name = tglObj->Name();
    const bool on = toggle->IsOn();
    const auto each = [&](auto&& change) {
        for (const Ref<DofLx>& dof : dofScrs_)
            if (dof) change(*dof);
    };
    // The names must match the toggles' objects exactly, and an unknown one changes nothing.
    // PostEffTgl sets a switch of the whole class, the other DofLx toggles set each component
    // found at the start. A flare's change is followed by validate().
    if (name == "PostEffTgl") DofLx::SetEnablePostEff(on);
    else if (name == "DofTgl") each([on](DofLx& dof) { dof.SetDofEnable(on); });
    else if (name == "SoftDofTgl") each([on](DofLx& dof) { dof.softDof = on; });
    else if (name == "DispBandTgl") each([on](DofLx& dof) { dof.dispBand = on; });
    else if (name == "BlurTgl") each([on](DofLx& dof) { dof.blurOn = on; });
    else if (name == "TopBlurHeavyTgl") each([on](DofLx& dof) { dof.topBlurHeavy = on; });
    else if (name == "BloomTgl") SwitchBloom(*toggle);
    else if (name == "FlareTgl")
        for (const auto& bloom : bloomScrs_)
            if (bloom && bloom->enableAll) bloom->flareOn = on, bloom->validate();
}

// ---- meshes ----

void NormalViewer::OnStart() {
    const auto shape = Host()->Get<MeshShape>();
    const Mesh* mesh = shape ? shape->mesh.Get() : nullptr;
    // Without a mesh or a blueprint, lineObjs_ stays empty, which OnDestroyed allows for.
    if (!mesh || !LineObjBlueprint) return;
    lineObjs_ = SceneObject::Create("lineObjs", Host());
    for (size_t j = 0; j < mesh->VertexCount(); ++j) {
        Vector3 along = j < mesh->Normals().size() ? mesh->Normals()[j] : Vector3();
        // The smoothed normals are stored in the tangents' x, y and z. A vertex without a tangent
        // keeps its ordinary normal.
        if (useSoftNorm && j < mesh->Tangents().size()) along = {mesh->Tangents()[j].x, mesh->Tangents()[j].y, mesh->Tangents()[j].z};
        SceneObject* line = Clone(LineObjBlueprint.Get(), lineObjs_);
        line->SetName("lineObj" + std::to_string(j));
        const Vector3 start = Place().PointToWorld(mesh->Positions()[j]);
        if (const auto drawn = line->Get<LineShape>()) drawn->SetPoints({start, start + Maths::Normalize(along) * normLength});
    }
}

void NormalViewer::OnDestroyed() {
    // The component can be removed while its object stays, and the lines would then be left
    // behind.
    if (lineObjs_) Destroy(lineObjs_.Get());
}

void OutlineTester::OnStart() {
    for (Shape* shape : Host()->GetAllBelow<Shape>())
        for (size_t i = shape->Materials().size(); i-- > 0;) {
            const Material* material = shape->Materials()[i];
            const size_t at = material ? material->ShaderName().find("Outline") : std::string::npos;
            // The word must come after something else in the shader's name: "Toon/Outline" counts,
            // with at = 5, but "Outline/Toon" doesn't, with at = 0.
            if (at != std::string::npos && at > 0) mats_.emplace_back(shape->OwnMaterial(i));
        }
}

void OutlineTester::OnStep() {
    static const NameId outline("_Outline");
    // Falls from 1 towards 0 and starts again. With a period of 1 and a time of 3.25, left is
    // 0.75, and a thickness of 0.02 becomes 0.015.
    const float left = 1 - std::fmod(EarlyAdopter::time, period) / period;
    for (const Ref<Material>& material : mats_)
        if (material) material->SetFloat(outline, OutlineThick * left);
}

// ---- places ----

void WaveTest::OnStep() {
    constexpr float Step = 10;
    // If both keys of a pair are held, the second wins: Left and Right together move it to the
    // right.
    const auto way = [](Key less, Key more) { return Keys::IsHeld(more) ? Step : Keys::IsHeld(less) ? -Step : 0; };
    Place().SetLocalPosition(Place().LocalPosition() + Vector3(way(Key::Left, Key::Right), way(Key::Down, Key::Up)));
}

void TestLightScaling::OnStart() {
    Host()->Walk(Search::All, [&](SceneObject& object) {
        // Multiplies the scale the object already has: (2, 2, 2) becomes (4, 8, 2) with the
        // default.
        if (object.Name() == "light") object.place.SetLocalScale(object.place.LocalScale() * lightScale);
        return false;
    });
}

}  // namespace Ovra::Live
