#include "tools/synth/Instruments.h"

#include <map>
#include <tuple>

namespace synth {

const Instrument* FindInstrument(std::string_view name) {
    using namespace tones;
    static const std::map<std::string_view, Instrument> all{
        {"piano", {Piano}},         {"epiano", {ElectricPiano}}, {"bell", {Bell}},           {"musicbox", {MusicBox}},
        {"marimba", {Marimba}},     {"organ", {Organ}},          {"pad", {Pad}},             {"strings", {Strings}},
        {"brass", {Brass}},         {"choir", {Choir}},          {"flute", {Flute}},         {"lead", {nullptr, Lead}},
        {"guitar", {Guitar}},       {"steel", {SteelGuitar}},    {"drive", {DriveGuitar}},   {"harp", {Harp}},
        {"bass", {Bass}},           {"synthbass", {SynthBass}},  {"pluck", {Pluck}},         {"drums", {Drum}},
        {"voice", {nullptr, Voice}}, {"chorus", {nullptr, Chorus}}, {"swish", {Swish}},      {"riser", {Riser}},
        {"spark", {Spark}},         {"blip", {Blip}},            {"buzz", {Buzz}},           {"crowd", {Crowd}},
        {"shout", {Shout}},         {"applause", {Applause}},    {"wind", {Wind}},           {"birds", {Birds}},
    };
    auto found = all.find(name);
    return found == all.end() ? nullptr : &found->second;
}

Stereo Perform(const Instrument& instrument, const Line& notes, int player) {
    if (instrument.part) return instrument.part(notes);
    // The same note sounds the same, but for a few takes that keep repeats alive.
    constexpr int Takes = 2;
    using Key = std::tuple<std::string, int, int, int, int, int>;
    std::map<Key, Stereo> made;
    Stereo all;
    double end = 0;
    for (const Note& note : notes) end = std::max(end, note.at + note.length + 1);
    all.Resize(Samples(end));
    int take = 0;
    for (const Note& note : notes) {
        take = (take + 1) % Takes;
        const Key key{note.word, std::lround(note.pitch * 16), std::lround(note.length * 200),
                      std::lround(note.velocity * 24), std::lround(note.glide * 16), take};
        auto [found, isNew] = made.try_emplace(key);
        if (isNew) found->second = instrument.tone(note, take + Takes * player);
        all.Add(found->second, Samples(note.at));
    }
    return all;
}

}  // namespace synth
