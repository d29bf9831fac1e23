// A cache of how a font places two characters that follow each other.
#pragma once
#include <memory>

#include "engine/core/Vector.h"

// How a character is placed after another one, at size 1.
struct FontPair {
    char32_t before = 0, character = 0;
    float kerning = 0;  // how much further to the right the character stands
    Vector2 onLetter;   // how far an accent is moved, to fit its letter
};

class FontPairs {
public:
    // Each pair has a fixed place, where it replaces the previous pair. So the cache never grows.
    template <class Load>
    const FontPair& Get(char32_t before, char32_t character, const Load& load) {
        if (!pairs_) pairs_ = std::make_unique<FontPair[]>(Count);
        FontPair& pair = pairs_[(before * 128 + character) % Count];
        if (pair.before != before || pair.character != character) pair = load();
        return pair;
    }

private:
    static constexpr size_t Count = 128 * 128;  // so many that pairs of ASCII characters never share a place
    std::unique_ptr<FontPair[]> pairs_;
};
