/*
 * Writes a song's dance as clips. It reads the text's sections of moves, lays these end to end
 * along the sections of the score that the text names, and does so once for each of five dancers.
 * Append gathers the keys in one Motion, Played makes frames of it, and the sinking with the beat
 * and the panting are then added to the frames. The first dancer also gets a clip for the special
 * appeal.
 */
#include "tools/figures/Dance.h"

#include <stdexcept>

#include "engine/motion/ClipFile.h"
#include "tools/figures/Curve.h"
#include "tools/figures/Model.h"
#include "tools/synth/Score.h"

namespace Figures {

using namespace Dials;

namespace {

constexpr float MoveBeat = 0.5f;  // seconds; moves are written for 120 beats a minute
constexpr float Applause = 8;     // seconds for which the last pose is held

// Both names are equal if the text has no slash. "!" mirrors the move for all, "~" only for the
// dancers on the left.
struct Danced {
    std::string move, others;  // the first dancer's move, and that of all others
    bool isMirrored = false, isMirroredLeft = false;
};

// Dials without a side come first, then PerSide dials of the left and as many of the right. Doing
// this twice gives the same dial again.
int Opposite(int dial) { return dial < Left ? dial : dial < Right ? dial + PerSide : dial - PerSide; }

// Appends a move. Dials that only the previous move used return to the initial pose.
void Append(Motion& dance, const Motion& move, bool isMirrored, float at, float beat, float end, std::vector<bool>& touched) {
    std::vector<bool> own(Count);
    std::vector<std::pair<float, float>> last(Count, {at, 0.0f});  // time and value of each dial's last key
    for (int dial = 0; dial < Count; ++dial) last[dial].second = dance.start[dial];
    for (const MotionKey& key : move.keys) {
        const int dial = isMirrored ? Opposite(key.dial) : key.dial;
        own[dial] = true;
        // At 150 beats a minute a beat lasts 0.4 s, so a key at 1 s is played 0.8 s after the
        // move's beginning.
        const float time = at + key.time / MoveBeat * beat;
        if (time > end + 1e-3f) continue;
        const bool isNegative = isMirrored && key.dial < Left && IsMirroredNegative(key.dial);
        const float value = isNegative ? -key.value : key.value;
        // Feet start about one beat before they arrive, or later.
        if (dial >= Left && (dial - Left) % PerSide >= FootOut && time - last[dial].first > beat * 1.1f) dance.keys.push_back({time - beat, dial, last[dial].second});
        dance.keys.push_back({time, dial, value, key.ease});
        // A foot that last had a key at 0 s and arrives at 2 s, with a beat of 0.5 s, has got a
        // key with its old value at 1.5 s and rests until then.
        last[dial] = {time, value};
    }
    for (int dial = 0; dial < Count; ++dial) {
        if (touched[dial] && !own[dial]) dance.keys.push_back({at + beat, dial, dance.start[dial]});
        // A dial that the previous move didn't use keeps its initial value until this move begins.
        if (own[dial] && !touched[dial]) dance.keys.push_back({at - 0.02f, dial, dance.start[dial]});
    }
    touched = own;
}

// Stretches a move so that its length becomes the time until the pose. Keys later than that are played while she holds the pose.
Motion AppealOf(Motion move, const AppealTimes& times) {
    constexpr float Rest = 1;
    // A move of 4 s with the pose at 6 s is played 1.5 times as slowly: its key at 4 s falls on
    // the pose, one at 5 s comes at 7.5 s.
    for (MotionKey& key : move.keys) key.time *= times.pose / move.length;
    move.length = times.end + Rest;
    return move;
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

}  // namespace

void WriteDance(const MotionBook& moves, const std::string& file, const AppealTimes& appeal, const std::string& folder) {
    std::map<std::string, std::vector<Danced>> sections;
    std::string score, shown;
    float groove = 2;
    for (const tools::TextLine& line : tools::ReadLines(file)) {
        // Checks a name while its line is known, so that the lookups of moves further down can't
        // fail.
        const auto moveAt = [&](const std::string& move) {
            if (!moves.Find(move)) line.Fail("there is no move \"" + move + "\"");
            return move;
        };
        const std::string& name = line.words[0];
        if (name == "score") score = line.Word(1, "the score's file");
        else if (name == "groove") groove = float(line.Number(1, "how deep they sink with the beat"));
        else if (name == "appeal") shown = moveAt(line.Word(1, "the move of the special appeal"));
        else if (name.find('+') != name.npos) line.Fail("write the section without \"+\": all its rounds have the same dance");
        else for (size_t i = 1; i < line.words.size(); ++i) {
            std::string word = line.words[i];
            Danced danced;
            while (word.ends_with('!') || word.ends_with('~')) (word.back() == '!' ? danced.isMirrored : danced.isMirroredLeft) = true, word.pop_back();
            // "wave/step!" gives the first dancer wave and the others step, both mirrored. Without
            // a slash, npos + 1 is 0 and both get the whole word.
            const size_t slash = word.find('/');
            danced.move = moveAt(word.substr(0, slash)), danced.others = moveAt(word.substr(slash + 1));
            sections[name].push_back(danced);
        }
    }
    if (shown.empty()) throw std::runtime_error(file + ": no move is written for the special appeal");
    const synth::Score played(file.substr(0, file.rfind('/') + 1) + score);
    const float beat = float(60 / played.tempo);
    std::string song = file.substr(file.rfind('/') + 1);
    song.resize(song.rfind('.'));

    const PoseValues& ready = *moves.FindPose("ready");
    for (int position = 0; position < 5; ++position) {
        const bool isLeft = position == 1 || position == 3;
        Motion dance;
        dance.length = float(played.End()) + Applause;
        dance.start = ready;
        dance.breathe = 0.4f, dance.sway = 0.3f;
        dance.speed = 1.15f;
        std::vector<bool> touched(Count);
        for (const synth::Score::Section& section : played.sections) {
            // "chorus+1" is danced as the chorus is.
            const std::string name = section.name.substr(0, section.name.find('+'));
            const auto known = sections.find(name);
            if (known == sections.end()) throw std::runtime_error(file + ": there is no dance for the section \"" + name + "\"");
            float at = float(section.begin);
            // Half a beat of tolerance keeps a rounding error from starting one more move. The
            // list is repeated as needed; it can't be empty, as a section is entered only together
            // with a move.
            for (size_t i = 0; at < section.end - beat * 0.5f; ++i) {
                const Danced& danced = known->second[i % known->second.size()];
                const Motion& move = *moves.Find(position == 0 ? danced.move : danced.others);
                // For a dancer on the left, "!" and "~" together cancel out.
                Append(dance, move, danced.isMirrored != (danced.isMirroredLeft && isLeft), at, beat, float(section.end), touched);
                at += move.length / MoveBeat * beat;
            }
        }
        // The five dancers differ a little.
        constexpr float sizes[] = {1, 0.97f, 1.03f, 0.94f, 1.05f}, leans[] = {0, 1.5f, -1, 2, -1.5f};
        Manner manner{"dance", sizes[position], 0, 0, 1, leans[position] * 0.6f, -1};
        std::vector<PoseValues> frames = Played(dance, manner);
        for (size_t i = 0; i < frames.size(); ++i) {
            // `rest` rises from 0 to 1 in the first beat after the score's end: the sinking fades
            // as the panting grows.
            const float beats = i / FramesPerSecond / beat, rest = Maths::Clamp01(beats - float(played.End()) / beat);
            // This is 1 on each beat and 0 halfway between: with a groove of 2 the hips sink by 2
            // times the dancer's size at beats 3 and 4, and not at all at 3.5.
            const float down = (0.5f + 0.5f * std::cos(beats * 2 * Maths::Pi)) * (1 - rest);
            frames[i][HipY] -= groove * down * sizes[position];
            frames[i][HeadNod] += groove * 0.7f * down;
            frames[i][ChestLean] += groove * 0.35f * down;
            Pant(frames[i], i / FramesPerSecond, rest);
        }
        const std::string name = "dan_" + song + "_0" + std::to_string(position + 1);
        const auto write = [&](const std::string& ending, const std::vector<PoseValues>& all) {
            WriteFile(folder + "/" + name + ".engine3d/" + name + ending + ".clip", ClipFile::PackSmall(*MakeClip(name + ending, all, FramesPerSecond, false), 1 / FramesPerSecond));
        };
        write("_dan", frames);
        if (position > 0) continue;
        frames = Played(AppealOf(*moves.Find(shown), appeal), manner);
        // Panting sets in at the pose and is full a second later.
        for (size_t i = 0; i < frames.size(); ++i) Pant(frames[i], i / FramesPerSecond, Maths::Clamp01(i / FramesPerSecond - appeal.pose));
        write("_apg", frames);
    }
}

}  // namespace Figures
