// The tables from which the home chooses who does what in a room: declared in Acts.h.
#include "tools/acts/Acts.h"

#include <algorithm>

#include "engine/core/Strings.h"

namespace tools::acts {
namespace {

// An act, and the place where an idol does it.
struct Placed {
    std::string act, place;
};

// line: ACT POINT RATE [fix]
JsonPart SingleRow(const TextLine& line) {
    JsonPart row{{"actId", line.words[0]}, {"actPoint", line.Word(1, "the place")}, {"rate", Rounded(float(line.Number(2, "how often", 0)))}};
    const bool isFixed = line.words.size() > 3 && line.words[3] == "fix";
    line.MustEnd(isFixed ? 4 : 3);
    return isFixed ? row.Add("fix", true) : row;
}

// line: together RATE ACT:POINT ..., for at most four idols
JsonPart TogetherRow(const TextLine& line, std::vector<Placed>& acts) {
    if (line.words.size() > 6) line.Fail("at most four idols do something together");
    JsonList all;
    for (size_t i = 2; i < 6; ++i) {
        std::vector<std::string> parts{"null", "null"};
        if (i < line.words.size()) parts = Strings::Split(line.words[i], ":");
        if (parts.size() != 2) line.Fail("each idol needs an ACT:POINT");
        if (parts[0] != "null") acts.push_back({parts[0], parts[1]});
        all.Add({{"actId", parts[0]}, {"actPoint", parts[1]}, {"costume", "def"}});
    }
    return {{"rate", Rounded(float(line.Number(1, "how often", 0)))}, {"data", all}};
}

// The places of a room that idols can walk to, with their kinds: at "sit" an idol sits, at all others she stands.
std::map<std::string, std::string> PlacesOf(const std::string& room) {
    std::map<std::string, std::string> places;
    std::set<std::string> ways;
    for (const TextLine& line : ReadLines(room)) {
        if (line.words[0] == "point") places[line.Word(1, "its name")] = line.Word(2, "its kind");
        if (line.words[0] == "way") ways.insert(line.Word(2, "its end"));
    }
    std::erase_if(places, [&](const auto& place) { return !ways.contains(place.first); });
    return places;
}

// Fails unless the act exists, and idols can walk to the place and do it there.
void CheckPlaced(const TextLine& line, const Placed& placed, const Acts& acts, const std::map<std::string, std::string>& places) {
    const auto act = acts.acts.find(placed.act);
    if (act == acts.acts.end()) line.Fail(NoSuch("act", placed.act, acts.acts));
    const auto kind = places.find(placed.place);
    if (kind == places.end()) line.Fail("no way leads to \"" + placed.place + "\"");
    if ((act->second.Pose() == "sit") != (kind->second == "sit"))
        line.Fail("the place \"" + placed.place + "\" is for idols who " + kind->second + ", and \"" + placed.act + "\" isn't");
}

}  // namespace

RoomActs ReadRoomActs(const std::string& file, const Acts& acts) {
    const std::map<std::string, std::string> places = PlacesOf(file.substr(0, file.rfind('.')) + ".room");
    RoomActs room;
    std::map<std::string, TextLine> opening;  // by place: the line that puts an idol there when the room opens
    std::set<std::string> visited;            // places where somebody comes later
    for (const TextLine& line : ReadLines(file)) {
        std::vector<Placed> used;
        if (line.words[0] == "together") room.together.Add(TogetherRow(line, used));
        else {
            room.single.Add(SingleRow(line));
            used.push_back({line.words[0], line.words[1]});
        }
        for (const Placed& placed : used) {
            CheckPlaced(line, placed, acts, places);
            room.played.insert(placed.act);
            if (std::ranges::count(line.words, "fix")) opening.emplace(placed.place, line);
            else visited.insert(placed.place);
        }
    }
    for (const auto& [place, line] : opening)
        if (!visited.contains(place))
            line.Fail("after the room has opened, nobody would walk to \"" + place + "\": add an act there without \"fix\"");
    return room;
}

}  // namespace tools::acts
