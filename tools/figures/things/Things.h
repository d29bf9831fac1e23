// Things that idols hold, sit on or lean on in their pictures, built from the texts in content/figures/things.
#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "tools/figures/form/Solid.h"
#include "tools/shared/Lines.h"

namespace tools::figures {

struct ThingTexts {
    struct Thing {
        TextLine head;  // "prop NAME ...", "seat NAME", "part NAME" or "paint NAME COLOUR"
        int number;     // in the order of the texts: a thing can use the parts and paints that stand above it
        std::vector<TextLine> shapes;

        const Thing& Used() const;  // returns itself, and records that this step of the build uses it
    };
    std::map<std::string, Thing, std::less<>> things, paints;

    explicit ThingTexts(const std::string& folder);
    const Thing& Of(std::string_view kind, std::string_view name) const;  // raises an error if there is none
};

using Hands = std::array<Vector3, 2>;  // where her hands are: at -x, at +x

// own: the idol's colour
Solid MakeThing(const ThingTexts& texts, const ThingTexts::Thing& thing, const Color& own, const Hands& hands = {});

}  // namespace tools::figures
