/*
 * Runs one job per call: `films` needs only an output folder, while the command without a name
 * takes a text and an output folder, and the text's extension picks the writer.
 */
#include "tools/shared/Commands.h"
#include "tools/stages/StageFiles.h"

using namespace tools;

static void Make(const std::string& text, const std::string& bundles) {
    if (text.ends_with(".stage")) stages::WriteStage(stages::ReadStage(text), bundles);
    else if (text.ends_with(".svg")) stages::WriteBackdrops(text, bundles);
    else {
        // Whatever ends in neither .stage nor .svg is read as a list of sticks.
        stages::WriteSticks(text, bundles);
        stages::WriteCards(bundles);
    }
}

int main(int count, char** arguments) {
    return RunCommand(
        {{"films", "BUNDLES", "the moving pictures that songs put on the screen", [](const Words& words) { stages::WriteFilms(words[0]); }},
         {"", "TEXT BUNDLES",
          "STAGE.stage: a stage's scenes, meshes and pictures; STAGE.svg: its two pictures for lives without 3D; "
          "sticks.txt: the motions of the audience, and the meshes for the glow of lamps",
          [](const Words& words) { Make(words[0], words[1]); }}},
        count, arguments);
}
