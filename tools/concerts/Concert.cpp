#include "tools/concerts/Concert.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"

namespace tools::concerts {

namespace {

constexpr double Behind = 0.01;        // bars from the appeal's end until the song's own light and effects are set again
constexpr double PaperFalls = 6.5;     // seconds until a cannon's paper has fallen
constexpr double AroundNote = 0.6;     // no `follow` shot is allowed within this many seconds of an appeal, which may start early or late
constexpr int LastStickColor = 50;     // number of the last colour that glow sticks can have (LightColors)

// The audience's motion: its number and its length in beats. It is started again and again to stay in time.
struct Swing {
    int motion, beats;
};
const std::map<std::string, Swing> Swings{{"hold", {0, 4}}, {"sway", {46, 8}}, {"swing", {9, 4}}, {"waltz", {38, 6}}, {"pump", {3, 4}}, {"high", {22, 4}},
                                          {"jump", {24, 4}}, {"wave", {34, 2}}, {"float", {26, 4}}, {"clap", {63, 4}}, {"cheer", {32, 16}}};
const std::map<std::string, std::string> Effects{
    {"paper", "EFF_PFALL"}, {"bubbles", "EFF_SAVON"}, {"sparks", "EFF_LAZER"}, {"cannon", "EFF_CANON"}, {"jets", "EFF_BRUST"}};

// Reads integers, such as "2 1 9", from the word with this index to the end of the line.
std::vector<int> List(const TextLine& line, size_t word, const char* what, int most) {
    std::vector<int> numbers{line.Whole(word, what, 0, most)};
    while (++word < line.words.size()) numbers.push_back(line.Whole(word, what, 0, most));
    return numbers;
}
bool IsOn(const TextLine& line, size_t word) {
    const std::string& state = line.Word(word, "on or off");
    if (state != "on" && state != "off") line.Fail("\"" + state + "\" is neither on nor off");
    return state == "on";
}

}  // namespace

std::string Short(double number) { return Numbers::ToText(Rounded(number, 1000.0)); }

Concert::Concert(const std::string& path, const charts::Chart& chart, const Stagecraft& craft) : chart_(chart), craft_(craft) {
    std::map<std::string, Section> sections;
    Section* open = nullptr;
    Line first{path, 1};
    for (const Line& line : ReadLines(path)) {
        if (first.words.empty()) first = line;
        if (line.words[0] == "section") {
            const auto [section, isNew] = sections.try_emplace(line.Word(1, "the section's name"), line);
            if (!isNew) line.Fail("there is already a section \"" + section->first + "\"");
            open = &section->second;
        } else if (line.isIndented && open) open->lines.push_back(line);
        else if (line.words[0] == "colors")
            for (size_t i = 1; i < line.words.size(); ++i) colors_.push_back(ParseColor(line, line.words[i]));
        else if (!ReadAudience(line, 0, 0, 0) && !ReadPicture(line, 0, 0)) line.Fail("\"" + line.words[0] + "\" is unknown here");
    }
    if (colors_.empty()) first.Fail("a concert needs a line \"colors\"");
    if (const auto begin = chart.FindEvent("APPEAL_START"), end = chart.FindEvent("APPEAL_END"); begin && end) appealBegin_ = *begin, appealEnd_ = *end;

    const auto appeal = sections.extract("appeal");
    const std::vector<const Section*> matched = chart.Score().Match(sections);
    for (size_t i = 0; i < matched.size(); ++i) {
        const synth::Score::Section& played = chart.Score().sections[i];
        if (!matched[i]) first.Fail("nothing is written for the section \"" + played.name + "\"");
        Play(*matched[i], played.firstBar, played.bars, false);
    }
    end_ = chart.Score().Bars();
    if (appealEnd_ > appealBegin_) {
        if (!appeal) first.Fail("the song has a special appeal: write a section \"appeal\"");
        isAppeal_ = true;
        Play(appeal.mapped(), appealBegin_, appealEnd_ - appealBegin_, true);
        isAppeal_ = false;
    }
    AddEffects();
    AddSwings();
    AddLips(chart.Score());
    CheckVoices(chart.Score());
}

// ---- reading ----

void Concert::Play(const Section& section, double begin, double bars, bool isAppeal) {
    std::vector<Cut>& cuts = isAppeal ? appealCuts_ : cuts_;
    const Formation* from = cuts.empty() ? nullptr : cuts.back().to;
    const Formation* to = from;
    std::vector<LightAt> lights;
    double next = begin;
    for (const Line& line : section.lines) {
        size_t word = 0;
        double bar = next;  // a line without a bar takes effect with the next shot
        if (line.words[0][0] == '@') {
            bar = begin + ParseNumber(line, line.words[0].substr(1));
            if (bar < begin || bar >= begin + bars) line.Fail("the section has " + Numbers::ToText(bars) + " bars");
            ++word;
        }
        const std::string& what = line.Word(word, "what happens");
        if (what == "stand") from = to = &craft_.FindFormation(line, line.Word(word + 1, "the formation"));
        else if (what == "go") to = &craft_.FindFormation(line, line.Word(word + 1, "the formation"));
        else if (what == "cam") {
            if (!from) line.Fail("a line \"stand\" must come before this");
            AddCut(line, word + 1, next, *from, *to, cuts);
            from = to;
            next += cuts.back().bars;
        } else if (what == "light") lights.push_back({bar, &craft_.FindLight(line, line.Word(word + 1, "the light")), pictures_});
        else if (what == "sing") AddSingers(line, word + 1, bar);
        else if (what == "ripple") Add(bar, {{"type", "LAG_CHANGE"}, {"param", int(IsOn(line, word + 1))}});
        else if (what == "pieces") {
            const std::string& state = line.Word(word + 1, "how the set moves");
            if (state != "calm" && state != "wild") line.Fail("the set can only move \"calm\" or \"wild\"");
            Add(bar, {{"type", "STAGE_CONTROL"}, {"track", 12}, {"target", "ACT_OBJ"}, {"switch", 1}, {"triger", state == "wild" ? "fever" : "normal"}});
        } else if (!ReadFace(line, word, bar) && !ReadPicture(line, word, bar) && !ReadEffect(line, word, bar) && !ReadAudience(line, word, bar, begin + bars))
            line.Fail("\"" + what + "\" is unknown here");
    }
    if (!cuts.empty() && to != cuts.back().to) section.head.Fail("a line \"cam\" must come after the last \"stand\" or \"go\"");
    if (std::abs(next - begin - bars) > 0.001) section.head.Fail("its shots last " + Short(next - begin) + " bars, its music " + Short(bars));
    for (size_t i = 0; i < lights.size(); ++i) {
        const double end = i + 1 < lights.size() ? lights[i + 1].bar : begin + bars;
        AddLight(lights[i], end);
        // A gorgeous appeal changes the light, so the song's own light is set again after the appeal.
        const bool isLeftBehind = !isAppeal && appealEnd_ > appealBegin_ && appealEnd_ >= lights[i].bar && appealEnd_ < end;
        if (isLeftBehind) AddLight({appealEnd_ + Behind, lights[i].light, lights[i].pictures}, end);
    }
}

void Concert::AddCut(const Line& line, size_t word, double bar, const Formation& from, const Formation& to, std::vector<Cut>& cuts) {
    Cut cut;
    cut.line = line;
    cut.bar = bar;
    cut.bars = line.Number(word, "how many bars it lasts", 0.1);
    std::string name = line.Word(word + 1, "the shot");
    if (name[0] == '-') cut.isMirrored = true, name.erase(0, 1);
    cut.shot = &craft_.FindShot(line, name);
    cut.from = &from;
    cut.to = &to;
    size_t rest = word + 2;
    if (cut.shot->isOfOne) cut.dancer = DancerAt(line, rest++, "whom it shows");
    if (const auto fault = cut.Path().Fault(isAppeal_)) line.Fail("\"" + name + "\" in \"" + to.name + "\": " + *fault);
    const double end = bar + cut.bars;
    if (const auto& follow = cut.shot->follow) {  // the program's camera shows this shot
        const double margin = AroundNote / chart_.Seconds(1);
        if (isAppeal_ || (appealEnd_ > appealBegin_ && end > appealBegin_ - margin && bar < appealEnd_ + margin))
            line.Fail("\"" + name + "\" can't be shown around an appeal");
        Add(bar, {{"type", "CAMERA_CHANGE"}, {"track", 10}, {"param", 0}}, Way::Landscape);
        Add(bar, {{"type", "UP_CAMERA_SET"}, {"track", 10}, {"idol", std::max(cut.dancer, 0)}, {"param", follow->At(cut.isMirrored)}}, Way::Landscape);
        Add(end, {{"type", "CAMERA_CHANGE"}, {"track", 10}, {"param", 1}}, Way::Landscape);
    }
    // A dancer who is shown alone looks into the camera.
    if (cut.dancer >= 0) {
        const std::string before = faces_.Last(cut.dancer);
        faces_.Look(cut.dancer, true, chart_.Seconds(bar), isAppeal_);
        faces_.Look(cut.dancer, false, chart_.Seconds(end), isAppeal_);
        if (rest < line.words.size()) {
            faces_.Show(line, cut.dancer, line.words[rest], chart_.Seconds(bar), isAppeal_);
            if (!before.empty()) faces_.Show(line, cut.dancer, before, chart_.Seconds(end), isAppeal_);
        }
    }
    cuts.push_back(cut);
}

// Reads "face smile", "face 2 wink_r", "eyes closed", "eyes 1 open".
bool Concert::ReadFace(const Line& line, size_t word, double bar) {
    const std::string& what = line.words[word];
    if (what != "face" && what != "eyes") return false;
    const bool isOfOne = line.words.size() > word + 2;
    const int one = isOfOne ? DancerAt(line, word + 1, "the dancer") : -1;
    const std::string& how = line.Word(word + 1 + isOfOne, "how they look");
    if (what == "eyes" && how != "closed" && how != "open") line.Fail("eyes can only be \"closed\" or \"open\"");
    for (int dancer = 0; dancer < Dancers; ++dancer) {
        if (isOfOne && dancer != one) continue;
        if (what == "face") faces_.Show(line, dancer, how, chart_.Seconds(bar), isAppeal_);
        else faces_.Close(dancer, how == "closed", chart_.Seconds(bar), isAppeal_);
    }
    return true;
}

// ---- the audience ----

bool Concert::ReadAudience(const Line& line, size_t word, double bar, double end) {
    const std::string& what = line.words[word++];
    const auto share = [&](const char* name) { return line.Whole(word, name, 0, 100); };
    if (what == "sticks") Add(bar, {{"type", "CLIGHT_COLORS"}, {"cl_colors", List(line, word, "a colour of the sticks", LastStickColor)}});
    else if (what == "special") Add(bar, {{"type", "CLIGHT_UO_RATIO"}, {"param", share("how many sticks burn in the special colour")}});
    else if (what == "seats") Add(bar, {{"type", "CLIGHT_NUM100"}, {"param", share("how many seats are taken")}});
    else if (what == "hands") {
        const std::vector<int> shares = List(line, word, "how common it is to hold none, one, up to four sticks", 100);
        if (shares.size() != 5) line.Fail("write how many people hold no, one, two, three and four sticks: \"hands 10 40 30 15 5\"");
        Add(bar, {{"type", "CLIGHT_NUM_RATIO"}, {"cl_ratio", shares}});
    }
    else if (what == "shout") Add(bar, {{"type", "SHOUT_IN"}, {"param", int(line.Number(word, "which shout"))}});
    else if (what == "swing") {
        const auto swing = Swings.find(line.Word(word, "how the audience swings"));
        if (swing == Swings.end()) line.Fail("the audience can't \"" + line.words[word] + "\"");
        if (!isAppeal_) swings_.emplace_back(bar, swing->second.motion, swing->second.beats);
    } else if (what == "wave") {
        // For each kind of call: how many bars pass until the audience calls again.
        const double bars[] = {chart_.Score().beats % 2 ? 1 : 0.5, 1, 2};
        const int call = line.Whole(word, "which call", 0, int(std::size(bars)) - 1);
        for (; bar < end - 0.01; bar += bars[call]) Add(bar, {{"type", "OTEFURI_IN"}, {"param", call}});
    } else return false;
    return true;
}

void Concert::AddSwings() {
    const double beat = 1 / double(chart_.Score().beats);
    for (size_t i = 0; i < swings_.size(); ++i) {
        const auto [begin, motion, beats] = swings_[i];
        const double end = i + 1 < swings_.size() ? std::get<0>(swings_[i + 1]) : end_;
        for (double bar = begin; bar < end - beat / 2; bar += beats * beat) Add(bar, {{"type", "CLIGHT"}, {"param", motion}});
    }
}

// ---- effects ----

bool Concert::ReadEffect(const Line& line, size_t word, double bar) {
    const auto effect = Effects.find(line.words[word]);
    if (effect == Effects.end()) return false;
    const bool isOn = IsOn(line, word + 1);
    effects_.push_back({bar, effect->second, isOn, isAppeal_});
    if (effect->first != "cannon") return true;
    if (!isOn) line.Fail("a cannon shoots once, so it needs no \"off\"");
    const double free = bar + PaperFalls / chart_.Seconds(1);
    for (const EffectAt& other : effects_)
        if (&other != &effects_.back() && other.target == effect->second && other.isOn && std::abs(other.bar - bar) < free - bar)
            line.Fail("the cannon shoots again too soon");
    effects_.push_back({free, effect->second, false, false});
    return true;
}

// A gorgeous appeal skips the song's effects, and its own effects would stay on. So the song's effects are set again when it ends.
void Concert::AddEffects() {
    for (const EffectAt& effect : effects_) AddEffect(effect.target, effect.isOn, effect.bar, effect.isOfAppeal);
    if (appealEnd_ <= appealBegin_) return;
    for (const auto& [name, target] : Effects) {
        const EffectAt* last = nullptr;
        for (const EffectAt& effect : effects_)
            if (effect.target == target && !effect.isOfAppeal && effect.bar <= appealEnd_ && (!last || effect.bar >= last->bar)) last = &effect;
        // Paper that is still falling isn't removed.
        const bool isFalling = name == "cannon" && std::ranges::any_of(effects_, [&](const EffectAt& effect) {
            return effect.target == target && !effect.isOn && effect.bar > appealEnd_ && effect.bar - appealEnd_ < PaperFalls / chart_.Seconds(1);
        });
        if (!isFalling) AddEffect(target, last && last->isOn, appealEnd_ + Behind, false);
    }
}

void Concert::AddEffect(const std::string& target, bool isOn, double bar, bool isOfAppeal) {
    JsonPart event{{"type", "STAGE_CONTROL"}, {"track", 12}, {"target", target}, {"switch", int(isOn)}};
    if (isOn) event.Add("color", ColorText(1, 1)).Add("cols", JsonList{ColorText(1, 1), ColorText(2, 1), ColorText(3, 1), ColorText(0, 1)});
    events_.push_back({chart_.Seconds(bar), std::move(event), isOfAppeal});
}

}  // namespace tools::concerts
