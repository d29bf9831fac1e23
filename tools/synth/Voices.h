// Cue sheets of voices, written as bundles. `voices` is the text that defines each idol's voice: content/sound/voices.txt.
#pragma once
#include <string>
#include <vector>

namespace tools::synth {

// What idols say outside of stories and songs: short calls, which have the same words for all idols, and written lines. `text` lists the sheets
// and calls (content/sound/speech.txt). A cue whose name is in the files `written` speaks the line there; others are calls.
void WriteIdolVoices(const std::string& text, const std::string& voices, const std::string& idols, const std::string& bundles,
                     const std::vector<std::string>& written);

struct SpokenLine {
    std::string cue, speaker, text;
};
// The cue sheet `name` and a bundle for the movements of the lips.
void WriteStoryVoices(const std::string& name, const std::string& voices, const std::string& bundles, const std::vector<SpokenLine>& lines);

// A score's part "voice" as each idol sings it. All recordings start together with the song.
void WriteSongVoices(const std::string& score, const std::string& voices, const std::string& bundles);

}  // namespace tools::synth
