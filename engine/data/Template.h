// Scenes, screens and records as text. A template is a tree of objects of which copies are made:
//
//   Asset<SceneObject> menu = Resources::Get<SceneObject>("Title/TitleMenu");
//   Clone(menu.Get(), parent);
//
//   TitleMenu.blueprint.json
//   { "use": "UI/Kit/Window", "size": [600, 400],
//     "TitleMenu": { "irClear": "Clear", "irRows": ["Content", "Icon"] },
//     "set": { "Band/Title": { "Label": { "TextKey": "title_menu" } } },
//     "drop": ["Band/Sparkles"],
//     "children": [
//       { "name": "Clear", "use": "UI/Kit/Button", "anchor": "bottom", "at": [0, 24],
//         "OvraButton": { "OnClick": [["..", "OnClick", 1]] } },
//       { "name": "Icon", "active": false, "Image": { "sprite": "UI/Kit/Icons#star", "color": "#FF8080" } } ] }
//
// An object has
//   name        the root is named like its file; an object without this key is named like the template that it uses
//   active, tag
//   layer       a name or number; objects below this one change with it if they were on the same layer
//   use         another template; everything else here changes or adds to it
//   children    more objects, listed after those of the used template
//   set         changes to objects below it, by child path; each may have all keys of an object except "use"
//   drop        child paths to leave out
//   a class     sets fields of the object's component of that class. If there is none, it is added. "Image:2" is the second
//               Image. Write the class's namespace only if the name alone isn't unique.
//   components  [["Image", {...}], ...] always adds
//
// Where it stands
//   position [x, y, z], rotation [x, y, z] in degrees, scale [x, y, z] or one number
//   An object gets a rectangle if its parent has one, or if one of these keys is given:
//   anchor      "top-left", "top", "top-right", "left", "middle", "right", "bottom-left", "bottom", "bottom-right":
//               a point of the parent. "stretch" fills the parent; "stretch-top", "stretch-across" and "stretch-bottom" fill
//               its width, "stretch-left", "stretch-down" and "stretch-right" its height. Instead of a name,
//               fractions of the parent's size: [x, y] or [left, bottom, right, top]
//   pivot       a name as above or [x, y]; a named anchor sets it, too
//   at          [x, y] from the anchor to the pivot
//   size        [width, height]; on a stretched axis, how much larger it is than its share of the parent
//   margin      on stretched axes, the space left free: one number or [left, bottom, right, top]
//
// Fields. One that isn't given keeps the value of the used template, else the class's default. "enabled": false switches a component off.
//   numbers, true, "text", enumerations by name; vectors [x, y, z]; rotations [x, y, z] in degrees; colours "#RRGGBB",
//   "#RRGGBBAA" or [r, g, b, a]; rectangles [x, y, width, height]; lists, maps and records as in JSON
//   an object or component   the path from the object that holds the field: "" itself, "..", "A/B", "/" the root of
//                            the file; the field's type picks the component, "A/B:2" the second of its class
//   an asset                 its path, in the same bundle or in the built-in content; "path#name" is one sprite of a picture
//   an event                 [[path, handler], [path, handler, constant], ...]
//   all except texts         "$name" stands for a value of the shared file UI/Kit.values.json; keys such as "size" accept it, too
//
// A scene, Title.scene.json, is { "roots": [objects] }. A record asset, Song.record.json, is { "type": class, fields }.
#pragma once
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/data/AssetKinds.h"

namespace Template {

// Makes a template from a text, which may refer to built-in content. Faults are logged.
Asset<SceneObject> FromText(std::string_view text, std::string_view name = "Template");

}  // namespace Template

// A deep copy of a record asset: changes to it don't affect the original.
Asset<Object> CopyRecord(const Object& record);
template <class T> Asset<T> CopyRecord(const Asset<T>& record) {
    return Asset<T>(static_cast<T*>(CopyRecord(static_cast<const Object&>(*record)).Held()));
}
