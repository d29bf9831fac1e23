/*
 * Checks how a chart becomes a timed list of notes: ticks are turned into seconds through the
 * tempo records, notes are handed out as they come into view, and JSON texts are read or refused.
 * The small builders make records by tick, MakeChart joins them, and the rig's noteMgr does the
 * work. Tempo records have to be in place before the chart is started, since the times and lead
 * times of its notes are derived from them. Handing out notes keeps a position that moves forward
 * with each update and is set anew by Seek.
 */
#include "engine/data/Json.h"
#include "tests/live/core/LiveRig.h"

namespace Ovra::Live {

namespace {
// A zero leaves that part as it was: Tempo(1920, 0, 3) changes the meter and keeps the tempo,
// while a numerator of 0 changes the tempo alone.
EventConductorData Tempo(int64_t tick, double tempo, int numerator = 0) {
    EventConductorData record(tempo, numerator, 4);
    record.tick = tick;
    return record;
}
EventNoteData Grid(int64_t tick, int type = EventNoteData::MEASURE_GRID) {
    EventNoteData line(type, 0);
    line.tick = tick;
    return line;
}
EventNoteData At(int64_t tick, int track = 1, float speed = 1) {
    EventNoteData note(track, EventNoteData::SMALL, 0, 0, 0, speed, {}, 0);
    note.tick = tick;
    return note;
}
}  // namespace

TEST(Chart, TicksAndSecondsFollowEveryTempo) {
    LiveRig rig(2);
    // 120 beats a minute, 60 from second 2 and 240 from second 4; the last change comes after all notes.
    auto chart = MakeChart({At(0), Grid(1920), At(2880), Grid(3840), At(7680)});
    // A beat has 480 ticks, so 120 beats a minute make 960 ticks a second. Tick 1920 is second 2;
    // the next 960 ticks at 60 take 2 seconds, up to second 4; the 4800 ticks to 7680 at 240 take
    // 2.5, which gives 6.5. Before tick 0 the first tempo holds, so -960 is second -1.
    chart->ct = {Tempo(0, 120, 4), Tempo(1920, 60), Tempo(1920, 0, 3), Tempo(2880, 240), Tempo(9600, 60)};
    rig.Start(chart);

    const struct {
        int64_t tick;
        double sec;
    } places[] = {
        {-960, -1}, {0, 0}, {480, 0.5}, {1920, 2}, {2400, 3}, {2880, 4}, {7680, 6.5}, {9600, 7.5}, {10080, 8.5},
    };
    for (const auto& place : places) {
        EXPECT_DOUBLE_EQ(rig.noteMgr.TicksToSec(place.tick), place.sec) << place.tick;
        EXPECT_EQ(rig.noteMgr.SecToTicks(place.sec), place.tick) << place.sec;
    }
    for (size_t i = 0; i < chart->evts.size(); ++i) EXPECT_DOUBLE_EQ(chart->evts[i].absTime, rig.noteMgr.TicksToSec(chart->evts[i].tick)) << i;
    // 0.0013 seconds are 1.248 ticks. The negative twin gives -1, so the result is not simply
    // rounded down, which would make it -2.
    EXPECT_EQ(rig.noteMgr.SecToTicks(0.0013), 1);
    EXPECT_EQ(rig.noteMgr.SecToTicks(-0.0013), -1);
    EXPECT_DOUBLE_EQ(rig.noteMgr.DurationToSec(1, 960), 1);
    // The whole length is measured at the tempo of its start. Second 3 lies at 60 beats, so 960
    // ticks give 2 seconds, although the tempo rises at second 4 and the real distance is 1.25.
    EXPECT_DOUBLE_EQ(rig.noteMgr.DurationToSec(3, 960), 2);
    EXPECT_EQ(rig.noteMgr.GetPreMeterBySec(1.9)->tsigNumerator, 4);
    EXPECT_EQ(rig.noteMgr.GetPreMeterBySec(2)->tsigNumerator, 3);
    EXPECT_EQ(rig.noteMgr.GetNextMeasureBySec(2)->tick, 3840);  // a bar line at that very time is no longer the next one
    // The bar line at second 2 is not a previous one either, whereas GetPreGridBySec does count a
    // line at that very time.
    EXPECT_EQ(rig.noteMgr.GetPreMeasureBySec(2), nullptr);
    EXPECT_EQ(rig.noteMgr.GetPreGridBySec(2)->tick, 1920);

    // A note is visible for four beats at its tempo, or less if the player chooses a higher speed.
    EXPECT_DOUBLE_EQ(chart->evts[0].leadTime, 2);
    // Four beats last 2 seconds at 120 and 1 second at 240. Doubling the speed below halves the 2
    // seconds of the first note, without starting the chart again.
    EXPECT_DOUBLE_EQ(chart->evts[2].leadTime, 1);
    rig.noteMgr.SetSpeedMultipleAndDelay(2, 0);
    EXPECT_DOUBLE_EQ(chart->evts[0].leadTime, 1);
}

TEST(Chart, NotesOfTheCourseComeIntoViewInOrder) {
    LiveRig rig(4, 2);  // the notes of this course are on the tracks 17 to 20
    // At 120 beats the notes of tracks 17, 20, 18 and 19 are due at seconds 1, 2, 2.5 and 2.5.
    // With 2 seconds of lead they appear at -1, 0 and 0.5; the last, four times as fast, at 2.
    // Tracks 16 and 21 are left out.
    rig.Start(MakeChart({At(960, 16), At(960, 17), Grid(1920), At(1920, 20), At(1920, 21), At(2400, 18), At(2400, 19, 4)}));
    std::vector<double> tempos;
    rig.noteMgr.onTempoChangedCallback = [&](double, double tempo) { tempos.push_back(tempo); };
    std::vector<int> tracks;
    const auto give = [&](double now) {
        tracks.clear();
        rig.noteMgr.OnUpdate(now, [&](const EventNoteData& note) { tracks.push_back(note.track); });
        return tracks;
    };
    using Tracks = std::vector<int>;
    EXPECT_EQ(give(-1.001), Tracks());
    EXPECT_EQ(give(0), (Tracks{17, 20}));
    EXPECT_EQ(tempos, std::vector<double>{120});
    EXPECT_EQ(give(1.99), Tracks{18});  // the last note is fast: it is in view for only half a second
    EXPECT_EQ(give(2), Tracks{19});
    // Seeking back gives out again what appears after the new time: 18 and 19, but not 20, which
    // came into view at 0.
    rig.noteMgr.Seek(0.1);
    EXPECT_EQ(give(9), (Tracks{18, 19}));
    rig.noteMgr.Seek(9);
    EXPECT_EQ(give(99), Tracks());
    EXPECT_EQ(rig.noteMgr.GetNoteAll().size(), 4u);
    EXPECT_EQ(rig.noteMgr.GetNextNote(1.5)->track, 20);
}

TEST(Chart, TextsAreReadAndFaultyOnesRefused) {
    LiveRig rig(2);
    const std::string head =
        R"({"id": "Vantor", "offset": 0.25, "speed2A": "1.5", "judgeRange2A": {"perfect": 4, "great": 7, "good": 10, "bad": 13}, "timeline": [)";
    const std::string tempo = R"({"tick": 0, "tempo": 150, "numerator": 3, "denominator": 4}, )";
    // A byte order mark before the text is skipped.
    ASSERT_TRUE(rig.noteMgr.loadScore("\xEF\xBB\xBF" + head + tempo + R"({"tick": 480, "tempo": 120},
        {"track": 2, "tick": 480, "type": "FLICK_RIGHT"},
        {"track": 1, "tick": 960, "type": "HOLD", "duration": 480, "endtype": "END_FLICK_UP", "start": 3, "poly": [{"subtick": 0, "posx": 1}]},
        {"track": 1, "tick": 1920, "type": "VARIABLE_HOLD", "duration": 480, "poly": [{"posx": 0.5}, {"subtick": 480, "posx": 1}]}]})",
                                      rig.param));
    const NoteScrObj& chart = *rig.noteMgr.nobj();
    EXPECT_EQ(chart.BGM_offset, 0.25f);
    EXPECT_EQ(rig.noteMgr.GetJudgeRange(), (std::array<float, 4>{4, 7, 10, 13}));
    // The second tempo record names no meter and takes over the 3 of the record before.
    EXPECT_EQ(chart.ct[1].tsigNumerator, 3);
    ASSERT_EQ(chart.evts.size(), 3u);
    EXPECT_EQ(chart.evts[0].type, EventNoteData::FLICK_RIGHT);
    // Tracks count from 1 and positions from 0: without a "start", track 2 begins and ends at 1.
    // The hold below starts at its given 3 and ends at 0, the place of track 1.
    EXPECT_EQ(chart.evts[0].endPosx, 1);
    EXPECT_EQ(chart.evts[1].startPosx, 3);
    EXPECT_EQ(chart.evts[1].endPosx, 0);
    EXPECT_EQ(chart.evts[1].endType, EventNoteData::END_FLICK_UP);
    // A plain hold drops its bends; a variable one keeps them, and a missing "subtick" counts as
    // 0.
    EXPECT_TRUE(chart.evts[1].poly.empty());
    EXPECT_EQ(chart.evts[2].poly, (std::vector<PolyPoint>{{0, 0.5f}, {480, 1}}));

    for (const std::string& text :
         std::vector<std::string>{"", "[]", R"({"id": "Vantor", "speed2A": 1})", head + "]}", head + R"({"tempo": 0}]})", head + R"({"tempo": -1}]})",
                                  R"({"id": "Vantor", "timeline": [)" + tempo + "]}",  // no scroll speed
                                  head + tempo + R"({"track": 1, "speed": 0}]})", head + tempo + R"({"track": 1, "tick": 9000000000000000000}]})"})
        EXPECT_FALSE(rig.noteMgr.loadScore(text, rig.param)) << text;
    // SetNoteObj checks a finished chart by itself, so one that was not read from text is refused
    // as well.
    auto unknownType = MakeChart({At(0)});
    unknownType->evts[0].type = 9;
    EXPECT_FALSE(rig.noteMgr.SetNoteObj(unknownType, *rig.param));
    EXPECT_FALSE(rig.noteMgr.SetNoteObj(nullptr, *rig.param));
}

TEST(Chart, CharactersCanBeWrittenAsNumbers) {
    // A decoded character is read again together with what follows it: "|~007C" becomes "|", which
    // forms "|~0042" with the rest and ends as "B". D83C and DF1F are a UTF-16 pair and join into
    // the single character U+1F31F.
    const std::pair<const char*, const char*> texts[] = {
        {"a|~0041b", "aAb"},
        {"|~3042|~D83C|~DF1F", "\u3042\U0001F31F"},
        {"|~007C~0042", "B"},
        {"| ~", "| ~"},
    };
    for (const auto& [written, read] : texts) EXPECT_EQ(NoteMgr::UnicodeEscape(written), read) << written;
    for (const char* broken : {"|~", "|~41", "|~00g1"}) EXPECT_THROW(NoteMgr::UnicodeEscape(broken), std::invalid_argument) << broken;
    EXPECT_EQ(NoteMgr::Dump(JsonValue::Parse(R"({"id": "x", "list": [1, {"a": 2}]})")), "id: x\nlist:\n  - 1\n  -\n    a: 2\n");
}

}  // namespace Ovra::Live
