// The rules for references by name. `files` are paths below content/ or the folder of generated content. `member` is a JSON member, if needed
// with its parents, or a line's key or first word; the value follows it. "*" is any text (in members at the end). "walk 2" is the second word
// after "walk", "act stand" the word after "stand" in a line that begins with "act", "" each key or first word itself, "file" the file's name.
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
