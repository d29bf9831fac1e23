// The pictures of rooms and of stories' places: declared in RoomFiles.h.
#include <algorithm>
#include <map>

#include "tools/rooms/RoomFiles.h"
#include "tools/shared/Places.h"
#include "tools/shared/SvgTemplate.h"
#include "tools/shared/WriteFile.h"

namespace tools::rooms {
namespace {

// Turns baked meshes of a room into JPEG files, for menus and for stories. For stories,
// WriteBackdrops goes the whole way: it builds the mesh, looks at it through each distinct camera,
// marks what is seen, bakes light once, then draws and takes each backdrop in its own lighting.
// WriteStill only softens and saves a picture that its caller has taken. Pictures of patterns are
// kept between calls of DrawWithPatterns.
constexpr int Softness = 2, Quality = 90;                  // Softness: in pixels, as what stands in front of them is in focus
constexpr int BackdropWidth = 1536, BackdropHeight = 864;  // 1.2 pixels per screen unit, as tools/backgrounds has them

// Draws or reads a pattern. output: see DrawWithPatterns
Picture PictureOf(const std::string& pattern, const Room& room, const std::string& output) {
    if (IsPattern(pattern)) return output.empty() ? DrawPattern(pattern, 128) : ReadPicture(output + "/Rooms/" + pattern + ".png");
    if (pattern.starts_with("View_")) return ReadPicture(output + "/Rooms/" + pattern + ".jpg");
    // The first letter's case chooses the folder. The cast matters as isupper is undefined for
    // negative chars, and the name must not be empty, which DrawWithPatterns ensures.
    return SvgTemplate(room.content + (std::isupper(uint8_t(pattern[0])) ? "/Rooms" : "/places/far"), pattern, {}).Draw(output.empty() ? 0.4f : 1.0f);
}

}  // namespace

void MarkAsSeen(BakedMesh& mesh, const View& view) {
    constexpr int step = 3;  // what has its light in a texture is marked only at each third pixel of each third row: texels are larger
    int last = -1;
    for (int y = 0; y < view.height; ++y)
        for (int x = 0; x < view.width; ++x)
            for (const int number : view.At(x, y)) {
                // A facet is also marked wherever it differs from the last one, so that slivers
                // between the third pixels aren't missed. If one begins at x = 4 in row 1, it is
                // marked there, but not again at 5 or 6.
                if (number < 0 || (number == last && (x % step || y % step))) continue;
                last = number;
                const View::Facet& facet = view.facets[size_t(number)];
                const uint32_t* const corner = &mesh.parts[size_t(facet.part)].corners[size_t(facet.corner)];
                BakedMesh::Vertex &a = mesh.vertices[corner[0]], &b = mesh.vertices[corner[1]], &c = mesh.vertices[corner[2]];
                a.isSeen = b.isSeen = c.isSeen = true;
                // Without a chart there are no texels to mark: the flags of its corners are
                // enough.
                if (a.chart < 0) continue;
                const std::array<Vector2, 3> texels{a.texel, b.texel, c.texel};
                MarkAsSeen(mesh.map.charts[size_t(a.chart)], facet.At(float(x) + 0.5f, float(y) + 0.5f).Mean(texels));
            }
}

DrawnMesh DrawWithPatterns(const BakedMesh& baked, const Room& room, const Lighting& lighting, const std::string& output) {
    // DrawnMesh points into this map, so pictures must stay where they are: a std::map doesn't
    // move its entries when others are added.
    static std::map<std::pair<std::string, std::string>, Picture> known;  // by their names and `output`, on which their sizes depend
    DrawnMesh drawn = DrawMesh(baked, lighting.strengths);
    for (size_t i = 0; i < baked.parts.size(); ++i) {
        const bool isView = baked.parts[i].pattern == "view";
        if (isView && lighting.view.empty()) lighting.line.Fail("its view is missing");
        // The baked mesh names no particular view, so one bake can show another view in each
        // lighting.
        const std::string& pattern = isView ? lighting.view : baked.parts[i].pattern;
        if (pattern.empty() || baked.parts[i].IsGlow()) continue;
        const auto [picture, isNew] = known.try_emplace({pattern, output});
        if (isNew) picture->second = PictureOf(pattern, room, output);
        drawn.patterns[i] = &picture->second;
    }
    return drawn;
}

void WriteStill(const Still& still, const Lighting& lighting, const Picture& picture, const std::string& output) {
    const std::string file = output + "/UI/Places/" + still.name + "_";
    // A tile is saved as it was taken, neither blurred nor cut by Tile.
    if (still.isTile) return WriteFile(file + lighting.name + "_tile.jpg", picture.Jpeg(Quality));
    const Picture soft = picture.Blurred(Softness);
    WriteFile(file + lighting.name + ".jpg", soft.Jpeg(Quality));
    WriteFile(file + lighting.name + "_tile.jpg", Tile(soft).Jpeg(Quality));
    // This name has no lighting in it, so only one lighting may write it, or others would replace
    // it.
    if (lighting.name == "day") WriteFile(file + "pale.jpg", Paled(soft).Jpeg(Quality));
}

void WriteBackdrops(const Room& room, const std::string& output, const std::string& folder) {
    const Light light(room, OfPlaces);
    std::vector<BakedMesh> meshes{MakeMesh("room", room.WithPieces(room.form), Maths::Translation({}), light)};
    std::vector<View> views;
    std::vector<Camera> cameras;
    std::vector<size_t> viewOf;  // for each backdrop: several times of day share one
    for (const Backdrop& one : room.backdrops) {
        // If the camera is new, find gives the end, which is the index it gets below: cameras A,
        // A, B give 0, 0, 1 and two views.
        viewOf.push_back(size_t(std::ranges::find(cameras, one.camera) - cameras.begin()));
        if (viewOf.back() < cameras.size()) continue;
        cameras.push_back(one.camera);
        views.emplace_back(meshes, one.camera, BackdropWidth, BackdropHeight);
    }
    // All views must be marked before the light is baked, as one bake serves every backdrop.
    for (const View& view : views) MarkAsSeen(meshes[0], view);
    BakeLight(meshes[0], light);
    for (size_t i = 0; i < room.backdrops.size(); ++i) {
        const Backdrop& one = room.backdrops[i];
        const Picture picture = Take(views[viewOf[i]], {DrawWithPatterns(meshes[0], room, one.lighting, output)}, one.isSharp).picture;
        WriteFile(folder + "/" + one.name + ".jpg", (one.isSharp ? picture : picture.Blurred(Softness)).Jpeg(96));
    }
}

}  // namespace tools::rooms
