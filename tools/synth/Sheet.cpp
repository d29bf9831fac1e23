/*
 * Turns a text of cues into cues and the waves that they play. The lines are first gathered into
 * one CueText per cue, then the scores are rendered in parallel, and at last one pass in the
 * text's order adds waves and cues to the sheet. That order matters: a cue can share the sound
 * only of one that is already in the sheet, and tracks refer to waves by their position. A cue
 * gets its sound from an earlier cue, from a score or from its own lines of notes.
 */
#include "tools/synth/Sheet.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/Strings.h"
#include "tools/shared/Parallel.h"
#include "tools/synth/Effects.h"
#include "tools/synth/Mixdown.h"

namespace tools::synth {

namespace {

// A cue while it is read. `cue` is what ends up in the sheet; the other fields serve to make its
// sound and its switch cues.
struct CueText {
    TextLine line;
    std::vector<TextLine> notes;
    Cue cue;
    std::string score;     // its file; empty: the cue has notes
    std::string like;      // the earlier cue whose sound this one shares
    bool repeats = false;  // the whole sound repeats for ever
    MixOptions mix{.loud = -18};
    float room = 0, peak = -3;
    float softer = 0;  // decibels by which the cue is played softer than its sound is
    float fade = 0;    // seconds in which the end fades
    float loop = 0;    // above 0: the sound is a loop of this many seconds
    bool isMono = false;
    std::string switches;  // the first part of the names of its switch cues
    std::vector<std::string> sections;
};

constexpr int LongestSound = 600;  // seconds; longer ones are mistakes, and could fill the memory

void ReadCue(const TextLine& line, CueText& text) {
    // A score's file is named relative to the folder of the cue text, so the result doesn't depend
    // on where the tool is started.
    const auto setScore = [&](const std::string& file) {
        text.score = std::filesystem::absolute(std::filesystem::path(line.file).parent_path() / file).lexically_normal();
    };
    text.line = line;
    text.cue.name = line.Word(1, "the cue's name");
    ReadOptions(line, 2,
                {{"score", setScore},
                 {"like", &text.like},
                 {"repeat", &text.repeats},
                 {"loud", &text.mix.loud},
                 {"softer", &text.softer},
                 {"peak", &text.peak},
                 {"room", &text.room},
                 {"fade", &text.fade},
                 {"loop", &text.loop},
                 {"mono", &text.isMono},
                 {"from", &text.mix.from},
                 {"to", &text.mix.to},
                 {"without", &text.mix.without},
                 {"category", &text.cue.categories},
                 {"switches", &text.switches},
                 {"sections", &text.sections}});
    text.cue.volume = Db(-text.softer);
    if (text.loop > LongestSound) line.Fail("the loop is too long");
    // Loop() takes positions modulo the length in samples, so a loop that rounds down to no sample
    // would divide by zero.
    if (text.loop != 0 && Samples(text.loop) < 1) line.Fail("the loop is too short");
}

// Lines "category" and "bus" change `usual`, which each "cue" line copies. They therefore affect
// the cues below them, not those above. Indented lines are kept as notes of the latest cue and are
// parsed later, when it is played.
std::vector<CueText> ReadCues(const std::string& path) {
    std::vector<CueText> texts;
    Cue usual;  // what later cues have in common
    for (const TextLine& line : ReadLines(path)) {
        const std::string& word = line.words[0];
        if (line.isIndented) {
            if (texts.empty()) line.Fail("a line \"cue\" must come before this");
            texts.back().notes.push_back(line);
        } else if (word == "category") {
            usual.categories = Strings::Split(line.Word(1, "the category"), ",");
        } else if (word == "bus") {
            usual.bus = int(line.Number(1, "the bus"));
        } else if (word == "cue") {
            texts.push_back({.cue = usual});
            ReadCue(line, texts.back());
            // The new cue is already in the list and counts itself, so a count of 1 means that its
            // name is unique.
            const auto isSame = [&](const CueText& text) { return text.cue.name == texts.back().cue.name; };
            if (std::ranges::count_if(texts, isSame) > 1) line.Fail("there are two cues \"" + texts.back().cue.name + "\"");
        } else {
            line.Fail("\"" + word + "\" is unknown here");
        }
    }
    return texts;
}

// A line of notes: INSTRUMENT SECONDS PITCH LENGTH VELOCITY, and options.
void AddNote(Stereo& sound, const TextLine& line) {
    const Instrument* instrument = FindInstrument(line.words[0]);
    if (!instrument) line.Fail("there is no instrument \"" + line.words[0] + "\"");
    Note note{line.Number(1, "the time", 0), line.Number(3, "the length", 0), 0, float(line.Number(4, "the velocity")), {}};
    // Checked before anything is computed, since the sound's memory grows with the time at which
    // the note ends.
    if (note.at + note.length > LongestSound) line.Fail("the note ends after more than " + std::to_string(LongestSound) + " seconds");
    float pan = 0;
    if (line.words[0] == "drums") note.word = line.Word(2, "the drum");
    else note.pitch = ParsePitch(line, line.Word(2, "the pitch"));
    ReadOptions(line, 5, {{"word", &note.word}, {"glide", &note.glide}, {"pan", &pan}});
    // This waits until the options are read, because the option "word" can replace the drum that
    // the line names.
    if (line.words[0] == "drums" && !IsDrum(note.word)) line.Fail("there is no drum \"" + note.word + "\"");
    // The note keeps its own start time, so its sound is added at position 0 and notes may come in
    // any order.
    sound.Add(Perform(*instrument, {note}), 0, Balance(pan));
}

// Cuts the sound to a loop. What is beyond the loop's end is added to its beginning, as is the reverberation of an earlier round.
void Loop(Stereo& sound, size_t length, float room) {
    // With a length of 1000, sample 2300 is added to sample 300. Every target lies before the
    // loop's end and every source behind it, so no sample is read after it was changed.
    for (std::vector<float>* side : {&sound.left, &sound.right})
        for (size_t i = length; i < side->size(); ++i) (*side)[i % length] += (*side)[i];
    sound.Resize(length);
    if (room <= 0) return;
    // The room is computed over two rounds and taken from the second, which already contains what
    // still sounds from the first. A single round would begin without that and the seam would be
    // heard.
    Stereo twice = sound, heard;
    twice.Add(sound, int64_t(length));
    effects::Reverberate(twice, 1.2f, 0.5f, heard);
    // The room's sound varies over time, so its ends don't fit each other by themselves.
    effects::Crossfade(heard, int64_t(length), int64_t(2 * length));
    for (size_t i = 0; i < length; ++i) {
        sound.Set(i, sound.At(i) + heard.At(length + i) * room);
    }
}

// The loudness is measured after the room is added, so that the reverberation counts too. For a
// sound that measures -24 and a wanted -18, the limiter gets a gain of 6 decibels.
Stereo PlayNotes(const CueText& text) {
    Stereo sound;
    for (const TextLine& line : text.notes) AddNote(sound, line);
    if (sound.Size() == 0) text.line.Fail("the cue is silent");
    if (text.loop > 0) {
        // A loop adds its room by itself, since the reverberation has to run on across the seam.
        Loop(sound, Samples(text.loop), text.room);
    } else if (text.room > 0) {
        effects::Reverberate(sound, 1.2f, 0.6f, sound, text.room);
    }
    effects::Limit(sound, Db(text.mix.loud - effects::Loudness(sound)), text.peak);
    // Trimming or fading a loop would change its length or its end, and the seam would no longer
    // fit.
    if (text.loop <= 0) {
        effects::Trim(sound);
        // Even without a wanted fade the end fades briefly, lest it clicks: for a tenth of the
        // length, at most 0.03 seconds. A sound of 0.1 seconds fades for 0.01.
        effects::FadeEnd(sound, std::max<double>(text.fade, std::min(0.03, sound.Size() * 0.1 / Rate)));
    }
    // The mean of both sides is never beyond the louder one, so this can't break the limit set
    // above.
    if (text.isMono)
        for (size_t i = 0; i < sound.Size(); ++i) sound.left[i] = sound.right[i] = (sound.left[i] + sound.right[i]) * 0.5f;
    return sound;
}

// Short sounds aren't compressed. One that is nearly the same on both sides is then stored as mono.
int AddWave(Sheet& sheet, const Stereo& sound, bool isLong) {
    CueSheetFile::NewWave wave{.compressed = isLong};
    double middle = 0, side = 0;
    for (size_t i = 0; !isLong && i < sound.Size(); ++i) {
        const float sum = sound.left[i] + sound.right[i], difference = sound.left[i] - sound.right[i];
        middle += sum * sum;
        side += difference * difference;
    }
    // Compares the energy of the difference with that of the sum. Samples 1 and 0.8 give 0.04
    // against 3.24 * 0.03 = 0.097, thus mono; 1 and 0.5 give 0.25 against 0.068, thus stereo.
    // Complete silence stays stereo, as 0 isn't below 0.
    wave.channels = !isLong && side < middle * 0.03 ? 1 : 2;
    wave.samples.reserve(sound.Size() * wave.channels);
    for (size_t i = 0; i < sound.Size(); ++i) {
        if (wave.channels == 1) wave.samples.push_back((sound.left[i] + sound.right[i]) * 0.5f);
        else wave.samples.insert(wave.samples.end(), {sound.left[i], sound.right[i]});
    }
    sheet.waves.push_back(std::move(wave));
    return int(sheet.waves.size()) - 1;
}

// Renders the cue's notes into a single wave. The loop's end must be noted before the sound is
// lengthened below.
void AddNotes(Sheet& sheet, CueText& text) {
    Stereo sound = PlayNotes(text);
    constexpr size_t Long = 8 * Rate, Edge = Rate / 10;
    const bool isLong = sound.Size() > Long;
    if (text.loop > 0) text.cue.loopEnd = int64_t(sound.Size());
    if (text.loop > 0 && isLong) {
        // Compression changes both ends of a sound, so the loop points are moved inwards.
        text.cue.loopBegin += Edge;
        text.cue.loopEnd += Edge;
        // The loop's beginning is repeated behind its end. A loop of 10 seconds is stored as 10.2
        // and repeats from 0.1 to 10.1, with 0.1 seconds to spare on both sides. The copy is
        // needed because `sound` grows while it is added to.
        const Stereo once = sound;
        sound.Add(once, int64_t(once.Size()));
        sound.Resize(once.Size() + 2 * Edge);
    }
    text.cue.tracks.push_back({.wave = AddWave(sheet, sound, isLong)});
}

// Each layer becomes a track with a wave of its own. Layers of a loop keep their full length,
// since all of them share the cue's loop points.
void AddScore(Sheet& sheet, CueText& text, Mixdown mixdown) {
    text.cue.loopBegin = mixdown.loopBegin;
    text.cue.loopEnd = mixdown.loopEnd;
    for (Mixdown::Layer& layer : mixdown.layers) {
        if (!text.cue.Loops()) {
            effects::Trim(layer.sound);
            effects::FadeEnd(layer.sound, std::max<double>(0.2, text.fade));
        }
        if (layer.sound.Size() == 0) text.line.Fail("the score is silent");
        text.cue.tracks.push_back({.wave = AddWave(sheet, layer.sound, true), .in = layer.in});
    }
}

Mixdown PlayScore(const CueText& text) {
    const Score score(text.score);
    // A misspelt part would otherwise be left out silently and still be heard in the mix.
    for (const std::string& name : text.mix.without)
        if (!std::ranges::count(score.parts, name, &Score::Part::name)) text.line.Fail(NoSuch("part", name, score.parts, &Score::Part::name));
    return Play(score, text.mix);
}

// The longest track's length in samples per channel: 200 stored values in stereo are 100. A cue
// without tracks has length 0.
int64_t LengthOf(const Sheet& sheet, const Cue& cue) {
    int64_t length = 0;
    for (const CueTrack& track : cue.tracks)
        length = std::max(length, int64_t(sheet.waves[track.wave].samples.size()) / sheet.waves[track.wave].channels);
    return length;
}

}  // namespace

Sheet::Sheet(const std::string& path) {
    std::vector<CueText> texts = ReadCues(path);
    std::vector<Mixdown> mixdowns(texts.size());
    // Each call writes its own element of `mixdowns`, so no lock is needed. The sheet itself is
    // filled afterwards, by one thread.
    InParallel(texts.size(), 2, [&](size_t i) {  // more scores at once would need too much memory
        if (!texts[i].score.empty()) texts[i].line.Run([&] { mixdowns[i] = PlayScore(texts[i]); });
    });
    for (size_t i = 0; i < texts.size(); ++i) {
        CueText& text = texts[i];
        if (!text.like.empty()) {
            const auto earlier = std::ranges::find(cues, text.like, &Cue::name);
            if (earlier == cues.end()) text.line.Fail(NoSuch("earlier cue", text.like, cues, &Cue::name));
            // Only the tracks are shared, so no wave is stored twice. Volume, categories and loop
            // points stay those of the present cue.
            text.cue.tracks = earlier->tracks;
        } else if (!text.score.empty()) {
            AddScore(*this, text, std::move(mixdowns[i]));
        } else {
            AddNotes(*this, text);
        }
        if (text.repeats) text.cue.loopEnd = LengthOf(*this, text.cue);
        cues.push_back(text.cue);
        // These cues have no tracks; they name the section to switch to. With switches "go_" and a
        // section "b" the cue is "go_b".
        for (const std::string& section : text.sections)
            cues.push_back({.name = text.switches + section, .categories = text.cue.categories, .switchTo = section, .fadeMs = 1000});
    }
    // Ids are positions in the list, which are settled only now that the switch cues stand between
    // the others.
    for (size_t i = 0; i < cues.size(); ++i) cues[i].id = int(i);
}

}  // namespace tools::synth
