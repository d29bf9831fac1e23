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

void PlayPart(const Score::Player& player, int number, const Notes& notes, PartGroup& group) {
    if (notes.empty()) return;
    Stereo sound = Perform(*player.instrument, notes, number);
    if (player.drive > 0) effects::Distort(sound, player.drive);
    if (player.lowCut > 0 || player.highCut > 0) effects::Cut(sound, player.lowCut, player.highCut);
    if (player.bright != 0) effects::Shelf(sound, 3500, player.bright);
    if (player.even > 0) effects::Compress(sound, player.even);
    if (player.swirl > 0) effects::Chorus(sound, player.swirl);
    if (player.tremolo > 0) effects::Tremolo(sound, player.tremolo, 4.6f);
    const float gain = Db(player.loud - effects::Loudness(sound));
    const float left = gain * std::min(1.0f, 1 - player.pan), right = gain * std::min(1.0f, 1 + player.pan);
    group.dry.Add(sound, 0, left, right);
    if (player.room > 0) group.room.Add(sound, 0, left * player.room, right * player.room);
    if (player.echo > 0) group.echo.Add(sound, 0, left * player.echo, right * player.echo);
}

// What a part plays in the excerpt, with the loop's beginning once more behind its end.
Notes NotesOf(const Score::Player& player, const Score::Section* loop, double end, const MixOptions& options) {
    Notes notes = player.notes;
    for (const Note& note : player.notes)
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
    group.room.Add(echoes, 0, 0.25f, 0.25f);
    group.dry.Add(echoes, 0);
    effects::Shelf(group.dry, 4000, 3);
    effects::Reverberate(group.room, score.roomSeconds, score.roomBright, group.dry);
}

}  // namespace

Mixdown Play(const Score& score, const MixOptions& options) {
    const Score::Section* loop = score.loopFrom.empty() ? nullptr : score.Find(score.loopFrom);
    const double end = score.End(), seconds = std::min<double>(end, options.to) - options.from;
    std::vector<PartGroup> groups;
    groups.emplace_back(std::vector<std::string>(), seconds + 8);  // 8: time for the end to fade
    for (const Score::Player& player : score.players) {
        if (!options.only.empty() && !std::ranges::count(options.only, player.name)) continue;
        if (std::ranges::count(options.without, player.name)) continue;
        auto group = std::ranges::find(groups, player.layers, &PartGroup::in);
        if (group == groups.end()) group = groups.insert(groups.end(), PartGroup(player.layers, seconds + 8));
        PlayPart(player, int(&player - score.players.data()), NotesOf(player, loop, end, options), *group);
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
        effects::Limit(group.dry, gain, groups.size() > 1 || !options.without.empty() ? -3 : -1.1f);  // -3 leaves room for the layers or voices that the game adds
        if (loop) effects::Crossfade(group.dry, mixdown.loopBegin, mixdown.loopEnd);
        mixdown.layers.push_back({group.in, std::move(group.dry)});
    }
    return mixdown;
}

}  // namespace tools::synth
