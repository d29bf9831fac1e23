/*
 * Finds instruments by name and renders notes into one stereo sound. A first pass groups nearly
 * equal notes and counts their uses; a second renders each group at its first note and mixes it in
 * at every note's time. Both passes keep the same order, because `order[i]` belongs to `notes[i]`.
 */
#include "tools/synth/Instruments.h"

#include <algorithm>
#include <map>
#include <tuple>

namespace tools::synth {

const Instrument* FindInstrument(std::string_view name) {
    for (const std::span<const Instrument> kind : {Keys, Sustained, Plucked, Drums, Singers, Noises})
        if (const auto found = std::ranges::find(kind, name, &Instrument::name); found != kind.end()) return &*found;
    return nullptr;
}

Stereo Perform(const Instrument& instrument, const Notes& notes, int variant) {
    if (instrument.part) return instrument.part(notes);
    // Equal notes share up to two cached sounds: with only one, repeats would sound mechanical. A sound is freed after its last use.
    constexpr int Takes = 2;
    struct Made {
        Stereo sound;
        int uses = 0;
    };
    std::map<std::tuple<std::string, int, int, int, int, int>, Made> made;
    std::vector<decltype(made)::iterator> order;
    double end = 0;
    for (const Note& note : notes) {
        const int take = (int(order.size()) + 1) % Takes;
        // Rounding lets nearly equal notes share a sound: lengths 0.25 and 0.252 both become 50.
        // Map iterators stay valid while other keys are inserted, so `order` may hold them.
        order.push_back(made.try_emplace({note.word, std::lround(note.pitch * 16), std::lround(note.length * 200), std::lround(note.velocity * 24),
                                          std::lround(note.glide * 16), take})
                            .first);
        ++order.back()->second.uses;
        end = std::max(end, note.at + note.length + 1);
    }
    Stereo all;
    all.Reserve(end + 4);
    all.Resize(Samples(end));
    for (size_t i = 0; i < notes.size(); ++i) {
        auto& [key, tone] = *order[i];
        // Variants get separate takes: variant 0 uses 0 and 1, variant 3 uses 6 and 7.
        if (tone.sound.Size() == 0) tone.sound = instrument.tone(notes[i], std::get<5>(key) + Takes * variant);
        all.Add(tone.sound, Samples(notes[i].at));
        if (--tone.uses == 0) tone.sound = {};
    }
    return all;
}

}  // namespace tools::synth
