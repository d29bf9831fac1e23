// stages STAGE.stage OUTPUT    writes a stage's scenes, meshes and pictures into bundles below OUTPUT
// stages STAGE.svg OUTPUT      writes the stage's two pictures for lives without 3D
// stages sticks.txt OUTPUT     writes the motions of the audience, and the meshes for the glow of lamps
// stages films OUTPUT          writes the moving pictures that songs put on the screen
#include <cstdio>
#include <stdexcept>

#include "tools/stages/Backdrop.h"
#include "tools/stages/Sheet.h"
#include "tools/stages/Stage.h"
#include "tools/stages/Sticks.h"

using namespace tools;

int main(int count, char** arguments) try {
    if (count != 3) return std::fprintf(stderr, "usage: stages TEXT OUTPUT\n"), 2;
    const std::string text = arguments[1];
    if (text.ends_with(".stage")) stages::WriteStage(stages::ReadStage(text), arguments[2]);
    else if (text == "films") stages::WriteFilms(arguments[2]);
    else if (text.ends_with(".svg")) stages::WriteBackdrops(text, arguments[2]);
    else stages::WriteSticks(text, arguments[2]), stages::WriteCards(arguments[2]);
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
