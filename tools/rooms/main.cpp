/*
 * Reads a room's text and writes its meshes, light, scenes and stills, or a story's backdrops, or
 * the patterns that rooms share. Backdrops decide between the two room commands: WriteRoom refuses
 * a room that has them, WritePlace one that has none. WriteRoom builds meshes and views first,
 * bakes the light once, and then draws the same baked meshes for each lighting.
 */
#include "tools/rooms/RoomFiles.h"
#include "tools/shared/Commands.h"

using namespace tools;
using namespace tools::rooms;

static void WriteRoom(const std::string& text, const std::string& output) {
    const Room room = ReadRoom(text);
    if (!room.backdrops.empty()) throw std::runtime_error(text + ": this is a story's place, so name a folder for its pictures, too");
    const std::string bundles = output + "/Bundles";
    // A room with items gets nothing from the steps below.
    if (!room.items.empty()) return WriteItems(room, bundles);
    const bool isHome = !room.points.empty();  // otherwise nobody goes there, and only its stills are needed
    const Light light(room, isHome ? OfRooms : OfStills);
    // In a home, pieces stay meshes of their own, added below; otherwise they are merged into this
    // one, which is then the only mesh.
    std::vector<BakedMesh> meshes{MakeMesh("room", isHome ? room.form : room.WithPieces(room.form), Maths::Translation({}), light)};
    for (const rooms::Piece& piece : room.pieces)
        if (isHome && !piece.isApart) meshes.push_back(MakeMesh(piece.name, piece.form, piece.place, light));
    std::vector<View> views;  // of the stills
    for (const Still& still : room.stills) {
        const int width = still.isTile ? 480 : 1280;  // buttons are about 300 wide on a screen of 1280
        // The shape is 16:9, so 1280 gives 720 rows, and a tile's 480 gives 270.
        views.emplace_back(meshes, still.camera, width, width * 9 / 16);
        // Every view has to leave its marks before the light is baked below.
        if (!isHome) MarkAsSeen(meshes[0], views.back());
    }
    for (BakedMesh& mesh : meshes) BakeLight(mesh, light);
    for (const Lighting& lighting : room.lightings) {
        std::vector<DrawnMesh> drawn;
        for (const BakedMesh& mesh : meshes) drawn.push_back(DrawWithPatterns(mesh, room, lighting, output));
        // There is one view for each still, in the same order, so one index serves both.
        for (size_t i = 0; i < views.size(); ++i) WriteStill(room.stills[i], lighting, Take(views[i], drawn, room.stills[i].isTile).picture, output);
        if (isHome) WriteScene(room, lighting, drawn, bundles);
    }
    if (!isHome) return;
    WriteThings(light, bundles);
    WriteWays(room, bundles);
}

static void WritePlace(const std::string& text, const std::string& output, const std::string& pictures) {
    const Room room = ReadRoom(text);
    if (room.backdrops.empty()) throw std::runtime_error(text + ": a story's place needs a backdrop");
    WriteBackdrops(room, output, pictures);
}

int main(int count, char** arguments) {
    return RunCommand(
        {{"patterns", "OUTPUT", "patterns of floors, walls and cloths, which all rooms need", [](const Words& words) { WritePatterns(words[0]); }},
         {"", "ROOM.room OUTPUT", "a room's scenes, meshes and light, and its stills", [](const Words& words) { WriteRoom(words[0], words[1]); }},
         {"", "PLACE.room OUTPUT PICTURES", "the backdrops of a story's place",
          [](const Words& words) { WritePlace(words[0], words[1], words[2]); }}},
        count, arguments);
}
