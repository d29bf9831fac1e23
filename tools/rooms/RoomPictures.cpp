#include "tools/rooms/RoomPictures.h"

#include <algorithm>
#include <map>

#include "tools/shared/Places.h"
#include "tools/shared/SvgTemplate.h"
#include "tools/shared/WriteFile.h"

namespace tools::rooms {
namespace {

constexpr int Softness = 2, Quality = 90;  // Softness: in pixels, as what stands in front of them is in focus
constexpr int BackdropWidth = 1536, BackdropHeight = 864;  // 1.2 pixels per screen unit, as tools/backgrounds has them

Picture DrawView(const Room& room, const Lighting& lighting, const std::string& output) {
    if (lighting.view.empty()) lighting.line.Fail("its view is missing");
    try {
        if (std::isupper(uint8_t(lighting.view[0]))) return ReadPicture(output + "/Rooms/" + lighting.view + ".jpg");  // from a window of the home
        return SvgTemplate(room.folder + "/far", lighting.view, {}).Draw();
    } catch (const std::exception& error) {
        lighting.line.Fail(error.what());
    }
}

// The picture of a pattern; null for plain colours.
const Picture* PictureOf(const std::string& pattern, const Room& room, const Lighting& lighting, const std::string& output) {
    if (pattern.empty()) return nullptr;
    static std::map<std::string, Picture> known;
    const bool isView = pattern == "view";
    const auto [at, isNew] = known.try_emplace(isView ? "view " + lighting.view : pattern);
    if (isNew && isView) at->second = DrawView(room, lighting, output);
    else if (isNew && std::isupper(uint8_t(pattern[0]))) at->second = SvgTemplate(room.folder + "/../Rooms", pattern, {}).Draw();
    else if (isNew) at->second = ReadPicture(output + "/Rooms/" + pattern + ".png");
    return &at->second;
}

Picture Take(const View& view, const std::vector<DrawnMesh>& meshes, const Room& room, const Lighting& lighting, const std::string& output) {
    return Take(view, meshes, [&](const std::string& pattern) { return PictureOf(pattern, room, lighting, output); });
}

// Afterwards, light is computed only for what the cameras see.
void MarkAsSeen(BakedMesh& mesh, const std::vector<View>& views) {
    for (BakedMesh::Vertex& vertex : mesh.vertices) vertex.isSeen = false;
    for (Chart& chart : mesh.map.charts) MarkAsUnseen(chart);
    for (const View& view : views)
        for (const View::Hit& hit : view.hits) {
            if (hit.mesh < 0) continue;
            const uint32_t* const corner = &mesh.parts[size_t(hit.part)].corners[size_t(hit.corner)];
            BakedMesh::Vertex &a = mesh.vertices[corner[0]], &b = mesh.vertices[corner[1]], &c = mesh.vertices[corner[2]];
            a.isSeen = b.isSeen = c.isSeen = true;
            if (a.chart >= 0) MarkAsSeen(mesh.map.charts[size_t(a.chart)], a.texel * (1 - hit.second - hit.third) + b.texel * hit.second + c.texel * hit.third);
        }
}

}  // namespace

std::vector<View> LookFromStills(const Room& room, const std::vector<BakedMesh>& meshes) {
    std::vector<View> views;
    for (const Still& still : room.stills) views.push_back(Look(still.camera, 1280, 720, 2, meshes));
    return views;
}

void TakeStills(const Room& room, const Lighting& lighting, const std::vector<View>& views, const std::vector<DrawnMesh>& meshes, const std::string& output) {
    for (size_t i = 0; i < views.size(); ++i) {
        const Picture still = Take(views[i], meshes, room, lighting, output).Blurred(Softness);
        const std::string file = output + "/UI/Places/" + room.stills[i].name + "_";
        WriteFile(file + lighting.name + ".jpg", still.Jpeg(Quality));
        WriteFile(file + lighting.name + "_tile.jpg", Tile(still).Jpeg(Quality));
        if (lighting.name == "day") WriteFile(file + "pale.jpg", Paled(still).Jpeg(Quality));
    }
}

void TakeBackdrops(const Room& room, const std::string& output, const std::string& folder) {
    std::vector<BakedMesh> meshes;
    meshes.push_back(MakeMesh(WithPieces(room.form, room), room.paints, Maths::Translation({}), OfPlaces));
    std::vector<View> views;  // one for several backdrops if only their light differs
    const auto finenessOf = [](const Backdrop& one) { return one.isSharp ? 2 : 1; };
    const auto viewOf = [&](const Backdrop& one) {
        return std::ranges::find_if(views, [&](const View& view) { return view.camera == one.camera && view.fineness == finenessOf(one); });
    };
    for (const Backdrop& one : room.backdrops)
        if (viewOf(one) == views.end()) views.push_back(Look(one.camera, BackdropWidth, BackdropHeight, finenessOf(one), meshes));
    MarkAsSeen(meshes[0], views);
    BakeLight(meshes[0], LightIn(room, OfPlaces));
    for (const Backdrop& one : room.backdrops) {
        const Picture picture = Take(*viewOf(one), {DrawMesh(meshes[0], one.lighting.strengths, "room")}, room, one.lighting, output);
        WriteFile(folder + "/" + one.name + ".jpg", (one.isSharp ? picture : picture.Blurred(Softness)).Jpeg(96));
    }
}

}  // namespace tools::rooms
