// Converts a source file of content/ into stored assets. Each converter handles one file ending and is registered in a file of
// its own in this folder:
//
//   const Converter sheets(".sheet.json", [](Conversion& source) {
//       source.Add(source.Name() + ".cue", MakeCue(source.Text(), source.Beside("score.txt")));
//   });
//
// Without one, "x.KIND.json" is stored as "x.KIND" and every other file as it is. Converters run side by side on several threads,
// and again only when a source, something beside it, or a file in this folder has changed.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// One asset as it will be stored.
struct Output {
    std::string path;
    std::string bytes;
    std::string description;         // text kept beside the bytes, for the asset's reader
    std::vector<std::string> parts;  // what "path#name" may name
};

class Conversion {
public:
    Conversion(std::string path, std::string file) : path_(std::move(path)), file_(std::move(file)) {}

    const std::string& Path() const { return path_; }  // as assets are named: without the folder of its bundle
    std::string Stem() const;                          // the same without the ending that the converter goes by
    const std::string& File() const { return file_; }
    const std::string& Text();

    // Another file in the same folder, or none. It then counts as part of this source and isn't an asset itself.
    std::optional<std::string> Beside(std::string_view name);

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
    // The one with the longest ending that fits; none for files that need no converting.
    static const std::pair<std::string_view, Convert>* For(std::string_view path);
};
