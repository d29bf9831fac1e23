// Scenes, screens and records as text. A template is a tree of objects that waits to be copied:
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
//   name        the root's is that of its file; without one, a used template's
//   active, tag
//   layer       a name or number, also for all below it that name none
//   use         another template; everything else here changes or adds to it
//   children    more objects, behind those of the used template
//   set         changes below it, by child path; each takes all that an object takes, but use
//   drop        child paths to leave out
//   a class     sets fields of its component of that class, which is added when there is none. "Image:2" is the second
//               of its class. Names with their namespaces are needed only where the last part isn't unique.
//   components  [["Image", {...}], ...] always adds
//
// Where it stands
//   position [x, y, z], rotation [x, y, z] in degrees, scale [x, y, z] or one number
//   On a screen, below a rectangle or with one of these keys, it has a rectangle:
//   anchor      "top-left", "top", "top-right", "left", "middle", "right", "bottom-left", "bottom", "bottom-right":
//               a point of the parent; "stretch" fills it, "stretch-top", "stretch-across" and "stretch-bottom" its
//               width, "stretch-left", "stretch-down" and "stretch-right" its height; or as shares of the parent [x, y]
//               or [left, bottom, right, top]
//   pivot       a name as above or [x, y]; a named anchor brings its own
//   at          [x, y] from the anchor to the pivot
//   size        [width, height]; on a stretched axis what it is larger than the parent
//   margin      on stretched axes, the space left free: one number or [left, bottom, right, top]
//
// Fields. Absent ones keep the class's initial values; "enabled" switches a component off.
//   numbers, true, "text", enumerations by name; vectors [x, y, z]; rotations [x, y, z] in degrees; colours "#RRGGBB",
//   "#RRGGBBAA" or [r, g, b, a]; rectangles [x, y, width, height]; lists, maps and records as in JSON
//   an object or component   the path from the object that holds the field: "" itself, "..", "A/B", "/" the root of
//                            the file; the field's type picks the component, "A/B:2" the second of its class
//   an asset                 its path, in the own bundle or built in; "path#name" is one sprite of a picture
//   an event                 [[path, handler], [path, handler, constant], ...]
//   all but texts            "$name" stands for a value of the shared file UI/Kit.values.json; in places too
//
// A scene, Title.scene.json, is { "roots": [objects] }. A record asset, Song.record.json, is { "type": class, fields }.
#pragma once
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/data/AssetKinds.h"

namespace Template {

// From text in hand, with the built-in content behind it. Faults are logged.
Asset<SceneObject> FromText(std::string_view text, std::string_view name = "Template");

}  // namespace Template

// A record asset of one's own, down to its last list and shared record: changes stay private.
Asset<Object> CopyRecord(const Object& record);
template <class T> Asset<T> CopyRecord(const Asset<T>& record) {
    return Asset<T>(static_cast<T*>(CopyRecord(static_cast<const Object&>(*record)).Held()));
}
