#include "tools/figures/motions/Dance.h"

#include <numeric>
#include <span>
#include <sstream>
#include <stdexcept>

#include "engine/motion/ClipFile.h"
#include "tools/figures/form/Model.h"
#include "tools/shared/Curve.h"
#include "tools/synth/Score.h"

namespace tools::figures {

using namespace Dials;

namespace {

constexpr float MoveBeat = 0.5f;  // seconds; moves are written for 120 beats a minute
constexpr float Applause = 8;     // seconds for which the last pose is held
constexpr int Dancers = 5;
// Each dancer's place, counted from the middle outward and across the row.
constexpr std::array<int, Dancers> Ring{0, 1, 1, 2, 2}, Row{2, 1, 3, 0, 4};

using ForRings = std::array<const Motion*, 3>;  // for the first dancer, the inner and the outer pair

struct Danced {
    ForRings moves{}, steps{};      // steps lie below moves that leave the feet alone; null: the song's next one
    bool isMirrored = false, isMirroredLeft = false;
    float across = 0, outward = 0;  // beats by which each next dancer begins later
};

struct SongDance {
    std::map<std::string, std::vector<Danced>> sections;
    std::vector<const Motion*> steps;
    const Motion* appeal = nullptr;
    std::string score;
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

Danced ReadDanced(const TextLine& line, std::string word, const MoveFinder& find) {
    Danced danced;
    for (; word.size() > 1 && std::string_view("!~>^").find(word.back()) != std::string_view::npos; word.pop_back()) {
        if (word.back() == '!') danced.isMirrored = true;
        else if (word.back() == '~') danced.isMirroredLeft = true;
        else (word.back() == '>' ? danced.across : danced.outward) += 0.5f;
    }
    const size_t plus = word.find('+');
    if (plus != word.npos) danced.steps = ReadRings(line, word.substr(plus + 1), find);
    danced.moves = ReadRings(line, word.substr(0, plus), find);
    return danced;
}

SongDance ReadDance(const MotionBook& moves, const std::string& file) {
    SongDance dance;
    for (const TextLine& line : ReadLines(file)) {
        const MoveFinder find = [&](const std::string& name) {
            const Motion* move = moves.Find(name);
            if (!move) line.Fail("there is no move \"" + name + "\"");
            return move;
        };
        const std::string& name = line.words[0];
        if (name == "score") dance.score = line.Word(1, "the score's file");
        else if (name == "groove") dance.groove = float(line.Number(1, "how deep they sink with the beat"));
        else if (name == "pace") dance.pace = float(line.Number(1, "how many beats of the score one beat of a move lasts", 0.25));
        else if (name == "flow") dance.flow = float(line.Number(1, "how many beats a movement lasts at most", 0.5));
        else if (name == "appeal") dance.appeal = find(line.Word(1, "the move of the special appeal"));
        else if (name.find('+') != name.npos) line.Fail("write the section without \"+\": all its rounds have the same dance");
        else for (size_t i = 1; i < line.words.size(); ++i) {
            if (name == "steps") dance.steps.push_back(find(line.words[i]));
            else dance.sections[name].push_back(ReadDanced(line, line.words[i], find));
        }
    }
    if (!dance.appeal) throw std::runtime_error(file + ": no move is written for the special appeal");
    if (dance.steps.empty()) throw std::runtime_error(file + ": no steps are written");
    return dance;
}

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

// Between two poses with long arms, an arm is long, too: its hand swings in an arc instead of taking the short way past the shoulder.
// `takes`: seconds that a movement lasts at most; arms that are bent for longer are meant so.
void SwingArms(std::vector<PoseValues>& frames, float takes) {
    const int reach = int(takes * FramesPerSecond / 2);
    const int last = int(frames.size()) - 1;
    const auto around = [&](const std::vector<float>& values, int i, int far) {
        const int from = std::max(i - far, 0);
        return std::span(values).subspan(size_t(from), size_t(std::min(i + far, last) - from + 1));
    };
    for (const int side : {int(Left), int(Right)}) {
        const auto handAt = [&](int i) {
            const PoseValues& dials = frames[size_t(std::clamp(i, 0, last))];
            return Vector3(dials[side + HandOut], dials[side + HandUp], dials[side + HandAhead]);
        };
        const Vector3 shoulder(14, 0, -2);
        std::vector<float> lengths, longest, more;
        for (int i = 0; i <= last; ++i) lengths.push_back(Maths::Distance(handAt(i), shoulder));
        for (int i = 0; i <= last; ++i) longest.push_back(std::ranges::max(around(lengths, i, reach)));
        for (int i = 0; i <= last; ++i) {
            const Vector3 hand = handAt(i);
            const float speed = Maths::Distance(handAt(i + 2), handAt(i - 2)) / 4 * FramesPerSecond;  // centimetres a second
            const float share = SmoothStep(25, 90, speed) * SmoothStep(600, 250, speed) * SmoothStep(4, 16, hand.x)
                              * SmoothStep(10, 30, lengths[size_t(i)]);
            more.push_back((std::ranges::min(around(longest, i, reach)) - lengths[size_t(i)]) * share);
        }
        for (int i = 0; i <= last; ++i) {
            const auto near = around(more, i, 2);
            const Vector3 away = (handAt(i) - shoulder) * (std::accumulate(near.begin(), near.end(), 0.0f) / float(near.size()) / std::max(lengths[size_t(i)], 6.0f));
            PoseValues& dials = frames[size_t(i)];
            dials[side + HandOut] += away.x, dials[side + HandUp] += away.y, dials[side + HandAhead] += away.z;
        }
    }
}

// The trunk answers the arms: the side of a raised arm gets longer, and a shoulder goes along with a hand that reaches ahead.
// No hand passes before her face, and fingers arrive after the palm.
void Answer(std::vector<PoseValues>& frames) {
    const std::vector<PoseValues> told = frames;
    const auto at = [&](size_t i, int later, int dial) { return told[size_t(std::clamp(int(i) + later, 0, int(told.size()) - 1))][size_t(dial)]; };
    for (size_t i = 0; i < frames.size(); ++i) {
        PoseValues& dials = frames[i];
        // Before she moves, she draws back a little.
        const auto drawBack = [&](int dial) { dials[size_t(dial)] -= 0.16f * (at(i, 4, dial) - at(i, 0, dial)); };
        for (int dial = ChestTurn; dial < TravelX; ++dial) drawBack(dial);
        for (const int side : {int(Left), int(Right)}) {
            for (const int axis : {int(HandOut), int(HandUp), int(HandAhead)}) drawBack(side + axis);
            const float way = side == Right ? 1.0f : -1.0f;
            std::array<float, 3> hand{}, speed{};  // speed in centimetres a second
            for (int axis = 0; axis < 3; ++axis) {
                for (int later = -1; later <= 5; ++later) hand[size_t(axis)] += at(i, later, side + HandOut + axis) / 7;
                speed[size_t(axis)] = (at(i, 3, side + HandOut + axis) - at(i, -3, side + HandOut + axis)) / 6 * FramesPerSecond;
            }
            dials[ChestTilt] -= way * 0.075f * (std::clamp(hand[1], -30.0f, 45.0f) + 30);
            dials[ChestTurn] -= way * 0.3f * (std::clamp(hand[2], -10.0f, 35.0f) - 12);
            dials[ChestLean] -= 0.04f * std::max(hand[1], 0.0f);
            const auto keepAside = [&](float share, float out) { dials[side + HandOut] += share * std::max(out - dials[side + HandOut], 0.0f); };
            keepAside(Smooth(1.3f - std::abs(hand[1] - 16) / 15) * SmoothStep(3, 12, hand[2]), 17);
            const float fast = std::hypot(speed[0], speed[1]);
            keepAside(Smooth(1.6f - std::abs(hand[1] - 14) / 17) * SmoothStep(-4, 6, hand[2]) * SmoothStep(40, 110, fast), 26);
            if (dials[side + Aim] <= 0) continue;
            for (int axis = 0; axis < 3; ++axis) dials[side + FingersOut + axis] -= speed[size_t(axis)] / 420;
        }
    }
}

// No two of the five dance alike, although all dance the same.
struct Flair {
    float size;         // factor for gestures, and for how far she sinks with the beat
    float hips;         // factor for how far they go aside
    float tilt, turn;   // of the head, in degrees
    float arms;         // how much higher she raises them, in centimetres
    int late;           // frames by which she is behind the music
};
constexpr std::array<Flair, Dancers> Flairs{{{1.04f, 1.1f, 0, 0, 0, 0},
                                            {0.95f, 0.8f, 7, -5, -7, 1},
                                            {1.03f, 1.25f, -6, 4, 5, 0},
                                            {0.92f, 1, -8, 6, 8, 2},
                                            {1.06f, 1.15f, 6, -7, -5, 1}}};

std::vector<PoseValues> WithFlair(const std::vector<PoseValues>& frames, const Flair& flair) {
    std::vector<PoseValues> own = frames;
    for (size_t i = 0; i < own.size(); ++i) {
        PoseValues& dials = own[i] = frames[i - std::min(i, size_t(flair.late))];
        dials[HipTilt] *= flair.hips;
        dials[HeadTilt] += flair.tilt;
        dials[HeadTurn] += flair.turn;
        for (const int side : {int(Left), int(Right)}) {
            const float raised = SmoothStep(5, 35, dials[side + HandUp]) * SmoothStep(15, 30, dials[side + HandOut]);
            dials[side + HandUp] += flair.arms * raised;
            dials[side + HandOut] -= flair.arms * raised;
        }
    }
    return own;
}

// Two bent knees far apart look like a squat. When her feet are apart, her hips stay so high that one leg is long, and the other knee turns in.
// `weight`: from -1 on the left leg to 1 on the right one.
void StandTall(PoseValues& dials, float weight) {
    constexpr float leg = 78, hipAside = 8;  // centimetres
    float lowest = 0, stands = 1;
    for (const int side : {int(Left), int(Right)}) {
        const float hip = side == Right ? dials[HipX] : -dials[HipX];
        const float far = std::min(std::hypot(dials[side + FootOut] - hip - hipAside, dials[side + FootAhead] - dials[HipZ]), leg * 0.8f);
        lowest = std::min(lowest, std::sqrt(leg * leg - far * far) - leg);
        stands *= SmoothStep(20, 10, dials[side + FootUp]);
    }
    const float apart = stands * SmoothStep(15, 24, dials[Left + FootOut] + dials[Right + FootOut]);
    const float rise = apart * std::max(lowest - 1.5f - dials[HipY], 0.0f), share = SmoothStep(0, 8, rise);
    dials[HipY] += rise;
    dials[HipX] += 4 * weight * share;
    dials[HipTilt] += 5 * weight * share;
    for (const int side : {int(Left), int(Right)}) {
        const float free = share * Maths::Clamp01(0.5f + (side == Left ? weight : -weight));
        dials[side + Knee] -= 16 * free;
        dials[side + Heel] += 24 * free * SmoothStep(30, 0, dials[side + Heel]);
    }
}

// While she holds a pose, she breathes heavily and shifts her weight. `share`: how much, from 0 to 1.
void Pant(PoseValues& dials, float seconds, float share) {
    const float breath = std::sin(seconds * 2 * Maths::Pi / 1.9f) * share, weight = std::sin(seconds * 2 * Maths::Pi / 4.3f) * share;
    dials[ChestLean] -= 1.3f * breath;
    dials[HeadNod] += 0.8f * breath;
    dials[HipX] += 0.7f * weight;
    dials[ChestTilt] -= 0.6f * weight;
    dials[HeadTilt] += 1.4f * weight;
    for (int side : {int(Left), int(Right)}) {
        dials[side + Shoulder] += 1.6f * breath;
        dials[side + HandUp] += 0.5f * breath;
    }
}

// The ways of each dancer, as the concert's direction tells them.
std::array<std::vector<Going>, Dancers> ReadWays(const std::string& direction, float tempo) {
    constexpr float ticks = 480;  // in a beat
    std::array<std::vector<Going>, Dancers> ways;
    const JsonValue told = ReadJson(direction);
    for (const JsonValue& event : told["scenario"]) {
        if (event["type"].Text() != "SET_FORMATION" || !event["duration"].Exists() || event["appeal"].Flag()) continue;
        const auto at = [&](int place) {
            float x = 0, z = 0;
            std::sscanf(std::string(event["formation"][size_t(place)].Text()).c_str(), "%f,%*f,%f", &x, &z);
            return Vector2(x, z) * 100;
        };
        const auto begin = float(event["absTime"].Number());
        for (int place = 0; place < Dancers; ++place)
            ways[size_t(place)].push_back({begin, begin + float(event["duration"].Number()) / ticks * 60 / tempo, at(place + Dancers) - at(place)});
    }
    return ways;
}

// The places of a foot along her way, as shares of it, while she has `gone` so far. It stands until she has left it half a step behind.
// `phase`: how much of a step it is ahead of the other foot. isFree: whether it is off the floor or on its way somewhere anyway.
std::vector<float> PlacesOfFoot(const std::vector<float>& gone, int steps, float phase, const std::vector<bool>& isFree) {
    const size_t last = gone.size() - 1;
    const auto stepAt = [&](size_t i) { return int(gone[i] * float(steps) + phase); };
    std::vector<float> places;
    for (size_t i = 0; i <= last; ++i) places.push_back(std::clamp((float(stepAt(i)) + 0.5f - phase) / float(steps), 0.0f, 1.0f) * float(stepAt(i) > 0));
    places[last] = 1;
    const auto stands = [&](size_t i) { return i == 0 || i == last || (!isFree[i] && places[i - std::min<size_t>(i, 3)] == places[std::min(i + 3, last)]); };
    for (size_t from = 0, to = 1; from < last; from = to++) {
        while (!stands(to)) ++to;
        for (size_t i = from + 1; i < to; ++i) places[i] = Maths::Lerp(places[from], places[to], Smooth(float(i - from) / float(to - from)));
    }
    return places;
}

}  // namespace

void GoAlong(std::vector<PoseValues>& frames, const Going& way) {
    const auto frameAt = [&](float time) { return std::min(size_t(std::lround(time * FramesPerSecond)), frames.size() - 1); };
    const size_t begin = frameAt(way.begin), count = frameAt(way.end) - begin;
    const float far = std::hypot(way.far.x, way.far.y);
    if (count < 10 || far < 8) return;
    const auto speed = [&](size_t i, int side) {
        const PoseValues &now = frames[begin + i], &before = frames[begin + i - 1];
        return std::hypot(now[side + FootOut] - before[side + FootOut], now[side + FootAhead] - before[side + FootAhead]) * FramesPerSecond;
    };
    std::vector<float> gone(count + 1);  // the share of her way, from 0 to 1
    for (size_t i = 1; i <= count; ++i) gone[i] = gone[i - 1] + 0.4f + std::min(speed(i, Left) + speed(i, Right), 60.0f) / 60;
    for (float& share : gone) share /= gone[count];
    const int steps = std::max(1, int(std::lround(far / 30)));
    for (const int side : {int(Left), int(Right)}) {
        std::vector<bool> isFree(count + 1);
        for (size_t i = 1; i <= count; ++i) isFree[i] = frames[begin + i][side + FootUp] > 1 || speed(i, side) > 12;
        const std::vector<float> places = PlacesOfFoot(gone, steps, side == Left ? 0.25f : 0.75f, isFree);
        for (size_t i = 0; i <= count; ++i) {
            PoseValues& dials = frames[begin + i];
            const float turn = -dials[TravelTurn] * Maths::ToRadians, x = way.far.x * (places[i] - gone[i]), z = way.far.y * (places[i] - gone[i]);
            dials[side + FootOut] += (side == Right ? 1.0f : -1.0f) * (x * std::cos(turn) + z * std::sin(turn));
            dials[side + FootAhead] += z * std::cos(turn) - x * std::sin(turn);
            const float moved = i == 0 ? 0 : (places[i] - places[i - 1]) * far;  // centimetres
            dials[side + FootUp] = std::max(dials[side + FootUp], std::min(2 * moved, 5.0f));
        }
    }
    for (size_t i = 0; i <= count; ++i) {
        const float ahead = gone[i] - float(i) / float(count);
        frames[begin + i][TravelX] += way.far.x * ahead;
        frames[begin + i][TravelZ] += way.far.y * ahead;
    }
}

namespace {

// The gestures of one dancer, with the steps below them.
std::vector<PoseValues> Performed(const SongDance& song, const synth::Score& score, const std::string& file, const PoseValues& ready, int place,
                                  const Manner& manner) {
    const float beat = float(60 / score.tempo) * song.pace, length = float(score.End()) + Applause;
    Layer gestures(ready, length, song.flow), steps(ready, length, song.flow);
    gestures.motion.breathe = 0.4f, gestures.motion.sway = 0.3f;
    const size_t ring = size_t(Ring[size_t(place)]);
    size_t stepped = 0;
    for (const synth::Score::Section& section : score.sections) {
        // "chorus+1" is danced as the chorus is.
        const std::string name = section.name.substr(0, section.name.find('+'));
        const auto known = song.sections.find(name);
        if (known == song.sections.end()) throw std::runtime_error(file + ": there is no dance for the section \"" + name + "\"");
        // Beats count from 1, as dancers do.
        const float end = float(section.end) - beat;
        float at = float(section.begin) - beat;
        for (size_t i = 0; at < end - beat * 0.5f; ++i) {
            const Danced& danced = known->second[i % known->second.size()];
            const Motion& move = *danced.moves[ring];
            const bool isMirrored = danced.isMirrored != (danced.isMirroredLeft && Row[size_t(place)] < 2);
            const float next = at + move.length / MoveBeat * beat, until = std::min(next, end);
            gestures.Add(move, isMirrored, at, beat, end, danced.across * float(Row[size_t(place)]) + danced.outward * float(ring));
            const Motion& usual = *song.steps[stepped++ % song.steps.size()];
            if (MovesFeet(move)) steps.Add({}, false, at, beat, end);
            else {
                const Motion& step = danced.steps[ring] ? *danced.steps[ring] : usual;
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

}  // namespace

void WriteDance(const MotionBook& moves, const std::string& file, const AppealTimes& appeal, const std::string& folder) {
    const SongDance song = ReadDance(moves, file);
    const synth::Score score(file.substr(0, file.rfind('/') + 1) + song.score);
    std::string name = file.substr(file.rfind('/') + 1);
    name.resize(name.rfind('.'));
    const float sinkBeats = score.beats % 2 ? float(score.beats) : std::max(song.pace, 1.0f);  // in a waltz, knees give way once a bar
    const std::string direction = folder + "/scrobj_" + name + ".engine3d/SCROBJ/" + name + "/" + name + "_scenario_yoko_sobj.scenario.json";
    const auto allWays = ReadWays(direction, float(score.tempo));
    for (int place = 0; place < Dancers; ++place) {
        const Flair& flair = Flairs[size_t(place)];
        const Manner manner{"dance", flair.size, 0, 0, 0, -1};
        const std::string stem = "dan_" + name + "_0" + std::to_string(place + 1);
        const auto write = [&](const std::string& ending, std::vector<PoseValues> frames, const std::vector<Going>& ways, float sinks, float rests) {
            SwingArms(frames, song.flow * song.pace * 60 / float(score.tempo));
            Answer(frames);
            frames = WithFlair(frames, flair);
            for (const Going& way : ways) GoAlong(frames, way);
            for (size_t i = 0; i < frames.size(); ++i) {
                const float seconds = float(i) / FramesPerSecond, rest = Maths::Clamp01(seconds - rests);
                // She sinks a little on each beat, and her weight goes from side to side; also while she holds a pose.
                const float beats = seconds * float(score.tempo) / 60 / sinkBeats, shares = (1 - rest) * flair.size * std::min(sinks, 1.0f);
                const float down = 0.5f + 0.5f * std::cos(beats * 2 * Maths::Pi), pulse = down * down * shares * sinks, weight = std::sin(beats * Maths::Pi) * shares;
                frames[i][HipY] -= pulse * (1 - 0.3f * SmoothStep(-8, 0, frames[i][HipY]));
                frames[i][HipX] += 2.2f * weight;
                frames[i][HipTilt] *= 1 + 0.09f * pulse;
                frames[i][HipTilt] += 3 * weight;
                frames[i][ChestTilt] += 3.6f * weight;
                frames[i][HeadTilt] -= 3 * weight;
                frames[i][HeadNod] += 1.1f * pulse;
                frames[i][ChestLean] += 0.6f * pulse;
                for (const int side : {int(Left), int(Right)}) {
                    frames[i][side + HandUp] += 0.7f * pulse;
                    frames[i][side + Shoulder] += 1.2f * pulse + (side == Right ? -5.0f : 5.0f) * weight;
                }
                StandTall(frames[i], std::sin(beats * Maths::Pi));
                Pant(frames[i], seconds, rest);
            }
            const Asset<Clip> clip = MakeClip(stem + ending, frames, FramesPerSecond, false);
            WriteFile(folder + "/" + stem + ".engine3d/" + stem + ending + ".clip", ClipFile::PackSmall(*clip, 1 / FramesPerSecond));
        };
        write("_dan", Performed(song, score, file, *moves.FindPose("ready"), place, manner), allWays[size_t(place)], song.groove, float(score.End()));
        if (place > 0) continue;
        // The appeal is stretched so that its length becomes the time until the pose. Keys later than that are played while she holds it.
        Layer solo(*moves.FindPose("ready"), appeal.end + 1, song.flow * 1.5f);
        solo.Add(*song.appeal, false, 0, appeal.pose / song.appeal->length * MoveBeat, solo.motion.length);
        write("_apg", Played(solo.motion, manner), {}, 0, appeal.pose);
    }
}

}  // namespace tools::figures
