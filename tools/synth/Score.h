// Reads a piece of music from text, and gives its notes with their times. content/sound/README.md tells how to write one.
#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "tools/shared/Lines.h"
#include "tools/synth/Instruments.h"

namespace tools::synth {

// "c4" is 60; a number is the pitch itself.
float ParsePitch(const TextLine& line, const std::string& text);

struct Score {
    struct Part {
        std::string name;
        const Instrument* instrument = nullptr;
        bool isDrums = false, isBass = false;
        float at = 60;     // the pitch around which it plays; in a tune, the note "1" is the tonic at or above this pitch
        float loud = -24;  // dB, as perceived
        float pan = 0, room = 0.2f, echo = 0, swirl = 0, drive = 0, even = 0, tremolo = 0, bright = 0;
        float lowCut = 0, highCut = 0;
        float swing = 0, strum = 0;       // seconds
        std::vector<std::string> layers;  // the part is heard while the latest switch cue's switchTo is one of these; empty: always
        Notes notes;
    };
    struct Section {
        std::string name;
        double begin = 0, end = 0;  // seconds
        int firstBar = 0, bars = 0;
    };

    explicit Score(const std::string& path);

    double tempo = 120;
    int beats = 4;         // in a bar
    std::string loopFrom;  // the section from which the music repeats for ever; empty: the music ends
    float roomSeconds = 1.9f, roomBright = 0.5f;
    double echoBeats = 0.75;
    std::vector<Part> parts;
    std::vector<Section> sections;
    double BarSeconds() const { return 60 / tempo * beats; }
    double End() const { return sections.empty() ? 0 : sections.back().end; }
    int Bars() const { return sections.empty() ? 0 : sections.back().firstBar + sections.back().bars; }
    const Section* Find(const std::string& name) const;  // null if there is none

    // For each section of the score, its part of another text; null if there is none. "chorus+1" has a part of its own or that of "chorus".
    template <class Text>
    std::vector<const Text*> Match(const std::map<std::string, Text>& texts) const {
        std::vector<const Text*> matched;
        for (const Section& section : sections) {
            auto found = texts.find(section.name);
            if (found == texts.end()) found = texts.find(section.name.substr(0, section.name.find_first_of("+-")));
            matched.push_back(found == texts.end() ? nullptr : &found->second);
        }
        for (const auto& [name, text] : texts)
            if (!std::ranges::count(matched, &text)) text.head.Fail("the score has no section \"" + name + "\"");
        return matched;
    }
};

}  // namespace tools::synth
