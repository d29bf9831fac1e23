// Packs clips in binary form. For each controller, also stores a text that lists its states and their clips.
#include "engine/motion/ClipFile.h"
#include "tools/pack/Converter.h"

namespace tools::pack {

void PackClip(Conversion& source) {
    const JsonValue text = source.Json(source.File());
    const std::string stem = source.Stem();
    const auto fault = [&](std::string_view what, const JsonValue& place) { source.Fault(what, place.Exists() ? place.Line() : 0); };
    const Asset<Clip> clip = ClipFile::FromText(text, stem.substr(stem.rfind('/') + 1), fault);
    source.Add({stem + ".clip", ClipFile::Pack(*clip), {}, {}});
}

void PackController(Conversion& source) {
    std::string list;
    for (const JsonValue& state : source.Json(source.File())["states"]) {
        const std::string_view clip = state[1].Text();
        if (!clip.empty()) list += std::string(state[0].Text()) + " " + std::string(clip.substr(clip.rfind('/') + 1)) + "\n";
    }
    source.Add({source.Stem() + ".controller", source.Text(), {}, {}});
    source.Add({source.Stem() + ".state_list", list, {}, {}});
}

}  // namespace tools::pack
