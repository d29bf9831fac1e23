// The rules for references by name. Files lie below content/, or are made by other tools; "*" stands for any name. A member is a
// key of JSON, with as many of those around it as it takes, or the key or first word of a line; "walk 2" is the second word after
// "walk", and "act stand" what follows "stand" further on in a line of "act". "" are these words themselves, "file" is the file's name.
#pragma once
#include <span>

struct NameSource {
    const char *files, *member, *kind;  // each value there is a name of that kind
};
struct NameRule {
    const char *files, *member;
    const char* wanted;  // for each value but 0 and "": KIND NAME, more of them after commas; {0} is the value, {1}/{2} its parts
};

extern const std::span<const NameSource> NameSources;
extern const std::span<const NameRule> NameRules;
