#include "tools/rooms/Bundles.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"
#include "tools/shared/WriteFile.h"

namespace tools::rooms {
namespace {

// Writes a mesh with its materials and its light.
void WriteMesh(const std::string& bundle, const DrawnMesh& drawn, const Room& room, const Lighting& lighting) {
    const std::string name(drawn.mesh->Name());
    int number = 0;
    for (const BakedMesh::Part& part : drawn.baked.parts) {
        JsonPart material{{"shader", part.IsGlow() ? "Live/Mark" : part.pattern == "Mirror" && room.mirror != 0 ? "Room/Mirror" : "Room/Surface"}};
        if (!part.IsGlow()) {
            JsonPart values;
            if (!part.pattern.empty()) values.Add("_MainTex", "Rooms/" + (part.pattern == "view" ? lighting.view : part.pattern));
            values.Add("_LightTex", name + "_light");
            if (part.isTwoSided) values.Add("_Cull", 0);
            material.Add("values", values);
        }
        WriteFile(bundle + name + std::to_string(number++) + ".material.json", material);
    }
    WriteFile(bundle + name + ".mesh", AsText(drawn.mesh->Encode()));
    WriteFile(bundle + name + "_light.png", drawn.light.Png());
}

JsonPart& AddMesh(JsonPart& object, const DrawnMesh& drawn) {
    const std::string name(drawn.mesh->Name());
    std::vector<std::string> materials;
    for (size_t i = 0; i < drawn.baked.parts.size(); ++i) materials.push_back(name + std::to_string(i));
    return object.Add("MeshShape", {{"mesh", name}, {"materials", materials}});
}

JsonPart& AddPlace(JsonPart& object, const Matrix& m) {
    const Vector3 x(m.m[0], m.m[1], m.m[2]), y(m.m[4], m.m[5], m.m[6]), z(m.m[8], m.m[9], m.m[10]);
    const float size = Maths::Length(y);
    object.Add("position", Rounded(Vector3(m.m[12], m.m[13], m.m[14]))).Add("rotation", Rounded(Maths::EulerAngles(Maths::LookRotation(z, y))));
    return std::abs(size - 1) > 1e-4f ? object.Add("scale", Rounded(Vector3(Maths::Length(x), size, Maths::Length(z)))) : object;
}

JsonPart CameraOf(const Room& room) {
    const Camera& camera = room.camera;
    const JsonPart lens{{"order", -10}, {"fieldOfView", Rounded(camera.field)}, {"nearDistance", 0.2f}, {"farDistance", 200}, {"background", "#202030"}};
    return {{"name", "LumethCamera"}, {"tag", "LumethCamera"}, {"use", "Live/Effects/Lens"}, {"position", Rounded(camera.at)},
            {"rotation", Rounded(Maths::EulerAngles(Maths::LookRotation(camera.look - camera.at)))}, {"Camera", lens}};
}

// Turns an item, which its object calls "held", and after a while back again.
JsonPart TipClip(Vector3 tips) {
    const auto key = [](float time, Vector3 turn) { return JsonList{time, Rounded(turn.x), Rounded(turn.y), Rounded(turn.z)}; };
    const JsonList keys{key(0, {}), key(0.7f, tips), key(1.9f, tips), key(2.6f, {})};
    return {{"length", 2.6f}, {"tracks", JsonList{JsonPart{{"node", "held"}, {"drives", "rotation"}, {"shape", "smooth"}, {"keys", keys}}}}};
}

}  // namespace

void WriteScene(const Room& room, const Lighting& lighting, const std::vector<DrawnMesh>& meshes, const std::string& folder) {
    const std::string scene = room.name + (lighting.name == "day" ? "" : "_" + lighting.name), bundle = folder + "/" + scene + ".engine3d/";
    JsonList objects;
    for (const DrawnMesh& mesh : meshes) {
        WriteMesh(bundle, mesh, room, lighting);
        JsonPart object{{"name", mesh.mesh->Name()}};
        if (const auto piece = std::ranges::find(room.pieces, mesh.mesh->Name(), &Piece::name); piece != room.pieces.end()) {
            AddPlace(object, piece->place);
            if (!piece->tag.empty()) object.Add("tag", piece->tag);
        }
        objects.Add(AddMesh(object, mesh));
    }
    objects.Add(CameraOf(room));
    JsonPart root{{"name", room.name}};
    if (!room.animator.empty()) root.Add("StateController", {{"controller", room.animator}});
    if (room.mirror != 0) root.Add("Mirror", {{"wall", room.mirror}});
    root.Add("RoomLight", {{"idols", JsonList{Rounded(lighting.idols.r), Rounded(lighting.idols.g), Rounded(lighting.idols.b), 1}}}).Add("children", objects);
    WriteFile(bundle + scene + ".scene.json", JsonPart{{"roots", JsonList{root}}});
}

void WriteThings(const Room& room, const Light& light, const std::string& folder) {
    for (const Piece& piece : room.pieces) {
        if (!piece.isApart) continue;
        const std::string bundle = folder + "/" + piece.name + ".engine3d/";
        const BakedMesh baked = MakeLitMesh(piece.form, room.paints, piece.place, light);
        const DrawnMesh mesh = DrawMesh(baked, room.lightings[0].strengths, piece.name + "_look");
        WriteMesh(bundle, mesh, room, room.lightings[0]);
        JsonPart object;
        WriteFile(bundle + piece.name + ".blueprint.json", AddMesh(AddPlace(object, piece.place), mesh));
    }
}

void WriteWays(const Room& room, const std::string& folder) {
    const std::string name = room.name + "_data";
    WriteFile(folder + "/" + name + ".engine3d/" + name + ".scene.json", WaysScene(name, room.points, room.ways));
}

void WriteItems(const Room& room, const std::string& folder) {
    const Light light = LightIn(room, OfRooms);
    JsonList list;
    for (const Item& item : room.items) {
        const std::string bundle = folder + "/chara_item_" + item.name + ".engine3d/";
        const BakedMesh baked = MakeLitMesh(item.form, room.paints, Maths::Translation({}), light);
        const DrawnMesh mesh = DrawMesh(baked, room.lightings[0].strengths, item.name + "_look");
        WriteMesh(bundle, mesh, room, room.lightings[0]);
        JsonPart object;
        const bool moves = item.tips != Vector3();
        if (moves) object.Add("name", "held");
        AddMesh(object, mesh);
        WriteFile(bundle + item.name + ".blueprint.json", moves ? JsonPart{{"children", JsonList{object}}} : object);
        if (moves) WriteFile(bundle + "tip.clip.json", TipClip(item.tips));
        std::vector<std::string> values{item.name, item.name, item.joint};
        for (const Vector3 v : {item.at, Maths::EulerAngles(Maths::LookRotation(item.front * -1, item.up))})
            for (const float n : {v.x, v.y, v.z}) values.push_back(Numbers::ToText(Rounded(n)));
        list.Add({{"vals", values}});
    }
    const JsonList means{"ItemId", "ModelName", "AttachJoint", "PositionX", "PositionY", "PositionZ", "RotationX", "RotationY", "RotationZ"};
    WriteFile(folder + "/chara_item.engine3d/chara_item.json", JsonPart{{"means", means}, {"items", list}});
}

}  // namespace tools::rooms
