// Makes the charts of songs.
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <span>

#include "tools/charts/Chart.h"
#include "tools/shared/Commands.h"
#include "tools/shared/WriteFile.h"

using namespace tools;

namespace {

constexpr std::string_view Practice = "00test";  // the song that explains the notes; it lacks some courses

// Writes up to four files under `output`. The source's stem names the song: "songs/abc.chart" goes
// to "scrobj_abc.engine3d/SCROBJ/abc". Without a concert, the "_yoko" and "_tate" files still
// appear, with an empty scenario.
void Make(const std::string& source, const std::filesystem::path& output, bool hasConcert) {
    const charts::Chart chart(source);
    const std::string song = std::filesystem::path(source).stem();
    const std::filesystem::path folder = output / ("scrobj_" + song + ".engine3d") / "SCROBJ" / song;
    WriteFile(folder / (song + "_scenario_sobj.scenario.json"), chart.ScenarioJson());
    for (const char* shape : {"_yoko", "_tate"})  // for a concert, tools/concerts writes these two files
        if (!hasConcert) WriteFile(folder / (song + "_scenario" + shape + "_sobj.scenario.json"), JsonPart{{"scenario", JsonList()}});
    WriteFile(folder / (song + "_fumen_sobj.chart.json"), chart.NotesJson());
}

// The songs are listed in the sequence of `sources`. The file is written after the last chart is
// read, so an exception from a chart leaves it as it was.
void WriteCombos(const std::string& file, std::span<const std::string> sources) {
    // A number's place in combo_list tells its course, so "2A" must stay here twice: the first two
    // places share its combo.
    constexpr const char* Courses[] = {"2A", "2A", "2B", "4A", "6A", "6B"};  // in the sequence of LiveCourse (wire/Enums.h), from 1 on
    JsonList songs;
    for (const std::string& source : sources) {
        const charts::Chart chart(source);
        const std::string song = std::filesystem::path(source).stem();
        std::vector<int> combos;
        for (const char* name : Courses) {
            // The iterator is compared with the end from a second call, so Courses() must refer to
            // the same container both times.
            const auto course = std::ranges::find(chart.Courses(), name, &charts::Chart::Course::name);
            const bool isThere = course != chart.Courses().end();
            if (!isThere && song != Practice) throw std::runtime_error(source + ": the song \"" + song + "\" has no course " + name);
            // A missing course counts as 0 instead of being skipped, or the numbers after it would
            // move to other courses.
            combos.push_back(isThere ? course->Combo() : 0);
        }
        songs.Add({{"resource_id", song}, {"combo_list", combos}});
    }
    WriteFile(file, JsonPart{{"song_combo_list", songs}});
}

void Show(const std::string& source) {
    const charts::Chart chart(source);
    std::printf("%-12s", "");
    for (const auto& course : chart.Courses()) std::printf("%10s", course.name.c_str());
    for (const auto& section : chart.Score().sections) {
        std::printf("\n%-12s", section.name.c_str());
        for (const auto& course : chart.Courses()) {
            // A note belongs to the section in which it begins, however long it is held. With
            // firstBar 8 and 4 bars, a note in bar 11 gives 3 and counts; one in bar 12 gives 4
            // and doesn't.
            const auto isHere = [&](const auto& note) {
                const int64_t bar = note.tick / chart.BarTicks() - section.firstBar;
                return bar >= 0 && bar < section.bars;
            };
            const auto count = std::ranges::count_if(course.notes, isHere);
            std::printf("%4td %4.1f/s", count, double(count) / (section.end - section.begin));
        }
    }
    std::printf("\n%-12s", "all");
    // This row takes all notes of the course, also those outside the sections, so it needn't be
    // the sum of the rows above.
    for (const auto& course : chart.Courses()) std::printf("%4zu %4.1f/s", course.notes.size(), double(course.notes.size()) / chart.Score().End());
    std::printf("\n");
}

}  // namespace

int main(int count, char** arguments) {
    // The third word of the last command isn't opened here: its presence alone makes Make leave
    // out the two files.
    return RunCommand({{"--show", "SONG.chart", "prints how many notes each course has in each section", [](const Words& words) { Show(words[0]); }},
                       {"--combos", "FILE SONG.chart...", "the highest combo of each course, for the game server",
                        [](const Words& words) { WriteCombos(words[0], std::span(words).subspan(1)); }},
                       {"", "SONG.chart BUNDLES [SONG.concert]", "the song's chart, in the bundle \"scrobj_SONG\"",
                        [](const Words& words) { Make(words[0], words[1], words.size() == 3); }}},
                      count, arguments);
}
