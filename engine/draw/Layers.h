// Two lists of named layers. They are in Layers.cpp; a Layers.json in the content would replace them. Render layers say which
// cameras see an object, sorting layers in which order transparent shapes are drawn. Set ignores unknown names.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

class SceneObject;

namespace Layers {

inline constexpr int None = -1;

int Find(std::string_view renderLayer);  // 0..31, or None
const std::string& Name(int renderLayer);
uint32_t Mask(std::string_view renderLayer);  // 0 when unknown

int FindSorting(std::string_view sortingLayer);  // its place in the order, or None

enum class Reach { Itself, WithChildren, WithActiveDescendants };
void Set(SceneObject& object, std::string_view renderLayer, Reach reach = Reach::Itself);
void Set(SceneObject& object, int renderLayer, Reach reach = Reach::Itself);

// Types of fields that templates fill with names: "sortingLayer": "Top", "layers": ["Default", "UI"].
extern const TypeInfo SortingField;  // the field is an int: the layer's place in the order
extern const TypeInfo MaskField;     // the field is a uint32_t: a bit for each layer

void Use(std::vector<std::string> renderLayers, std::vector<std::string> sortingLayers);  // replaces both lists, as a Layers.json does

}  // namespace Layers

#define LAYER_FIELD(member, type)                                               \
    fields::Member {                                                            \
        {#member, #member, uint32_t(offsetof(Self, member)), &Layers::type}, {} \
    }
