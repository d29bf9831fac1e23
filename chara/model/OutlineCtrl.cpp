/*
 * Switches the outlines of figures by exchanging the shaders of their materials. Setup remembers
 * each fitting material with the name of its outlined shader, and SetOutlines later picks that
 * shader or its variant without outlines. The toggle in the scene calls SetOutlines once
 * FollowToggle has found it.
 */
#include "chara/model/OutlineCtrl.h"

#include "chara/model/CharacterDrawer.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Shape.h"
#include "engine/toolkit/Toggle.h"

namespace Ovra {

void OutlineCtrl::OnWake() {
    // The first instance stays in octrl; a later one removes itself.
    if (octrl) return Destroy(this);
    octrl = this;
}

void OutlineCtrl::OnStart() { StartRoutine(FollowToggle()); }

Routine OutlineCtrl::FollowToggle() {
    // The toggle may appear later than this object, so the search repeats every half second.
    SceneObject* control = nullptr;
    while (!(control = Scenes::FindObject("OutlineTgl"))) co_await Seconds(0.5f);
    if (const auto toggle = control->Get<Toggle>()) toggle->onChanged.Add(this, [this](bool on) { SetOutlines(on); });
}

void OutlineCtrl::Setup(std::span<Shape* const> rens) {
    // Duplicates are sought only among the entries added by this call, which start at this index.
    const size_t before = materials_.size();
    const auto isKnown = [&](const Material* material) {
        return std::any_of(materials_.begin() + before, materials_.end(), [&](const Outlined& known) { return known.material == material; });
    };
    for (const Shape* shape : rens)
        for (const Asset<Material>& material : shape->Materials())
            for (const char* kind : {"Basic", "Face", "Color", "Hair", "Span"})
                if (material && material->ShaderName() == std::string("Custom/Chr_") + kind && !isKnown(material))
                    materials_.push_back({material.Get(), material->ShaderName()});
}

void OutlineCtrl::SetOutlines(bool on) {
    // "Custom/Chr_Hair" becomes "Custom/Chr_Hair_NoOutline" when off. If no such shader is found,
    // the material keeps its present one.
    for (const Outlined& outlined : materials_)
        if (outlined.material)
            if (Shader* shader = Shader::Find(on ? outlined.shader : outlined.shader + "_NoOutline")) outlined.material->SetShader(shader);
    for (ModelLib::CharacterDrawer* drawer : Scenes::FindAll<ModelLib::CharacterDrawer>()) drawer->SetDrawOutline(on);  // they draw outlines, too
}

}  // namespace Ovra

DESCRIBE(Ovra::OutlineCtrl)
