// A live's direction as JSON text: {"scenario": [order, ...]}. An order is an object of these members, all of which may be left out:
//
//   type, track   the names of EventScenarioData; absTime seconds, frame of 1/60 s or tick say when
//   param, str, info, duration, switch, switch2, idol, camCut, appeal
//   target, triger, speed, color, color2, cols, texture, vjparam    of the stage; colours are "r, g, b" or "r, g, b, a"
//   mute, formation, cl_ratio, cl_colors, message                   lists
//   eye_x, eye_y, cheek, cheeklv, eyeclose, talking                 of faces
//
// Numbers and flags may also stand as text. Anything else raises an error.
#pragma once
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/data/JsonValue.h"
#include "live/direction/ScenarioScrObj.h"

namespace Ovra::Live::ScenarioText {

// Reads an order, without its times. `idol` is the dancer it applies to unless the text names another one, who then applies to
// the following orders, too.
EventScenarioData ReadEvent(const JsonValue& element, int defaultTrack, int& idol, std::span<const TexTargetName> texs);

std::optional<StageTarget> FindTarget(std::string_view name);  // in any letter case, or its number
std::string_view NameOf(StageTarget target);

Color ReadColor(std::string_view text);
Vector4 ReadFormationEntry(std::string_view text);

// Scalars, by the same rules.
std::optional<int64_t> Int(const JsonValue& value);
std::optional<double> Number(const JsonValue& value);

}  // namespace Ovra::Live::ScenarioText
