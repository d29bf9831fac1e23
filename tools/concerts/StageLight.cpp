#include "tools/concerts/StageLight.h"

#include <algorithm>
#include <cmath>

namespace tools::concerts {

namespace {

constexpr double FadeBeats = 1;                     // in which lamps change
constexpr int FilmCells = 32;                       // pictures of which a film consists
constexpr double UsualFilmBeats = 8;                // in which a film runs once
constexpr Color FollowSpot{1.07f, 1.03f, 1.0f, 1};  // the warm light on the dancers themselves. With only the hall's light, skin would look grey.

std::string Triple(float red, float green, float blue) { return Short(red) + "," + Short(green) + "," + Short(blue); }

JsonPart FadingControl(std::string_view target, double beats) { return StageControl(target).Add("duration", int(charts::TicksPerBeat * beats)); }

// The lamp whose colour the dancers take on; null if all are white.
const Lamp* ColoredLamp(const Light& light) {
    for (const char* target : {"LED_SCREEN", "LTMAP_CENTER", "LTMAP_FLOOR", "LT_SPOT_01", "LT_SPOT_02"})
        for (const Lamp& lamp : light.lamps)
            if (lamp.target == target && lamp.color > 0) return &lamp;
    return nullptr;
}

}  // namespace

void SongColors::Read(const TextLine& line) {
    for (size_t i = 1; i < line.words.size(); ++i) colors_.push_back(ParseColor(line, line.words[i]));
}

std::string SongColors::Text(int number, float strength) const {
    const Color c = number == 0 ? Color(1, 1, 1, 1) : At(number);
    return Triple(c.r * strength, c.g * strength, c.b * strength);
}

// Reads "film comets 16", "film live" and "floor stars 2", which apply from the next light on.
bool StageLight::ReadPicture(const TextLine& line, double bar) {
    const std::string& what = line.words[0];
    if (what != "film" && what != "floor") return false;
    const std::string& name = line.Word(1, "the picture");
    if (what == "film") pictures_.isLive = name == "live";
    if (what == "film" && pictures_.isLive) {
        if (pictures_.film.empty()) line.Fail("\"film live\" needs a film before it");
        return true;
    }
    const std::string listed = what + "_" + name;
    if (!std::ranges::count(chart_.Pictures(), listed)) line.Fail("the song's chart lists no picture \"" + listed + "\"");
    const auto pace = [&](double usual) { return line.words.size() > 2 ? line.Number(2, "its pace", 0.1) : usual; };
    if (what == "floor") {
        pictures_.floor = listed;
        pictures_.turns = pace(1);
    } else {
        pictures_.film = listed;
        pictures_.filmBegin = bar;
        pictures_.filmBeats = pace(UsualFilmBeats);
    }
    return true;
}

// Whether the big screen can show the stage: the camera mustn't cut off heads on the screen, nor be too far away to recognise faces.
bool StageLight::ShowsStage(double bar) const {
    const auto next = std::ranges::find_if(cuts_, [&](const Cut& cut) { return cut.begin.bar > bar; });
    return next == cuts_.begin() || std::prev(next)->Path().SuitsScreen();
}

// Each event restarts the film, so it also names the picture with which the film continues.
void StageLight::AddPicture(JsonPart& event, const Pictures& pictures, std::string_view target, double bar) const {
    if (target == "LTMAP_FLOOR" && !pictures.floor.empty()) event.Add("texture", pictures.floor).Add("speed", Rounded(pictures.turns, 1000.0));
    if (target != "LED_SCREEN" || pictures.film.empty()) return;
    const double runs = (bar - pictures.filmBegin) * chart_.Score().beats / pictures.filmBeats;
    const double seconds = pictures.filmBeats * 60 / chart_.Score().tempo;
    JsonPart film{{"use", true}};
    if (pictures.isLive && ShowsStage(bar)) film.Add("renderTex", true);
    film.Add("begin", int((runs - std::floor(runs)) * FilmCells)).Add("speed", std::max(1L, std::lround(FilmCells / seconds)));
    event.Add("texture", pictures.film).Add("vjparam", film);
}

void StageLight::EndSection(double end) {
    for (size_t i = 0; i < lights_.size(); ++i) {
        const LightAt& light = lights_[i];
        const double until = i + 1 < lights_.size() ? lights_[i + 1].at.bar : end;
        AddLight(light, until);
        // A gorgeous appeal changes the light, so the song's own light is set again after the appeal.
        const bool isOnAfterAppeal = appeal_.Exists() && !light.at.isOfAppeal && appeal_.end >= light.at.bar && appeal_.end < until;
        if (isOnAfterAppeal) AddLight({{appeal_.end + BarsAfterAppeal}, light.light, light.pictures}, until);
    }
    lights_.clear();
}

void StageLight::AddLight(const LightAt& light, double end) {
    for (const char* target :
         {"GLOBAL_COLOR", "LT_SPOT_01", "LT_SPOT_02", "LT_SPOT_03", "LT_SEARCH", "LT_GOBO", "LTMAP_FLOOR", "LTMAP_CENTER", "LED_SCREEN"}) {
        const auto lamp = std::ranges::find(light.light->lamps, target, &Lamp::target);
        const bool isOn = lamp != light.light->lamps.end() && lamp->strength > 0;
        if (isOn) AddLamp(*lamp, light, end);
        else events_.Add(light.at, FadingControl(target, FadeBeats).Add("switch", 0));
    }
    AddIdolLight(*light.light, light.at, end);
}

void StageLight::AddLamp(const Lamp& lamp, const LightAt& light, double end) {
    LampNow now{lamp, light, lamp.color};
    const double bars = lamp.every > 0 ? lamp.every : end - light.at.bar;  // until the next colour
    for (Moment at = light.at; at.bar < end - 0.01; at.bar += bars) {
        const double until = std::min(at.bar + bars, end);
        if (lamp.hits > 0) AddFlashes(now, at, until);
        else events_.Add(at, LampEvent(now, at.bar, FadeBeats));
        if (light.pictures.isLive && lamp.target == "LED_SCREEN") AddScreenChanges(now, at, until);
        if (now.color > 0) now.color = colors_.After(now.color);
    }
}

JsonPart StageLight::LampEvent(const LampNow& now, double bar, double fadeBeats, float brightness) const {
    const std::string color = colors_.Text(now.color, now.lamp.strength * brightness);
    JsonPart event = FadingControl(now.lamp.target, fadeBeats).Add("switch", 1).Add("color", color);
    AddPicture(event, now.light.pictures, now.lamp.target, bar);
    return bar == now.light.at.bar && !now.lamp.trigger.empty() ? event.Add("triger", now.lamp.trigger) : event;
}

// Only some cuts allow the stage on the screen, so each cut gets an event of its own.
void StageLight::AddScreenChanges(const LampNow& now, Moment begin, double end) {
    for (const Cut& cut : cuts_) {
        const double bar = cut.begin.bar;
        if (bar > begin.bar && bar < end) events_.Add({bar, begin.isOfAppeal}, LampEvent(now, bar, 0));
    }
}

// The lamp flashes at once, and then fades to half of its brightness.
void StageLight::AddFlashes(const LampNow& now, Moment begin, double end) {
    const double beat = BeatOf(chart_), flash = beat / 4;
    for (Moment at = begin; at.bar < end - flash; at.bar += now.lamp.hits * beat) {
        events_.Add(at, LampEvent(now, at.bar, 0));
        events_.Add({at.bar + flash, at.isOfAppeal}, LampEvent(now, at.bar + flash, now.lamp.hits - 0.3, 0.5f));
    }
}

// Dancers stand in the colour of what is around them: it shows fully on their outlines, and a little everywhere.
void StageLight::AddIdolLight(const Light& light, Moment begin, double end) {
    const Lamp* lamp = ColoredLamp(light);
    int color = lamp ? lamp->color : 1;
    for (Moment at = begin; at.bar < end - 0.01; at.bar += lamp && lamp->every > 0 ? lamp->every : end - begin.bar) {
        const Color& c = colors_.At(color);
        const float most = std::max({c.r, c.g, c.b, 0.01f});
        const auto tinted = [&](float part, float spot) { return light.idols * spot * (1 - light.tint + light.tint * part / most); };
        const std::string own = Triple(tinted(c.r, FollowSpot.r), tinted(c.g, FollowSpot.g), tinted(c.b, FollowSpot.b));
        for (int place = 0; place < Dancers; ++place) {
            JsonPart event =
                FadingControl("IDOL_LIGHT" + std::to_string(place), 1).Add("switch", 1).Add("color", own).Add("switch2", int(light.rim > 0));
            events_.Add(at, light.rim > 0 ? event.Add("color2", colors_.Text(color, light.rim)) : event);
        }
        color = colors_.After(color);
    }
}

}  // namespace tools::concerts
