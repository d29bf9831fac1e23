#include "tools/figures/motions/Dance.h"

#include <map>
#include <sstream>
#include <stdexcept>

#include "tools/charts/Chart.h"
#include "tools/figures/motions/Clips.h"
#include "tools/figures/motions/MotionBundles.h"

namespace tools::figures {

using namespace Dials;

namespace {

using ForRings = std::array<const Motion*, 3>;  // for the first dancer, the inner and the outer pair

struct Gesture {
    ForRings moves{}, steps{};      // steps lie below moves that leave the feet alone; null: the song's next one
    bool isMirrored = false, isMirroredLeft = false;
    float across = 0, outward = 0;  // beats by which each next dancer begins later
};

struct SongDance {
    std::map<std::string, std::vector<Gesture>> sections;
    std::vector<const Motion*> steps;
    const Motion* appeal = nullptr;
    float groove = 2, pace = 1, flow = 1.4f;
};

using MoveFinder = std::function<const Motion*(const std::string& name)>;

// Reads "A", "FIRST/OTHERS" or "FIRST/INNER/OUTER".
ForRings ReadRings(const TextLine& line, const std::string& word, const MoveFinder& find) {
    ForRings moves{};
    if (word.empty()) line.Fail("a move is missing beside \"+\"");
    std::istringstream names(word);
    std::string name;
    for (size_t i = 0; std::getline(names, name, '/'); ++i) {
        if (i == moves.size()) line.Fail("\"" + word + "\" names more than three moves");
        std::fill(moves.begin() + std::ptrdiff_t(i), moves.end(), find(name));
    }
    return moves;
}

Gesture ReadGesture(const TextLine& line, std::string word, const MoveFinder& find) {
    Gesture gesture;
    for (; word.size() > 1 && std::string_view("!~>^").find(word.back()) != std::string_view::npos; word.pop_back()) {
        if (word.back() == '!') gesture.isMirrored = true;
        else if (word.back() == '~') gesture.isMirroredLeft = true;
        else (word.back() == '>' ? gesture.across : gesture.outward) += 0.5f;
    }
    const size_t plus = word.find('+');
    if (plus != word.npos) gesture.steps = ReadRings(line, word.substr(plus + 1), find);
    gesture.moves = ReadRings(line, word.substr(0, plus), find);
    return gesture;
}

// "chorus+1" is danced as the chorus is.
std::string DanceOf(const synth::Score::Section& section) { return section.name.substr(0, section.name.find('+')); }

SongDance ReadDance(const MotionBook& moves, const synth::Score& score, const std::string& file) {
    SongDance dance;
    for (const TextLine& line : ReadLines(file)) {
        const MoveFinder find = [&](const std::string& name) {
            const Motion* move = moves.Find(name);
            if (!move) line.Fail("there is no move \"" + name + "\"");
            return move;
        };
        const std::string& name = line.words[0];
        if (name == "groove") dance.groove = float(line.Number(1, "how deep they sink with the beat"));
        else if (name == "pace") dance.pace = float(line.Number(1, "how many beats of the score one beat of a move lasts", 0.25));
        else if (name == "flow") dance.flow = float(line.Number(1, "how many beats a movement lasts at most", 0.5));
        else if (name == "appeal") dance.appeal = find(line.Word(1, "the move of the special appeal"));
        else if (name != "steps" && !std::ranges::count(score.sections, name, DanceOf)) line.Fail("the score has no section \"" + name + "\"");
        else for (size_t i = 1; i < line.words.size(); ++i) {
            if (name == "steps") dance.steps.push_back(find(line.words[i]));
            else dance.sections[name].push_back(ReadGesture(line, line.words[i], find));
        }
    }
    if (!dance.appeal) throw std::runtime_error(file + ": no move is written for the special appeal");
    if (dance.steps.empty()) throw std::runtime_error(file + ": no steps are written");
    for (const synth::Score::Section& section : score.sections)
        if (!dance.sections.contains(DanceOf(section))) throw std::runtime_error(file + ": there is no dance for the section \"" + DanceOf(section) + "\"");
    return dance;
}

constexpr float MoveBeat = 0.5f;  // seconds; moves are written for 120 beats a minute
constexpr float Applause = 8;     // seconds for which the last pose is held
// Each dancer's place, counted from the middle outward and across the row.
constexpr std::array<int, Dancers> Ring{0, 1, 1, 2, 2}, Row{2, 1, 3, 0, 4};

bool IsFoot(int dial) { return dial >= Left && (dial - Left) % PerSide >= FootOut; }
bool MovesFeet(const Motion& move) {
    return std::ranges::any_of(move.keys, [](const MotionKey& key) { return IsFoot(key.dial) && (key.dial - Left) % PerSide <= FootUp; });
}

// Hips lead, the chest answers, and the head comes last. In beats.
float DelayOf(int dial) {
    if (dial == HipY || dial >= TravelX) return 0;
    return dial < ChestTurn ? -0.18f : dial < HeadTurn ? 0.06f : 0.2f;
}

// Moves, one after the other.
class Layer {
public:
    // `flow`: beats that a movement lasts at most; before it she waits.
    Layer(const PoseValues& ready, float length, float flow) : flow_(flow), now_(ready) { motion.start = ready, motion.length = length, motion.speed = 1.15f; }

    // `late`: beats by which she begins later than the others, with whom she ends.
    void Add(const Motion& move, bool isMirrored, float at, float beat, float end, float late = 0) {
        std::vector<bool> own(Count);
        std::vector<float> last(Count, at);  // the time of each dial's last key
        const float pace = 1 - late * MoveBeat / move.length;
        for (const MotionKey& key : move.keys) {
            const int dial = isMirrored ? MirroredDial(key.dial) : key.dial;
            const float time = std::max(at + (late + key.time / MoveBeat * pace + DelayOf(dial)) * beat, 0.0f);
            if (time > end + 1e-3f) continue;
            own[dial] = true;
            const bool isNegative = isMirrored && key.dial < Left && IsMirroredNegative(key.dial);
            const float most = (IsFoot(dial) ? 1 : flow_) * beat;
            if (dial != TravelTurn && time - last[dial] > most * 1.1f) motion.keys.push_back({time - most, dial, now_[dial]});
            now_[dial] = isNegative ? -key.value : key.value;
            motion.keys.push_back({time, dial, now_[dial], key.ease});
            last[dial] = time;
        }
        // Dials that only the last move used return to the initial pose.
        for (int dial = 0; dial < Count; ++dial) {
            if (touched_[dial] && !own[dial]) motion.keys.push_back({at + beat, dial, now_[dial] = motion.start[dial]});
            if (own[dial] && !touched_[dial] && at > 0.02f) motion.keys.push_back({at - 0.02f, dial, motion.start[dial]});
        }
        touched_ = own;
    }

    Motion motion;

private:
    float flow_;
    PoseValues now_;
    std::vector<bool> touched_ = std::vector<bool>(Count);
};

// The gestures of one dancer, with the steps below them.
std::vector<PoseValues> Performed(const SongDance& song, const synth::Score& score, const PoseValues& ready, int place, const Manner& manner) {
    const float beat = float(60 / score.tempo) * song.pace, length = float(score.End()) + Applause;
    Layer gestures(ready, length, song.flow), steps(ready, length, song.flow);
    gestures.motion.breathe = 0.4f, gestures.motion.sway = 0.3f;
    const size_t ring = size_t(Ring[size_t(place)]);
    size_t stepped = 0;
    for (const synth::Score::Section& section : score.sections) {
        const std::vector<Gesture>& sequence = song.sections.at(DanceOf(section));
        // Beats count from 1, as dancers do.
        const float end = float(section.end) - beat;
        float at = float(section.begin) - beat;
        for (size_t i = 0; at < end - beat * 0.5f; ++i) {
            const Gesture& gesture = sequence[i % sequence.size()];
            const Motion& move = *gesture.moves[ring];
            const bool isMirrored = gesture.isMirrored != (gesture.isMirroredLeft && Row[size_t(place)] < 2);
            const float next = at + move.length / MoveBeat * beat, until = std::min(next, end);
            gestures.Add(move, isMirrored, at, beat, end, gesture.across * float(Row[size_t(place)]) + gesture.outward * float(ring));
            const Motion& usual = *song.steps[stepped++ % song.steps.size()];
            if (MovesFeet(move)) steps.Add({}, false, at, beat, end);
            else {
                const Motion& step = gesture.steps[ring] ? *gesture.steps[ring] : usual;
                for (float from = at; from < until - beat * 0.5f; from += step.length / MoveBeat * beat) steps.Add(step, isMirrored, from, beat, until);
            }
            at = next;
        }
    }
    std::vector<PoseValues> frames = Played(gestures.motion, manner);
    const std::vector<PoseValues> below = PlayedPlain(steps.motion);
    for (size_t i = 0; i < frames.size(); ++i)
        for (size_t dial = 0; dial < Count; ++dial) frames[i][dial] += below[i][dial] - ready[dial];
    return frames;
}

// Seconds from the beginning of a song's special appeal to its pose, and to its end.
struct AppealTimes {
    float pose = 6, end = 8;
};
AppealTimes AppealOf(const charts::Chart& chart) {
    const auto begin = chart.FindEvent("APPEAL_START"), pose = chart.FindEvent("APPEAL_POSE"), end = chart.FindEvent("APPEAL_END");
    if (!begin || !pose || !end) return {};
    return {float(chart.Seconds(*pose - *begin)), float(chart.Seconds(*end - *begin))};
}

}  // namespace

void WriteDance(const std::string& texts, const std::string& name, const std::string& folder) {
    const charts::Chart chart(texts + "/../charts/" + name + ".chart");
    const synth::Score& score = chart.Score();
    const MotionBook moves = ReadMotions(texts + "/motions");
    const SongDance song = ReadDance(moves, score, texts + "/dances/" + name + ".txt");
    const float sinkBeats = score.beats % 2 ? float(score.beats) : std::max(song.pace, 1.0f);  // in a waltz, knees give way once a bar
    const std::string direction = folder + "/scrobj_" + name + ".engine3d/SCROBJ/" + name + "/" + name + "_scenario_yoko_sobj.scenario.json";
    const auto allShifts = ReadShifts(direction, float(score.tempo));
    const PoseValues& ready = moves.GetPose("ready");
    for (int place = 0; place < Dancers; ++place) {
        const Flair& flair = FlairOf(place);
        const Manner manner{.size = flair.size, .chest = -1};
        const std::string stem = "dan_" + name + "_0" + std::to_string(place + 1);
        const auto write = [&](const std::string& ending, std::vector<PoseValues> frames, const std::vector<Shift>& shifts, float sinks, float rests) {
            SwingArms(frames, song.flow * song.pace * 60 / float(score.tempo));
            FollowArms(frames);
            frames = WithFlair(frames, flair);
            for (const Shift& shift : shifts) StepAlong(frames, shift);
            KeepTime(frames, {float(score.tempo), sinkBeats, sinks, rests}, flair.size);
            WriteClip(folder + "/" + stem + ".engine3d", stem + ending, Frames{frames});
        };
        write("_dan", Performed(song, score, ready, place, manner), allShifts[size_t(place)], song.groove, float(score.End()));
        if (place > 0) continue;
        const AppealTimes appeal = AppealOf(chart);
        // The appeal is stretched so that its length becomes the time until the pose. Keys later than that are played while she holds it.
        Layer solo(ready, appeal.end + 1, song.flow * 1.5f);
        solo.Add(*song.appeal, false, 0, appeal.pose / song.appeal->length * MoveBeat, solo.motion.length);
        write("_apg", Played(solo.motion, manner), {}, 0, appeal.pose);
    }
}

}  // namespace tools::figures
