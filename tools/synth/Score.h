// Reads a piece of music from text, and gives its notes with their times. content/sound/README.md tells how to write one.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "tools/shared/Lines.h"
#include "tools/synth/Instruments.h"

namespace tools::synth {

using tools::TextLine;

// "c4" is 60; a number is the pitch itself.
float ParsePitch(const TextLine& line, const std::string& text);

class Score {
public:
    struct Player {
        std::string name;
        const Instrument* instrument = nullptr;
        bool isDrums = false, isBass = false;
        float at = 60;        // the pitch around which it plays; in a tune, the note "1" is the tonic at or above this pitch
        float loud = -24;     // dB, as perceived
        float pan = 0, room = 0.2f, echo = 0, swirl = 0, drive = 0, even = 0, tremolo = 0, bright = 0;
        float lowCut = 0, highCut = 0;
        float swing = 0, strum = 0;  // seconds
        std::vector<std::string> layers;  // the part is heard while the latest switch cue's switchTo is one of these; empty: always
        Notes notes;
    };
    struct Section {
        std::string name;
        double begin = 0, end = 0;  // seconds
        int bars = 0;
    };

    explicit Score(const std::string& path);

    double tempo = 120;
    int beats = 4;             // in a bar
    std::string loopFrom;      // the section from which the music repeats for ever; empty: the music ends
    float roomSeconds = 1.9f, roomBright = 0.5f;
    double echoBeats = 0.75;
    std::vector<Player> players;
    std::vector<Section> sections;
    double End() const { return sections.empty() ? 0 : sections.back().end; }
    const Section* Find(const std::string& name) const;
    std::vector<std::string> files;  // the files from which the score was read

private:
    struct Chord {
        int root = 0, bass = 0;
        std::vector<int> tones;  // semitones above the root
    };
    using Bar = std::vector<std::string>;  // tokens, which share the bar's time evenly
    struct Pattern {
        std::vector<Bar> bars;
        std::vector<std::string> words;                 // the sung syllables, one for each note
        std::map<std::string, std::vector<Bar>> drums;  // what each drum plays; empty for other instruments
        bool isTune = false;
    };
    struct Use {  // what a player plays in one bar of a section
        const Pattern* pattern;
        int bar;
        float level;
        int shift = 0;  // steps of the key's scale by which a tune is moved to make it a second voice
    };
    struct Written {  // a section as written in the text
        TextLine head;
        std::vector<std::vector<Chord>> chords;  // the chords of each bar
        int followingBass = 0;                   // the next section's first bass tone, relative to this section's transposition
        std::vector<TextLine> plays;
    };

    void Read(const std::string& path);
    void ReadPattern(const std::vector<TextLine>& lines, size_t& at);
    void ReadSection(const std::vector<TextLine>& lines, size_t& at);
    void ReadPlayer(const TextLine& line);
    void Play(const Written& section, int transpose, double begin);
    void PlayBar(Player& player, const Use& use, const Written& section, int bar, int transpose, double begin, const TextLine& line);
    void PlayTune(Player& player, const Use& use, const std::vector<Chord>& chords, int transpose, double begin, size_t& word, const TextLine& line);
    static int Fifth(const Chord& chord);
    static float Blended(float second, float tune, const Chord& chord, int transpose);
    void AddNote(Player& player, double begin, int step, int steps, int length, float pitch, float velocity, std::string word = {});
    Chord ParseChord(const TextLine& line, const std::string& text) const;
    std::vector<float> Voicing(const Player& player, const Chord& chord, int transpose) const;
    double BarSeconds() const { return 60 / tempo * beats; }

    int key_ = 0;
    int transpose_ = 0;
    std::vector<std::string> form_;
    TextLine formLine_;
    bool isMinor_ = false;
    std::map<std::string, Pattern> patterns_;
    std::map<std::string, Written> written_;
};

}  // namespace tools::synth
