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
    const bool isHome = !room.points.empty();  // otherwise nobody goes there, and only its stills are needed
    std::vector<std::vector<DrawnMesh>> drawn(room.lightings.size());
    for (size_t i = 0; i < drawn.size(); ++i) {
        for (const BakedMesh& mesh : meshes) drawn[i].push_back(DrawWithPatterns(mesh, room, room.lightings[i], output));
        if (isHome) WriteScene(room, room.lightings[i], drawn[i], bundles);
    }
    const Sight sight(meshes);
    for (const Still& still : room.stills) {
        const int width = still.isTile ? 480 : 1280;  // buttons are about 300 wide on a screen of 1280
        const View view = sight.Look(still.camera, width, width * 9 / 16, 2);
        for (size_t i = 0; i < drawn.size(); ++i) WriteStill(still, room.lightings[i], Take(view, drawn[i]), output);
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
