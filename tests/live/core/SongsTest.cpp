/*
 * Plays the charts in content/charts with a simulated player and expects a full combo of perfects,
 * then checks which charts the chart reader turns down. In the first test, each frame's time goes
 * to PerfectPlayer::Look, which reads the judge's notes and returns the fingers that the rig's
 * Frame takes. The rig has to be started with the chart before that loop, since Look works from
 * its judge's notes. The second test writes a score and a chart to the temporary folder and
 * compares error messages.
 */
#include <filesystem>

#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "standin/World.h"
#include "tests/live/core/LiveRig.h"
#include "tests/support/Failures.h"
#include "tools/charts/Chart.h"

namespace charts = tools::charts;

namespace Ovra::Live {

namespace {

// Plays each note with a finger of its own, exactly in time.
class PerfectPlayer {
public:
    // The order matters: fingers that ended in the last frame go first, so Ended is reported for
    // one frame, and new fingers come after Move, so they are seen once as Began. The span points
    // into now_ and holds until the next call.
    std::span<const RhythmGameInput::Finger> Look(LiveRig& rig, double time) {
        std::erase_if(fingers_, [](const Used& used) { return used.finger.phase == TouchPhase::Ended; });
        for (Used& used : fingers_) Move(rig, used, time);
        for (const LiveNote& note : rig.judge.Notes()) {
            // A flick goes down one frame early, so that its finger has already been seen as Began
            // when the swipe is due at absTime.
            const double begin = note.data->absTime - (note.data->IsFlick() ? Frame : 0);
            // The last serial number taken stands for all before it, which relies on notes listed
            // in rising serial order and numbered from 1.
            if (note.serialNo <= last_ || time < begin) continue;
            last_ = note.serialNo;
            fingers_.push_back(
                {{FreeId(), TouchPhase::Began, rig.At(note.data->endPosx)}, note.data, note.hold ? note.EndTime() : note.data->absTime + Frame / 2});
        }
        now_.clear();
        for (const Used& used : fingers_) now_.push_back(used.finger);
        return now_;
    }

private:
    struct Used {
        RhythmGameInput::Finger finger;
        const EventNoteData* note;
        double end;
    };
    // Gives the lowest free id: with 0 and 2 in use it is 1. A finger just ended still holds its
    // id in this frame, so a new one can't be mixed up with it.
    int FreeId() const {
        int id = 0;
        while (std::ranges::any_of(fingers_, [&](const Used& used) { return used.finger.id == id; })) ++id;
        return id;
    }
    static void Move(const LiveRig& rig, Used& used, double time) {
        used.finger.phase = time >= used.end ? TouchPhase::Ended : TouchPhase::Moved;
        // The finger of a hold follows the course of its note in each frame. Other fingers stay
        // where they went down until the swipe below.
        for (const LiveNote& note : rig.judge.Notes())
            if (note.data == used.note && note.hold) used.finger.pos = rig.At(note.piece->GetTargetLane(note.data->CourseAt(time)));
        if (used.finger.phase != TouchPhase::Ended) return;
        // The index must be from 0 to 3, and 0 means no swipe. A flick of type 2 takes entry 1 and
        // moves by -60 in x. A hold without a flick type uses endType, so it can end in a swipe.
        const int flick = used.note->IsFlick() ? used.note->type - 1 : used.note->endType;
        const Vector2 moves[] = {{}, {-60, 0}, {0, 60}, {60, 0}};
        used.finger.pos += moves[flick];
    }

    std::vector<Used> fingers_;
    std::vector<RhythmGameInput::Finger> now_;
    int last_ = 0;
};

// The length of a course's full combo according to the server's data. "2A" has two values, since two courses of the game share its notes.
std::vector<int> KnownCombos(const StandIn::World& world, const std::string& song, const std::string& course) {
    std::vector<int> combos;
    const auto known = std::ranges::find(world.song_combo_list, song, &StandIn::SongCombos::resource_id);
    // The place in combo_list goes with the name: "2A" collects places 0 and 1, "4A" place 3. An
    // unknown song gives 0, which can't match a chart with notes, and an unknown course gives an
    // empty list, so nothing is compared.
    for (size_t place = 0; const char* name : {"2A", "2A", "2B", "4A", "6A", "6B"}) {
        if (course == name) combos.push_back(known != world.song_combo_list.end() ? known->combo_list.at(place) : 0);
        ++place;
    }
    return combos;
}

}  // namespace

TEST(Songs, EveryCourseCanBePlayedToAFullCombo) {
    const StandIn::World world = StandIn::World::Load(Files::Join(Files::BuiltInFolder(), "server"), StandIn::Calendar{DateTime::UtcNow()});
    int played = 0;
    for (const std::filesystem::path entry : Files::List("content/charts")) {
        if (entry.extension() != ".chart") continue;
        const charts::Chart text(entry);
        const Asset<NoteScrObj> chart = ReadChartText(JsonValue::Parse(text.NotesJson()));
        EXPECT_EQ(ChartFault(*chart), "") << entry;
        AddGrid(*chart);
        for (const charts::Chart::Course& course : text.Courses()) {
            const std::string what = entry.stem().string() + " " + course.name;
            // The letter becomes a number from 0: "6B" gives 1.
            LiveRig rig(course.lanes, course.name[1] - 'A');
            rig.Start(chart);
            rig.playLog->SetMode(PlayLog::Mode::Through);
            // A new player for each course, since last_ would otherwise skip the notes of the next
            // one.
            PerfectPlayer player;
            for (double time = 0; time < text.Score().End() + 1; time += Frame) rig.Frame(time, player.Look(rig, time));
            EXPECT_TRUE(rig.score.IsFullCombo(true)) << what;
            EXPECT_EQ(rig.score.count(Evaluation::PERFECT), rig.score.totalCountFromFumen()) << what;
            for (const int combo : KnownCombos(world, entry.stem(), course.name)) EXPECT_EQ(combo, rig.score.totalCountFromFumen()) << what;
            ++played;
        }
    }
    // Without this, an empty folder would pass.
    EXPECT_GE(played, 20);
}

TEST(Songs, ChartsThatPlayBadlyAreRefused) {
    const auto write = [](const std::string& name, const std::string& text) {
        const std::string path = Files::Join(Files::TemporaryFolder(), name);
        EXPECT_TRUE(Files::Replace(path, text));
        return path;
    };
    write("hard.score", "tempo 120\nkey c\npart bass bass loud -20\npattern hold x---\nsection verse\n  chords C C C C\n  bass hold\nform verse\n");
    const auto faultOf = [&](const std::string& orders, const std::string& bars, const std::string& course = "course 4A") {
        const std::string path = write("hard.chart", "score hard.score\nat 1 UI_IN\n" + orders + course + "\nsection verse\n  " + bars + "\n");
        return ErrorOf([&] { charts::Chart{path}; }, Files::TemporaryFolder() + "/");
    };
    const std::string end = "at 4.9 FINE_START\n", appeal = "at 2.5 UI_OUT\nat 3 APPEAL_START\nat 3.5 APPEAL_POSE\nat 4 APPEAL_END\n";
    const std::string rest = " | . | . | .", targets = "has notes between UI_OUT and APPEAL_END, when the targets are hidden";
    const std::string thumb = "needs a thumb to tap twice within 0.2 s, three times within 0.45 s, or while it lets go";
    // An empty fault means that the chart is accepted. Bars count from 1 and last 2 s at tempo
    // 120. In the first case the 4 falls on 2.5, exactly at UI_OUT, and may stay; in the second
    // the 3 at 2.75 may not. With 16 places in a bar, 3 and 4 side by side are 0.125 s apart, too
    // fast for the one thumb that a hold leaves free, while two thumbs can share such a run.
    const std::pair<std::string, std::string> cases[] = {
        {"| 1 . 2 . | 3 . 4 . | * . . . | 1( . . 1)", ""},
        {"| . | 1 . 2 3 | * . . . | .", "bar 2 of 4A " + targets},
        {"| . | 1( . . 1) | * . . . | .", "bar 2 of 4A " + targets},
        {"| . | . | * . 1 . | .", "bar 3 of 4A " + targets},
        {"| . | . | . | 1( . . . . . . 1)", "bar 4 of 4A goes on until FINE_START, which may cut it off"},
        {"| 1(2( . . 3 . 1)2) . ." + rest, "bar 1 of 4A needs more than two fingers"},
        {"| 1( . 3 4 . 3 1) ." + rest, ""},
        {"| 1( . . . 3 4 . . . . . . 1) . . ." + rest, "bar 1 of 4A " + thumb},
        {"| 1( . . 3 . 4 . 3 . . . . . . . 1) . . . ." + rest, "bar 1 of 4A " + thumb},
        {"| 1 3 2 4 1 3 2 4 1 3 2 4 1 3 2 4" + rest, ""},
        {"| 3 4> 3 2<" + rest, ""},
        {"| 4 3> . ." + rest, "bar 1 of 4A flicks back to where the note before it was"},
        {"| 4 . 3> ." + rest, ""},
    };
    for (const auto& [bars, fault] : cases) {
        // The appeal's lines are added only for bars with a special note, since either without the
        // other is a fault of its own.
        const std::string found = faultOf((bars.find('*') == bars.npos ? "" : appeal) + end, bars);
        // Without "bar " in the message, find gives npos; min turns it into the length, so that
        // substr returns an empty text instead of throwing.
        EXPECT_EQ(found.substr(std::min(found.find("bar "), found.size())), fault) << bars << "\n" << found;
    }

    const std::string special = "| . | . | * . . . | .";
    EXPECT_EQ(faultOf("", "| ." + rest), "hard.chart:1: the chart has no line \"at BAR FINE_START\"");
    EXPECT_EQ(faultOf("at 3 UI_INN\n", "| ." + rest), "hard.chart:3: there is no event \"UI_INN\"; did you mean \"UI_IN\"?");
    EXPECT_EQ(faultOf("at 3 APPEAL_END\nat 4 APPEAL_START\n", "| ." + rest), "hard.chart:4: \"APPEAL_START\" comes before \"APPEAL_END\"");
    EXPECT_EQ(faultOf("lyric 3 La\nlyric 2 lo\n", "| ." + rest), "hard.chart:4: lyrics must be in the order in which they are sung");
    EXPECT_EQ(faultOf("lyric 9 La\n", "| ." + rest), "hard.chart:3: the song has 4 bars");
    EXPECT_EQ(faultOf(end, "| ." + rest, "course 4A speed 75"), "hard.chart:4: the speed must be from 0.5 to 3");
    EXPECT_EQ(faultOf(end, special), "hard.chart:6: a special note needs a line \"at BAR UI_OUT\"");
    EXPECT_EQ(faultOf(appeal + end, "| ." + rest), "hard.chart:8: the course needs exactly one special note, \"*\", before the appeal");
    EXPECT_EQ(faultOf(end, "| ." + rest, "course 4A judge 17/13/10/6"), "hard.chart:4: judge needs four rising numbers: perfect/great/good/bad");
}

}  // namespace Ovra::Live
