/*
 * Holds the materials of a drawable component and draws its parts with them, while subclasses
 * supply the drawing of a single pass. Enabling and disabling enter it in Shapes and take it out
 * again. Copies made by OwnMaterials are listed in own_ until the shape is destroyed.
 */
#include "engine/draw/Shape.h"

#include "engine/draw/Drawing.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Shapes.h"

DESCRIBE(Shape, FIELDS(materials, sortingOrder), LAYER_FIELD(sortingLayer, SortingField))

void Shape::SetMaterial(Asset<Material> material, size_t index) {
    if (materials.size() <= index) materials.resize(index + 1);
    materials[index] = std::move(material);
}

const std::vector<Asset<Material>>& Shape::OwnMaterials() {
    for (Asset<Material>& material : materials) {
        // Skips empty slots and copies made earlier, so repeated calls don't copy again.
        if (!material || std::ranges::find(own_, material.Get(), &Ref<Material>::Get) != own_.end()) continue;
        Asset<Material> copy = material->Copy();
        copy->SetName(material->Name() + " (Instance)");
        own_.push_back(copy.Get());
        material = std::move(copy);
    }
    return materials;
}

Material* Shape::OwnMaterial(size_t index) {
    const auto& list = OwnMaterials();
    return index < list.size() ? list[index].Get() : nullptr;
}

bool Shape::IsVisible() const { return IsRunning() && !IsDoomed() && Shapes::IsSeen(*this, Drawing::FrameNumber()); }

void Shape::DrawPart(int part, Material& material) {
    const int passes = int(material.DrawingShader().Passes().size());
    for (int pass = 0; pass < passes; ++pass) DrawPart(part, material, pass);
}

void Shape::DrawAll() {
    if (!IsRunning() || IsDoomed()) return;
    Graphics::SetTint(tint);
    EachPart([this](int part, Material& material) { DrawPart(part, material); });
    // The tint is shared state of Graphics, so later draws would inherit it without this.
    Graphics::SetTint({1, 1, 1, 1});
}

void Shape::OnEnabled() { Shapes::Add(*this); }
void Shape::OnDisabled() { Shapes::Remove(*this); }

void Shape::OnDestroyed() {
    // own_ also lists copies that SetMaterial has since replaced.
    for (Ref<Material>& material : own_) {
        Asset<Material> held(material.Get());
        Destroy(held);
    }
}
