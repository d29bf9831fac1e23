// rooms ROOM.room OUTPUT            writes a room's scenes, meshes and light into bundles below OUTPUT/Bundles, and its stills to OUTPUT/UI/Places
// rooms PLACE.room OUTPUT PICTURES  writes the backdrops of a story's place to PICTURES
// rooms patterns OUTPUT             writes the patterns of floors, walls and cloths, which all rooms need, below OUTPUT/Rooms
#include <cstdio>
#include <stdexcept>

#include "tools/rooms/Bundles.h"
#include "tools/rooms/Patterns.h"
#include "tools/rooms/Stills.h"
#include "tools/shared/WriteFile.h"

using namespace tools;
using namespace tools::rooms;

static void WritePatterns(const std::string& output) {
    for (const std::string& name : PatternNames()) {
        WriteFile(output + "/Rooms/" + name + ".png", DrawPattern(name).Png());
        WriteFile(output + "/Rooms/" + name + ".json", JsonPart{{"wrap", "repeat"}});
    }
}

static void WriteRoom(const Room& room, const std::string& output) {
    const std::string bundles = output + "/Bundles";
    if (!room.items.empty()) return WriteItems(room, bundles);
    const Light light = LightIn(room, OfRooms);
    std::vector<std::string> names{"room"};
    std::vector<BakedMesh> meshes;
    meshes.push_back(MakeLitMesh(room.form, room.paints, Maths::Translation({}), light));
    for (const rooms::Piece& piece : room.pieces) {
        if (piece.isApart) continue;
        names.push_back(piece.name);
        meshes.push_back(MakeLitMesh(piece.form, room.paints, piece.place, light));
    }
    const std::vector<View> views = LookFromStills(room, meshes);
    const bool isHome = !room.points.empty();  // otherwise nobody goes there, and only its stills are needed
    for (const Lighting& lighting : room.lightings) {
        std::vector<DrawnMesh> drawn;
        for (size_t i = 0; i < meshes.size(); ++i) drawn.push_back(DrawMesh(meshes[i], lighting.strengths, names[i]));
        TakeStills(room, lighting, views, drawn, output);
        if (isHome) WriteScene(room, lighting, drawn, bundles);
    }
    if (isHome) WriteThings(room, light, bundles), WriteWays(room, bundles);
}

int main(int count, char** arguments) try {
    if (count != 3 && count != 4) {
        std::fprintf(stderr, "usage: rooms ROOM.room OUTPUT\n       rooms PLACE.room OUTPUT PICTURES\n       rooms patterns OUTPUT\n");
        return 2;
    }
    const std::string text = arguments[1], output = arguments[2];
    if (text == "patterns") return WritePatterns(output), 0;
    const Room room = ReadRoom(text);
    const bool isPlace = count == 4;
    if (isPlace && room.backdrops.empty()) throw std::runtime_error(text + ": a story's place needs a backdrop");
    if (!isPlace && !room.backdrops.empty()) throw std::runtime_error(text + ": this is a story's place, so name a folder for its pictures, too");
    if (isPlace) TakeBackdrops(room, output, arguments[3]);
    else WriteRoom(room, output);
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
