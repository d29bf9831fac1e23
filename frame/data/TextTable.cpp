/*
 * Splits a file's text into entries without copying them: the table keeps the content, and its map
 * holds views of keys and texts inside it. Escape sequences are therefore replaced in place, which
 * works because a replacement is shorter than its mark. The contents and the map are dropped
 * together by Clear.
 */
#include "frame/data/TextTable.h"

#include <algorithm>
#include <cstring>

namespace Ovra {
namespace {

// Replaces escape sequences in place. Returns the new length.
size_t Unescape(char* text, size_t length, std::string_view mark, char character) {
    char* const end = text + length;
    char* from = std::search(text, end, mark.begin(), mark.end());
    char* to = from;
    while (from != end) {
        *to++ = character;
        from += mark.size();
        char* const next = std::search(from, end, mark.begin(), mark.end());
        // The ranges can overlap, so memcpy won't do. "a<c>b" becomes "a^b", and the length falls
        // from 5 to 3.
        std::memmove(to, from, next - from);
        to += next - from;
        from = next;
    }
    return to - text;
}

}  // namespace

bool TextTable::Load(std::string content) {
    if (content.empty()) return true;
    // A deque doesn't move its elements when it grows. In a vector, short strings stored inside
    // the string object would move, and the views of them would dangle.
    std::string& kept = held_->files.emplace_back(std::move(content));
    auto& texts = held_->texts;
    // One entry more than there are separators. Reserving saves rehashing, whose old buckets the
    // monotonic memory would not free until Clear.
    texts.reserve(texts.size() + std::ranges::count(kept, '|') + 1);
    // The <= lets an empty entry after a closing | be seen; it has no ^, so "a^b|" stores a and
    // returns false.
    for (size_t begin = 0; begin <= kept.size();) {
        const size_t end = std::min(kept.find('|', begin), kept.size());
        const std::string_view entry(kept.data() + begin, end - begin);
        const size_t mark = entry.find('^');
        if (mark == entry.npos) return false;
        char* const text = kept.data() + begin + mark + 1;
        // A second ^ ends the text: in "k^ab^x" the length is 4 - 1 - 1 = 2.
        size_t length = std::min(entry.find('^', mark + 1), entry.size()) - mark - 1;
        // Unescaping comes after the splitting, so that a restored ^ or | isn't taken for a
        // separator. Keys aren't unescaped.
        if (std::memchr(text, '<', length)) {
            length = Unescape(text, length, "<c>", '^');
            length = Unescape(text, length, "<s>", '|');
        }
        texts.insert_or_assign(entry.substr(0, mark), std::string_view(text, length));
        begin = end + 1;
    }
    return true;
}

std::optional<std::string_view> TextTable::Find(std::string_view key) const {
    const auto found = held_->texts.find(key);
    return found == held_->texts.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace Ovra
