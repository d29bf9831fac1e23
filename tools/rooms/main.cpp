#include "tools/rooms/RoomFiles.h"
#include "tools/shared/Commands.h"

using namespace tools;
using namespace tools::rooms;

static void WriteRoom(const std::string& text, const std::string& output) {
    const Room room = ReadRoom(text);
    if (!room.backdrops.empty()) throw std::runtime_error(text + ": this is a story's place, so name a folder for its pictures, too");
    const std::string bundles = output + "/Bundles";
    if (!room.items.empty()) return WriteItems(room, bundles);
    const Light light(room, OfRooms);
    std::vector<BakedMesh> meshes{MakeLitMesh("room", room.form, Maths::Translation({}), light)};
    for (const rooms::Piece& piece : room.pieces)
        if (!piece.isApart) meshes.push_back(MakeLitMesh(piece.name, piece.form, piece.place, light));
    const Sight sight(meshes);
    std::vector<View> views;
    for (const Still& still : room.stills) {
        const int width = still.isTile ? 640 : 1280;
        views.push_back(sight.Look(still.camera, width, width * 9 / 16, 2));
    }
    const bool isHome = !room.points.empty();  // otherwise nobody goes there, and only its stills are needed
    for (const Lighting& lighting : room.lightings) {
        std::vector<DrawnMesh> drawn;
        for (const BakedMesh& mesh : meshes) drawn.push_back(DrawWithPatterns(mesh, room, lighting, output));
        WriteStills(room, lighting, views, drawn, output);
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
    return RunCommand({{"patterns", "OUTPUT", "patterns of floors, walls and cloths, which all rooms need",
                        [](const Words& words) { WritePatterns(words[0]); }},
                       {"", "ROOM.room OUTPUT", "a room's scenes, meshes and light, and its stills",
                        [](const Words& words) { WriteRoom(words[0], words[1]); }},
                       {"", "PLACE.room OUTPUT PICTURES", "the backdrops of a story's place",
                        [](const Words& words) { WritePlace(words[0], words[1], words[2]); }}}, count, arguments);
}
