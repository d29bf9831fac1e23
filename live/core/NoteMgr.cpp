/*
 * Takes in a chart, computes when its events are due, and looks up notes, tempos and grid lines by
 * time or tick. A chart enters through Accept, and CalcAbsoluteTime then fills in the times on
 * which the queries by second rely; it has to run again when the course or the speed changes.
 * During play, CtStep and Step move two indexes forward through the tempo records and the notes,
 * and Seek places both anew. The searches return pointers into the chart's own lists, so these
 * must not outlive it.
 */
#include "live/core/NoteMgr.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "engine/data/Json.h"
#include "live/core/ChartText.h"
#include "session/LiveSceneParameter.h"

namespace Ovra::Live {

namespace {

// The first and the last track of each course, by number of lanes (2, 4, 6, 1) and difficulty.
struct Tracks {
    int first, last;
};
// Both ends belong to the course: 4 lanes at difficulty 1 use the tracks 13 to 16.
constexpr Tracks CourseTracks[4][4] = {
    {{1, 2}, {3, 4}, {5, 6}, {7, 8}},
    {{9, 12}, {13, 16}, {17, 20}, {21, 24}},
    {{25, 30}, {31, 36}, {37, 42}, {43, 48}},
    {{1, 1}, {1, 1}, {1, 1}, {1, 1}},
};

constexpr double JustBeside = 0.001;  // seconds; the functions for measures, and GetNextGridBySec, skip lines that are closer than this

// 960 ticks at tempo 120 are 960 * 60 / (120 * 480) = 1 second. The tempo must not be 0, so
// callers pick records that have one.
double Seconds(int64_t ticks, double tempo) { return double(ticks * 60) / (tempo * NoteMgr::TicksPerBeat); }

// The first or the last element that fits; null if there is none.
template <class List, class Fits>
auto First(const List& list, Fits fits) -> const typename List::value_type* {
    const auto found = std::ranges::find_if(list, fits);
    return found == list.end() ? nullptr : &*found;
}
template <class List, class Fits>
auto Last(const List& list, Fits fits) -> const typename List::value_type* {
    // Searches from the back, so among records at the same tick the one that is later in the list
    // wins.
    const auto found = std::find_if(list.rbegin(), list.rend(), fits);
    return found == list.rend() ? nullptr : &*found;
}

}  // namespace

bool NoteMgr::SetNoteObj(Asset<NoteScrObj> obj, const LiveSceneParameterData& param) {
    // The course comes first because Accept checks the scroll speed of the current course. Unlike
    // loadScoreAsync, this doesn't compute the times; they stay as the asset has them until
    // CalcAbsoluteTime runs.
    TakeCourse(param.rhythmGameData);
    return Accept(std::move(obj));
}

bool NoteMgr::loadScore(std::string_view txt, const LiveSceneParameterData* param) {
    loadScoreAsync(std::string(txt), param).RunToEnd();
    return bool(nobj_);
}

// The routine owns its text, since it is suspended between the frames. `param` is not used after
// that suspension.
Routine NoteMgr::loadScoreAsync(std::string txt, const LiveSceneParameterData* param) {
    // With the old chart gone at once, a text that fails to parse leaves null behind, which is how
    // loadScore recognizes the failure.
    nobj_ = nullptr;
    if (param) TakeCourse(param->rhythmGameData);
    JsonValue root;
    try {
        root = JsonValue::Parse(txt);
    } catch (const JsonError& error) {
        Log::Error(std::string("The chart isn't valid JSON: ") + error.what());
        co_return;
    }
    co_await NextFrame();
    if (Accept(ReadChartText(root))) CalcAbsoluteTime();
}

std::string NoteMgr::UnicodeEscape(std::string str) {
    constexpr std::string_view Mark = "|~";
    constexpr size_t Digits = 4;
    const auto unitAt = [&](size_t at) {
        uint32_t unit = 0;
        const char *begin = str.data() + at + Mark.size(), *end = begin + Digits;
        // The length is tested first, so that from_chars can't read past the end. It would accept
        // fewer digits, hence the comparison with `end`.
        if (at + Mark.size() + Digits > str.size() || std::from_chars(begin, end, unit, 16).ptr != end)
            throw std::invalid_argument("No character is written as " + str.substr(at, Mark.size() + Digits));
        return char32_t(unit);
    };
    for (size_t at; (at = str.find(Mark)) != std::string::npos;) {
        char32_t character = unitAt(at);
        size_t length = Mark.size() + Digits;
        if ((character & 0xFC00) == 0xD800 && str.substr(at + length, Mark.size()) == Mark) {  // the first half of a surrogate pair
            // Each half carries 10 bits: D83D and DE00 give 0x10000 + (0x3D << 10 | 0x200) =
            // 0x1F600.
            character = 0x10000 + ((character & 0x3FF) << 10 | (unitAt(at + length) & 0x3FF));
            length *= 2;
        }
        std::string text;
        Utf8::Append(text, character);
        str.replace(at, length, text);
    }
    return str;
}

// Calls itself for nested objects and lists, whose label then stands alone on its line with the
// contents one level deeper. An empty one leaves just its label.
std::string NoteMgr::Dump(const JsonValue& obj, int level) {
    std::string lines;
    for (const JsonValue& value : obj) {
        lines.append(size_t(level) * 2, ' ').append(obj.IsObject() ? std::string(value.Key()) + ":" : "-");
        if (value.IsObject() || value.IsList()) lines.append("\n").append(Dump(value, level + 1));
        else lines.append(" ").append(value.Text()).append("\n");
    }
    return lines;
}

void NoteMgr::TakeCourse(const RhythmGameParameterData& game) { SwitchCourse(game.laneIndex(), std::clamp(game.difficulty, 0, 3)); }

// Both values index the course tables and must lie within 0 to 3. Neither the indexes nor the lead
// times follow the switch by themselves: use Reset or Seek, and CalcAbsoluteTime.
void NoteMgr::SwitchCourse(int laneIndex, int difficulty) {
    laneIndex_ = laneIndex;
    difficulty_ = difficulty;
}

// Drops the former chart and rewinds before checking the new one, so a refused chart never leaves
// the old one in use.
bool NoteMgr::Accept(Asset<NoteScrObj> chart) {
    nobj_ = nullptr;
    Reset();
    std::string fault = chart ? ChartFault(*chart) : "There is no chart";
    // Written as a negation so that NaN is refused too. CalcAbsoluteTime divides by this speed.
    if (fault.empty() && !(chart->scoreSpeed[laneIndex_ * 4 + difficulty_] > 0)) fault = "The course has no scroll speed";
    if (!fault.empty()) {
        Log::Error("The chart can't be played. " + fault);
        return false;
    }
    nobj_ = std::move(chart);
    // From here on the list must hold at least one record, and one with a tempo for the next line.
    nobj_->ct.front().tick = 0;
    curTempo_ = GetFirstTempo()->tempo;
    return true;
}

void NoteMgr::clear() {
    nobj_ = nullptr;
    Reset();
}

// Needs a chart, as it recomputes the times. The speed changes the lead times stored there, while
// the delay is added only when AppearanceOf is asked.
void NoteMgr::SetSpeedMultipleAndDelay(float itsSpeedMul, float itsDelay) {
    speedMul = itsSpeedMul;
    delay = itsDelay;
    CalcAbsoluteTime();
}

// Walks events and tempo records side by side, which works only because both are in order of
// ticks. Each time counts from the latest change of tempo: with 120 from tick 0 and 60 from tick
// 960, an event at tick 1440 is due at 1 + 1 = 2 seconds. A chart must be present.
void NoteMgr::CalcAbsoluteTime() {
    // The first tempo also holds for the ticks before its own record.
    double tempo = GetFirstTempo()->tempo, baseTime = 0;
    int64_t baseTick = 0;
    const auto timeOf = [&](int64_t tick) { return baseTime + Seconds(tick - baseTick, tempo); };

    auto next = nobj_->ct.begin();
    const auto passUpTo = [&](int64_t tick) {
        for (; next != nobj_->ct.end() && next->tick <= tick; ++next) {
            next->absTime = timeOf(next->tick);
            // A record without a tempo gets its time but doesn't move the base of the calculation.
            if (next->tempo == 0) continue;
            baseTime = next->absTime;
            baseTick = next->tick;
            tempo = next->tempo;
        }
    };
    // With scroll speed 2, speedMul 1 and tempo 120, a note gets 240 / 2 / 1 / 120 = 1 second;
    // speedMul 2 halves that.
    const float leadTimeAtTempo1 = 240 / nobj_->scoreSpeed[laneIndex_ * 4 + difficulty_] / speedMul;
    for (EventNoteData& ev : nobj_->evts) {
        // Records at the event's own tick are passed first, so a note on a change of tempo gets
        // its lead time from the new tempo.
        passUpTo(ev.tick);
        ev.absTime = timeOf(ev.tick);
        if (ev.track >= 1) ev.leadTime = leadTimeAtTempo1 / tempo;
    }
    // Records behind the last event need times as well, because CtStep and Seek compare them.
    passUpTo(INT64_MAX);
}

// A long frame can pass several changes. Each is reported in order, with its own time instead of
// `now`.
void NoteMgr::CtStep(double now) {
    const auto& ct = nobj_->ct;
    for (; ctinx_ < ct.size() && now >= ct[ctinx_].absTime; ++ctinx_) {
        if (ct[ctinx_].tempo == 0) continue;
        curTempo_ = ct[ctinx_].tempo;
        if (onTempoChangedCallback) onTempoChangedCallback(ct[ctinx_].absTime, curTempo_);
    }
}

// Returns one note per call and null when none is due to appear. Only the next note of the course
// is examined, so one that would appear earlier than its predecessor waits for it.
const EventNoteData* NoteMgr::Step(double now) {
    const auto& evts = nobj_->evts;
    while (inx_ < evts.size() && !CheckGroup(evts[inx_].track)) ++inx_;
    if (inx_ == evts.size() || now < AppearanceOf(evts[inx_])) return nullptr;
    return &evts[inx_++];
}

// Notes that should have appeared before `sec` are skipped and not handed out later; one that
// appears exactly then still comes. If nothing is left, the index equals the size and Step returns
// null.
void NoteMgr::Seek(double sec) {
    const auto& ct = nobj_->ct;
    const auto& evts = nobj_->evts;
    ctinx_ = std::ranges::find_if(ct, [&](auto& record) { return record.absTime >= sec; }) - ct.begin();
    inx_ = std::ranges::find_if(evts, [&](auto& ev) { return CheckGroup(ev.track) && AppearanceOf(ev) >= sec; }) - evts.begin();
}

// The ranges begin at 1, so the grid lines on track -1 never belong to a course.
bool NoteMgr::CheckGroup(int track) const {
    const Tracks& tracks = CourseTracks[laneIndex_][difficulty_];
    return tracks.first <= track && track <= tracks.last;
}

std::vector<const EventNoteData*> NoteMgr::GetNoteAll() const {
    std::vector<const EventNoteData*> all;
    for (const EventNoteData& ev : nobj_->evts)
        if (CheckGroup(ev.track)) all.push_back(&ev);
    return all;
}

const EventNoteData* NoteMgr::GetFirstNote() const {
    return First(nobj_->evts, [&](auto& ev) { return CheckGroup(ev.track); });
}
// Goes by the time at which a note is due, not by its appearance; a note due exactly at `now`
// counts. Like the other note queries, it needs a chart.
const EventNoteData* NoteMgr::GetNextNote(double now) const {
    return First(nobj_->evts, [&](auto& ev) { return CheckGroup(ev.track) && now <= ev.absTime; });
}
const EventNoteData* NoteMgr::GetLastNote() const {
    return Last(nobj_->evts, [&](auto& ev) { return CheckGroup(ev.track); });
}
const EventNoteData* NoteMgr::GetNoteByType(int type) const {
    return First(nobj_->evts, [&](auto& ev) { return CheckGroup(ev.track) && ev.type == type; });
}

std::array<float, 4> NoteMgr::GetJudgeRange() const {
    // Each number of lanes has 16 values, each difficulty 4 of them: lane index 2 at difficulty 1
    // reads from 32 + 4 = 36.
    const int base = laneIndex_ == 3 ? 0 : laneIndex_ * 16;
    std::array<float, 4> range;
    std::copy_n(nobj_->judgeRange.begin() + base + difficulty_ * 4, 4, range.begin());
    return range;
}

// Cuts off the fraction: 0.99 seconds are 59.4 frames and give 59.
int NoteMgr::SecToFrame(double sec) { return int(sec * 60); }

// GetPreTempo treats a negative tick as 0, but the difference uses the real one: with tempo 120
// from tick 0, tick -480 gives -0.5 seconds. Without a fitting record the result is 0.
double NoteMgr::TicksToSec(int64_t tick) const {
    const EventConductorData* record = GetPreTempo(tick);
    return record ? record->absTime + Seconds(tick - record->tick, record->tempo) : 0;
}

// Reverses TicksToSec and cuts off fractions of a tick. At tempo 120 from the start, 1.5 seconds
// are 1440 ticks.
int64_t NoteMgr::SecToTicks(double sec) const {
    const EventConductorData* record = GetPreTempoBySec(sec);
    return record ? record->tick + int64_t((sec - record->absTime) * record->tempo * TicksPerBeat / 60) : 0;
}

// Uses the tempo at `sec` for the whole duration, even if it changes within it. Without a record
// it assumes 60, where 480 ticks last 1 second.
double NoteMgr::DurationToSec(double sec, int duration) const {
    const EventConductorData* record = GetPreTempoBySec(sec);
    return Seconds(duration, record ? record->tempo : 60);
}

const EventConductorData* NoteMgr::GetFirstTempo() const {
    return nobj_ ? First(nobj_->ct, [](auto& record) { return record.tempo != 0; }) : nullptr;
}
const EventConductorData* NoteMgr::GetPreTempo(int64_t tick) const {
    tick = std::max<int64_t>(tick, 0);
    return nobj_ ? Last(nobj_->ct, [&](auto& record) { return record.tick <= tick && record.tempo != 0; }) : nullptr;
}
const EventConductorData* NoteMgr::GetPreTempoBySec(double sec) const {
    sec = std::max(sec, 0.0);
    return nobj_ ? Last(nobj_->ct, [&](auto& record) { return record.absTime <= sec && record.tempo != 0; }) : nullptr;
}
const EventConductorData* NoteMgr::GetPreMeterBySec(double sec) const {
    sec = std::max(sec, 0.0);
    return nobj_ ? Last(nobj_->ct, [&](auto& record) { return record.absTime <= sec && record.tsigNumerator != 0; }) : nullptr;
}

const EventNoteData* NoteMgr::GetPreMeasureBySec(double sec) const {
    sec = std::max(sec, 0.0);
    // The margin keeps a line at `sec` itself from being found: from 2.0005, a line at 2.0 is
    // passed over for the one before.
    const auto fits = [&](auto& ev) { return ev.track == -1 && ev.type == EventNoteData::MEASURE_GRID && ev.absTime < sec - JustBeside; };
    return nobj_ ? Last(nobj_->evts, fits) : nullptr;
}
const EventNoteData* NoteMgr::GetNextMeasureBySec(double sec) const {
    sec = std::max(sec, 0.0);
    const auto fits = [&](auto& ev) { return ev.track == -1 && ev.type == EventNoteData::MEASURE_GRID && ev.absTime > sec + JustBeside; };
    return nobj_ ? First(nobj_->evts, fits) : nullptr;
}
// Has no margin, unlike the search for the next line, so a line exactly at `sec` is found.
const EventNoteData* NoteMgr::GetPreGridBySec(double sec) const {
    sec = std::max(sec, 0.0);
    return nobj_ ? Last(nobj_->evts, [&](auto& ev) { return ev.track == -1 && ev.absTime <= sec; }) : nullptr;
}
const EventNoteData* NoteMgr::GetNextGridBySec(double sec) const {
    sec = std::max(sec, 0.0);
    return nobj_ ? First(nobj_->evts, [&](auto& ev) { return ev.track == -1 && ev.absTime > sec + JustBeside; }) : nullptr;
}

}  // namespace Ovra::Live
