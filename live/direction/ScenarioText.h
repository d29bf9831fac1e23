// A live's direction as JSON text: {"scenario": [event, ...]}. An event is an object of these members, all of which may be left out:
//
//   type                                                            a name of EventScenarioData::names
//   track, param, str, info, duration, switch, switch2, idol, camCut, appeal
//   target, triger, speed, color, color2, cols, texture, vjparam    for the stage; colours are "r, g, b" or "r, g, b, a"
//   mute, formation, cl_ratio, cl_colors, message                   lists
//   eye_x, eye_y, cheek, cheeklv, eyeclose, talking                 for faces
//
// The time is absTime (seconds), frame (1/60 s) or tick. Numbers and flags may be strings; malformed ones raise an error.
#pragma once
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/data/JsonValue.h"
#include "live/direction/ScenarioScrObj.h"

namespace Ovra::Live::ScenarioText {

// Reads an event, without its times. `idol` is the dancer whom the event concerns. If the text names another dancer, `idol` is set to
// her, so that the following events concern her, too.
EventScenarioData ReadEvent(const JsonValue& element, int defaultTrack, int& idol, std::span<const TexTargetName> texs);

std::optional<StageTarget> FindTarget(std::string_view name);  // `name`: the target's name in any letter case, or its number
std::string_view NameOf(StageTarget target);

Color ReadColor(std::string_view text);
Vector4 ReadFormationEntry(std::string_view text);

// Read a number, which may be written as a string; none if the member is missing.
std::optional<int64_t> Int(const JsonValue& value);
std::optional<double> Number(const JsonValue& value);

}  // namespace Ovra::Live::ScenarioText
