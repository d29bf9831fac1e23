#include "tools/figures/motions/Dance.h"

#include <stdexcept>

#include "tools/figures/motions/Clips.h"
#include "tools/figures/motions/DanceStyle.h"
#include "tools/figures/motions/DanceText.h"
#include "tools/figures/motions/Formations.h"
#include "tools/figures/motions/Playing.h"
#include "tools/synth/Score.h"

namespace tools::figures {

using namespace Dials;

namespace {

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
    const PoseValues& ready = moves.GetPose("ready");
    for (int place = 0; place < Dancers; ++place) {
        const Flair& flair = FlairOf(place);
        const Manner manner{"dance", flair.size, 0, 0, 0, -1};
        const std::string stem = "dan_" + name + "_0" + std::to_string(place + 1);
        const auto write = [&](const std::string& ending, std::vector<PoseValues> frames, const std::vector<Going>& ways, float sinks, float rests) {
            SwingArms(frames, song.flow * song.pace * 60 / float(score.tempo));
            FollowArms(frames);
            frames = WithFlair(frames, flair);
            for (const Going& way : ways) GoAlong(frames, way);
            KeepTime(frames, {float(score.tempo), sinkBeats, sinks, rests}, flair.size);
            WriteClip(folder + "/" + stem + ".engine3d", stem + ending, frames, FramesPerSecond, false);
        };
        write("_dan", Performed(song, score, file, ready, place, manner), allWays[size_t(place)], song.groove, float(score.End()));
        if (place > 0) continue;
        // The appeal is stretched so that its length becomes the time until the pose. Keys later than that are played while she holds it.
        Layer solo(ready, appeal.end + 1, song.flow * 1.5f);
        solo.Add(*song.appeal, false, 0, appeal.pose / song.appeal->length * MoveBeat, solo.motion.length);
        write("_apg", Played(solo.motion, manner), {}, 0, appeal.pose);
    }
}

}  // namespace tools::figures
