/*
 * Turns layer names into numbers and back, and gives objects their render layer. A layer's number
 * is its place in its list; for render layers it is also the bit in a mask. The field types at the
 * end offer the same names as enums, built on first request and rebuilt by Use.
 */
#include "engine/draw/Layers.h"

#include "engine/core/SceneObject.h"

namespace Layers {
namespace {

std::vector<std::string> render = {"Default", "UI", "Note", "Effect", "TsControl", "layer1", "layer10", "FlipstageLayer", "FlipstageTexture"};
std::vector<std::string> sorting = {"Default", "Game Effect", "Top"};

template <class T>
constexpr TypeInfo Named(const EnumInfo& (*names)()) {
    TypeInfo type = fields::typeInfo<T>;
    type.kind = Kind::Enum;
    type.names = names;
    return type;
}

// The same lists as enums, for the field types below. Their names point to the strings above.
EnumInfo masks{"render layer", {}}, places{"sorting layer", {}};
// The enums hold pointers into the strings, so this must run again whenever a list is replaced.
// "UI", at place 1, gets the mask value 2.
void ListNames() {
    masks.values = {{"Everything", -1}, {"Nothing", 0}};
    places.values.clear();
    for (size_t i = 0; i < render.size(); ++i) masks.values.push_back({render[i].c_str(), int64_t(1) << i});
    for (size_t i = 0; i < sorting.size(); ++i) places.values.push_back({sorting[i].c_str(), int64_t(i)});
}
const EnumInfo& Listed(const EnumInfo& names) {
    if (names.values.empty()) ListNames();
    return names;
}

int Place(const std::vector<std::string>& names, std::string_view name) {
    if (name.empty()) return None;
    const auto found = std::ranges::find(names, name);
    return found == names.end() ? None : int(found - names.begin());
}

// Gives an empty string for a place outside the list, None included.
const std::string& NameAt(const std::vector<std::string>& names, int place) {
    static const std::string none;
    return place >= 0 && place < int(names.size()) ? names[place] : none;
}

// An inactive child is skipped with everything below it, but the first object is set even if
// inactive.
void SetBelow(SceneObject& object, int layer) {
    object.SetLayer(layer);
    for (SceneObject* child : object.Children())
        if (child->IsActive()) SetBelow(*child, layer);
}

}  // namespace

constinit const TypeInfo SortingField = Named<int>([]() -> const EnumInfo& { return Listed(places); });
constinit const TypeInfo MaskField = Named<uint32_t>([]() -> const EnumInfo& { return Listed(masks); });

int Find(std::string_view renderLayer) { return Place(render, renderLayer); }
const std::string& Name(int renderLayer) { return NameAt(render, renderLayer); }
uint32_t Mask(std::string_view renderLayer) {
    const int layer = Find(renderLayer);
    // Shifting by None, which is -1, would be undefined.
    return layer == None ? 0 : 1u << layer;
}
int FindSorting(std::string_view sortingLayer) { return Place(sorting, sortingLayer); }

void Set(SceneObject& object, std::string_view renderLayer, Reach reach) { Set(object, Find(renderLayer), reach); }

void Set(SceneObject& object, int renderLayer, Reach reach) {
    // Also catches None, from a name that wasn't found.
    if (renderLayer < 0 || renderLayer > 31) return;
    if (reach == Reach::WithActiveDescendants) return SetBelow(object, renderLayer);
    object.SetLayer(renderLayer);
    if (reach == Reach::WithChildren)
        for (SceneObject* child : object.Children()) child->SetLayer(renderLayer);
}

void Use(std::vector<std::string> renderLayers, std::vector<std::string> sortingLayers) {
    // A mask has 32 bits, so further render layers are dropped.
    renderLayers.resize(std::min<size_t>(renderLayers.size(), 32));
    render = std::move(renderLayers);
    sorting = std::move(sortingLayers);
    ListNames();
}

}  // namespace Layers
