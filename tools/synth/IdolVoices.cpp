/*
 * Builds cue sheets of synthesized voices from a text that lists calls, note by note, and patterns
 * for sheets. ReadSpeech, ReadTexts and ReadIdols parse the inputs. WriteIdolVoices then renders
 * the calls in each idol's voice, lets WriteOwnSheets fill the patterns that end in a placeholder,
 * and gives the others to WriteSharedSheet. Both use Talker to choose the sound of a cue. The
 * calls must be rendered first, because Talker only looks them up in the idol, and a shared sheet
 * needs those of several idols.
 */
#include <algorithm>
#include <map>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "sound/IdolCodes.h"
#include "tools/shared/Lines.h"
#include "tools/shared/Parallel.h"
#include "tools/shared/ReadText.h"
#include "tools/synth/Speech.h"
#include "tools/synth/Voices.h"
#include "wire/CardNames.h"

namespace tools::synth {

namespace {

struct SheetText {
    TextLine line;
    std::string name, cueName;                              // with placeholders such as {idol}
    std::vector<std::pair<std::string, std::string>> cues;  // each cue's label, and the name of its call
    bool isWritten = false;                                 // the sheet also has a cue for each written text whose name begins with the sheet's name

    // The label is inserted before {idol} is replaced, so a label may contain {idol} itself. With
    // the pattern "{sheet}_{label}", sheet "a" and label "b" give "a_b".
    std::string CueName(const std::string& sheet, const std::string& label, const std::string& idol) const {
        return Strings::Replace(Strings::Replace(Strings::Replace(cueName, "{sheet}", sheet), "{label}", label), "{idol}", idol);
    }
};

struct SpeechText {
    std::map<std::string, Notes> calls;  // by name
    std::vector<SheetText> sheets;
};

// Indented lines belong to the latest "sheet" line. A call must be defined above the cues that use
// it, since its name is checked at once; later code can therefore look it up with `at`.
SpeechText ReadSpeech(const std::string& file) {
    SpeechText speech;
    for (const TextLine& line : ReadLines(file)) {
        const std::string& what = line.words[0];
        if (line.isIndented) {
            if (speech.sheets.empty()) line.Fail("a line \"sheet\" must come first");
            SheetText& sheet = speech.sheets.back();
            if (what == "written") sheet.isWritten = true;
            else if (!speech.calls.contains(what)) line.Fail(NoSuch("line", what, speech.calls));
            else
                for (size_t i = 1; i < line.words.size(); ++i) sheet.cues.emplace_back(line.words[i], what);
        } else if (what == "sheet") {
            speech.sheets.push_back({line, line.Word(1, "the sheet's name"), line.Word(2, "the cues' names"), {}});
        } else if (what == "line") {
            Notes& notes = speech.calls[line.Word(1, "the line's name")];
            // Syllables come in threes: text, pitch relative to 64, and length. Each sounds for 92
            // % of its length, which leaves a short gap. With lengths 0.5 and 0.3, the notes begin
            // at 0.1 and 0.6 seconds and last 0.46 and 0.276.
            double at = 0.1;
            for (size_t i = 2; i < line.words.size(); i += 3) {
                const double length = line.Number(i + 2, "the length", 0);
                if (length > 10) line.Fail("a syllable can't last more than 10 seconds");
                notes.push_back({at, length * 0.92, 64 + float(line.Number(i + 1, "the pitch")), 0.85f, line.words[i]});
                at += length;
            }
        } else line.Fail("\"" + what + "\" is unknown here");
    }
    return speech;
}

using Texts = std::map<std::string, std::string>;  // by the cue's name

// Only the first " = " of a line splits it, so the text may contain another. Lines without one are
// skipped, and a later entry replaces an earlier one of the same name.
Texts ReadTexts(const std::vector<std::string>& files) {
    Texts texts;
    for (const std::string& file : files)
        for (const std::string& line : Strings::Split(ReadText(file), "\n"))
            if (const size_t split = line.find(" = "); split != line.npos)
                texts[line.substr(0, split)] = Strings::Replace(line.substr(split + 3), "{$P$}", "producer");
    return texts;
}

struct Idol {
    Speaker speaker;
    bool isNavigator;
    std::vector<std::string> cards{};                      // file names
    std::map<std::string, CueSheetFile::NewWave> calls{};  // by name
};
constexpr char SSR = '4';  // the last character of a card's file name is its rarity

size_t IndexOf(const std::vector<Idol>& idols, std::string_view code) {
    for (size_t i = 0; i < idols.size(); ++i)
        if (idols[i].speaker.code == code) return i;
    throw std::runtime_error("voices.txt has no voice for " + std::string(code));
}

// The order of the idols is that of the voices, and the list only adds cards to them. An idol in
// the list without a voice is an error; a voice that isn't in the list just has no cards.
std::vector<Idol> ReadIdols(const std::string& voices, const std::string& list) {
    std::vector<Idol> idols;
    for (const Speaker& speaker : ReadVoices(voices)) idols.push_back({speaker, speaker.code == Ovra::NaviIdolCode});
    for (const JsonValue& idol : ReadJson(list)["idol_list"]) {
        std::vector<std::string>& cards = idols[IndexOf(idols, idol["resource_id"].Text())].cards;
        for (const JsonValue& rarity : idol["cards"])
            cards.push_back(Ovra::Connection::CardResourceId(idol["resource_id"].Text(), cards.size(), rarity.Text()));
    }
    return idols;
}

// Adds cues in one idol's voice: she babbles or sings the cue's text; a cue without a text plays a call. There are thousands of texts,
// so babbled ones of similar length with the same last character share a sound. It lasts at least as long as the text takes to read.
class Talker {
public:
    Talker(const Idol& idol, const Texts& texts) : idol_(idol), texts_(texts) {}

    void Add(VoiceSheet& sheet, const std::string& cue, const std::string& call = {}) {
        const std::string& code = idol_.speaker.code;
        const auto text = texts_.find(cue);
        // Cues found through their written text pass no call, which is fine because they never get
        // here. Otherwise `at` throws if the call is unknown.
        if (text == texts_.end()) return sheet.Add(cue, call + code, idol_.calls.at(call));
        constexpr size_t Step = 4;
        const Notes notes = Babble(text->second, idol_.speaker.lilt);
        // Rounds up to a multiple of 4: 5 to 8 notes give 8, 9 give 12.
        const size_t syllables = (notes.size() + Step - 1) / Step * Step;
        const bool isSung = text->second.find(SungMark) != std::string::npos;
        // A sung text is its own key, so only the same text shares its sound. A babbled one of 6
        // notes that ends in "!" has the key "8!".
        const std::string line = isSung ? text->second : Format("{0}{1}", syllables, text->second.back());
        const auto [said, isNew] = said_.try_emplace(line);
        if (isNew) said->second = Record(notes, syllables);
        sheet.Add(cue, line + code, said->second);
    }

private:
    CueSheetFile::NewWave Record(const Notes& notes, size_t syllables) const {
        constexpr double SecondsPerSyllable = 0.17, Pause = 0.3;
        Speaker slower = idol_.speaker;
        slower.syllableLength *= 1.2f;
        CueSheetFile::NewWave wave = Say(notes, slower);
        // The rounded count makes the sound long enough for every text that shares it, whichever
        // was recorded first. For 8 syllables that is 8 * 0.17 + 0.3 = 1.66 seconds, or 79680
        // samples. A longer sound is never cut.
        wave.samples.resize(std::max(wave.samples.size(), size_t((double(syllables) * SecondsPerSyllable + Pause) * Rate)));
        wave.Pack();
        return wave;
    }

    const Idol& idol_;
    const Texts& texts_;
    std::map<std::string, CueSheetFile::NewWave> said_;
};

// The sheets that she has for herself, and those of her cards.
void WriteOwnSheets(const Idol& idol, const std::vector<SheetText>& sheets, const Texts& texts, const std::string& bundles) {
    // One talker serves all her sheets, so that they share the babbled sounds too.
    Talker talker(idol, texts);
    const auto write = [&](const SheetText& text, std::string_view placeholder, const std::string& with) {
        if (!text.name.ends_with(placeholder)) return;
        const std::string name = Strings::Replace(text.name, placeholder, with);
        VoiceSheet sheet;
        for (const auto& [label, call] : text.cues) talker.Add(sheet, text.CueName(name, label, idol.speaker.code), call);
        // The map is sorted, so the names with this prefix are neighbours and the loop can stop at
        // the first other one.
        for (auto cue = texts.lower_bound(name + "_"); text.isWritten && cue != texts.end() && cue->first.starts_with(name + "_"); ++cue)
            talker.Add(sheet, cue->first);
        sheet.Write(bundles, name);
    };
    for (const SheetText& text : sheets) {
        write(text, idol.isNavigator ? "{navi}" : "{idol}", idol.speaker.code);
        // A card fills either the {ssr} or the {card} patterns, never both.
        for (const std::string& card : idol.cards) write(text, card.ends_with(SSR) ? "{ssr}" : "{card}", card);
    }
}

// A sheet that all idols share. Each cue is spoken by one of them or the navigator; or, if its name has an {idol}, by each, and by several together.
void WriteSharedSheet(const std::vector<Idol>& idols, const SheetText& text, const SpeechText& speech, const Texts& texts,
                      const std::string& bundles) {
    VoiceSheet sheet;
    for (const auto& [label, call] : text.cues) {
        if (text.cueName.find("{idol}") == std::string::npos) {
            // "hello@abc" is the cue "hello" in the voice of abc. Without an @ the whole label is
            // used, and the navigator speaks.
            const size_t at = label.find('@');
            const std::string_view code = at == label.npos ? Ovra::NaviIdolCode : std::string_view(label).substr(at + 1);
            Talker(idols[IndexOf(idols, code)], texts).Add(sheet, text.CueName(text.name, label.substr(0, at), ""), call);
            continue;
        }
        std::vector<Speaker> some;
        for (size_t i = 0; i < idols.size(); ++i) {
            if (idols[i].isNavigator) continue;
            Talker(idols[i], texts).Add(sheet, text.CueName(text.name, label, idols[i].speaker.code), call);
            // Every eighth place in the list of voices joins the group, unless the navigator has
            // it.
            if (i % 8 == 0) some.push_back(idols[i].speaker);
        }
        sheet.Add(text.CueName(text.name, label, "all"), call, SayTogether(speech.calls.at(call), some));
    }
    sheet.Write(bundles, text.name);
}

}  // namespace

void WriteIdolVoices(const std::string& text, const std::string& voices, const std::string& list, const std::string& bundles,
                     const std::vector<std::string>& written) {
    const SpeechText speech = ReadSpeech(text);
    const Texts texts = ReadTexts(written);
    std::vector<Idol> idols = ReadIdols(voices, list);
    // Each task changes only its own idol and reads the rest, so the tasks need no lock.
    InParallel(idols.size(), 4, [&](size_t i) {
        for (const auto& [name, notes] : speech.calls) {
            idols[i].calls[name] = Say(notes, idols[i].speaker);
            idols[i].calls[name].Pack();
        }
        WriteOwnSheets(idols[i], speech.sheets, texts, bundles);
    });
    // Names that end in a placeholder were already handled for each idol above.
    for (const SheetText& sheet : speech.sheets)
        if (!sheet.name.ends_with("}")) sheet.line.Run([&] { WriteSharedSheet(idols, sheet, speech, texts, bundles); });
}

}  // namespace tools::synth
