#include "tools/pack/Converter.h"

#include "tools/shared/ReadText.h"

namespace {
std::vector<std::pair<std::string_view, Converter::Convert>>& All() {
    static std::vector<std::pair<std::string_view, Converter::Convert>> all;
    return all;
}
}  // namespace

std::string Conversion::Stem() const { return path_.substr(0, path_.size() - ending.size()); }

const std::string& Conversion::Text() {
    if (!text_) {
        text_ = Files::Read(file_);
        if (!text_) Fault("can't be read");
    }
    return text_ ? *text_ : text_.emplace();
}

std::optional<std::string> Conversion::Beside(std::string_view name) {
    return Files::Read(beside.emplace_back(file_.substr(0, file_.rfind('/') + 1) + std::string(name)));
}

JsonValue Conversion::Json(const std::string& file) try {
    return ReadJson(file);
} catch (const std::exception& error) {
    faults.emplace_back(error.what());
    return {};
}

void Conversion::Fault(std::string_view what, int line) {
    faults.push_back(file_ + (line ? ":" + std::to_string(line) : "") + ": " + std::string(what));
}

Converter::Converter(std::string_view ending, Convert convert) { All().emplace_back(ending, convert); }

const std::pair<std::string_view, Converter::Convert>* Converter::For(std::string_view path) {
    const std::pair<std::string_view, Convert>* best = nullptr;
    for (const auto& known : All())
        if (path.ends_with(known.first) && (!best || known.first.size() > best->first.size())) best = &known;
    return best;
}
