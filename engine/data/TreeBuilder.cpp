/*
 * Builds scene objects from JSON. For each object the used template comes first, then its own
 * place, state and components, then "drop" and "set", and its children last, so each step can
 * change what the earlier ones made. Fields of components are only collected on the way, and
 * SetFields writes them when the file's whole tree stands, since they may refer to objects that
 * come later. A used template is built straight into the same object by a nested TreeBuilder,
 * which writes its fields before the outer one writes its own.
 */
#include "engine/data/TreeBuilder.h"

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/draw/Layers.h"

namespace {

using Strings::Quoted;

// The points are fractions of the parent's size, with y going up: "top" has y 1. If min and max
// differ on an axis, the rectangle stretches along it, so "stretch-top" from {0, 1} to {1, 1}
// spans the width at the upper edge.
struct Anchor {
    std::string_view name;
    Vector2 min, max, pivot;
};
constexpr float Mid = 0.5f;
// clang-format off
constexpr Anchor anchors[] = {
    {"top-left", {0, 1}, {0, 1}, {0, 1}},
    {"top", {Mid, 1}, {Mid, 1}, {Mid, 1}},
    {"top-right", {1, 1}, {1, 1}, {1, 1}},
    {"left", {0, Mid}, {0, Mid}, {0, Mid}},
    {"middle", {Mid, Mid}, {Mid, Mid}, {Mid, Mid}},
    {"right", {1, Mid}, {1, Mid}, {1, Mid}},
    {"bottom-left", {0, 0}, {0, 0}, {0, 0}},
    {"bottom", {Mid, 0}, {Mid, 0}, {Mid, 0}},
    {"bottom-right", {1, 0}, {1, 0}, {1, 0}},
    {"stretch", {0, 0}, {1, 1}, {Mid, Mid}},
    {"stretch-top", {0, 1}, {1, 1}, {Mid, 1}},
    {"stretch-across", {0, Mid}, {1, Mid}, {Mid, Mid}},
    {"stretch-bottom", {0, 0}, {1, 0}, {Mid, 0}},
    {"stretch-left", {0, 0}, {0, 1}, {0, Mid}},
    {"stretch-down", {Mid, 0}, {Mid, 1}, {Mid, Mid}},
    {"stretch-right", {1, 0}, {1, 1}, {1, Mid}},
};
// clang-format on

const Anchor* FindAnchor(std::string_view name) {
    const auto found = std::ranges::find(anchors, name, &Anchor::name);
    return found == std::end(anchors) ? nullptr : found;
}

// Build takes a key that is in none of these three lists for the name of a component class. A new
// key must be added here, or it is reported as an unknown class.
constexpr std::string_view placeKeys[] = {"position", "rotation", "scale"}, rectangleKeys[] = {"anchor", "pivot", "at", "size", "margin"};
constexpr std::string_view objectKeys[] = {"name", "active", "layer", "tag", "use", "children", "set", "drop", "components"};

}  // namespace

void TreeBuilder::BuildRoot(const JsonValue& node) {
    if (!node.IsObject()) {
        // A missing node is passed over silently, because the reader has already logged why the
        // text couldn't be read.
        if (node.Exists()) reader_.Fault("this must be an object in braces", node);
        return;
    }
    // This holds only for the file that is built for itself. In a used template, the object has
    // the name that the user gave it.
    if (const JsonValue name = node["name"]; name && name.Text() != root_.Name() && !user_)
        reader_.Fault("this must be the name of the file, " + Quoted(root_.Name()), name);
    Build(node, root_, false);
    SetFields();
}

void TreeBuilder::BuildRoots(const JsonValue& roots) {
    if (!roots.IsList()) reader_.Fault("\"roots\" must be a list of objects", roots);
    else AddChildren(roots, root_);
    // One call for all roots, so that fields in one root can refer to objects in another.
    SetFields();
}

// With isChange, the node comes from "set" and the object exists already: "use" is refused and
// "name" renames it. Otherwise the object got its name when it was created, and the key is ignored
// here.
void TreeBuilder::Build(const JsonValue& node, SceneObject& object, bool isChange) {
    if (const JsonValue used = node["use"]; used.Exists()) {
        if (isChange) reader_.Fault("a change can't use a template; drop the object and add another", used);
        else Use(used, object);
    }
    Place(node, object);
    for (const JsonValue& member : node) {
        const std::string_view key = member.Key();
        if (key == "active") object.SetActive(member.Flag());
        else if (key == "tag") object.SetTag(std::string(member.Text()));
        else if (key == "layer") SetLayer(member, object);
        else if (key == "name" && isChange) object.SetName(std::string(member.Text()));
        else if (key == "components") AddComponents(member, object);
        else if (!std::ranges::count(objectKeys, key) && !std::ranges::count(placeKeys, key) && !std::ranges::count(rectangleKeys, key))
            ChangeComponent(member, object);
    }
    // Objects are destroyed at once, so a "set" for a dropped path is reported as a fault. The
    // object itself, which the path "" leads to, can't be dropped. Children of this node are added
    // later, so "drop" and "set" concern what the used template brought along.
    for (const JsonValue& path : node["drop"]) {
        SceneObject* dropped = setter_.Find(path.Text(), &object);
        if (dropped && dropped != &object) DestroyNow(dropped);
        else reader_.Fault("there is no object " + Quoted(path.Text()), path);
    }
    for (const JsonValue& change : node["set"]) {
        SceneObject* changed = setter_.Find(change.Key(), &object);
        if (changed) Build(change, *changed, true);
        else reader_.Fault("there is no object " + Quoted(change.Key()), change);
    }
    if (const JsonValue children = node["children"]; children.Exists()) AddChildren(children, object);
}

void TreeBuilder::AddChildren(const JsonValue& children, SceneObject& object) {
    if (!children.IsList()) reader_.Fault("this must be a list of objects", children);
    for (const JsonValue& child : children) {
        if (!child.IsObject()) {
            reader_.Fault("this must be an object in braces", child);
            continue;
        }
        std::string_view name = child["name"].Text();
        const std::string_view used = child["use"].Text();
        // Without a name, an object is called like its template: "UI/Kit/Button" gives "Button".
        // If both are missing, the fault is logged and the object is still made, with an empty
        // name.
        if (name.empty()) name = Files::NameOf(used);
        if (name.empty()) reader_.Fault("an object needs a name", child);
        Build(child, *SceneObject::Create(std::string(name), &object), false);
    }
}

void TreeBuilder::Use(const JsonValue& path, SceneObject& object) {
    AssetReader* used = reader_.Open(path.Text(), SceneObject::Info(), path);
    if (!used) return;
    // Follows the chain of users up to the outermost file. If A uses B and B uses A, the builder
    // of B finds A's path one step up and stops; without this the recursion would not end.
    for (const TreeBuilder* outer = this; outer; outer = outer->user_)
        if (outer->reader_.Path() == used->Path()) {
            reader_.Fault(Quoted(used->Path()) + " uses itself", path);
            return;
        }
    TreeBuilder(*used, object, this).BuildRoot(used->Json());
}

void TreeBuilder::SetLayer(const JsonValue& layer, SceneObject& object) {
    // The old layer is read before the walk, because the walk changes layers. With an old layer of
    // 0, objects below on 0 change too, while one on 5 keeps its layer.
    const int number = layer.IsNumber() ? int(layer.Int()) : Layers::Find(layer.Text()), old = object.Layer();
    if (number < 0 || number > 31) return reader_.Fault("there is no layer " + layer.Write(), layer);
    object.Walk(Search::All, [&](SceneObject& below) {
        if (below.Layer() == old) below.SetLayer(number);
        return false;
    });
}

void TreeBuilder::Place(const JsonValue& node, SceneObject& object) {
    // One of these keys is enough to give the object a rectangle, even if its parent has none.
    if (std::ranges::any_of(rectangleKeys, [&](std::string_view key) { return node[key].Exists(); })) PlaceRectangle(node, object.place.MakeRect());

    // The zeros matter for a position with two numbers: [5, 7] leaves z at 0.
    float n[3] = {};
    if (const JsonValue position = node["position"]; position.Exists() && setter_.Numbers(position, n, 2, 3))
        object.place.SetLocalPosition({n[0], n[1], n[2]});
    if (const JsonValue rotation = node["rotation"]; rotation.Exists() && setter_.Numbers(rotation, n, 3, 3))
        object.place.SetLocalEuler({n[0], n[1], n[2]});
    // One number counts for all axes, so 2 becomes {2, 2, 2}.
    if (const JsonValue scale = node["scale"]; scale.Exists() && OneOrMore(scale, n)) object.place.SetLocalScale({n[0], n[1], n[2]});
}

// The order matters: an anchor sets the pivot, too, and "at" moves the object from where the anchor or the margin has placed it.
void TreeBuilder::PlaceRectangle(const JsonValue& node, Rectangle& rect) {
    float n[2];
    if (const JsonValue anchor = node["anchor"]; anchor.Exists()) SetAnchor(anchor, rect);
    if (const JsonValue pivot = node["pivot"]; pivot.IsText()) {
        if (const Anchor* named = FindAnchor(pivot.Text())) rect.SetPivot(named->pivot);
        else reader_.Fault("there is no pivot " + Quoted(pivot.Text()), pivot);
    } else if (pivot.Exists() && setter_.Numbers(pivot, n, 2, 2)) {
        rect.SetPivot({n[0], n[1]});
    }
    if (const JsonValue size = node["size"]; size.Exists() && setter_.Numbers(size, n, 2, 2)) rect.SetSizeDelta({n[0], n[1]});
    const JsonValue margin = node["margin"];
    if (margin.Exists()) SetMargin(margin, rect);
    // With a margin in the same node, "at" is added to the position that the margin gave. Without
    // one it replaces the position, also one from a used template.
    if (const JsonValue at = node["at"]; at.Exists() && setter_.Numbers(at, n, 2, 2))
        rect.SetAnchoredPosition((margin.Exists() ? rect.AnchoredPosition() : Vector2()) + Vector2(n[0], n[1]));
}

// Puts the rectangle onto its anchor. Where it is stretched, it gets the size of the area between the anchors; elsewhere it keeps its size.
void TreeBuilder::SetAnchor(const JsonValue& anchor, Rectangle& rect) {
    const JsonValue value = setter_.Resolve(anchor);
    // With two numbers, count - 2 and count - 1 are 0 and 1 again, so both corners are the same
    // point. Numbers leave the pivot as it was; a name sets it.
    const size_t count = value.Size() == 2 ? 2 : 4;  // a point, or the lower left and the upper right corner of an area
    float n[4];
    if (value.IsText()) {
        if (const Anchor* named = FindAnchor(value.Text())) {
            rect.SetAnchors(named->min, named->max);
            rect.SetPivot(named->pivot);
        } else {
            reader_.Fault("there is no anchor " + Quoted(value.Text()), anchor);
        }
    } else if (setter_.Numbers(value, n, count, count)) {
        rect.SetAnchors({n[0], n[1]}, {n[count - 2], n[count - 1]});
    }
    // Works on the anchors that are now set. For "stretch-top" the width is stretched and its
    // delta becomes 0, which is exactly the parent's width, while the height stays.
    const bool isWide = rect.AnchorMin().x != rect.AnchorMax().x, isHigh = rect.AnchorMin().y != rect.AnchorMax().y;
    rect.SetAnchoredPosition({0, 0});
    rect.SetSizeDelta({isWide ? 0 : rect.SizeDelta().x, isHigh ? 0 : rect.SizeDelta().y});
}

// Only stretched axes change; elsewhere a margin has no effect. With left 10, right 30 and pivot
// 0.5, the size delta is -40 and the position 10 - 40 * 0.5 = -10, which puts the edges 10 and 30
// inside the anchors.
void TreeBuilder::SetMargin(const JsonValue& margin, Rectangle& rect) {
    float n[4];  // left, bottom, right, top
    if (!OneOrMore(margin, n)) return;
    Vector2 size = rect.SizeDelta(), position = rect.AnchoredPosition();
    if (rect.AnchorMin().x != rect.AnchorMax().x) {
        size.x = -n[0] - n[2];
        position.x = n[0] + size.x * rect.Pivot().x;
    }
    if (rect.AnchorMin().y != rect.AnchorMax().y) {
        size.y = -n[1] - n[3];
        position.y = n[1] + size.y * rect.Pivot().y;
    }
    rect.SetSizeDelta(size);
    rect.SetAnchoredPosition(position);
}

// Reads a list of as many numbers, or one number for all of them.
bool TreeBuilder::OneOrMore(const JsonValue& value, std::span<float> numbers) {
    // Resolved before the test, since a "$name" may stand for one number or for a list.
    const JsonValue one = setter_.Resolve(value);
    if (!one.IsNumber()) return setter_.Numbers(one, numbers.data(), numbers.size(), numbers.size());
    std::ranges::fill(numbers, float(one.Number()));
    return true;
}

const ClassInfo* TreeBuilder::ComponentClass(std::string_view name, const JsonValue& place) {
    const ClassInfo* info = Classes::Find(name);
    // Keys that Build doesn't know end up here as well, so the fault for an unknown name speaks of
    // a class or property.
    if (info && info->create && info->Is(SceneBehaviour::Info())) return info;
    reader_.Fault(info ? Quoted(name) + " is not a component" : "there is no class or property " + Quoted(name), place);
    return nullptr;
}

void TreeBuilder::AddComponents(const JsonValue& list, SceneObject& object) {
    for (const JsonValue& item : list) {
        // The component is added now and only its fields wait, so later keys such as "Image:2"
        // already count it.
        if (!item.IsList() || !item.Size()) reader_.Fault("this must be [class, {fields}]", item);
        else if (const ClassInfo* info = ComponentClass(item[0].Text(), item)) fields_.push_back({&object, object.Add(*info), item[1]});
    }
}

void TreeBuilder::ChangeComponent(const JsonValue& member, SceneObject& object) {
    std::string_view name = member.Key();
    size_t which = 1;
    // A single digit from 1 to 9 after a colon picks one of several: "Image:2" becomes "Image"
    // with which = 2. The size test makes sure that something stands before the colon.
    if (name.size() > 2 && name[name.size() - 2] == ':' && name.back() >= '1' && name.back() <= '9') {
        which = size_t(name.back() - '0');
        name.remove_suffix(2);
    }
    const ClassInfo* info = ComponentClass(name, member);
    if (!info) return;
    if (!member.IsObject()) {
        reader_.Fault("this must be {fields}", member);
        return;
    }
    size_t count = 0;
    for (SceneBehaviour* component : object.Components())
        if (component->Class().Is(*info) && ++count == which) {
            fields_.push_back({&object, component, member});
            return;
        }
    // Only the next one in line can be added. If the object has one Image, "Image:2" adds the
    // second, but "Image:3" is a fault.
    if (count + 1 == which) fields_.push_back({&object, object.Add(*info), member});
    else reader_.Fault("the object has only " + std::to_string(count) + " " + std::string(name), member);
}

void TreeBuilder::SetFields() {
    for (const Fields& fields : fields_) {
        if (!fields.component->IsAlive() || !fields.object->IsAlive()) continue;  // removed again by "drop"
        for (const JsonValue& value : fields.values) {
            // "enabled" is the component's switch unless its class has a field of that name, which
            // then takes precedence.
            if (value.Key() == "enabled" && !fields.component->Class().FindField("enabled")) fields.component->SetEnabled(value.Flag());
            else setter_.SetField(fields.component->Class(), fields.component, value, fields.object);
        }
    }
    fields_.clear();
}
