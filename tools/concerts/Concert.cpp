#include "tools/concerts/Concert.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/core/Numbers.h"
#include "tools/concerts/Lips.h"

namespace tools::concerts {

namespace {

constexpr double ShortestRest = 0.09;  // seconds; in shorter pauses between syllables, the mouth stays open
constexpr double MouthLead = 0.1;      // seconds by which lips begin to move before the sound: half of the time that their change takes
constexpr double SilentGlance = 0.5;   // seconds that a dancer who doesn't sing can be shown alone while others sing
constexpr double Behind = 0.01;        // bars from the appeal's end until the song's own light and effects are set again
constexpr double PaperFalls = 6.5;     // seconds until a cannon's paper has fallen
constexpr double AroundNote = 0.6;     // no `follow` shot is allowed within this many seconds of an appeal, which may start early or late
constexpr double AfterCamera = 0.017;  // seconds; most events take effect this much later than a camera cut of the same time
constexpr int FilmCells = 32;
constexpr Color FollowSpot{1.07f, 1.03f, 1.0f, 1};  // the warm light on the dancers themselves: in the hall's alone, skin would be grey
constexpr int LastStickColor = 50;                  // number of the last colour that glow sticks can have (LightColors)

// The audience's motion: its number and its length in beats. It is started again and again to stay in time.
struct Swing {
    int motion, beats;
};
const std::map<std::string, Swing> Swings{{"hold", {0, 4}}, {"sway", {46, 8}}, {"swing", {9, 4}}, {"waltz", {38, 6}}, {"pump", {3, 4}}, {"high", {22, 4}},
                                          {"jump", {24, 4}}, {"wave", {34, 2}}, {"float", {26, 4}}, {"clap", {63, 4}}, {"cheer", {32, 16}}};
const std::map<std::string, std::string> Effects{
    {"paper", "EFF_PFALL"}, {"bubbles", "EFF_SAVON"}, {"sparks", "EFF_LAZER"}, {"cannon", "EFF_CANON"}, {"jets", "EFF_BRUST"}};

std::string Triple(float a, float b, float c) { return Short(a) + "," + Short(b) + "," + Short(c); }

// Reads integers, such as "2 1 9", from the word with this index to the end of the line.
std::vector<int> List(const TextLine& line, size_t word, const char* what, int most) {
    std::vector<int> numbers{line.Whole(word, what, 0, most)};
    while (++word < line.words.size()) numbers.push_back(line.Whole(word, what, 0, most));
    return numbers;
}
int DancerAt(const TextLine& line, size_t word, const char* what) { return line.Whole(word, what, 1, Dancers) - 1; }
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
    Line first;
    for (const Line& line : ReadLines(path)) {
        if (first.words.empty()) first = line;
        if (line.words[0] == "section") open = &(sections[line.Word(1, "the section's name")] = {line, {}});
        else if (line.isIndented && open) open->lines.push_back(line);
        else if (line.words[0] == "colors")
            for (size_t i = 1; i < line.words.size(); ++i) colors_.push_back(ParseColor(line, line.words[i]));
        else if (!ReadAudience(line, 0, 0, 0) && !ReadPicture(line, 0, 0)) line.Fail("\"" + line.words[0] + "\" is unknown here");
    }
    if (colors_.empty()) first.Fail("a concert needs a line \"colors\"");
    if (const auto begin = chart.FindOrder("APPEAL_START"), end = chart.FindOrder("APPEAL_END"); begin && end) appealBegin_ = *begin, appealEnd_ = *end;

    double bar = 0;
    std::set<std::string> used{"appeal"};
    for (const synth::Score::Section& played : chart.Score().sections) {
        auto found = sections.find(played.name);
        if (found == sections.end()) found = sections.find(played.name.substr(0, played.name.find_first_of("+-")));
        if (found == sections.end()) first.Fail("nothing is written for the section \"" + played.name + "\"");
        used.insert(found->first);
        Play(found->second, bar, played.bars, false);
        bar += played.bars;
    }
    for (const auto& [name, section] : sections)
        if (!used.contains(name)) section.head.Fail("the score has no section \"" + name + "\"");
    end_ = bar;
    if (appealEnd_ > appealBegin_) {
        const auto appeal = sections.find("appeal");
        if (appeal == sections.end()) first.Fail("the song has a special appeal: write a section \"appeal\"");
        isAppeal_ = true;
        Play(appeal->second, appealBegin_, appealEnd_ - appealBegin_, true);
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
            ++word;
        }
        const std::string& what = line.Word(word, "an order");
        if (what == "stand") from = to = &craft_.FindFormation(line, line.Word(word + 1, "the formation"));
        else if (what == "go") to = &craft_.FindFormation(line, line.Word(word + 1, "the formation"));
        else if (what == "cam") {
            if (!from) line.Fail("a line \"stand\" must come before this");
            AddCut(line, word + 1, next, *from, *to, cuts);
            from = to;
            next += cuts.back().bars;
        } else if (what == "light") lights.push_back({bar, &craft_.FindLight(line, line.Word(word + 1, "the light")), pictures_});
        else if (what == "sing") AddSwitch(line, word + 1, bar);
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
    cut.bars = line.Number(word, "how many bars it lasts");
    std::string name = line.Word(word + 1, "the shot");
    if (name[0] == '-') cut.isMirrored = true, name.erase(0, 1);
    cut.shot = &craft_.FindShot(line, name);
    cut.from = &from;
    cut.to = &to;
    size_t rest = word + 2;
    if (cut.shot->isOfOne) {
        cut.dancer = DancerAt(line, rest++, "whom it shows");
    }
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

void Concert::AddSwitch(const Line& line, size_t word, double bar) {
    Switch next{bar, {}};
    auto& sings = next.sings;
    for (; word < line.words.size(); ++word) {
        if (line.words[word] == "all") sings.fill(true);
        else if (line.words[word] != "nobody") sings[size_t(DancerAt(line, word, "who sings"))] = true;
    }
    JsonList flags;
    for (const bool one : sings) flags.Add(one);
    Add(bar, {{"type", "SONG_SWITCH"}, {"track", 13}, {"mute", flags}});
    switches_.push_back(next);
}

// The latest change of singers at or before `bar`; null if there is none.
const Concert::Switch* Concert::SwitchAt(double bar) const {
    constexpr double Beside = 0.001;
    const Switch* last = nullptr;
    for (const Switch& one : switches_)
        if (one.bar <= bar + Beside && (!last || one.bar >= last->bar)) last = &one;
    return last;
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

void Concert::AddLips(const synth::Score& score) {
    const double barSeconds = chart_.Seconds(1);
    for (const synth::Score::Player& player : score.players) {
        if (player.name != "voice") continue;
        for (size_t i = 0; i < player.notes.size(); ++i) {
            const synth::Note& note = player.notes[i];
            if (note.word.empty()) continue;
            const auto add = [&](double time, std::string_view kana) {
                // Dancers who aren't singing yet ignore lip events, so the first event for new singers mustn't come before the change of singers.
                const Switch* last = SwitchAt(time / barSeconds);
                const double bar = std::max((time - MouthLead) / barSeconds, last ? last->bar : 0);
                Add(bar, {{"type", "LIP_CHANGE"}, {"str", kana}});
            };
            add(note.at, KanaOf(note.word));
            const double end = note.at + note.length;
            if (i + 1 == player.notes.size() || player.notes[i + 1].at - end > ShortestRest) add(end, ClosedLips);
        }
    }
}

// While a voice is heard, a dancer who is shown alone must be one of those who sing, except for a short moment.
void Concert::CheckVoices(const synth::Score& score) const {
    for (const Cut& cut : cuts_) {
        if (cut.dancer < 0) continue;
        const double begin = chart_.Seconds(cut.bar), end = chart_.Seconds(cut.bar + cut.bars);
        double silent = 0;
        for (const synth::Score::Player& player : score.players)
            for (const synth::Note& note : player.notes) {
                if (note.word.empty() || player.name != "voice") continue;
                const Switch* last = SwitchAt(note.at / chart_.Seconds(1));
                if (last && !last->sings[size_t(cut.dancer)]) silent += std::max(0.0, std::min(end, note.at + note.length) - std::max(begin, note.at));
            }
        if (silent > SilentGlance) cut.line.Fail("dancer " + std::to_string(cut.dancer + 1) + " is shown with her mouth closed while others sing");
    }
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
    JsonPart order{{"type", "STAGE_CONTROL"}, {"track", 12}, {"target", target}, {"switch", int(isOn)}};
    if (isOn) order.Add("color", ColorText(1, 1)).Add("cols", JsonList{ColorText(1, 1), ColorText(2, 1), ColorText(3, 1), ColorText(0, 1)});
    orders_.push_back({bar, std::move(order), isOfAppeal});
}

// ---- light ----

std::string Concert::ColorText(int color, float strength) const {
    const Color c = color == 0 ? Color(1, 1, 1, 1) : colors_[size_t(color - 1) % colors_.size()];
    return Triple(c.r * strength, c.g * strength, c.b * strength);
}

// Reads "film comets 16", "film live" and "floor stars 2", which apply from the next light on.
bool Concert::ReadPicture(const Line& line, size_t word, double bar) {
    const std::string& what = line.words[word++];
    if (what != "film" && what != "floor") return false;
    const std::string& name = line.Word(word++, "the picture");
    if (what == "film") pictures_.isLive = name == "live";
    if (what == "film" && pictures_.isLive) {
        if (pictures_.film.empty()) line.Fail("\"film live\" needs a film before it");
        return true;
    }
    const std::string listed = what + "_" + name;
    if (!std::ranges::count(chart_.Pictures(), listed)) line.Fail("the song's chart lists no picture \"" + listed + "\"");
    const double number = word < line.words.size() ? line.Number(word, "its pace") : 0;
    if (what == "floor") {
        pictures_.floor = listed;
        pictures_.turns = number > 0 ? number : 1;
    } else {
        pictures_.film = listed;
        pictures_.filmBegin = bar;
        pictures_.filmBeats = number > 0 ? number : 8;
    }
    return true;
}

// Whether the big screen can show the stage: the camera mustn't cut off heads on the screen, nor be too far away to recognise faces.
bool Concert::ShowsStage(double bar) const {
    const auto next = std::ranges::find_if(cuts_, [&](const Cut& cut) { return cut.bar > bar; });
    return next == cuts_.begin() || std::prev(next)->Path().SuitsScreen();
}

// Each event restarts the film, so it also names the cell with which the film continues.
void Concert::AddPicture(JsonPart& order, const Pictures& pictures, std::string_view target, double bar) const {
    if (target == "LTMAP_FLOOR" && !pictures.floor.empty()) order.Add("texture", pictures.floor).Add("speed", Rounded(pictures.turns, 1000.0));
    if (target != "LED_SCREEN" || pictures.film.empty()) return;
    const double passed = (bar - pictures.filmBegin) * chart_.Score().beats / pictures.filmBeats, seconds = pictures.filmBeats * 60 / chart_.Score().tempo;
    JsonPart film{{"use", true}};
    if (pictures.isLive && ShowsStage(bar)) film.Add("renderTex", true);
    film.Add("begin", int((passed - std::floor(passed)) * FilmCells)).Add("speed", std::max(1L, std::lround(FilmCells / seconds)));
    order.Add("texture", pictures.film).Add("vjparam", film);
}

void Concert::AddLight(const LightAt& at, double end) {
    constexpr double FadeBeats = 1;
    constexpr float Sunk = 0.5f;  // a flash fades to this share of its brightness
    const double begin = at.bar, beat = 1 / double(chart_.Score().beats);
    for (const char* target : {"GLOBAL_COLOR", "LT_SPOT_01", "LT_SPOT_02", "LT_SPOT_03", "LT_SEARCH", "LT_GOBO", "LTMAP_FLOOR", "LTMAP_CENTER", "LED_SCREEN"}) {
        const auto control = [&](double beats) {
            return JsonPart{{"type", "STAGE_CONTROL"}, {"track", 12}, {"target", target}, {"duration", int(480 * beats)}};
        };
        const auto lamp = std::ranges::find(at.light->lamps, target, &Lamp::target);
        if (lamp == at.light->lamps.end() || lamp->strength <= 0) {
            Add(begin, control(FadeBeats).Add("switch", 0));
            continue;
        }
        int color = lamp->color;
        for (double bar = begin; bar < end - 0.01; bar += lamp->every > 0 ? lamp->every : end - begin) {
            const double until = lamp->every > 0 ? std::min(bar + lamp->every, end) : end;
            const auto shown = [&](double beats, float share, double when, bool isFirst = false) {
                JsonPart order = control(beats).Add("switch", 1).Add("color", ColorText(color, lamp->strength * share));
                AddPicture(order, at.pictures, target, when);
                return isFirst && !lamp->trigger.empty() ? order.Add("triger", lamp->trigger) : order;
            };
            if (lamp->hits <= 0) Add(bar, shown(FadeBeats, 1, bar, bar == begin));
            // Only some cuts allow the stage on the screen, so each cut gets an event of its own.
            if (at.pictures.isLive && lamp->target == "LED_SCREEN")
                for (const Cut& cut : cuts_) {
                    const double change = cut.bar - (cut.Path().SuitsScreen() ? 0 : AfterCamera / chart_.Seconds(1));
                    if (change > bar && change < until) Add(change, shown(0, 1, cut.bar));
                }
            // The light flashes at once; the next event fades it.
            for (double hit = bar; lamp->hits > 0 && hit < until - beat / 4; hit += lamp->hits * beat) {
                Add(hit, shown(0, 1, hit, hit == begin));
                Add(hit + beat / 4, shown(lamp->hits - 0.3, Sunk, hit + beat / 4));
            }
            if (color > 0) color = color % int(colors_.size()) + 1;
        }
    }
    AddIdolLight(*at.light, begin, end);
}

// Dancers stand in the colour of what is around them: it shows fully on their outlines, and a little everywhere.
void Concert::AddIdolLight(const Light& light, double begin, double end) {
    auto lamp = light.lamps.end();
    for (const char* target : {"LED_SCREEN", "LTMAP_CENTER", "LTMAP_FLOOR", "LT_SPOT_01", "LT_SPOT_02"})
        if (lamp == light.lamps.end()) lamp = std::ranges::find_if(light.lamps, [&](const Lamp& one) { return one.color > 0 && one.target == target; });
    const bool isColored = lamp != light.lamps.end(), changes = isColored && lamp->every > 0;
    int color = isColored ? lamp->color : 1;
    for (double bar = begin; bar < end - 0.01; bar += changes ? lamp->every : end - begin) {
        const Color c = colors_[size_t(color - 1) % colors_.size()];
        const float most = std::max({c.r, c.g, c.b, 0.01f});
        const auto tinted = [&](float part, float spot) { return light.idols * spot * (1 - light.tint + light.tint * part / most); };
        const std::string own = Triple(tinted(c.r, FollowSpot.r), tinted(c.g, FollowSpot.g), tinted(c.b, FollowSpot.b));
        for (int place = 0; place < Dancers; ++place) {
            JsonPart order{{"type", "STAGE_CONTROL"}, {"track", 12}, {"target", "IDOL_LIGHT" + std::to_string(place)},
                           {"duration", 480}, {"switch", 1}, {"color", own}, {"switch2", int(light.rim > 0)}};
            Add(bar, light.rim > 0 ? order.Add("color2", ColorText(color, light.rim)) : order);
        }
        color = color % int(colors_.size()) + 1;
    }
}

}  // namespace tools::concerts
