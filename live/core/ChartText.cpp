/*
 * Turns the JSON text of a chart into a NoteScrObj and registers the reader for ".chart" assets.
 * ReadChart first fills the chart from the text, then asks ChartFault, and adds the grid lines
 * last. That order matters: the fault check limits ticks and denominators, and those limits bound
 * the number of lines AddGrid creates. Notes go to `evts`, changes of tempo and markers to `ct`.
 */
#include "live/core/ChartText.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "engine/core/Format.h"
#include "engine/data/AssetKinds.h"
#include "live/core/NoteMgr.h"

namespace Ovra::Live {

namespace {

// A name that isn't in the table gives 0, so an unknown note type reads as SMALL and an unknown
// end type as END_NORMAL.
template <size_t N>
int IndexOf(const std::string_view (&names)[N], std::string_view name) {
    const auto found = std::ranges::find(names, name);
    return found == std::end(names) ? 0 : int(found - std::begin(names));
}

EventNoteData ReadNote(const JsonValue& entry, int track) {
    std::vector<PolyPoint> poly;
    for (const JsonValue& point : entry["poly"]) poly.push_back({int(point["subtick"].Int()), float(point["posx"].Number())});
    // Default for a missing "start" or "end": a note on track 3 runs in lane 2. The subtraction is
    // done in 64 bits, so the lowest int can't overflow.
    const int64_t lane = int64_t{track} - 1;
    EventNoteData note(track, IndexOf(EventNoteData::typeNames, entry["type"].Text()), int(entry["duration"].Int()), float(entry["start"].Int(lane)),
                       float(entry["end"].Int(lane)), float(entry["speed"].Number(1)), std::move(poly),
                       IndexOf(EventNoteData::endTypeNames, entry["endtype"].Text()));
    note.tick = entry["tick"].Int();
    return note;
}

// What is wrong with a note; null if nothing is.
const char* NoteFault(const EventNoteData& note) {
    // Grid types pass here because a chart may already hold grid lines, whose track is -1. On a
    // track above 0 the later check rejects them.
    if (note.type < EventNoteData::BEAT_GRID || note.type > EventNoteData::SPECIAL) return "an unknown type";
    if (note.track < 1) return nullptr;
    if (note.type < 0) return "the type of a grid line";
    // The negated comparison also catches NaN. VisibleTime divides by the speed, so zero can't be
    // let through.
    if (!(note.speed > 0) || !std::isfinite(note.speed)) return "no speed";
    if (!std::isfinite(note.startPosx) || !std::isfinite(note.endPosx)) return "no lane";
    if (note.duration < 0) return "a negative length";
    return nullptr;
}

Asset<Object> ReadChart(AssetReader& reader) {
    Asset<NoteScrObj> chart = ReadChartText(reader.Json());
    if (const std::string fault = ChartFault(*chart); !fault.empty()) {
        reader.Fault(fault);
        return nullptr;
    }
    AddGrid(*chart);
    chart->SetName(reader.Name());
    return chart;
}
const AssetKind charts({.ending = ".chart", .type = &NoteScrObj::Info, .read = ReadChart, .onAnyThread = true});

}  // namespace

Asset<NoteScrObj> ReadChartText(const JsonValue& root) {
    auto chart = MakeAsset<NoteScrObj>();
    chart->BGM_offset = float(root["offset"].Number());
    for (int group = 0; group < 3; ++group)
        for (int difficulty = 0; difficulty < 4; ++difficulty) {
            // The keys end in the lane count and the difficulty's character. Courses are stored by
            // group, then difficulty: group 2 with difficulty 3 uses scoreSpeed[11] and
            // judgeRange[44] to [47].
            const std::string course = std::to_string(NoteMgr::laneNum[group]) + NoteMgr::difficultyChar[difficulty];
            chart->scoreSpeed[group * 4 + difficulty] = float(root["speed" + course].Number());
            const JsonValue range = root["judgeRange" + course];
            float* frames = &chart->judgeRange[group * 16 + difficulty * 4];
            for (const char* name : {"perfect", "great", "good", "bad"}) *frames++ = float(range[name].Number());
        }
    chart->scoreSpeed[12] = chart->scoreSpeed[0];
    // With another id `ct` stays empty, so ChartFault reports a missing tempo.
    if (root["id"].Text() != "Vantor") return chart;

    int numerator = 0, denominator = 0;  // an entry without them keeps the previous values
    for (const JsonValue& entry : root["timeline"]) {
        const int track = int(entry["track"].Int());
        if (track != 0) {
            chart->evts.push_back(ReadNote(entry, track));
            continue;
        }
        numerator = int(entry["numerator"].Int(numerator));
        denominator = int(entry["denominator"].Int(denominator));
        chart->ct.emplace_back(float(entry["tempo"].Number()), numerator, denominator, std::string(entry["marker"].Text()));
        chart->ct.back().tick = entry["tick"].Int();
    }
    return chart;
}

// Expects `evts` in order of ticks, since the last element sets where the grid ends. Counting
// starts in 4/4 at tick 0.
void AddGrid(NoteScrObj& chart) {
    if (chart.evts.empty()) return;
    const int64_t end = chart.evts.back().tick;
    std::vector<EventNoteData> lines;
    auto next = chart.ct.begin();
    int beats = 4, measure = 0, beat = 0;
    int64_t length = NoteMgr::TicksPerBeat;
    for (int64_t tick = 0; tick <= end; tick += length) {
        // A new signature takes effect at the first line at or after its tick. With lines every
        // 480 ticks, a change at tick 500 counts from the line at 960.
        for (; next != chart.ct.end() && next->tick <= tick; ++next) {
            if (next->tsigNumerator <= 0 || next->tsigDenominator <= 0) continue;
            beats = next->tsigNumerator;
            // A denominator of 8 gives 480 * 4 / 8 = 240 ticks. The lower bound of 1 keeps the
            // loop advancing.
            length = std::max(NoteMgr::TicksPerBeat * 4 / next->tsigDenominator, 1);
        }
        // A change of signature doesn't reset `beat`. After a change from 4/4 to 3/4 on the fourth
        // beat, 3 >= 3 starts a new measure at once.
        if (beat >= beats) {
            beat = 0;
            ++measure;
        }
        EventNoteData& line = lines.emplace_back(beat == 0 ? EventNoteData::MEASURE_GRID : EventNoteData::BEAT_GRID, 0);
        line.tick = tick;
        line.measure = measure;
        line.beat = beat++;
    }
    // The lines are put before the notes and the sort is stable, so a line precedes the notes of
    // the same tick.
    lines.insert(lines.end(), std::make_move_iterator(chart.evts.begin()), std::make_move_iterator(chart.evts.end()));
    std::ranges::stable_sort(lines, {}, &EventNoteData::tick);
    chart.evts = std::move(lines);
}

std::string ChartFault(const NoteScrObj& chart) {
    constexpr int64_t LastTick = int64_t{1} << 23;  // some two hours, longer than any song; limits the number of lines that AddGrid makes
    constexpr int ShortestBeat = 64;                // 1/64 of a whole note
    const auto isTick = [](const EventData& ev) { return ev.tick >= -LastTick && ev.tick <= LastTick; };
    bool hasTempo = false;
    for (const EventConductorData& record : chart.ct) {
        if (!std::isfinite(record.tempo) || record.tempo < 0 || !isTick(record))
            return Format("A tempo of {0} at tick {1}", record.tempo, record.tick);
        // Zero or negative denominators pass, as AddGrid ignores them. At 1/64 a beat has 30
        // ticks, which makes some 280,000 lines at most.
        if (record.tsigDenominator > ShortestBeat) return Format("A measure in 1/{0} at tick {1}", record.tsigDenominator, record.tick);
        hasTempo = hasTempo || record.tempo > 0;
    }
    if (!hasTempo) return "The chart has no tempo";
    for (const EventNoteData& note : chart.evts)
        if (const char* fault = isTick(note) ? NoteFault(note) : "an invalid tick")
            return Format("The note at tick {0} of track {1} has {2}", note.tick, note.track, fault);
    return {};
}

}  // namespace Ovra::Live
