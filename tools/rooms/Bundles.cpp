// The bundles of a room, of its things and of what idols hold: declared in RoomFiles.h.
#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"
#include "tools/rooms/RoomFiles.h"
#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"

namespace tools::rooms {
namespace {

// Writes a mesh with its materials and its light, and adds it to the object.
JsonPart& AddMesh(JsonPart& object, const DrawnMesh& drawn, const Room& room, const Lighting& lighting, const std::string& bundle,
                  const char* shader = "Room/Surface") {
    const std::string& name = drawn.baked.name;
    std::vector<std::string> materials;
    for (const BakedMesh::Part& part : drawn.baked.parts) {
        // A part counts as a mirror only when the room has one too. With room.mirror at 0 it takes
        // the usual shader and "Rooms/Mirror" as its pattern.
        const bool isMirror = part.pattern == "Mirror" && room.mirror != 0;
        JsonPart material{{"shader", part.IsGlow() ? "Live/Mark" : isMirror ? "Room/Mirror" : shader}};
        if (!part.IsGlow()) {
            JsonPart values;
            // The pattern "view" stands for whatever lighting.view names, so one mesh can show
            // another picture in each lighting.
            if (!part.pattern.empty()) values.Add("_MainTex", "Rooms/" + (part.pattern == "view" ? lighting.view : part.pattern));
            values.Add("_LightTex", name + "_light");
            if (part.isTwoSided) values.Add("_Cull", 0);
            material.Add("values", values);
        }
        // The number is that of the part, as size() is read before the name is added: the first is
        // name0. Glow parts count too, so materials and parts stay in the same order.
        materials.push_back(name + std::to_string(materials.size()));
        WriteFile(bundle + materials.back() + ".material.json", material);
    }
    WriteFile(bundle + name + ".mesh", AsText(drawn.mesh->Encode()));
    WriteFile(bundle + name + "_light.png", drawn.light.Png());
    return object.Add("MeshShape", {{"mesh", name}, {"materials", materials}});
}

// For a thing that has a bundle of its own.
JsonPart& AddThing(JsonPart& object, const std::string& name, const Form& form, const Matrix& place, const Light& light, const std::string& bundle,
                   const char* shader) {
    const Lighting& lighting = light.room.lightings[0];
    // DrawnMesh only refers to its baked mesh, so this one needs a variable of its own that lives
    // until AddMesh has written it.
    const BakedMesh mesh = MakeLitMesh(name + "_look", form, place, light);
    return AddMesh(object, DrawMesh(mesh, lighting.strengths), light.room, lighting, bundle, shader);
}

// The first three groups of four numbers in the matrix hold the turned and scaled axes, the last
// one the position. The lengths of the axes give the scale, the directions of z and y the
// rotation.
JsonPart& AddPlace(JsonPart& object, const Matrix& m) {
    const Vector3 x(m.m[0], m.m[1], m.m[2]), y(m.m[4], m.m[5], m.m[6]), z(m.m[8], m.m[9], m.m[10]);
    const float size = Maths::Length(y);
    object.Add("position", Rounded(Vector3(m.m[12], m.m[13], m.m[14]))).Add("rotation", Rounded(Maths::EulerAngles(Maths::LookRotation(z, y))));
    // The length of y alone decides whether a scale is written: 2 writes one, while 1.00005 counts
    // as 1 and leaves it out.
    return std::abs(size - 1) > 1e-4f ? object.Add("scale", Rounded(Vector3(Maths::Length(x), size, Maths::Length(z)))) : object;
}

JsonPart CameraOf(const Room& room) {
    const Camera& camera = room.camera;
    const JsonPart lens{
        {"order", -10}, {"fieldOfView", Rounded(camera.field)}, {"nearDistance", 0.2f}, {"farDistance", 200}, {"background", "#202030"}};
    return {{"name", "LumethCamera"},
            {"tag", "LumethCamera"},
            {"use", "Live/Effects/Lens"},
            {"position", Rounded(camera.at)},
            {"rotation", Rounded(Maths::EulerAngles(Maths::LookRotation(camera.look - camera.at)))},
            {"Camera", lens}};
}

// Turns an item, which its object calls "held", and after a while back again.
JsonPart TipClip(Vector3 tips) {
    const auto key = [](float time, Vector3 turn) { return JsonList{time, Rounded(turn.x), Rounded(turn.y), Rounded(turn.z)}; };
    // The item reaches tips after 0.7 seconds, stays there until 1.9 and is back at 2.6. The last
    // key has to match the first, and its time the length, for the item to end where it began.
    const JsonList keys{key(0, {}), key(0.7f, tips), key(1.9f, tips), key(2.6f, {})};
    return {{"length", 2.6f}, {"tracks", JsonList{JsonPart{{"node", "held"}, {"drives", "rotation"}, {"shape", "smooth"}, {"keys", keys}}}}};
}

}  // namespace

void WriteScene(const Room& room, const Lighting& lighting, const std::vector<DrawnMesh>& meshes, const std::string& bundles) {
    // A room "hall" goes to hall.engine3d by day and to hall_night.engine3d in a lighting called
    // "night". The scene file is named like its bundle.
    const std::string scene = room.name + (lighting.name == "day" ? "" : "_" + lighting.name), bundle = bundles + "/" + scene + ".engine3d/";
    JsonList objects;
    for (const DrawnMesh& mesh : meshes) {
        JsonPart object{{"name", mesh.baked.name}};
        // Meshes find their pieces by name. One without a piece, such as that of the room itself,
        // gets no position, rotation or scale.
        if (const auto piece = std::ranges::find(room.pieces, mesh.baked.name, &Piece::name); piece != room.pieces.end()) {
            AddPlace(object, piece->place);
            if (!piece->tag.empty()) object.Add("tag", piece->tag);
        }
        objects.Add(AddMesh(object, mesh, room, lighting, bundle));
    }
    objects.Add(CameraOf(room));
    JsonPart root{{"name", room.name}};
    if (!room.animator.empty()) root.Add("StateController", {{"controller", room.animator}});
    if (room.mirror != 0) root.Add("Mirror", {{"wall", room.mirror}});
    const Color& idols = lighting.idols;
    root.Add("RoomLight", {{"idols", JsonList{Rounded(idols.r), Rounded(idols.g), Rounded(idols.b), 1}}}).Add("children", objects);
    WriteFile(bundle + scene + ".scene.json", JsonPart{{"roots", JsonList{root}}});
}

void WriteThings(const Light& light, const std::string& bundles) {
    for (const Piece& piece : light.room.pieces) {
        if (!piece.isApart) continue;
        const std::string bundle = bundles + "/" + piece.name + ".engine3d/";
        JsonPart object;
        // The place is used twice: here to put the object where it belongs in the room, and in
        // AddThing to find the light that reaches it there.
        AddPlace(object, piece.place);
        WriteFile(bundle + piece.name + ".blueprint.json", AddThing(object, piece.name, piece.form, piece.place, light, bundle, "Room/Surface"));
    }
}

void WriteItems(const Room& room, const std::string& bundles) {
    // One light serves all items, and each is lit as if it lay at the origin of the room.
    const Light light(room, OfRooms);
    JsonList list;
    for (const Item& item : room.items) {
        const std::string bundle = bundles + "/chara_item_" + item.name + ".engine3d/";
        const bool moves = item.tips != Vector3();
        JsonPart object;
        // The track in TipClip finds its node by this name. The item becomes a child, so that the
        // clip turns it and leaves the root as it is.
        if (moves) object.Add("name", "held");
        AddThing(object, item.name, item.form, Maths::Translation({}), light, bundle, item.joint == "ATAMA" ? "Room/Worn" : "Room/Held");
        WriteFile(bundle + item.name + ".blueprint.json", moves ? JsonPart{{"children", JsonList{object}}} : object);
        if (moves) WriteFile(bundle + "tip.clip.json", TipClip(item.tips));
        std::vector<std::string> values{item.name, item.name, item.joint};
        // Forms have their fronts toward -z while LookRotation turns +z, hence the reversed front.
        for (const Vector3 v : {item.at, Maths::EulerAngles(Maths::LookRotation(item.front * -1, item.up))})
            for (const float n : {v.x, v.y, v.z}) values.push_back(Numbers::ToText(Rounded(n)));
        list.Add({{"vals", values}});
    }
    // These nine names and the nine values of each item must keep the same order.
    const JsonList means{"ItemId", "ModelName", "AttachJoint", "PositionX", "PositionY", "PositionZ", "RotationX", "RotationY", "RotationZ"};
    WriteFile(bundles + "/chara_item.engine3d/chara_item.json", JsonPart{{"means", means}, {"items", list}});
}

}  // namespace tools::rooms
