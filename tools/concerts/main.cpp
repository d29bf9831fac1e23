// Makes the concerts of songs.
#include <filesystem>

#include "engine/motion/ClipFile.h"
#include "tools/concerts/Concert.h"
#include "tools/shared/Commands.h"
#include "tools/shared/WriteFile.h"

using namespace tools;

namespace {

namespace fs = std::filesystem;

// Reads all its input before it writes, so an error in the chart, in stagecraft.txt or while the
// concert is built leaves the output untouched. The definitions are looked up beside the concert's
// file, so songs in one folder share them.
void Make(const fs::path& source, const std::string& chartFile, const fs::path& output) {
    const charts::Chart chart(chartFile);
    const concerts::Stagecraft craft(source.parent_path() / "stagecraft.txt");
    const concerts::Concert concert(source, chart, craft);
    const std::string song = source.stem();
    // For "abc.concert" this is cam_abc.engine3d/Motion/Camera/abc in the output folder, and the
    // song's clip in it is cam_abc_cam.clip.
    const fs::path cameras = output / ("cam_" + song + ".engine3d") / "Motion/Camera" / song;
    const auto write = [&](const char* ending, const Asset<Clip>& clip) {
        WriteFile(cameras / ("cam_" + song + ending + ".clip"), ClipFile::Pack(*clip));
    };
    write("_idl", concerts::Concert::IdleClip());
    write("_cam", concert.SongClip());
    write("_apg", concert.AppealClip(false));
    write("_tate_apg", concert.AppealClip(true));

    const fs::path direction = output / ("scrobj_" + song + ".engine3d") / "SCROBJ" / song;
    WriteFile(direction / (song + "_scenario_tate_sobj.scenario.json"), concert.DirectionJson(true));
    WriteFile(direction / (song + "_scenario_yoko_sobj.scenario.json"), concert.DirectionJson(false));
}

}  // namespace

// The words are used in the order of the usage text: the concert's file, the chart, the output
// folder.
int main(int count, char** arguments) {
    return RunCommand({{"", "SONG.concert SONG.chart BUNDLES", "the song's direction and camera movements",
                        [](const Words& words) { Make(words[0], words[1], words[2]); }}},
                      count, arguments);
}
