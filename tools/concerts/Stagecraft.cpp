/*
 * Parses a text file of shots, formations and lights into maps by name. The constructor picks a
 * reader by the line's first word, while an indented line goes to ReadLamp, which adds a lamp to
 * the light begun last, so a light's line has to come before its lamps. The readers of named
 * things first make their entry with AddNamed and then fill it in place; values that don't fit are
 * reported through the line.
 */
#include "tools/concerts/Stagecraft.h"

#include <algorithm>

#include "engine/core/Numbers.h"

namespace tools::concerts {

namespace {

const ByName<std::string> Targets{{"scene", "GLOBAL_COLOR"}, {"back", "LT_SPOT_01"},   {"sides", "LT_SPOT_02"},
                                  {"floor", "LT_SPOT_03"},   {"search", "LT_SEARCH"},  {"gobo", "LT_GOBO"},
                                  {"rings", "LTMAP_FLOOR"},  {"pool", "LTMAP_CENTER"}, {"screen", "LED_SCREEN"}};

const ByName<int> Groups{{"one", 1}, {"two", 2}, {"three", 3}};

// Each pair is the place in normal and in mirrored shots: "left" is 1 and becomes 2 when mirrored,
// while "center" stays 0.
const ByName<Follow> Follows{{"center", {0, 0}}, {"left", {1, 2}},     {"right", {2, 1}}, {"over", {3, 3}}, {"wide", {4, 4}},
                             {"far", {5, 5}},    {"last_row", {6, 6}}, {"cheek", {7, 8}}, {"back", {9, 9}}};

// Makes an entry with default values under the line's second word, for the caller to fill. The
// check must come first, because all[name] would quietly return an existing entry. References into
// a std::map survive later insertions, which lastLight_ relies on.
template <class T>
T& AddNamed(ByName<T>& all, const TextLine& line) {
    const std::string& name = line.Word(1, "its name");
    if (all.contains(name)) line.Fail("there is already a " + line.words[0] + " \"" + name + "\"");
    return all[name];
}

// Reads "30", or "30>50" for a value that changes during the shot.
std::pair<float, float> Range(const TextLine& line, const std::string& text) {
    // Without an arrow, substr(0, npos) takes the whole text and both ends are equal: "30" gives
    // 30 and 30, "30>50" gives 30 and 50.
    const size_t arrow = text.find('>');
    const auto from = float(ParseNumber(line, text.substr(0, arrow)));
    return {from, arrow == text.npos ? from : float(ParseNumber(line, text.substr(arrow + 1)))};
}

Stand ReadStand(const TextLine& line, const std::string& text) {
    const std::vector<float> n = ParseNumbers(line, text);
    if (n.size() != 3) line.Fail("\"" + text + "\": a place needs TURN,RISE,DISTANCE");
    return {n[0], n[1], n[2]};
}

// The value of Shot::reach
int ReachOf(const Shot& shot) {
    // Only the start of the shot counts: one dancer from 3.9 metres gives 0, from 4 metres 1, and
    // any shot from 8 metres on gives 2. A shot of all dancers has 0 in `dancers`, so it is never
    // near.
    if (shot.dancers == 1 && shot.from.distance < 4) return 0;
    return shot.from.distance < 8 ? 1 : 2;
}

// A lens of 5 instead of 50 shows the whole hall, and a distance of 0 the inside of a head.
void CheckShot(const TextLine& line, const Shot& shot) {
    const struct {
        const char* what;
        float from, to, least, most;
    } limits[] = {{"the distance", shot.from.distance, shot.to.distance, 0.5f, 40},
                  {"\"lens\"", shot.lensFrom, shot.lensTo, 10, 400},
                  {"\"aim\"", shot.aimFrom, shot.aimTo, 0, 5},
                  {"\"glide\"", shot.glide, shot.glide, 0, 1},
                  {"\"upright\"", shot.upright, shot.upright, 0.5f, 4}};
    // Both ends are checked, so a lens of "30>500" fails although it starts within the limits.
    for (const auto& [what, from, to, least, most] : limits)
        if (std::min(from, to) < least || std::max(from, to) > most)
            line.Fail(std::string(what) + " is from " + Numbers::ToText(least) + " to " + Numbers::ToText(most));
}

}  // namespace

Stagecraft::Stagecraft(const std::string& path) {
    EachLine(path, [&](const TextLine& line) {
        const std::string& word = line.words[0];
        if (line.isIndented) ReadLamp(line);
        else if (word == "shot") ReadShot(line);
        else if (word == "formation") ReadFormation(line);
        else if (word == "light") ReadLight(line);
        else line.Fail("\"" + word + "\" is unknown here");
    });
}

void Stagecraft::ReadShot(const TextLine& line) {
    Shot& shot = AddNamed(shots_, line);
    // Kept apart from shot.to, so that a shot without "to" ends where it starts, at the `from`
    // that the options have set.
    std::optional<Stand> to;
    using Value = const std::string&;
    ReadOptions(line, 2,
                {{"from", [&](Value value) { shot.from = ReadStand(line, value); }},
                 {"to", [&](Value value) { to = ReadStand(line, value); }},
                 {"lens", [&](Value value) { std::tie(shot.lensFrom, shot.lensTo) = Range(line, value); }},
                 {"aim", [&](Value value) { std::tie(shot.aimFrom, shot.aimTo) = Range(line, value); }},
                 {"follow", [&](Value value) { shot.follow = FindNamed(Follows, "place to follow from", value); }},
                 {"right", &shot.right},
                 {"roll", &shot.roll},
                 {"upright", &shot.upright},
                 {"glide", &shot.glide},
                 {"of", [&](Value value) { shot.dancers = FindNamed(Groups, "number of dancers", value); }}});
    if (shot.follow && shot.dancers > 1) line.Fail("the program's camera follows one dancer");
    shot.to = to.value_or(shot.from);
    CheckShot(line, shot);
    shot.reach = ReachOf(shot);
}

void Stagecraft::ReadFormation(const TextLine& line) {
    Formation& formation = AddNamed(formations_, line);
    formation.name = line.words[1];
    // AddNamed has already inserted this formation, so the numbers start at 1 and follow the order
    // in the file.
    formation.number = int(formations_.size());
    for (int place = 0; place < Dancers; ++place) {
        const std::vector<float> n = ParseNumbers(line, line.Word(size_t(place) + 2, "a place for each dancer"));
        if (n.size() != 2) line.Fail("a place needs X,Z");
        formation.at[size_t(place)] = {n[0], 0, n[1]};
    }
}

void Stagecraft::ReadLight(const TextLine& line) {
    Light& light = AddNamed(lights_, line);
    lastLight_ = &light;
    ReadOptions(line, 2, {{"idols", &light.idols}, {"rim", &light.rim}, {"tint", &light.tint}});
}

void Stagecraft::ReadLamp(const TextLine& line) {
    if (!lastLight_) line.Fail("a line \"light\" must come before its lamps");
    Lamp lamp;
    lamp.target = FindNamed(Targets, "lamp", line.words[0]);
    lamp.color = line.Whole(1, "the colour's number", 0, 9);
    lamp.strength = float(line.Number(2, "how bright it is", 0));
    ReadOptions(line, 3, {{"every", &lamp.every}, {"hits", &lamp.hits}, {"moves", &lamp.trigger}});
    // 0 stays allowed, since it means a lasting colour or steady light. Negative values fail here
    // too.
    for (const float time : {lamp.every, lamp.hits})
        if (time != 0 && time < 0.5f) line.Fail("\"every\" and \"hits\" are 0.5 at least");  // else there would be countless events
    lastLight_->lamps.push_back(lamp);
}

}  // namespace tools::concerts
