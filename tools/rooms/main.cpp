// rooms ROOM.room OUTPUT [BACKDROPS]   writes a room's scenes, meshes and light into bundles below OUTPUT/Bundles, its stills to
//                           OUTPUT/UI/Places, and its backdrops of stories to BACKDROPS
// rooms patterns OUTPUT     writes the patterns of floors, walls and cloths below OUTPUT/Rooms
#include <cstdio>
#include <stdexcept>

#include "tools/rooms/Patterns.h"
#include "tools/rooms/Room.h"
#include "tools/shared/WriteFile.h"

using namespace tools;

int main(int count, char** arguments) try {
    if (count != 3 && count != 4) return std::fprintf(stderr, "usage: rooms ROOM.room OUTPUT [BACKDROPS]\n       rooms patterns OUTPUT\n"), 2;
    const std::string text = arguments[1], output = arguments[2];
    if (text.ends_with(".room")) return rooms::Room(text).Write(output, arguments[count - 1]), 0;
    for (const std::string& name : rooms::PatternNames()) {
        WriteFile(output + "/Rooms/" + name + ".png", rooms::DrawPattern(name).Png());
        WriteFile(output + "/Rooms/" + name + ".json", JsonPart{{"wrap", "repeat"}});
    }
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
