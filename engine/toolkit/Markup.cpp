/*
 * Walks through a text and gives out one character per call of Next, with its style. Next first
 * takes the tags in front of the character, then joins line ends and accents. TakeTag keeps a list
 * of open tags and works out the style from it anew after each tag it accepts; a rejected tag
 * changes nothing and is read as text.
 */
#include "engine/toolkit/Markup.h"

#include <charconv>

#include "engine/core/Utf8.h"
#include "engine/toolkit/FontFaces.h"

std::optional<Color32> ParseColor(std::string_view text) {
    if (text.starts_with('#')) {
        if (text.size() != 7 && text.size() != 9) return {};
        uint32_t number = 0;
        const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), number, 16);
        if (error != std::errc() || end != text.data() + text.size()) return {};
        // Without an alpha the colour is opaque: "#FF8000" becomes 0xFF8000FF.
        if (text.size() == 7) number = number << 8 | 0xFF;
        return Color32{uint8_t(number >> 24), uint8_t(number >> 16), uint8_t(number >> 8), uint8_t(number)};
    }
    // Compared exactly, so "Red" is no colour.
    static constexpr std::pair<std::string_view, Color32> names[] = {
        {"black", {0, 0, 0, 255}},       {"white", {255, 255, 255, 255}}, {"red", {255, 0, 0, 255}},      {"green", {0, 128, 0, 255}},
        {"blue", {0, 0, 255, 255}},      {"yellow", {255, 255, 0, 255}},  {"orange", {255, 165, 0, 255}}, {"cyan", {0, 255, 255, 255}},
        {"magenta", {255, 0, 255, 255}}, {"grey", {128, 128, 128, 255}},  {"purple", {128, 0, 128, 255}}, {"brown", {165, 42, 42, 255}},
    };
    for (const auto& [name, color] : names)
        if (name == text) return color;
    return {};
}

// Only a view of the text is kept, so the text must stay alive and unchanged while it is read.
void Markup::Begin(std::string_view text, const Style& plain, bool hasTags) {
    text_ = text;
    place_ = 0;
    hasTags_ = hasTags;
    now_ = style_ = plain_ = plain;
    open_.clear();
}

namespace {
// This is asked for each character. Those that begin with a lower byte, as ASCII does, are no accents.
bool IsAccentAt(std::string_view text, size_t place) {
    // 0xCC is the first byte of U+0300, where the combining accents begin. `place` is a copy, so
    // looking ahead doesn't move the reader.
    return place < text.size() && uint8_t(text[place]) >= 0xCC && FontFaces::IsAccent(Utf8::Next(text, place));
}
}  // namespace

bool Markup::Next() {
    // Takes any number of tags in a row. At the first that is refused, its '<' is read as the next
    // character.
    while (hasTags_ && place_ < text_.size() && text_[place_] == '<' && TakeTag()) {}
    offset = place_;
    if (place_ >= text_.size()) return false;
    // An accent that a tag separates from its letter can't be joined below, but keeps the letter's
    // style here.
    if (!IsAccentAt(text_, place_)) now_ = style_;
    character = Utf8::Next(text_, place_);
    if (character == '\r') {
        character = '\n';
        if (place_ < text_.size() && text_[place_] == '\n') ++place_;
    }
    while (IsAccentAt(text_, place_)) {
        size_t end = place_;
        const char32_t whole = FontFaces::WithAccent(character, Utf8::Next(text_, end));
        // Without a joined character the accent stays unread, and the next call returns it by
        // itself.
        if (!whole) break;
        character = whole;
        place_ = end;
    }
    return true;
}

// Returns false if this isn't a known tag with a valid value, or if it closes a tag that isn't open. It is then shown as text.
bool Markup::TakeTag() {
    // Looks at no more than 64 bytes, so a lone '<' in a long text costs little. In "<size=20>"
    // `end` is 8, the tag is "size=20", and 9 bytes are taken.
    const size_t end = text_.substr(place_, 64).find('>');
    if (end == text_.npos) return false;
    std::string_view tag = text_.substr(place_ + 1, end - 1);
    const bool closes = tag.starts_with('/');
    if (closes) tag.remove_prefix(1);
    std::string_view value;
    if (const size_t equals = tag.find('='); equals != tag.npos && !closes) {
        value = tag.substr(equals + 1);
        tag = tag.substr(0, equals);
        if (value.size() >= 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
        if (value.empty()) return false;
    }

    Kind kind;
    if (tag == "b") kind = Kind::Bold;
    else if (tag == "i") kind = Kind::Italic;
    else if (tag == "size") kind = Kind::Size;
    else if (tag == "color") kind = Kind::Color;
    else return false;

    if (closes) {
        // Closes the innermost tag of this kind, even if others were opened after it: "<b><i></b>"
        // leaves the italics open.
        size_t i = open_.size();
        while (i > 0 && open_[i - 1].kind != kind) --i;
        if (i == 0) return false;
        open_.erase(open_.begin() + ptrdiff_t(i) - 1);
    } else {
        Open open{kind, 0, {}};
        if (kind == Kind::Size) {
            const auto [last, error] = std::from_chars(value.data(), value.data() + value.size(), open.size);
            // Written as a negated range so that "nan", which from_chars accepts, is refused too.
            // A size without a value fails in from_chars.
            if (error != std::errc() || last != value.data() + value.size() || !(open.size > 0 && open.size <= 1000)) return false;
        } else if (kind == Kind::Color) {
            const auto color = ParseColor(value);
            if (!color) return false;
            open.color = *color;
        } else if (!value.empty()) {
            // Bold and italic take no value, so "<b=1>" is shown as text.
            return false;
        }
        open_.push_back(open);
    }
    place_ += end + 1;

    // The innermost tag that is still open wins.
    style_ = plain_;
    // Built up from the plain style, since tags may close in any order. After
    // "<size=20><size=30></size>" the size is 20 again.
    for (const Open& open : open_) {
        if (open.kind == Kind::Bold) style_.isBold = true;
        else if (open.kind == Kind::Italic) style_.isItalic = true;
        else if (open.kind == Kind::Size) style_.size = open.size;
        else style_.hasColor = true, style_.color = open.color;
    }
    return true;
}
