// Checks that two thumbs can play the courses of a Chart.
#include <algorithm>
#include <array>
#include <cmath>
#include <set>

#include "engine/core/Numbers.h"
#include "tools/charts/Chart.h"

namespace tools::charts {

namespace {

constexpr int MostFingers = 2;
// In seconds.
constexpr double DoubleHit = 0.2, TripleHit = 0.45;  // shortest times in which one thumb can hit two notes, and three
constexpr double AfterHit = 0.5;                     // for this long after a hit, the thumb is still at the note's lane
constexpr double BeforeEnd = 0.2;                    // notes end this much before FINE_START, as a hold may be released late

}  // namespace

std::string Chart::Where(const Course& course, const Note& note) const {
    return "bar " + std::to_string(note.tick / BarTicks() + 1) + " of " + course.name;
}

void Chart::Check(const Course& course) const {
    const auto tickOf = [&](const char* event) { return FindEvent(event).value_or(INFINITY) * double(BarTicks()); };
    const double appealEnd = tickOf("APPEAL_END"), lastEnd = tickOf("FINE_START") - Ticks(BeforeEnd);
    double targetsGo = INFINITY;  // when the circles disappear that players tap
    if (const auto special = std::ranges::find(course.notes, "SPECIAL", &Note::type); special != course.notes.end()) {
        for (const char* name : {"UI_OUT", "APPEAL_START", "APPEAL_POSE", "APPEAL_END"})
            if (!FindEvent(name)) special->line.Fail("a special note needs a line \"at BAR " + std::string(name) + "\"");
        targetsGo = std::min(tickOf("UI_OUT"), double(special->tick));
    }
    for (const Note& note : course.notes) {
        const auto isDown = [&](const Note& other) {
            return other.tick == note.tick || (other.tick < note.tick && note.tick < other.tick + other.duration);
        };
        if (std::ranges::count_if(course.notes, isDown) > MostFingers) note.line.Fail(Where(course, note) + " needs more than two fingers");
        const auto end = double(note.tick + note.duration);
        if (end > lastEnd) note.line.Fail(Where(course, note) + " goes on until FINE_START, which may cut it off");
        if (note.type != "SPECIAL" && end > targetsGo && double(note.tick) < appealEnd)
            note.line.Fail(Where(course, note) + " has notes between UI_OUT and APPEAL_END, when the targets are hidden");
    }
    CheckThumbs(course);
    CheckFlicks(course);
}

// Tries all divisions of the notes between two thumbs. One must be playable.
void Chart::CheckThumbs(const Course& course) const {
    struct Thumb {
        // In ticks; before, last: the two latest hits; free: the end of the latest note.
        double before = -INFINITY, last = -INFINITY, free = -INFINITY;
        auto operator<=>(const Thumb&) const = default;
    };
    using Thumbs = std::array<Thumb, MostFingers>;
    const double twice = Ticks(DoubleHit), triple = Ticks(TripleHit);
    std::set<Thumbs> playable{Thumbs()};  // the thumbs' states after each playable division so far
    for (const Note& note : course.notes) {
        const auto now = double(note.tick);
        std::set<Thumbs> next;
        for (Thumbs thumbs : playable) {
            for (Thumb& thumb : thumbs)
                if (thumb.free < now - triple) thumb = {};  // old hits don't matter; forgetting them keeps the set small
            for (size_t i = 0; i < thumbs.size(); ++i) {
                if (now <= thumbs[i].free || now - thumbs[i].last < twice || now - thumbs[i].before < triple) continue;
                Thumbs played = thumbs;
                played[i] = {thumbs[i].last, now, now + note.duration};
                next.insert(played);
            }
        }
        if (next.empty())
            note.line.Fail(Where(course, note) + " needs a thumb to tap twice within " + Numbers::ToText(DoubleHit) + " s, three times within " +
                           Numbers::ToText(TripleHit) + " s, or while it lets go");
        playable = std::move(next);
    }
}

// A thumb that comes from the neighbouring lane keeps its direction, so it can't flick back.
void Chart::CheckFlicks(const Course& course) const {
    for (const Note& note : course.notes) {
        const int direction = note.type == "FLICK_RIGHT" ? 1 : note.type == "FLICK_LEFT" ? -1 : 0;
        const auto here = std::ranges::lower_bound(course.notes, note.tick, {}, &Note::tick);
        if (direction == 0 || here == course.notes.begin()) continue;
        const int64_t before = std::prev(here)->tick;
        if (double(note.tick - before) > Ticks(AfterHit)) continue;
        const auto isBack = [&](const Note& other) { return other.tick == before && other.lane == note.lane + direction; };
        if (std::ranges::any_of(course.notes.begin(), here, isBack))
            note.line.Fail(Where(course, note) + " flicks back to where the note before it was");
    }
}

}  // namespace tools::charts
