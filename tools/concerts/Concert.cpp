#include "tools/concerts/Concert.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/core/Sorting.h"
#include "tools/concerts/Lips.h"

namespace concerts {

namespace {

constexpr double AfterSong = 10;         // seconds for which the last cut goes on
constexpr double SamplesPerSecond = 15;
constexpr double NoTime = 0.0005;        // between the end of a cut and the next one
constexpr float PortraitLens = 1.35f;    // upright pictures are narrower
constexpr double ShortestRest = 0.09;    // seconds between syllables in which a mouth closes

const std::map<std::string, std::string> Faces{
    {"plain", "通常"}, {"bright", "明るい"}, {"relieved", "安堵"}, {"shy", "照れる"}, {"smile", "微笑み"}, {"wry", "困り笑い"}, {"serious", "真剣"},
    {"bold", "不敵な笑い"}, {"thinking", "考える"}, {"surprised", "驚き"}, {"sad", "哀しみ"}, {"wink_r", "右ウィンク"}, {"wink_l", "左ウィンク"}};
// How the audience swings its sticks: the motion's number and the beats it lasts. It is called again and again, which keeps it in time.
struct Swing {
    int motion, beats;
};
const std::map<std::string, Swing> Swings{{"hold", {0, 4}}, {"sway", {46, 8}}, {"swing", {9, 4}}, {"waltz", {38, 6}}, {"pump", {3, 4}}, {"high", {22, 4}},
                                          {"jump", {24, 4}}, {"wave", {34, 2}}, {"float", {26, 4}}, {"clap", {63, 4}}, {"cheer", {32, 16}}};

Color ReadHex(const synth::TextLine& line, const std::string& text) {
    const auto rgb = text.size() == 7 && text[0] == '#' ? Numbers::ParseHex(text.substr(1)) : std::nullopt;
    if (!rgb) line.Fail("\"" + text + "\" is no colour; it is written #RRGGBB");
    return {float(*rgb >> 16) / 255, float(*rgb >> 8 & 255) / 255, float(*rgb & 255) / 255, 1};
}

std::string Short(double number) { return Numbers::ToText(std::round(number * 1000) / 1000); }
std::string Triple(float a, float b, float c) { return "\"" + Short(a) + "," + Short(b) + "," + Short(c) + "\""; }

}  // namespace

Concert::Concert(const std::string& path, const charts::Chart& chart, const Stagecraft& craft) : chart_(chart), craft_(craft) {
    std::map<std::string, Section> sections;
    Section* open = nullptr;
    Line first;
    for (const Line& line : synth::ReadLines(path)) {
        if (first.words.empty()) first = line;
        if (line.words[0] == "section") open = &(sections[line.Word(1, "the section's name")] = {line, {}});
        else if (line.isIndented && open) open->lines.push_back(line);
        else if (line.words[0] == "colors")
            for (size_t i = 1; i < line.words.size(); ++i) colors_.push_back(ReadHex(line, line.words[i]));
        else if (line.words[0] == "sticks") {
            std::string numbers;
            for (size_t i = 1; i < line.words.size(); ++i) numbers += (i > 1 ? "," : "") + std::to_string(int(line.Number(i, "a colour of the sticks")));
            Add(0, "\"type\":\"CLIGHT_COLORS\",\"cl_colors\":[" + numbers + "]");
        } else line.Fail("\"" + line.words[0] + "\" means nothing here");
    }
    if (colors_.empty()) first.Fail("a concert has colours");

    double bar = 0;
    for (const synth::Score::Section& played : chart.Score().sections) {
        auto found = sections.find(played.name);
        if (found == sections.end()) found = sections.find(played.name.substr(0, played.name.find_first_of("+-")));
        if (found == sections.end()) first.Fail("nothing is written for the section \"" + played.name + "\"");
        Play(found->second, bar, played.bars, false);
        bar += played.bars;
    }
    end_ = bar;
    if (const auto start = chart.FindOrder("APPEAL_START"), end = chart.FindOrder("APPEAL_END"); start && end) {
        const auto appeal = sections.find("appeal");
        if (appeal == sections.end()) first.Fail("the song has a special appeal: write a section \"appeal\"");
        isAppeal_ = true;
        Play(appeal->second, *start, *end - *start, true);
        isAppeal_ = false;
    }
    AddSwings();
    AddLips(chart.Score());
    SortStably(orders_, {}, &Order::bar);
}

// ---- reading ----

void Concert::Play(const Section& section, double begin, double bars, bool isAppeal) {
    std::vector<Cut>& cuts = isAppeal ? appealCuts_ : cuts_;
    const Formation* formation = cuts.empty() ? nullptr : cuts.back().formation;
    std::vector<std::pair<double, const Light*>> lights;
    double next = begin;
    for (const Line& line : section.lines) {
        size_t word = 0;
        double bar = next;  // orders stand before the shot that they come with
        if (line.words[0][0] == '@') {
            bar = begin + synth::ParseNumber(line, line.words[0].substr(1));
            ++word;
        }
        const std::string& what = line.Word(word, "an order");
        if (what == "stand") formation = &craft_.FindFormation(line, line.Word(word + 1, "the formation"));
        else if (what == "cam") {
            if (!formation) line.Fail("nobody has told yet how the dancers stand");
            AddCut(line, word + 1, next, *formation, cuts);
            next += cuts.back().bars;
        } else if (what == "light") lights.emplace_back(bar, &craft_.FindLight(line, line.Word(word + 1, "the light")));
        else if (what == "sing") AddSwitch(line, word + 1, bar);
        else if (what == "face") {
            const bool isOfOne = line.words.size() > word + 2;
            AddFace(isOfOne ? int(line.Number(word + 1, "the dancer")) - 1 : -1, line.words.back(), bar);
        } else if (what == "swing") {
            const auto swing = Swings.find(line.Word(word + 1, "how the audience swings"));
            if (swing == Swings.end()) line.Fail("the audience can't \"" + line.words[word + 1] + "\"");
            if (!isAppeal) swings_.emplace_back(bar, swing->second.motion, swing->second.beats);
        } else if (what == "shout") Add(bar, "\"type\":\"SHOUT_IN\",\"param\":" + line.Word(word + 1, "which shout"));
        else if (what == "wave") Add(bar, "\"type\":\"OTEFURI_IN\",\"param\":" + line.Word(word + 1, "which hand wave"));
        else if (what == "ripple") Add(bar, "\"type\":\"LAG_CHANGE\",\"param\":" + std::string(line.Word(word + 1, "on or off") == "on" ? "1" : "0"));
        else if (what == "paper" || what == "bubbles" || what == "sparks" || what == "cannon" || what == "jets") {
            const std::string target = what == "paper" ? "EFF_PFALL" : what == "bubbles" ? "EFF_SAVON" : what == "sparks" ? "EFF_LAZER" : what == "cannon" ? "EFF_CANON" : "EFF_BRUST";
            const bool on = line.Word(word + 1, "on or off") == "on";
            std::string text = "\"type\":\"STAGE_CONTROL\",\"track\":12,\"target\":\"" + target + "\",\"switch\":" + (on ? "1" : "0");
            if (on) text += ",\"color\":" + ColorText(1, 1) + ",\"cols\":[" + ColorText(1, 1) + "," + ColorText(2, 1) + "," + ColorText(3, 1) + "," + ColorText(0, 1) + "]";
            Add(bar, text);
        } else line.Fail("\"" + what + "\" means nothing here");
    }
    if (std::abs(next - begin - bars) > 0.001 && !isAppeal)
        section.head.Fail("its shots last " + Short(next - begin) + " bars, its music " + Short(bars));
    for (size_t i = 0; i < lights.size(); ++i) AddLight(*lights[i].second, lights[i].first, i + 1 < lights.size() ? lights[i + 1].first : begin + bars);

    // What the appeal has changed is put right when it is over.
    const auto appealEnd = chart_.FindOrder("APPEAL_END");
    if (!isAppeal && appealEnd && *appealEnd >= begin && *appealEnd < begin + bars && !lights.empty()) AddLight(*lights.back().second, *appealEnd + 0.01, begin + bars);
}

void Concert::AddCut(const Line& line, size_t word, double bar, const Formation& formation, std::vector<Cut>& cuts) {
    Cut cut;
    cut.bar = bar;
    cut.bars = line.Number(word, "how many bars it lasts");
    std::string name = line.Word(word + 1, "the shot");
    if (name[0] == '-') cut.isMirrored = true, name.erase(0, 1);
    cut.shot = &craft_.FindShot(line, name);
    cut.formation = &formation;
    size_t rest = word + 2;
    if (cut.shot->isOfOne) {
        cut.dancer = int(line.Number(rest++, "whom it shows")) - 1;
        if (cut.dancer < 0 || cut.dancer >= Dancers) line.Fail("there are " + std::to_string(Dancers) + " dancers");
    }
    if (const auto fault = cut.Path().Fault()) line.Fail("\"" + name + "\" in \"" + formation.name + "\": " + *fault);
    // She knows that the camera is on her.
    if (cut.dancer >= 0) {
        const std::string before = faces_[size_t(cut.dancer)];
        AddLook(cut.dancer, true, bar);
        AddLook(cut.dancer, false, bar + cut.bars);
        if (rest < line.words.size()) {
            AddFace(cut.dancer, line.words[rest], bar);
            if (!before.empty()) AddFace(cut.dancer, before, bar + cut.bars);
        }
    }
    cuts.push_back(cut);
}

void Concert::AddSwitch(const Line& line, size_t word, double bar) {
    std::array<bool, Dancers> sings{};
    for (; word < line.words.size(); ++word) {
        if (line.words[word] == "all") sings.fill(true);
        else if (line.words[word] != "nobody") sings[size_t(std::clamp(int(line.Number(word, "who sings")), 1, Dancers) - 1)] = true;
    }
    std::string flags;
    for (const bool one : sings) flags += std::string(flags.empty() ? "" : ",") + (one ? "true" : "false");
    Add(bar, "\"type\":\"SONG_SWITCH\",\"track\":13,\"mute\":[" + flags + "]");
}

void Concert::AddFace(int dancer, const std::string& face, double bar) {
    const auto found = Faces.find(face);
    if (found == Faces.end()) throw std::runtime_error(craft_.File() + ": there is no face \"" + face + "\"");
    for (int place = 0; place < Dancers; ++place) {
        if (dancer >= 0 && place != dancer) continue;
        faces_[size_t(place)] = face;
        Add(bar, "\"type\":\"FACE_CHANGE\",\"idol\":" + std::to_string(place) + ",\"str\":\"" + found->second + "\"");
    }
}

void Concert::AddLook(int dancer, bool atCamera, double bar) {
    Add(bar, "\"type\":\"EYE_DIR_CHANGE\",\"track\":11,\"idol\":" + std::to_string(dancer) + ",\"str\":\"" + (atCamera ? "LookCamera" : "Front") + "\"");
}

void Concert::AddLips(const synth::Score& score) {
    const double barSeconds = chart_.Seconds(1);
    for (const synth::Score::Player& player : score.players) {
        if (player.name != "voice") continue;
        for (size_t i = 0; i < player.notes.size(); ++i) {
            const synth::Note& note = player.notes[i];
            if (note.word.empty()) continue;
            const auto add = [&](double time, std::string_view kana) { Add(time / barSeconds, "\"type\":\"LIP_CHANGE\",\"str\":\"" + std::string(kana) + "\""); };
            add(note.at, KanaOf(note.word));
            const double end = note.at + note.length;
            if (i + 1 == player.notes.size() || player.notes[i + 1].at - end > ShortestRest) add(end, ClosedLips);
        }
    }
}

void Concert::AddSwings() {
    const double beat = 1 / double(chart_.Score().beats);
    for (size_t i = 0; i < swings_.size(); ++i) {
        const auto [begin, motion, beats] = swings_[i];
        const double end = i + 1 < swings_.size() ? std::get<0>(swings_[i + 1]) : end_;
        for (double bar = begin; bar < end - beat / 2; bar += beats * beat) Add(bar, "\"type\":\"CLIGHT\",\"param\":" + std::to_string(motion));
    }
}

// ---- light ----

std::string Concert::ColorText(int color, float strength) const {
    const Color c = color == 0 ? Color(1, 1, 1, 1) : colors_[size_t(color - 1) % colors_.size()];
    return Triple(c.r * strength, c.g * strength, c.b * strength);
}

void Concert::AddLight(const Light& light, double begin, double end) {
    constexpr double FadeBeats = 1;
    constexpr float Sunk = 0.3f;  // what is left of a strike
    const auto controlFor = [&](double bar, const std::string& target, double beats, const std::string& rest) {
        Add(bar, "\"type\":\"STAGE_CONTROL\",\"track\":12,\"target\":\"" + target + "\",\"duration\":" + std::to_string(int(480 * beats)) + rest);
    };
    const auto control = [&](double bar, const std::string& target, const std::string& rest) { controlFor(bar, target, FadeBeats, rest); };
    const double beat = 1 / double(chart_.Score().beats);
    for (const char* target : {"GLOBAL_COLOR", "LT_SPOT_01", "LT_SPOT_02", "LT_SPOT_03", "LT_SEARCH", "LT_GOBO", "LTMAP_FLOOR", "LTMAP_CENTER", "LED_SCREEN"}) {
        const auto lamp = std::ranges::find(light.lamps, target, &Lamp::target);
        if (lamp == light.lamps.end() || lamp->strength <= 0) {
            control(begin, target, ",\"switch\":0");
            continue;
        }
        int color = lamp->color;
        for (double bar = begin; bar < end - 0.01; bar += lamp->every > 0 ? lamp->every : end - begin) {
            const double until = lamp->every > 0 ? std::min(bar + lamp->every, end) : end;
            const auto shown = [&](float share) { return ",\"switch\":1,\"color\":" + ColorText(color, lamp->strength * share); };
            const std::string move = !lamp->trigger.empty() && bar == begin ? ",\"triger\":\"" + lamp->trigger + "\"" : "";
            if (lamp->hits <= 0) control(bar, target, shown(1) + move);
            // It strikes at once; what follows takes over from there.
            for (double hit = bar; lamp->hits > 0 && hit < until - beat / 4; hit += lamp->hits * beat) {
                controlFor(hit, target, 0, shown(1) + (hit == bar ? move : ""));
                controlFor(hit + beat / 4, target, lamp->hits - 0.3, shown(Sunk));
            }
            if (color > 0) color = color % int(colors_.size()) + 1;
        }
    }
    AddIdolLight(light, begin);
}

void Concert::AddIdolLight(const Light& light, double bar) {
    for (int place = 0; place < Dancers; ++place) {
        std::string text = "\"type\":\"STAGE_CONTROL\",\"track\":12,\"target\":\"IDOL_LIGHT" + std::to_string(place) + "\",\"duration\":480,\"switch\":1,\"color\":" + ColorText(0, light.idols);
        text += light.rim > 0 ? ",\"switch2\":1,\"color2\":" + ColorText(1 + place % 2, light.rim) : ",\"switch2\":0";
        Add(bar, text);
    }
}

// ---- what the game reads ----

std::string Concert::DirectionJson(bool isPortrait) const {
    std::vector<Order> all;
    const auto addCuts = [&](const std::vector<Cut>& cuts, bool isAppeal) {
        const Formation* stands = nullptr;
        for (size_t i = 0; i < cuts.size(); ++i) {
            const Cut& cut = cuts[i];
            const std::string number = ",\"camCut\":" + std::to_string(i);
            if (cut.formation != stands && !(isPortrait && !isAppeal && i > 0)) {
                std::string places;
                for (const Vector3& at : cut.formation->at) {
                    const bool isMiddle = isPortrait && !isAppeal;  // the one who is shown
                    places += (places.empty() ? "\"" : ",\"") + Short(isMiddle ? 0 : at.x) + ",0," + Short(isMiddle ? 0 : at.z) + ",0\"";
                }
                all.push_back({cut.bar, "\"type\":\"SET_FORMATION\",\"track\":10,\"param\":" + std::to_string(cut.formation->number) + number + ",\"formation\":[" + places + "]", isAppeal});
                stands = cut.formation;
            }
            all.push_back({cut.bar, "\"type\":\"CAMERA_RANGE\",\"track\":10,\"param\":" + std::to_string(cut.shot->reach) + ",\"idol\":" + std::to_string(cut.dancer + 1) + ",\"switch\":0" + number, isAppeal});
        }
    };
    addCuts(cuts_, false);
    addCuts(appealCuts_, true);
    all.push_back({0, std::string("\"type\":\"CAMERA_CHANGE\",\"track\":10,\"param\":") + (isPortrait ? "0" : "1")});
    all.insert(all.end(), orders_.begin(), orders_.end());
    SortStably(all, {}, &Order::bar);

    std::string json = "{\"texs\": [], \"scenario\": [";
    for (const Order& order : all)
        json += (json.back() == '[' ? "\n{\"tick\":" : ",\n{\"tick\":") + std::to_string(int64_t(std::llround(order.bar * double(chart_.BarTicks())))) + ",\"absTime\":" +
                Numbers::ToText(chart_.Seconds(order.bar)) + "," + order.text + (order.isOfAppeal ? ",\"appeal\":true}" : "}");
    return json + "\n]}\n";
}

Asset<Clip> Concert::MakeClip(const std::string& name, const std::vector<Cut>& cuts, double seconds, float lensFactor) const {
    Clip::Track base{"CamBaseS", Clip::Drive::Position}, turn{"CamBaseS", Clip::Drive::Angles}, aim{"CamTgtS", Clip::Drive::Position};
    Clip::Track lens{"CamBase", Clip::Drive::Field, "CamLookAt", "focalLength"}, number{"CamBase", Clip::Drive::Field, "CamLookAt", "camCut", Clip::Shape::Stepped};
    bool hasRoll = false;
    const auto put = [](Clip::Track& track, double time, std::initializer_list<float> values) {
        track.keys.push_back(float(time));
        track.keys.insert(track.keys.end(), values);
    };
    for (size_t i = 0; i < cuts.size(); ++i) {
        const Cut& cut = cuts[i];
        const CameraPath path = cut.Path();
        const double begin = chart_.Seconds(cut.bar - cuts[0].bar), length = chart_.Seconds(cut.bars);
        const int samples = std::max(1, int(length * SamplesPerSecond));
        for (int k = 0; k <= samples; ++k) {
            const double time = begin + (k == samples ? length - NoTime : length * k / samples);
            const CameraPlace place = path.At(float(k) / float(samples));
            put(base, time, {place.at.x, place.at.y, place.at.z});
            put(turn, time, {0, 0, place.roll});
            put(aim, time, {place.aim.x, place.aim.y, place.aim.z});
            put(lens, time, {place.lens * lensFactor});
            hasRoll = hasRoll || place.roll != 0;
        }
        put(number, begin, {float(i)});
    }
    const Asset<Clip> clip = Clip::Make(name, float(seconds));
    for (Clip::Track* track : {&base, &aim, &lens, &number}) clip->AddTrack(std::move(*track));
    if (hasRoll) clip->AddTrack(std::move(turn));
    return clip;
}

Asset<Clip> Concert::SongWork() const { return MakeClip("cam", cuts_, chart_.Seconds(end_) + AfterSong, 1); }

Asset<Clip> Concert::AppealWork(bool isPortrait) const {
    double bars = 1;
    for (const Cut& cut : appealCuts_) bars = cut.bar + cut.bars - appealCuts_[0].bar;
    return MakeClip("apg", appealCuts_, chart_.Seconds(bars), isPortrait ? PortraitLens : 1);
}

Asset<Clip> Concert::IdleWork() {
    const Asset<Clip> clip = Clip::Make("idl", 1, true);
    clip->AddTrack({.node = "CamBase", .drive = Clip::Drive::Field, .component = "CamLookAt", .field = "camCut", .shape = Clip::Shape::Stepped, .keys = {0, 0}});
    return clip;
}

}  // namespace concerts
