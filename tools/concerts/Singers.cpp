#include "tools/concerts/Singers.h"

#include <algorithm>

namespace tools::concerts {

namespace {

constexpr double ShortestRest = 0.09;  // seconds; in shorter pauses between syllables, the mouth stays open
constexpr double MouthLead = 0.1;      // seconds by which lips begin to move before the sound: half of the time that their change takes
constexpr double SilentGlance = 0.5;   // seconds that a dancer who doesn't sing can be shown alone while others sing
constexpr std::string_view ClosedLips = "＿";

}  // namespace

std::string_view KanaOf(std::string_view syllable) {
    struct Row {
        std::string_view begins;
        std::array<std::string_view, 5> kana;  // a i u e o
    };
    // In `rows`, the first match counts, so "ny" comes before "n". Sounds that move the lips alike share their kana: "ga" has that of "ka".
    static constexpr std::array<std::string_view, 5> a{"ア", "イ", "ウ", "エ", "オ"}, k{"カ", "キ", "ク", "ケ", "コ"},
        s{"サ", "シ", "ス", "セ", "ソ"}, t{"タ", "チ", "ツ", "テ", "ト"}, n{"ナ", "ニ", "ヌ", "ネ", "ノ"}, h{"ハ", "ヒ", "フ", "ヘ", "ホ"},
        m{"マ", "ミ", "ム", "メ", "モ"}, y{"ヤ", "イ", "ユ", "エ", "ヨ"}, r{"ラ", "リ", "ル", "レ", "ロ"}, w{"ワ", "イ", "ウ", "エ", "ヲ"};
    static constexpr Row rows[] = {{"cch", t}, {"ts", t}, {"ch", t}, {"sh", s}, {"k", k}, {"g", k}, {"s", s}, {"z", s}, {"j", s}, {"t", t}, {"d", t},
                                   {"ny", y},  {"n", n},  {"h", h},  {"f", h},  {"b", h}, {"p", h}, {"m", m}, {"y", y}, {"r", r}, {"w", w}, {"", a}};
    constexpr std::string_view vowels = "aiueo";
    const size_t last = syllable.find_last_of(vowels);
    if (last == syllable.npos) return "ン";
    const size_t vowel = vowels.find(syllable[last]);
    for (const Row& row : rows)
        if (syllable.starts_with(row.begins)) return row.kana[vowel];
    return a[vowel];
}

// Reads "sing all", "sing nobody", "sing 1 3".
bool Singers::Read(const TextLine& line, Moment at) {
    if (line.words[0] != "sing") return false;
    Change next{at.bar, {}};
    const std::string& who = line.Word(1, "who sings");
    if (who == "all" || who == "nobody") {
        line.MustEnd(2);
        next.sings.fill(who == "all");
    } else
        for (size_t i = 1; i < line.words.size(); ++i) next.sings[size_t(DancerAt(line, i, "who sings"))] = true;
    JsonList sings;
    for (const bool one : next.sings) sings.Add(one);
    // In spite of its name, "mute" is true for those who sing.
    events_.Add(at, {{"type", "SONG_SWITCH"}, {"track", SingerTrack}, {"mute", sings}});
    changes_.push_back(next);
    return true;
}

// The latest change of singers at or before `bar`; null if there is none.
const Singers::Change* Singers::At(double bar) const {
    constexpr double rounding = 0.001;  // the time of a note, in bars, can be a little before the change that it belongs to
    const Change* last = nullptr;
    for (const Change& one : changes_)
        if (one.bar <= bar + rounding && (!last || one.bar >= last->bar)) last = &one;
    return last;
}

void Singers::AddLips() {
    const auto add = [&](double time, std::string_view kana) {
        // Dancers who aren't singing yet ignore lip events, so the first event for new singers mustn't come before the change of singers.
        const Change* last = At(time / chart_.Seconds(1));
        const double bar = std::max((time - MouthLead) / chart_.Seconds(1), last ? last->bar : 0);
        events_.Add({bar}, {{"type", "LIP_CHANGE"}, {"str", kana}});
    };
    for (const synth::Score::Part& part : chart_.Score().parts) {
        if (part.name != "voice") continue;
        for (size_t i = 0; i < part.notes.size(); ++i) {
            const synth::Note& note = part.notes[i];
            if (note.word.empty()) continue;
            add(note.at, KanaOf(note.word));
            const double end = note.at + note.length;
            if (i + 1 == part.notes.size() || part.notes[i + 1].at - end > ShortestRest) add(end, ClosedLips);
        }
    }
}

// How long others sing in this cut, while none of the dancers whom it shows does.
double Singers::SilentSeconds(const Cut& cut) const {
    const double begin = chart_.Seconds(cut.begin.bar), end = chart_.Seconds(cut.End().bar);
    double silent = 0;
    for (const synth::Score::Part& part : chart_.Score().parts)
        for (const synth::Note& note : part.notes) {
            const double heard = std::min(end, note.at + note.length) - std::max(begin, note.at);  // in this cut
            if (part.name != "voice" || note.word.empty() || heard <= 0) continue;
            const Change* singers = At(note.at / chart_.Seconds(1));
            if (singers && std::ranges::none_of(cut.shown, [&](int dancer) { return singers->sings[size_t(dancer)]; })) silent += heard;
        }
    return silent;
}

// While a voice is heard, one of the dancers in a shot of one, two or three must sing, except for a short moment.
void Singers::Check(const std::vector<Cut>& cuts) const {
    for (const Cut& cut : cuts)
        if (!cut.shown.empty() && SilentSeconds(cut) > SilentGlance)
            cut.line.Fail("dancer " + std::to_string(cut.shown[0] + 1) + " is shown with her mouth closed while others sing");
}

}  // namespace tools::concerts
