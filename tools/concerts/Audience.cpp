#include "tools/concerts/Audience.h"

#include "tools/concerts/Stagecraft.h"

namespace tools::concerts {

namespace {

constexpr int LastStickColor = 50;  // number of the last colour that glow sticks can have (LightColors)

// The audience's motion: its number and its length in beats. It is started again and again to stay in time.
struct Swing {
    int motion, beats;
};
const ByName<Swing> Swings{{"hold", {0, 4}},  {"sway", {46, 8}}, {"swing", {9, 4}},  {"waltz", {38, 6}}, {"pump", {3, 4}},   {"high", {22, 4}},
                           {"jump", {24, 4}}, {"wave", {34, 2}}, {"float", {26, 4}}, {"clap", {63, 4}},  {"cheer", {32, 16}}};

// The numbers of the sounds that the event SHOUT_IN plays.
enum Call { ShortCall, LongCall, Clapping };
// Seconds from the event until the call is loud. It begins with the next frame, and gets loud gradually.
constexpr double CallDelay = 0.06;

// Reads the integers after the line's first word, such as "2 1 9".
std::vector<int> NumbersOf(const TextLine& line, const char* what, int most) {
    std::vector<int> numbers{line.Whole(1, what, 0, most)};
    for (size_t i = 2; i < line.words.size(); ++i) numbers.push_back(line.Whole(i, what, 0, most));
    return numbers;
}

}  // namespace

bool Audience::Read(const TextLine& line, Moment at, double end) {
    const std::string& what = line.words[0];
    if (what == "sticks") {
        events_.Add(at, {{"type", "CLIGHT_COLORS"}, {"cl_colors", NumbersOf(line, "a colour of the sticks", LastStickColor)}});
    } else if (what == "special") {
        events_.Add(at, {{"type", "CLIGHT_UO_RATIO"}, {"param", line.Whole(1, "how many sticks burn in the special colour", 0, 100)}});
    } else if (what == "seats") {
        events_.Add(at, {{"type", "CLIGHT_NUM100"}, {"param", line.Whole(1, "how many seats are taken", 0, 100)}});
    } else if (what == "hands") {
        const std::vector<int> shares = NumbersOf(line, "how common it is to hold none, one, up to four sticks", 100);
        if (shares.size() != 5) line.Fail("write how many people hold no, one, two, three and four sticks: \"hands 10 40 30 15 5\"");
        events_.Add(at, {{"type", "CLIGHT_NUM_RATIO"}, {"cl_ratio", shares}});
    } else if (what == "shout") {
        const int calls = line.Whole(1, "how many beats they call", 1, 8);
        for (int i = 0; i < calls; ++i) AddCall({at.bar + i * BeatOf(chart_), at.isOfAppeal}, "SHOUT_IN", i + 1 < calls ? ShortCall : LongCall);
    } else if (what == "applause") {
        AddCall(at, "SHOUT_IN", Clapping);
    } else if (what == "swing") {
        const Swing& swing = FindNamed(Swings, "swing", line.Word(1, "how the audience swings"));
        if (!at.isOfAppeal) swings_.push_back({at.bar, swing.motion, swing.beats});
    } else if (what == "wave") {
        // For each kind of call: how many bars pass until the audience calls again.
        const double bars[] = {chart_.Score().beats % 2 ? 1 : 0.5, 1, 2};
        const int call = line.Whole(1, "which call", 0, int(std::size(bars)) - 1);
        for (; at.bar < end - 0.01; at.bar += bars[call]) AddCall(at, "OTEFURI_IN", call);
    } else {
        return false;
    }
    return true;
}

void Audience::AddCall(Moment at, std::string_view type, int call) {
    at.bar = std::max(0.0, at.bar - CallDelay / chart_.Seconds(1));
    events_.Add(at, {{"type", type}, {"param", call}});
}

void Audience::AddSwings() {
    const double beat = BeatOf(chart_);
    for (size_t i = 0; i < swings_.size(); ++i) {
        const auto [begin, motion, beats] = swings_[i];
        const double end = i + 1 < swings_.size() ? swings_[i + 1].bar : chart_.Score().Bars();
        for (double bar = begin; bar < end - beat / 2; bar += beats * beat) events_.Add({bar}, {{"type", "CLIGHT"}, {"param", motion}});
    }
}

}  // namespace tools::concerts
