// Converts a source file of content/ into stored assets. A converter is a function for files with one ending; Converter.cpp lists all:
//
//   void PackSheet(Conversion& source) {
//       source.Add({source.Stem() + ".cue", MakeCue(source.Text(), source.Beside("score.txt")), {}, {}});
//   }
//
// Without a converter, "x.KIND.json" is stored as "x.KIND" and every other file as it is. Converters run on several threads at once. A
// file is converted again if it had a fault, or if it, a file read beside it or the converters' code has changed.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/JsonValue.h"

namespace tools::pack {

// One asset as it will be stored.
struct Output {
    std::string path;
    std::optional<std::string> bytes;  // none: those of the source file
    std::string description;           // text kept beside the bytes, for the asset's reader
    std::vector<std::string> parts;    // the names of its parts: "path#name" refers to one
};

class Conversion {
public:
    // `ending`: of the files that the converter handles.
    Conversion(std::string path, std::string file, std::string_view ending) : path_(std::move(path)), file_(std::move(file)), ending_(ending) {}

    // The file's path without its ending and the folder of the bundle.
    std::string Stem() const { return path_.substr(0, path_.size() - ending_.size()); }
    const std::string& File() const { return file_; }
    const std::string& Text();

    // The content of another file in the same folder, if it exists. That file then counts as part of this source and isn't an asset itself.
    std::optional<std::string> Beside(std::string_view name);

    JsonValue Json(const std::string& file);  // after a fault, an empty value

    void Add(Output output) { outputs.push_back(std::move(output)); }
    void Fault(std::string_view what, int line = 0);

    std::vector<Output> outputs;
    std::vector<std::string> beside;  // files requested, whether they exist or not
    std::vector<std::string> faults;

private:
    std::string path_, file_;
    std::string_view ending_;
    std::optional<std::string> text_;
};

struct Converter {
    std::string_view ending;
    void (*convert)(Conversion& source);
};
const Converter* ConverterFor(std::string_view path);  // null for files that need no converting

// Pictures.cpp
void DrawPicture(Conversion& source);
void TakePicture(Conversion& source);
// Motions.cpp
void PackClip(Conversion& source);
void PackController(Conversion& source);

}  // namespace tools::pack
