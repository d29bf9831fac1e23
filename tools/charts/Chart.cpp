/*
 * Reads a chart's text in one pass from top to bottom, then turns what it has kept into the game's
 * two JSON texts. The score must be loaded first, because its tempo, beats and sections turn bars
 * into ticks and seconds. A course takes its sections along with it: their bars are split into
 * tokens, and each token into notes that fall on the same tick. Holds wait in a map until their
 * end is read, so notes are gathered out of order and sorted afterwards. Faults end the reading
 * with an error, and the JSON methods only read the finished chart.
 */
#include "tools/charts/Chart.h"

#include <algorithm>
#include <cstring>
#include <filesystem>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"

namespace tools::charts {

namespace {

// Both limits are allowed values themselves.
constexpr double SlowestCourse = 0.5, QuickestCourse = 3;
constexpr double Quick = 1.4, Slow = 0.75;  // a note's speed relative to the course's

const std::map<char, std::string> Flicks{{'<', "FLICK_LEFT"}, {'^', "FLICK_UP"}, {'>', "FLICK_RIGHT"}};

// The events that a chart can have besides lyrics, in the sequence that they must have.
constexpr std::string_view EventNames[] = {"TITLE_IN", "TITLE_LEAVE", "UI_IN", "UI_OUT", "APPEAL_START", "APPEAL_POSE", "APPEAL_END", "FINE_START"};

// The track of a course's first lane. In the game's file, the lanes of all courses are tracks side by side: from 1 on those of 2A, 2B, 2C and 2D,
// then those of 4A to 4D and of 6A to 6D. 1A uses the first one.
int FirstTrack(int lanes, int difficulty) {
    // Without this, a single lane would get the tracks of the six-lane courses below.
    if (lanes == 1) return 1;
    // Four courses of 2 lanes fill tracks 1 to 8 and four of 4 lanes 9 to 24, hence the 9 and 25.
    // 4B begins at 9 + 4 * 1 = 13 and ends at 16.
    return (lanes == 2 ? 1 : lanes == 4 ? 9 : 25) + lanes * difficulty;
}

// The note has no duration before EndHold, so it stays out of the course's notes until then.
struct Hold {  // a hold whose end hasn't been read yet
    Chart::Note note;
    bool isWinding = false;
};
using Holds = std::map<int, Hold>;  // by lane

// Reads the signs of a token, such as "3!" or "1/4(".
struct Signs {
    // Both are references: the line and the token must outlive this reader.
    const TextLine& line;
    const std::string& token;
    size_t at = 0;

    [[noreturn]] void Fail(const std::string& what) const { line.Fail("\"" + token + "\": " + what); }
    // Moves on only if the sign matches, so callers can try one sign after another. The increment
    // is part of the condition and is always true, as the new position is at least 1.
    bool Take(char sign) { return at < token.size() && token[at] == sign && ++at; }
    // Lanes are written from 1 and kept from 0. The end of the token gives -1 and other signs fall
    // outside the range, so both fail like a lane that is too high.
    int TakeLane(int lanes, const char* fault = "there is no such lane") {
        const int lane = at < token.size() ? token[at++] - '1' : -1;
        if (lane < 0 || lane >= lanes) Fail(fault);
        return lane;
    }
    // A flick is optional: without one the result is empty and the position stays, leaving the
    // sign to the next reader.
    std::string TakeFlick() {
        const auto flick = at < token.size() ? Flicks.find(token[at]) : Flicks.end();
        if (flick == Flicks.end()) return "";
        ++at;
        return flick->second;
    }
};

// After the lane, the signs have a fixed order: origin, speed, size, then a hold or a flick.
// "1/4(" makes a hold on lane 0 that appears in lane 3, and "3!" a large note on lane 2.
void BeginNote(Chart::Course& course, Holds& holds, Signs& signs, int lane, int64_t tick) {
    if (holds.contains(lane)) signs.Fail("a hold is still active on this lane");
    const int from = signs.Take('/') ? signs.TakeLane(course.lanes, "there is no such lane after \"/\"") : lane;
    const double speed = signs.Take('+') ? Quick : signs.Take('_') ? Slow : 1;
    Chart::Note note{.tick = tick, .lane = lane, .from = from, .speed = speed, .type = "SMALL", .line = signs.line};
    const bool isLarge = signs.Take('!');
    if (signs.Take('(')) {
        note.type = isLarge ? "LARGE_HOLD" : "HOLD";
        holds[lane] = {note};
    } else if (signs.Take('{')) {
        // FindHold looks for a winding hold without its lane, which is only unambiguous while
        // there is a single one.
        if (std::ranges::any_of(holds, [](const auto& one) { return one.second.isWinding; })) signs.Fail("two winding holds can't overlap");
        note.type = "VARIABLE_HOLD";
        // The path starts with the hold's own lane at distance 0; PlaceToken adds the later
        // points, measured in ticks from here.
        note.poly.push_back({0, lane});
        holds[lane] = {note, true};
    } else {
        // A large note takes no flick. In "3!<" the "<" is left over, and PlaceToken then refuses
        // it as a lane.
        if (isLarge) note.type = "LARGE";
        else if (const std::string flick = signs.TakeFlick(); !flick.empty()) note.type = flick;
        course.notes.push_back(std::move(note));
    }
}

// A winding hold may bend and end on any lane. There is only one at a time, so it is found without its lane.
Holds::iterator FindHold(Holds& holds, const Signs& signs, int lane, bool isWinding) {
    const auto hold = isWinding ? std::ranges::find_if(holds, [](const auto& one) { return one.second.isWinding; }) : holds.find(lane);
    // The second condition stops ")" from ending a winding hold that is filed under this lane.
    if (hold == holds.end() || hold->second.isWinding != isWinding) signs.Fail("no such hold has begun");
    return hold;
}

// Completes the note and moves it to the course. The caller's iterator, and any reference to the
// note in it, can't be used afterwards.
void EndHold(Chart::Course& course, Holds& holds, Holds::iterator hold, Signs& signs, int64_t tick) {
    Chart::Note& note = hold->second.note;
    note.duration = int(tick - note.tick);
    if (const std::string flick = signs.TakeFlick(); !flick.empty()) note.endType = "END_" + flick;
    // This must come before the erasing, which destroys the note that is moved here.
    course.notes.push_back(std::move(note));
    holds.erase(hold);
}

// Adds what the token says: notes that begin at this tick, and holds that bend or end there.
void PlaceToken(Chart::Course& course, Holds& holds, const TextLine& line, const std::string& token, int64_t tick) {
    // Both signs are rests: they use up their share of the bar and leave running holds alone.
    if (token == "." || token == "-") return;
    // A token can hold several notes: "13" places one on lane 1 and one on lane 3 at the same
    // tick. Each round takes at least one sign or fails, so the loop ends.
    for (Signs signs{line, token}; signs.at < token.size();) {
        if (signs.Take('*')) {
            // The special note has no lane in the text. It gets index lanes / 2, which is the
            // third of four lanes.
            course.notes.push_back({.tick = tick, .lane = course.lanes / 2, .from = course.lanes / 2, .type = "SPECIAL", .line = line});
            continue;
        }
        // The sign for a bend stands before the lane, the one for an end after it. After "1{" at
        // tick 0, "~3" at 480 and "2}" at 960 the points are (0, 0), (480, 2) and (960, 1), and
        // the duration is 960.
        const bool bends = signs.Take('~');
        const int lane = signs.TakeLane(course.lanes);
        if (bends || signs.Take('}')) {
            const auto hold = FindHold(holds, signs, lane, true);
            Chart::Note& note = hold->second.note;
            // The end is a point of the path too, and it has to be added before EndHold takes the
            // note away.
            note.poly.push_back({int(tick - note.tick), lane});
            if (!bends) EndHold(course, holds, hold, signs, tick);
        } else if (signs.Take(')')) {
            EndHold(course, holds, FindHold(holds, signs, lane, false), signs, tick);
        } else {
            BeginNote(course, holds, signs, lane, tick);
        }
    }
}

}  // namespace

Chart::Chart(const std::string& path) {
    const std::vector<TextLine> lines = ReadLines(path);
    if (lines.empty()) throw std::runtime_error(path + ": it is empty");
    // The loop doesn't advance by itself, because ReadCourse moves the position past a whole
    // course. Every other branch must do it or fail.
    for (size_t at = 0; at < lines.size();) {
        const TextLine& line = lines[at];
        const std::string& word = line.words[0];
        if (word == "score") {
            // The score's path is relative to the folder of the chart, not to the working
            // directory.
            line.Run([&] { score_.emplace(std::filesystem::path(path).parent_path() / line.Word(1, "the score's file")); });
            ++at;
        } else if (!score_) {
            line.Fail("a line \"score\" must come first");
        } else if (word == "pictures") {
            // Several such lines add up. PicturesJson relies on the two prefixes checked here to
            // choose the target.
            pictures_.insert(pictures_.end(), line.words.begin() + 1, line.words.end());
            for (const std::string& picture : pictures_)
                if (!picture.starts_with("film_") && !picture.starts_with("floor_")) line.Fail("\"" + picture + "\" must begin with film_ or floor_");
            ++at;
        } else if (word == "at") {
            ReadEvent(line);
            ++at;
        } else if (word == "lyric") {
            ReadLyric(line);
            ++at;
        } else if (word == "course") {
            ReadCourse(lines, at);
        } else {
            line.Fail("\"" + word + "\" is unknown here");
        }
    }
    // These can only be missed once everything is read; as no single line is at fault, the error
    // names the first.
    for (const char* name : {"UI_IN", "FINE_START"})
        if (!FindEvent(name)) lines.front().Fail("the chart has no line \"at BAR " + std::string(name) + "\"");
    // Events and lyrics may be mixed freely in the text. Those at the same bar keep the order in
    // which they were written.
    std::ranges::stable_sort(events_, {}, &Event::bar);
}

// The bar of an event, from 0 on; people count from 1.
double Chart::ReadBar(const TextLine& line) const {
    // Fractions are places within a bar: 3.5 becomes 2.5, the middle of the third bar. The song's
    // very end is allowed as well, so with 40 bars the highest number is 41.
    const double bar = line.Number(1, "the bar") - 1;
    if (bar < 0 || bar > score_->Bars()) line.Fail("the song has " + std::to_string(score_->Bars()) + " bars");
    return bar;
}

// The position in EventNames is the rank of an event. The new one is compared with all that are
// already there, so the lines can come in any sequence as long as their bars agree with the ranks.
// Equal bars are accepted.
void Chart::ReadEvent(const TextLine& line) {
    const double bar = ReadBar(line);
    const std::string& type = line.Word(2, "the event");
    const auto* const name = std::ranges::find(EventNames, type);
    if (name == std::end(EventNames)) line.Fail(NoSuch("event", type, EventNames, std::identity()));
    if (FindEvent(type)) line.Fail("\"" + type + "\" can only be used once");
    for (const auto* other = EventNames; other != std::end(EventNames); ++other) {
        const std::optional<double> otherBar = FindEvent(*other);
        if (!otherBar) continue;
        if (other < name && *otherBar > bar) line.Fail("\"" + type + "\" comes after \"" + std::string(*other) + "\"");
        if (other > name && *otherBar < bar) line.Fail("\"" + type + "\" comes before \"" + std::string(*other) + "\"");
    }
    events_.push_back({bar, type, ""});
}

void Chart::ReadLyric(const TextLine& line) {
    const double bar = ReadBar(line);
    const std::string text = line.Text(2);
    // Two lyrics at the same bar are refused too, and so is a lyric at the bar where another one
    // leaves.
    const auto later = std::ranges::find_if(events_, [&](const Event& other) { return other.type.starts_with("LYRIC") && other.bar >= bar; });
    if (later != events_.end()) line.Fail("lyrics must be in the order in which they are sung");
    // A lyric line without words clears the text that is shown.
    events_.push_back({bar, text.empty() ? "LYRIC_LEAVE" : "LYRIC_IN", text});
}

// With 10 notes, 3 of them holds, this is 13.
int Chart::Course::Combo() const { return int(notes.size() + size_t(std::ranges::count_if(notes, &Note::IsHold))); }

// An event at the very beginning has bar 0, so callers must test whether there is a value, not
// whether it is zero.
std::optional<double> Chart::FindEvent(std::string_view type) const {
    const auto found = std::ranges::find(events_, type, &Event::type);
    if (found == events_.end()) return {};
    return found->bar;
}

// Expects the position of the "course" line and leaves it at the first line after the course's
// sections.
void Chart::ReadCourse(const std::vector<TextLine>& lines, size_t& at) {
    const TextLine& head = lines[at++];
    Course course;
    course.name = head.Word(1, "the course");
    // The length is tested first, so that both signs exist when they are looked at.
    const bool isCourse = course.name.size() == 2 && std::strchr("1246", course.name[0]) && std::strchr("ABCD", course.name[1]);
    if (!isCourse) head.Fail("\"" + course.name + "\" is not a course");
    if (std::ranges::count(courses_, course.name, &Course::name)) head.Fail("there is already a course " + course.name);
    course.lanes = course.name[0] - '0';
    course.firstTrack = FirstTrack(course.lanes, course.name[1] - 'A');
    const auto setJudge = [&](const std::string& value) {
        // The course starts with default times, which would otherwise stay in front of the new
        // ones.
        course.judge.clear();
        for (const std::string& frames : Strings::Split(value, "/")) course.judge.push_back(ParseNumber(head, frames));
        // In a sorted list only the first number needs the test against zero. Equal neighbours
        // pass.
        if (course.judge.size() != 4 || course.judge[0] <= 0 || !std::ranges::is_sorted(course.judge))
            head.Fail("judge needs four rising numbers: perfect/great/good/bad");
    };
    ReadOptions(head, 2, {{"speed", &course.speed}, {"judge", setJudge}});
    if (course.speed < SlowestCourse || course.speed > QuickestCourse)
        head.Fail("the speed must be from " + Numbers::ToText(SlowestCourse) + " to " + Numbers::ToText(QuickestCourse));
    // The sections are gone after this call; the notes keep copies of their lines for later
    // messages.
    PlaceNotes(course, ReadSections(lines, at));
    // FindEvent knows only what has been read so far, so the appeal counts here if its line stands
    // above the course.
    if (FindEvent("APPEAL_START") && std::ranges::count(course.notes, "SPECIAL", &Note::type) != 1)
        head.Fail("the course needs exactly one special note, \"*\", before the appeal");
    Check(course);
    courses_.push_back(std::move(course));
}

// Gathers tokens without looking into them. A bar may run over several lines, since only "|" opens
// a new one.
Chart::Sections Chart::ReadSections(const std::vector<TextLine>& lines, size_t& at) {
    Sections sections;
    while (at < lines.size() && lines[at].words[0] == "section") {
        const TextLine& head = lines[at++];
        Section& section = sections[head.Word(1, "the section")];
        section.head = head;
        for (; at < lines.size() && lines[at].isIndented; ++at)
            for (const std::string& word : lines[at].words) {
                // A "|" at the end of a section opens one more bar, which is empty but counts.
                if (word == "|") section.bars.push_back({lines[at], {}});
                else if (section.bars.empty()) lines[at].Fail("a bar must begin with |");
                else section.bars.back().tokens.push_back(word);
            }
    }
    return sections;
}

void Chart::PlaceNotes(Course& course, const Sections& sections) {
    // Declared outside the loop, so that a hold can last across bars and sections.
    Holds holds;
    const std::vector<const Section*> matched = score_->Match(sections);
    for (size_t i = 0; i < matched.size(); ++i) {
        // Entry i belongs to section i of the score; where it is null, that part of the song gets
        // no notes.
        if (!matched[i]) continue;
        const synth::Score::Section& played = score_->sections[i];
        const auto& [head, bars] = *matched[i];
        if (int(bars.size()) != played.bars)
            head.Fail("the section has " + std::to_string(bars.size()) + " bars, but its music has " + std::to_string(played.bars));
        int64_t tick = played.firstBar * BarTicks();
        for (const auto& [line, tokens] : bars) {
            const auto count = int64_t(tokens.size());
            // Ticks are whole numbers. A bar of 4 beats has 1920: 16 tokens are 120 ticks apart,
            // while 7 are refused. A bar without tokens is silent and must not reach the division.
            if (count > 0 && BarTicks() % count) line.Fail("a bar can't be divided into " + std::to_string(count) + " equal parts");
            for (int64_t k = 0; k < count; ++k) PlaceToken(course, holds, line, tokens[size_t(k)], tick + k * BarTicks() / count);
            tick += BarTicks();
        }
    }
    for (const auto& [lane, hold] : holds) hold.note.line.Fail("the hold on lane " + std::to_string(lane + 1) + " never ends");
    // Holds were added when they ended. One from tick 0 to 960 stands behind a note at 480 until
    // this sorts by beginning.
    std::ranges::stable_sort(course.notes, {}, &Note::tick);
}

std::string Chart::NotesJson() const {
    JsonPart json{{"id", "Vantor"}, {"version", 1}, {"offset", 0}};
    for (const Course& course : courses_) {
        const std::string name = course.lanes == 1 ? "2A" : course.name;  // the game gives the single lane the speed and judgement times of 2A
        const auto& judge = course.judge;
        json.Add("speed" + name, course.speed)
            .Add("judgeRange" + name, {{"perfect", judge[0]}, {"great", judge[1]}, {"good", judge[2]}, {"bad", judge[3]}});
    }
    // All courses share one timeline, so the tick is kept beside each finished part to sort by.
    std::vector<std::pair<int64_t, JsonPart>> notes;
    for (const Course& course : courses_)
        for (const Note& note : course.notes) {
            // The track is counted over all courses, but start and end within the course: lane
            // index 2 of 4B is track 15 with end 2.
            JsonPart text{
                {"track", course.firstTrack + note.lane}, {"tick", note.tick}, {"type", note.type}, {"start", note.from}, {"end", note.lane}};
            // What is left at its default is left out, here and below. The exact comparison works
            // because BeginNote sets 1 itself.
            if (note.speed != 1) text.Add("speed", note.speed);
            if (note.IsHold()) text.Add("duration", note.duration);
            if (!note.endType.empty()) text.Add("endtype", note.endType);
            JsonList poly;
            for (const PolyPoint& point : note.poly) poly.Add({{"subtick", point.subtick}, {"posx", point.lane}});
            notes.emplace_back(note.tick, poly.IsEmpty() ? text : text.Add("poly", poly));
        }
    std::ranges::stable_sort(notes, {}, &std::pair<int64_t, JsonPart>::first);
    // Track 0 carries the tempo and beats, and stands before all notes; lanes use tracks from 1
    // on.
    JsonList timeline{JsonPart{{"track", 0}, {"tick", 0}, {"tempo", score_->tempo}, {"numerator", score_->beats}, {"denominator", 4}}};
    for (const auto& [tick, text] : notes) timeline.Add(text);
    return std::string(json.Add("timeline", timeline));
}

JsonList Chart::PicturesJson() const {
    JsonList pictures;
    for (const std::string& name : pictures_) pictures.Add(JsonList{name.starts_with("film_") ? "LED_SCREEN" : "LTMAP_FLOOR", name});
    return pictures;
}

std::string Chart::ScenarioJson() const {
    JsonList scenario;
    for (const Event& event : events_) {
        // With 4 beats at tempo 120, bar 2.5 gives tick 4800 and 5 seconds. A fraction of a tick
        // is cut off.
        JsonPart text{{"type", event.type}, {"tick", int64_t(event.bar * double(BarTicks()))}, {"absTime", Seconds(event.bar)}};
        scenario.Add(event.text.empty() ? text : text.Add("str", event.text));
    }
    return std::string(JsonPart{{"texs", PicturesJson()}, {"scenario", scenario}});
}

}  // namespace tools::charts
