#include "tools/rooms/Bundles.h"
#include "tools/rooms/Patterns.h"
#include "tools/rooms/RoomPictures.h"
#include "tools/shared/Commands.h"
#include "tools/shared/WriteFile.h"

using namespace tools;
using namespace tools::rooms;

static void WritePatterns(const std::string& output) {
    for (const std::string& name : PatternNames()) {
        WriteFile(output + "/Rooms/" + name + ".png", DrawPattern(name).Png());
        WriteFile(output + "/Rooms/" + name + ".json", JsonPart{{"wrap", "repeat"}});
    }
}

static void WriteRoom(const std::string& text, const std::string& output) {
    const Room room = ReadRoom(text);
    if (!room.backdrops.empty()) throw std::runtime_error(text + ": this is a story's place, so name a folder for its pictures, too");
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

static void WritePlace(const std::string& text, const std::string& output, const std::string& pictures) {
    const Room room = ReadRoom(text);
    if (room.backdrops.empty()) throw std::runtime_error(text + ": a story's place needs a backdrop");
    TakeBackdrops(room, output, pictures);
}

int main(int count, char** arguments) {
    return RunCommand({{"patterns", "OUTPUT", "patterns of floors, walls and cloths, which all rooms need", [](const Words& told) { WritePatterns(told[0]); }},
                       {"", "ROOM.room OUTPUT", "a room's scenes, meshes and light, and its stills", [](const Words& told) { WriteRoom(told[0], told[1]); }},
                       {"", "PLACE.room OUTPUT PICTURES", "the backdrops of a story's place", [](const Words& told) { WritePlace(told[0], told[1], told[2]); }}},
                      count, arguments);
}
