#include "tools/synth/Mixdown.h"

#include <algorithm>

#include "tools/synth/Effects.h"

namespace tools::synth {

namespace {
// After a loop's end, this many seconds of its beginning are played again, with the echoes of the end. Only then does the music jump back.
constexpr double Overlap = 3;

struct PartGroup {  // the parts of one layer, and what of them goes to the room and the echo
    std::vector<std::string> in;
    Stereo dry, room, echo;

    PartGroup(std::vector<std::string> layers, double seconds) : in(std::move(layers)) {
        for (Stereo* sound : {&dry, &room, &echo}) sound->Reserve(seconds);
    }
};

void PlayPart(const Score::Part& part, int number, const Notes& notes, PartGroup& group) {
    if (notes.empty()) return;
    Stereo sound = Perform(*part.instrument, notes, number);
    if (part.drive > 0) effects::Distort(sound, part.drive);
    if (part.lowCut > 0 || part.highCut > 0) effects::Cut(sound, part.lowCut, part.highCut);
    if (part.bright != 0) effects::Shelf(sound, 3500, part.bright);
    if (part.even > 0) effects::Compress(sound, part.even);
    if (part.swirl > 0) effects::Chorus(sound, part.swirl);
    if (part.tremolo > 0) effects::Tremolo(sound, part.tremolo, 4.6f);
    const float gain = Db(part.loud - effects::Loudness(sound));
    const Both sides = gain * Balance(part.pan);
    group.dry.Add(sound, 0, sides);
    if (part.room > 0) group.room.Add(sound, 0, sides * part.room);
    if (part.echo > 0) group.echo.Add(sound, 0, sides * part.echo);
}

// What a part plays in the excerpt, with the loop's beginning once more behind its end.
Notes NotesOf(const Score::Part& part, const Score::Section* loop, double end, const MixOptions& options) {
    Notes notes = part.notes;
    for (const Note& note : part.notes)
        if (loop && note.at >= loop->begin - 0.01 && note.at < loop->begin + Overlap + 0.5) {
            notes.push_back(note);
            notes.back().at += end - loop->begin;
        }
    std::erase_if(notes, [&](const Note& note) { return note.at < options.from - 0.01 || note.at >= options.to - 0.01; });
    for (Note& note : notes) note.at -= options.from;
    return notes;
}

// Adds echo and room to the parts.
void Finish(PartGroup& group, const Score& score) {
    Stereo echoes;
    effects::Echo(group.echo, 60 / score.tempo * score.echoBeats, 0.32f, echoes);
    group.room.Add(echoes, 0, Both{0.25f, 0.25f});
    group.dry.Add(echoes, 0);
    effects::Shelf(group.dry, 4000, 3);
    effects::Reverberate(group.room, score.roomSeconds, score.roomBright, group.dry);
}

}  // namespace

Mixdown Play(const Score& score, const MixOptions& options) {
    const Score::Section* loop = score.Find(score.loopFrom);
    const double end = score.End(), seconds = std::min<double>(end, options.to) - options.from;
    if (seconds <= 0) throw std::runtime_error("the score has no music there");
    std::vector<PartGroup> groups;
    groups.emplace_back(std::vector<std::string>(), seconds + 8);  // 8: time for the end to fade
    for (const Score::Part& part : score.parts) {
        if (std::ranges::count(options.without, part.name)) continue;
        auto group = std::ranges::find(groups, part.layers, &PartGroup::in);
        if (group == groups.end()) group = groups.insert(groups.end(), PartGroup(part.layers, seconds + 8));
        PlayPart(part, int(&part - score.parts.data()), NotesOf(part, loop, end, options), *group);
    }

    Mixdown mixdown;
    size_t length = 0;
    for (PartGroup& group : groups) {
        Finish(group, score);
        length = std::max(length, group.dry.Size());
    }
    length = std::min<size_t>(length, Samples(seconds + 4));
    if (loop) {
        mixdown.loopBegin = Samples(loop->begin + Overlap);
        length = mixdown.loopEnd = Samples(end + Overlap);
    }

    // All layers have the same gain, computed for the first two together if there are several; each is limited by itself.
    Stereo together = groups[0].dry;
    if (groups.size() > 1) together.Add(groups[1].dry, 0);
    const float gain = Db(options.loud - effects::Loudness(together));
    for (PartGroup& group : groups) {
        group.dry.Resize(length);
        // -3 leaves room for the layers or voices that the game adds.
        effects::Limit(group.dry, gain, groups.size() > 1 || !options.without.empty() ? -3 : -1.1f);
        if (loop) effects::Crossfade(group.dry, mixdown.loopBegin, mixdown.loopEnd);
        mixdown.layers.push_back({group.in, std::move(group.dry)});
    }
    return mixdown;
}

}  // namespace tools::synth
