// Converts a source file of content/ into stored assets. Each converter handles the files with one ending, and is registered in a
// .cpp file of this folder:
//
//   const Converter sheets(".sheet.json", [](Conversion& source) {
//       source.Add({source.Stem() + ".cue", MakeCue(source.Text(), source.Beside("score.txt")), {}, {}});
//   });
//
// Without a converter, "x.KIND.json" is stored as "x.KIND" and every other file as it is. Converters run on several threads at once. A
// file is converted again if it had a fault, or if it, a file read beside it or the converters' code has changed.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/JsonValue.h"

// One asset as it will be stored.
struct Output {
    std::string path;
    std::string bytes;
    std::string description;         // text kept beside the bytes, for the asset's reader
    std::vector<std::string> parts;  // the names of its parts: "path#name" refers to one
};

class Conversion {
public:
    Conversion(std::string path, std::string file) : path_(std::move(path)), file_(std::move(file)) {}

    const std::string& Path() const { return path_; }  // the source file's path, without the folder of the bundle
    std::string Stem() const;                          // the same without the ending that the converter handles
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
    std::string_view ending;

private:
    std::string path_, file_;
    std::optional<std::string> text_;
};

class Converter {
public:
    using Convert = void (*)(Conversion& source);
    Converter(std::string_view ending, Convert convert);
    // The converter with the longest ending that fits; null for files that need no converting.
    static const std::pair<std::string_view, Convert>* For(std::string_view path);
};
