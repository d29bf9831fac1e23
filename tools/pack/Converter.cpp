/*
 * Gives converters the text of their source and of the files beside it, collects faults instead of
 * stopping at the first, and picks a converter by the end of the path.
 */
#include "tools/pack/Converter.h"

#include "engine/data/Files.h"
#include "tools/shared/ReadText.h"

namespace tools::pack {

const std::string& Conversion::Text() {
    if (!text_) {
        text_ = Files::Read(file_);
        if (!text_) Fault("can't be read");
    }
    // After a failed read an empty text is kept, so the fault is reported once and later calls
    // don't read again.
    return text_ ? *text_ : text_.emplace();
}

std::optional<std::string> Conversion::Beside(std::string_view name) {
    // The name is noted even if there is no such file, so that its appearance counts as a change
    // later. For "a/x.svg" and "score.txt" this reads "a/score.txt".
    return Files::Read(beside.emplace_back(file_.substr(0, file_.rfind('/') + 1) + std::string(name)));
}

JsonValue Conversion::Json(const std::string& file) try { return ReadJson(file); } catch (const std::exception& error) {
    faults.emplace_back(error.what());
    return {};
}

void Conversion::Fault(std::string_view what, int line) {
    faults.push_back(file_ + (line ? ":" + std::to_string(line) : "") + ": " + std::string(what));
}

const Converter* ConverterFor(std::string_view path) {
    static constexpr Converter all[] = {
        {".svg", DrawPicture}, {".png", TakePicture}, {".jpg", TakePicture}, {".clip.json", PackClip}, {".controller.json", PackController}};
    const auto* const found = std::ranges::find_if(all, [&](const Converter& each) { return path.ends_with(each.ending); });
    return found == std::end(all) ? nullptr : found;
}

}  // namespace tools::pack
