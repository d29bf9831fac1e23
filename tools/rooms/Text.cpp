#include "tools/rooms/Text.h"

#include <cmath>
#include <filesystem>
#include <fstream>

#include "engine/core/Numbers.h"

namespace rooms {

std::vector<std::string> Split(const std::string& text, char at) {
    std::vector<std::string> parts;
    for (size_t from = 0; from <= text.size();) {
        const size_t end = std::min(text.find(at, from), text.size());
        parts.push_back(text.substr(from, end - from));
        from = end + 1;
    }
    return parts;
}

Vector3 ReadVector(const synth::TextLine& line, const std::string& text) {
    const auto n = synth::ParseNumbers(line, text);
    if (n.size() != 3) line.Fail("\"" + text + "\" should be x,y,z");
    return {n[0], n[1], n[2]};
}

std::string Short(float number) { return Numbers::ToText(std::round(number * 10000) / 10000 + 0.0f); }
std::string Triple(Vector3 v) { return "[" + Short(v.x) + ", " + Short(v.y) + ", " + Short(v.z) + "]"; }

void WriteFile(const std::string& path, std::string_view bytes) {
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    std::ofstream file(path, std::ios::binary);
    file.write(bytes.data(), std::streamsize(bytes.size()));
    if (!file.flush()) throw std::runtime_error(path + ": cannot be written");
}

}  // namespace rooms
