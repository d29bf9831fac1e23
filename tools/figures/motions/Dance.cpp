#include "tools/figures/motions/Dance.h"

#include <map>
#include <stdexcept>

#include "engine/core/Strings.h"
#include "tools/charts/Chart.h"
#include "tools/figures/motions/Clips.h"
#include "tools/figures/motions/MotionBundles.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

namespace {

using ForRings = std::array<const Motion*, 3>;  // for the first dancer, the inner and the outer pair

struct Gesture {
    ForRings moves{}, steps{};  // steps lie below moves that leave the feet alone; null: the song's next one
    bool isMirrored = false, isMirroredLeft = false;
    float across = 0, outward = 0;  // beats by which each next dancer begins later
};

// Each dancer's place. ring: counted from the middle outward; column: from the left
constexpr struct Place {
    int ring, column;
} Places[Dancers] = {{0, 2}, {1, 1}, {1, 3}, {2, 0}, {2, 4}};

// The beats by which she begins later than the first one.
float DelayAt(const Place& place, const Gesture& gesture) { return gesture.across * float(place.column) + gesture.outward * float(place.ring); }

struct SongDance {  // content/figures/dances/README.md describes these options
    std::map<std::string, std::vector<Gesture>> sections;
    std::vector<const Motion*> steps;
    const Motion* appeal = nullptr;
    Stepping stepping;
    float groove = 2, pace = 1, flow = 1.4f;
};

const Motion& MoveNamed(const MotionBook& moves, const std::string& name) { return FindNamed(moves.motions, "move", name); }

// Reads "A", "FIRST/OTHERS" or "FIRST/INNER/OUTER".
ForRings ReadRings(const TextLine& line, const std::string& word, const MotionBook& moves) {
    ForRings rings{};
    const std::vector<std::string> names = Strings::Split(word, "/");
    if (names.size() > rings.size()) line.Fail("\"" + word + "\" names more than three moves");
    for (size_t i = 0; i < names.size(); ++i) {
        if (names[i].empty()) line.Fail("a move is missing");
        std::fill(rings.begin() + std::ptrdiff_t(i), rings.end(), &MoveNamed(moves, names[i]));
    }
    return rings;
}

// Reads "MOVES+STEPS" and the marks behind them, such as "swing/rolls+sway!".
Gesture ReadGesture(const TextLine& line, const std::string& word, const MotionBook& moves) {
    constexpr std::string_view marks = "!~>^";
    Gesture gesture;
    const size_t end = word.find_last_not_of(marks) + 1, plus = word.find('+');
    for (const char mark : word.substr(end)) {
        if (mark == '!') gesture.isMirrored = true;
        else if (mark == '~') gesture.isMirroredLeft = true;
        else (mark == '>' ? gesture.across : gesture.outward) += 0.5f;
    }
    const std::string names = word.substr(0, end);
    if (names.find_first_of(marks) != names.npos || plus != names.rfind('+'))
        line.Fail("\"" + word + "\": first come all moves, then \"+\" and all steps, then the marks, as in \"swing/rolls+sway/touch!\"");
    if (plus != names.npos) gesture.steps = ReadRings(line, names.substr(plus + 1), moves);
    gesture.moves = ReadRings(line, names.substr(0, plus), moves);
    for (const Place& place : Places)
        if (DelayAt(place, gesture) * MoveBeat >= gesture.moves[size_t(place.ring)]->length)
            line.Fail("\"" + word + "\": the move is over before the last dancer begins");
    return gesture;
}

// "chorus+1" is danced as the chorus is.
std::string DanceOf(const synth::Score::Section& section) { return section.name.substr(0, section.name.find('+')); }

SongDance ReadDance(const MotionBook& moves, const synth::Score& score, const std::string& file) {
    const auto stepOf = [&](const char* pose) { return FindNamed(moves.poses, "pose", pose).own; };
    SongDance dance{.stepping = {moves.GetPose("ready"), stepOf("step_l"), stepOf("step_r"), stepOf("step_dip")}};
    EachLine(file, [&](const TextLine& line) {
        const std::string& name = line.words[0];
        CheckLength(line, {{"groove", 2}, {"pace", 2}, {"flow", 2}, {"appeal", 2}});
        if (name == "groove") dance.groove = float(line.Number(1, "how deep they sink with the beat", 0));
        else if (name == "pace") dance.pace = float(line.Number(1, "how many beats of the score one beat of a move lasts", 0.25));
        else if (name == "flow") dance.flow = float(line.Number(1, "how many beats a movement lasts at most", 0.5));
        else if (name == "appeal") dance.appeal = &MoveNamed(moves, line.Word(1, "the move of the special appeal"));
        else if (name != "steps" && !std::ranges::count(score.sections, name, DanceOf)) line.Fail("the score has no section \"" + name + "\"");
        else
            for (size_t i = 1; i < line.words.size(); ++i) {
                if (name == "steps") dance.steps.push_back(&MoveNamed(moves, line.words[i]));
                else dance.sections[name].push_back(ReadGesture(line, line.words[i], moves));
            }
        if (std::max({dance.pace, dance.flow, dance.groove}) > 100) line.Fail("\"" + name + "\" is 100 at most");
    });
    if (!dance.appeal) throw std::runtime_error(file + ": no move is written for the special appeal");
    if (dance.steps.empty()) throw std::runtime_error(file + ": no steps are written");
    for (const synth::Score::Section& section : score.sections)
        if (!dance.sections.contains(DanceOf(section)))
            throw std::runtime_error(file + ": there is no dance for the section \"" + DanceOf(section) + "\"");
    return dance;
}

constexpr float Applause = 8;  // seconds for which the last pose is held

bool IsFoot(int dial) { return dial >= Left && (dial - Left) % PerSide >= FootOut; }

// Hips lead, the chest answers, and the head comes last. In beats.
float DelayOf(int dial) {
    if (dial == HipY || dial >= TravelX) return 0;
    return dial < ChestTurn ? -0.18f : dial < HeadTurn ? 0.06f : 0.2f;
}

// When a move is danced. begin, end: in seconds
struct Timing {
    float begin, end;
    float beat;      // seconds
    float late = 0;  // beats by which she begins later than the others, with whom she ends

    // When she reaches a key of a move with this length.
    float TimeOf(const MotionKey& key, float length) const {
        const float pace = 1 - late * MoveBeat / length;
        return std::max(begin + (late + key.time / MoveBeat * pace + DelayOf(key.dial)) * beat, 0.0f);
    }
};

MotionKey Mirrored(const MotionKey& key) {
    return {key.time, MirroredDial(key.dial), IsMirroredNegative(key.dial) ? -key.value : key.value, key.ease};
}

// Moves, one after the other. Each dial follows them for itself.
class Layer {
public:
    // `flow`: beats that a movement lasts at most; before it she waits.
    Layer(const PoseValues& ready, float length, float flow)
        : motion_{.length = length, .start = ready, .speed = 1.15f, .settles = 0.78f}, flow_(flow), now_(ready) {}

    // Keys that are due after when.end are left out.
    void Add(const Motion& move, bool isMirrored, const Timing& when) {
        std::array<std::vector<MotionKey>, Count> told;  // by dial
        for (const MotionKey& written : move.keys) {
            MotionKey key = isMirrored ? Mirrored(written) : written;
            key.time = when.TimeOf(key, move.length);
            if (key.time <= when.end + 1e-3f) told[size_t(key.dial)].push_back(key);
        }
        for (int dial = 0; dial < Count; ++dial) {
            const std::vector<MotionKey>& keys = told[size_t(dial)];
            if (!keys.empty()) Follow(keys, when);
            else if (isMoved_[size_t(dial)]) Return(dial, when);
            isMoved_[size_t(dial)] = !keys.empty();
        }
    }

    Motion All() const {
        Motion all = motion_;
        for (const std::vector<MotionKey>& keys : keys_) all.keys.insert(all.keys.end(), keys.begin(), keys.end());
        return all;
    }

private:
    // A dial does what a move tells it.
    void Follow(const std::vector<MotionKey>& keys, const Timing& when) {
        const int dial = keys.front().dial;
        MakeRoom(dial, keys.front().time, when.beat);
        if (!isMoved_[size_t(dial)] && when.begin > 0.02f) Tell({when.begin - 0.02f, dial, motion_.start[dial]});
        for (const MotionKey& key : keys) {
            WaitFor(key, when);
            Tell(key);
        }
    }
    // A dial that only the last move used returns to the initial pose.
    void Return(int dial, const Timing& when) {
        const float time = when.begin + when.beat;
        MakeRoom(dial, time, when.beat);
        Tell({time, dial, motion_.start[dial]});
    }

    // Removes what the last move tells a dial at this time or just before it: she would snap from there to the new move's first value.
    void MakeRoom(int dial, float time, float beat) {
        constexpr float soon = 0.45f;  // beats
        std::vector<MotionKey>& keys = keys_[size_t(dial)];
        while (!keys.empty() && keys.back().time > time - soon * beat) keys.pop_back();
    }
    // The dial keeps its value, and begins to change only so long before the key. Only spins take as long as the move tells.
    void WaitFor(const MotionKey& key, const Timing& when) {
        if (key.dial == TravelTurn && std::abs(key.value - now_[key.dial]) > 90) return;
        const float longest = (IsFoot(key.dial) || key.dial == TravelTurn ? 1 : flow_) * when.beat;
        const std::vector<MotionKey>& keys = keys_[size_t(key.dial)];
        const float last = keys.empty() ? when.begin : std::max(keys.back().time, when.begin);
        if (key.time - last > longest * 1.1f) Tell({key.time - longest, key.dial, now_[key.dial]});
    }
    void Tell(const MotionKey& key) {
        keys_[size_t(key.dial)].push_back(key);
        now_[key.dial] = key.value;
    }

    Motion motion_;  // without its keys
    float flow_;
    std::array<std::vector<MotionKey>, Count> keys_;  // by dial, in order of time
    PoseValues now_;                                  // each dial's latest value
    std::array<bool, Count> isMoved_{};               // whether the last move used this dial
};

// The gestures of one dancer, with the steps below them.
class Performance {
public:
    Performance(const SongDance& song, const synth::Score& score, int dancer)
        : song_(song), beat_(float(60 / score.tempo) * song.pace), dancer_(dancer),
          gestures_(song.stepping.ready, float(score.End()) + Applause, song.flow), steps_(gestures_), last_(float(score.End()) - beat_) {
        for (const synth::Score::Section& section : score.sections)
            AddSection(song.sections.at(DanceOf(section)), float(section.begin), float(section.end));
    }
    std::vector<PoseValues> Frames() const {
        Motion gestures = gestures_.All();
        gestures.breathe = 0.4f;
        gestures.sway = 0.3f;
        std::vector<PoseValues> frames = Played(gestures, MannerOfDancer(dancer_));
        const std::vector<PoseValues> below = PlayedPlain(steps_.All());
        for (size_t i = 0; i < frames.size(); ++i)
            for (size_t dial = 0; dial < Count; ++dial) frames[i][dial] += below[i][dial] - song_.stepping.ready[dial];
        TurnAside(frames);
        return frames;
    }

private:
    void AddSection(const std::vector<Gesture>& gestures, float begin, float end) {
        // Beats count from 1, as dancers do.
        end -= beat_;
        begin -= beat_;
        for (size_t i = 0; begin < end - beat_ * 0.5f; ++i) begin = AddGesture(gestures[i % gestures.size()], begin, end);
    }
    // Returns when the next one begins.
    float AddGesture(const Gesture& gesture, float begin, float end) {
        const Place& place = Places[dancer_];
        const Motion& move = *gesture.moves[size_t(place.ring)];
        const float next = begin + Length(move), until = std::min(next, end);
        const bool isMirrored = gesture.isMirrored != (gesture.isMirroredLeft && place.column < 2);
        const bool isHeld = next > last_ - beat_ * 0.5f;  // the song's last picture, in which feet stay where they are
        gestures_.Add(isHeld || !PlacesFeet(move) ? move : WithSteps(move, song_.stepping), isMirrored, {begin, end, beat_, DelayAt(place, gesture)});

        const Motion* const usual = song_.steps[stepped_++ % song_.steps.size()];
        const Motion* const own = gesture.steps[size_t(place.ring)];
        if (PlacesFeet(move)) steps_.Add({}, false, {begin, end, beat_});
        else Repeat(own ? *own : *usual, isMirrored, begin, until);
        Face(move, begin, until, isHeld ? 0 : isMirrored ? -1 : 1);
        return next;
    }
    void Repeat(const Motion& step, bool isMirrored, float begin, float end) {
        for (float from = begin; from < end - beat_ * 0.5f; from += Length(step)) steps_.Add(step, isMirrored, {from, end, beat_});
    }

    // In long gestures, dancers face one side of the hall, and then the other. Short ones are shapes, which the hall should see from the front.
    void Face(const Motion& move, float begin, float end, float side) {
        constexpr float aside = 20;  // degrees
        const float counts = move.length / MoveBeat;
        const bool isFree = counts > 3 && std::ranges::none_of(move.keys, [](const MotionKey& key) { return key.dial == TravelTurn; });
        facing_.push_back({begin + beat_, isFree ? side * aside * SideOfHigherHand(move, 0, 4.5f) : 0});
        const float half = begin + 5 * beat_;
        if (isFree && counts > 6 && half < end) facing_.push_back({half, side * aside * SideOfHigherHand(move, 4.5f, 9)});
    }
    // 1: the right hand is the higher one between these counts. If she turned the other way, it would come before her face.
    static float SideOfHigherHand(const Motion& move, float from, float to) {
        float higher = 0;
        for (const MotionKey& key : move.keys)
            if (key.time > from * MoveBeat && key.time < to * MoveBeat)
                higher += key.value * float((key.dial == Right + HandUp) - (key.dial == Left + HandUp));
        return higher < 0 ? -1 : 1;
    }
    // She turns during the last beat before each time in facing_. Her head turns less, so that she still sees the hall.
    void TurnAside(std::vector<PoseValues>& frames) const {
        size_t next = 0;
        for (size_t i = 0; i < frames.size(); ++i) {
            const float time = float(i) / FramesPerSecond;
            while (next < facing_.size() && facing_[next].time <= time) ++next;
            float degrees = next ? facing_[next - 1].degrees : 0;
            if (next < facing_.size())
                degrees += (facing_[next].degrees - degrees) * SmoothStep(facing_[next].time - 0.8f * beat_, facing_[next].time, time);
            frames[i][TravelTurn] += degrees;
            frames[i][HeadTurn] -= 0.7f * degrees;
        }
    }
    float Length(const Motion& move) const { return move.length / MoveBeat * beat_; }

    const SongDance& song_;
    float beat_;  // seconds
    int dancer_;
    Layer gestures_, steps_;
    float last_;  // when the song ends
    size_t stepped_ = 0;
    struct Facing {
        float time, degrees;  // she has turned so far aside then
    };
    std::vector<Facing> facing_;
};

// Seconds from the beginning of a song's special appeal to its pose, and to its end.
struct AppealTimes {
    float pose = 6, end = 8;
};
AppealTimes AppealOf(const charts::Chart& chart) {
    const auto begin = chart.FindEvent("APPEAL_START"), pose = chart.FindEvent("APPEAL_POSE"), end = chart.FindEvent("APPEAL_END");
    if (!begin || !pose || !end) return {};
    return {float(chart.Seconds(*pose - *begin)), float(chart.Seconds(*end - *begin))};
}

// The appeal is stretched so that its length becomes the time until the pose. Keys later than that are played while she holds it.
std::vector<PoseValues> AppealFrames(const SongDance& song, const AppealTimes& appeal) {
    const float length = appeal.end + 1;
    Layer solo(song.stepping.ready, length, song.flow * 1.5f);
    solo.Add(*song.appeal, false, {0, length, appeal.pose / song.appeal->length * MoveBeat});
    return Played(solo.All(), MannerOfDancer(0));
}

}  // namespace

void WriteDance(const std::string& texts, const std::string& name, const std::string& folder) {
    const charts::Chart chart(texts + "/../charts/" + name + ".chart");
    const synth::Score& score = chart.Score();
    const MotionBook moves = ReadMotions(texts + "/motions");
    const SongDance song = ReadDance(moves, score, texts + "/dances/" + name + ".txt");
    const std::string direction = folder + "/scrobj_" + name + ".engine3d/SCROBJ/" + name + "/" + name + "_scenario_yoko_sobj.scenario.json";
    const auto shifts = ReadShifts(direction, float(score.tempo));
    const float tempo = float(score.tempo), sinkingTime = score.beats % 2 ? float(score.beats) : std::max(song.pace, 1.0f);  // in a waltz a bar
    const Rhythm rhythm{tempo, sinkingTime, song.groove, float(score.End()), song.flow * song.pace * 60 / tempo};
    for (int dancer = 0; dancer < Dancers; ++dancer) {
        const std::string stem = "dan_" + name + "_0" + std::to_string(dancer + 1), bundle = folder + "/" + stem + ".engine3d";
        WriteClip(bundle, stem + "_dan", {Danced(Performance(song, score, dancer).Frames(), dancer, rhythm, shifts[size_t(dancer)])});
        if (dancer > 0) continue;
        const AppealTimes appeal = AppealOf(chart);
        Rhythm still = rhythm;
        still.sinks = 0;
        still.rests = appeal.pose;
        WriteClip(bundle, stem + "_apg", {Danced(AppealFrames(song, appeal), 0, still, {})});
    }
}

}  // namespace tools::figures
