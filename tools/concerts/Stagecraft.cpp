#include "tools/concerts/Stagecraft.h"

#include <algorithm>

namespace tools::concerts {

namespace {

const std::map<std::string, std::string> Targets{
    {"scene", "GLOBAL_COLOR"}, {"back", "LT_SPOT_01"}, {"sides", "LT_SPOT_02"}, {"floor", "LT_SPOT_03"}, {"search", "LT_SEARCH"},
    {"gobo", "LT_GOBO"}, {"rings", "LTMAP_FLOOR"}, {"pool", "LTMAP_CENTER"}, {"screen", "LED_SCREEN"}};

const std::map<std::string, Follow> Follows{{"center", {0, 0}}, {"left", {1, 2}}, {"right", {2, 1}},  {"over", {3, 3}}, {"wide", {4, 4}}, {"far", {5, 5}},
                                            {"last_row", {6, 6}}, {"cheek", {7, 8}}, {"back", {9, 9}}};

template <class T>
const T& Find(const std::map<std::string, T>& all, const TextLine& line, const std::string& name, const char* what) {
    const auto found = all.find(name);
    if (found == all.end()) line.Fail(std::string("there is no ") + what + " \"" + name + "\"");
    return found->second;
}

// Reads "30", or "30>50" for a value that changes during the shot.
std::pair<float, float> Range(const TextLine& line, const std::string& text) {
    const size_t arrow = text.find('>');
    const auto from = float(ParseNumber(line, text.substr(0, arrow)));
    return {from, arrow == text.npos ? from : float(ParseNumber(line, text.substr(arrow + 1)))};
}

Stand ReadStand(const TextLine& line, const std::string& text) {
    const std::vector<float> n = ParseNumbers(line, text);
    if (n.size() != 3) line.Fail("\"" + text + "\": a place needs TURN,RISE,DISTANCE");
    return {n[0], n[1], n[2]};
}

}  // namespace

Stagecraft::Stagecraft(const std::string& path) : file_(path) {
    for (const TextLine& line : ReadLines(path)) {
        const std::string& word = line.words[0];
        if (line.isIndented) ReadLamp(line);
        else if (word == "shot") ReadShot(line);
        else if (word == "formation") ReadFormation(line);
        else if (word == "light") ReadLight(line);
        else line.Fail("\"" + word + "\" is unknown here");
    }
}

void Stagecraft::ReadShot(const TextLine& line) {
    Shot shot;
    shot.name = line.Word(1, "the shot's name");
    shot.line = line;
    bool hasEnd = false;
    EachOption(line, 2, [&](const std::string& name, const std::string& value) {
        const auto number = [&] { return float(ParseNumber(line, value)); };
        if (name == "from") shot.from = ReadStand(line, value);
        else if (name == "to") shot.to = ReadStand(line, value), hasEnd = true;
        else if (name == "lens") std::tie(shot.lensFrom, shot.lensTo) = Range(line, value);
        else if (name == "aim") std::tie(shot.aimFrom, shot.aimTo) = Range(line, value);
        else if (name == "right") shot.right = number();
        else if (name == "roll") shot.roll = number();
        else if (name == "upright") shot.upright = number();
        else if (name == "glide") shot.glide = number();
        else if (name == "of" && value == "one") shot.isOfOne = true;
        else if (name == "follow") shot.follow = Find(Follows, line, value, "place to follow from");
        else return false;
        return true;
    });
    if (!hasEnd) shot.to = shot.from;
    shot.reach = shot.isOfOne && shot.from.distance < 4 ? 0 : shot.from.distance < 8 ? 1 : 2;
    shots_[shot.name] = shot;
}

void Stagecraft::ReadFormation(const TextLine& line) {
    Formation formation;
    formation.name = line.Word(1, "the formation's name");
    formation.number = int(formations_.size()) + 1;
    for (int place = 0; place < Dancers; ++place) {
        const std::vector<float> n = ParseNumbers(line, line.Word(size_t(place) + 2, "a place for each dancer"));
        if (n.size() != 2) line.Fail("a place needs X,Z");
        formation.at[size_t(place)] = {n[0], 0, n[1]};
    }
    formations_[formation.name] = formation;
}

void Stagecraft::ReadLight(const TextLine& line) {
    lastLight_ = line.Word(1, "the light's name");
    Light& light = lights_[lastLight_];
    EachOption(line, 2, [&](const std::string& name, const std::string& value) {
        if (name == "idols") light.idols = float(ParseNumber(line, value));
        else if (name == "rim") light.rim = float(ParseNumber(line, value));
        else if (name == "tint") light.tint = float(ParseNumber(line, value));
        else return false;
        return true;
    });
}

void Stagecraft::ReadLamp(const TextLine& line) {
    if (lastLight_.empty()) line.Fail("a line \"light\" must come before its lamps");
    Lamp lamp;
    lamp.target = Find(Targets, line, line.words[0], "lamp");
    lamp.color = int(line.Number(1, "the colour's number"));
    lamp.strength = float(line.Number(2, "how bright it is"));
    EachOption(line, 3, [&](const std::string& name, const std::string& value) {
        if (name == "every") lamp.every = float(ParseNumber(line, value));
        else if (name == "hits") lamp.hits = float(ParseNumber(line, value));
        else if (name == "moves") lamp.trigger = value;
        else return false;
        return true;
    });
    lights_[lastLight_].lamps.push_back(lamp);
}

const Shot& Stagecraft::FindShot(const TextLine& line, const std::string& name) const { return Find(shots_, line, name, "shot"); }
const Formation& Stagecraft::FindFormation(const TextLine& line, const std::string& name) const { return Find(formations_, line, name, "formation"); }
const Light& Stagecraft::FindLight(const TextLine& line, const std::string& name) const { return Find(lights_, line, name, "light"); }

}  // namespace tools::concerts
