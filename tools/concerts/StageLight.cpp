// The light, and the pictures on the big screen and the floor.
#include <algorithm>
#include <cmath>

#include "tools/concerts/Concert.h"

namespace tools::concerts {

namespace {

constexpr double AfterCamera = 0.017;  // seconds; most events take effect this much later than a camera cut of the same time
constexpr double FadeBeats = 1;        // in which lamps change
constexpr int FilmCells = 32;
constexpr Color FollowSpot{1.07f, 1.03f, 1.0f, 1};  // the warm light on the dancers themselves: in the hall's alone, skin would be grey

std::string Triple(float a, float b, float c) { return Short(a) + "," + Short(b) + "," + Short(c); }
JsonPart Control(const std::string& target, double beats) {
    return {{"type", "STAGE_CONTROL"}, {"track", 12}, {"target", target}, {"duration", int(480 * beats)}};
}

}  // namespace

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
    const double number = word < line.words.size() ? line.Number(word, "its pace", 0.1) : 0;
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
void Concert::AddPicture(JsonPart& event, const Pictures& pictures, std::string_view target, double bar) const {
    if (target == "LTMAP_FLOOR" && !pictures.floor.empty()) event.Add("texture", pictures.floor).Add("speed", Rounded(pictures.turns, 1000.0));
    if (target != "LED_SCREEN" || pictures.film.empty()) return;
    const double passed = (bar - pictures.filmBegin) * chart_.Score().beats / pictures.filmBeats, seconds = pictures.filmBeats * 60 / chart_.Score().tempo;
    JsonPart film{{"use", true}};
    if (pictures.isLive && ShowsStage(bar)) film.Add("renderTex", true);
    film.Add("begin", int((passed - std::floor(passed)) * FilmCells)).Add("speed", std::max(1L, std::lround(FilmCells / seconds)));
    event.Add("texture", pictures.film).Add("vjparam", film);
}

void Concert::AddLight(const LightAt& at, double end) {
    for (const char* target : {"GLOBAL_COLOR", "LT_SPOT_01", "LT_SPOT_02", "LT_SPOT_03", "LT_SEARCH", "LT_GOBO", "LTMAP_FLOOR", "LTMAP_CENTER", "LED_SCREEN"}) {
        const auto lamp = std::ranges::find(at.light->lamps, target, &Lamp::target);
        if (lamp == at.light->lamps.end() || lamp->strength <= 0) Add(at.bar, Control(target, FadeBeats).Add("switch", 0));
        else AddLamp(*lamp, at, end);
    }
    AddIdolLight(*at.light, at.bar, end);
}

void Concert::AddLamp(const Lamp& lamp, const LightAt& at, double end) {
    constexpr float Sunk = 0.5f;  // a flash fades to this share of its brightness
    const double beat = 1 / double(chart_.Score().beats);
    int color = lamp.color;
    const auto shine = [&](double bar, double beats, float share, double shown, bool isFirst = false) {
        JsonPart event = Control(lamp.target, beats).Add("switch", 1).Add("color", ColorText(color, lamp.strength * share));
        AddPicture(event, at.pictures, lamp.target, shown);
        Add(bar, isFirst && !lamp.trigger.empty() ? event.Add("triger", lamp.trigger) : event);
    };
    for (double bar = at.bar; bar < end - 0.01; bar += lamp.every > 0 ? lamp.every : end - at.bar) {
        const double until = lamp.every > 0 ? std::min(bar + lamp.every, end) : end;
        if (lamp.hits <= 0) shine(bar, FadeBeats, 1, bar, bar == at.bar);
        // Only some cuts allow the stage on the screen, so each cut gets an event of its own.
        if (at.pictures.isLive && lamp.target == "LED_SCREEN")
            for (const Cut& cut : cuts_) {
                const double change = cut.bar - (cut.Path().SuitsScreen() ? 0 : AfterCamera / chart_.Seconds(1));
                if (change > bar && change < until) shine(change, 0, 1, cut.bar);
            }
        // The light flashes at once; the next event fades it.
        for (double hit = bar; lamp.hits > 0 && hit < until - beat / 4; hit += lamp.hits * beat) {
            shine(hit, 0, 1, hit, hit == at.bar);
            shine(hit + beat / 4, lamp.hits - 0.3, Sunk, hit + beat / 4);
        }
        if (color > 0) color = color % int(colors_.size()) + 1;
    }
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
            JsonPart event = Control("IDOL_LIGHT" + std::to_string(place), 1).Add("switch", 1).Add("color", own).Add("switch2", int(light.rim > 0));
            Add(bar, light.rim > 0 ? event.Add("color2", ColorText(color, light.rim)) : event);
        }
        color = color % int(colors_.size()) + 1;
    }
}

}  // namespace tools::concerts
