// The rules for references by name. `files` are paths below content/ or the folder of generated content; "*" is any text. `member` tells which
// values in these files are meant:
//
//   "idols.id"    a JSON member, if needed with its parents; a "*" at the end is any text
//   "walk"        what follows this key, or this first word of a line
//   "walk 2"      the second word after "walk"
//   "act stand"   the word after "stand" in a line that begins with "act"
//   ""            each key or first word itself
//   "file"        the file's name
#pragma once
#include <span>

namespace tools::names {

struct NameSource {
    const char *files, *member, *kind;  // each value there is a name of that kind
};
struct NameRule {
    const char *files, *member;
    // What must exist for each value except 0 and "": "KIND NAME, KIND NAME...". {0} is the value, {1} and {2} its parts around "/".
    const char* wanted;
};

extern const std::span<const NameSource> NameSources;
extern const std::span<const NameRule> NameRules;

}  // namespace tools::names
