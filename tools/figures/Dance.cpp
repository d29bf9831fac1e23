#include "tools/figures/Dance.h"

#include <sstream>
#include <stdexcept>

#include "engine/data/Files.h"
#include "engine/motion/ClipFile.h"
#include "tools/figures/Curve.h"
#include "tools/figures/Model.h"
#include "tools/synth/Score.h"

namespace Figures {

using namespace Dials;

namespace {

constexpr float MoveBeat = 0.5f;  // moves are written at 120 beats a minute
constexpr float Applause = 8;     // seconds for which the last pose is held

struct Danced {
    std::string move;
    bool isMirrored = false, isMirroredLeft = false;
};

int Opposite(int dial) { return dial < Left ? dial : dial < Right ? dial + PerSide : dial - PerSide; }

// Appends a move at a time; what the last one touched and this one doesn't goes back to the start.
void Append(Motion& dance, const Motion& move, bool isMirrored, float at, float beat, float end, std::vector<bool>& touched) {
    std::vector<bool> own(Count);
    std::vector<std::pair<float, float>> last(Count, {at, 0.0f});  // when each dial was told something, and what
    for (int dial = 0; dial < Count; ++dial) last[dial].second = dance.start[dial];
    for (const MotionKey& key : move.keys) {
        const int dial = isMirrored ? Opposite(key.dial) : key.dial;
        own[dial] = true;
        const float time = at + key.time / MoveBeat * beat;
        if (time > end + 1e-3f) continue;
        const bool isNegative = isMirrored && key.dial < Left && IsMirroredNegative(key.dial);
        const float value = isNegative ? -key.value : key.value;
        // Feet wait for their beat.
        if (dial >= Left && (dial - Left) % PerSide >= FootOut && time - last[dial].first > beat * 1.1f) dance.keys.push_back({time - beat, dial, last[dial].second});
        dance.keys.push_back({time, dial, value, key.ease});
        last[dial] = {time, value};
    }
    for (int dial = 0; dial < Count; ++dial) {
        if (touched[dial] && !own[dial]) dance.keys.push_back({at + beat, dial, dance.start[dial]});
        // What it takes up later stays at rest till then.
        if (own[dial] && !touched[dial]) dance.keys.push_back({at - 0.02f, dial, dance.start[dial]});
    }
    touched = own;
}

// On her way until the pose is due, then in it.
Motion AppealOf(const MotionBook& moves, const AppealTimes& times) {
    constexpr float Hurried = 5, Rest = 1;
    Motion appeal = *moves.Find(times.pose < Hurried ? "appeal_short" : "appeal");
    for (MotionKey& key : appeal.keys) key.time *= times.pose / appeal.length;
    appeal.keys.push_back({times.end, HeadTilt, 10});
    appeal.length = times.end + Rest;
    return appeal;
}

}  // namespace

void WriteDance(const MotionBook& moves, const std::string& file, const AppealTimes& appeal, const std::string& folder) {
    const auto text = Files::Read(file);
    if (!text) throw std::runtime_error(file + " can't be read");
    std::map<std::string, std::vector<Danced>> sections;
    std::string score;
    float groove = 2;
    std::istringstream lines(*text);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        if (const size_t note = line.find('#'); note != line.npos) line.resize(note);
        std::istringstream words(line);
        std::string name, word;
        if (!(words >> name)) continue;
        if (name == "score") words >> score;
        else if (name == "groove") words >> groove;
        else while (words >> word) {
            Danced danced;
            while (word.ends_with('!') || word.ends_with('~')) (word.back() == '!' ? danced.isMirrored : danced.isMirroredLeft) = true, word.pop_back();
            danced.move = word;
            if (!moves.Find(word)) throw std::runtime_error(file + ":" + std::to_string(number) + ": there is no move \"" + word + "\"");
            sections[name].push_back(danced);
        }
    }
    const synth::Score played(file.substr(0, file.rfind('/') + 1) + score);
    const float beat = float(60 / played.tempo);
    std::string song = file.substr(file.rfind('/') + 1);
    song.resize(song.rfind('.'));

    const Dialed& ready = *moves.FindPose("ready");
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
            if (known == sections.end()) throw std::runtime_error(file + ": nothing is danced to \"" + name + "\"");
            float at = float(section.begin);
            for (size_t i = 0; at < section.end - beat * 0.5f; ++i) {
                const Danced& danced = known->second[i % known->second.size()];
                const Motion& move = *moves.Find(danced.move);
                Append(dance, move, danced.isMirrored != (danced.isMirroredLeft && isLeft), at, beat, float(section.end), touched);
                at += move.length / MoveBeat * beat;
            }
        }
        // Nobody dances quite like the next one.
        constexpr float sizes[] = {1, 0.97f, 1.03f, 0.94f, 1.05f}, leans[] = {0, 1.5f, -1, 2, -1.5f};
        Manner manner{"dance", sizes[position], 0, 0, 1, leans[position] * 0.6f, -1};
        std::vector<Dialed> frames = Played(dance, manner);
        for (size_t i = 0; i < frames.size(); ++i) {
            const float beats = i / FramesPerSecond / beat, rest = Maths::Clamp01(beats - float(played.End()) / beat);
            const float down = (0.5f + 0.5f * std::cos(beats * 2 * Maths::Pi)) * (1 - rest);
            frames[i][HipY] -= groove * down * sizes[position];
            frames[i][HeadNod] += groove * 0.7f * down;
            frames[i][ChestLean] += groove * 0.35f * down;
        }
        const std::string name = "dan_" + song + "_0" + std::to_string(position + 1);
        const auto write = [&](const std::string& ending, const std::vector<Dialed>& all) {
            WriteFile(folder + "/" + name + ".engine3d/" + name + ending + ".clip", ClipFile::PackSmall(*MakeClip(name + ending, all, FramesPerSecond, false), 1 / FramesPerSecond));
        };
        write("_dan", frames);
        if (position == 0) write("_apg", Played(AppealOf(moves, appeal), manner));
    }
}

}  // namespace Figures
