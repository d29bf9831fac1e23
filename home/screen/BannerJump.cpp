/*
 * Turns a banner's comma-separated text into a screen and the argument that this screen expects.
 * Read splits the text, resolves the first word with View, and then lets the screen decide how the
 * other words are read. Choice and Number do the strict parsing, so half-valid words count as
 * unknown. What an unknown or absent argument leads to differs by screen: no target, a dead one,
 * or a default.
 */
#include "home/screen/BannerJump.h"

#include <algorithm>
#include <charconv>

#include "engine/core/Strings.h"
#include "screens/gasha/GashaUtility.h"
#include "screens/storyselect/StoryExtraSelect.h"
#include "screens/storyselect/StorySelectView.h"

namespace Ovra::Lumeth::Home {

namespace {

// The whole text must be a number: "12" gives 12, while "12a", an empty text and a number too
// large for int give nullopt.
std::optional<int> Number(const std::string& text) {
    int number = 0;
    const char* end = text.data() + text.size();
    const auto [read, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && read == end ? std::optional(number) : std::nullopt;
}

// The index of a choice that is given by name or by number.
std::optional<int> Choice(const std::string& text, std::initializer_list<const char*> names) {
    // Names are tried first, then an index into the same list: with eleven names, "8" gives 8 and
    // "11" gives nullopt.
    const auto found = std::ranges::find(names, text);
    if (found != names.end()) return int(found - names.begin());
    const auto number = Number(text);
    return number && *number >= 0 && *number < int(names.size()) ? number : std::nullopt;
}

std::optional<ViewType> View(const std::string& text) {
    const auto number = DescribeEnum(ViewType()).NumberOf(text);
    // The range is checked before the cast, so no number outside the enum's list becomes a
    // ViewType.
    return number && *number >= 0 && *number < ViewTypeVal ? std::optional(ViewType(*number)) : std::nullopt;
}

}  // namespace

std::optional<BannerJump> BannerJump::Read(std::string_view jump) {
    const std::vector<std::string> words = Strings::Split(jump, ",");
    const auto view = words.empty() ? std::nullopt : View(words[0]);
    if (!view) return std::nullopt;
    BannerJump place{.view = *view};
    const size_t count = words.size();
    switch (*view) {
        case ViewType::Gasha: {
            const auto kind = count > 1 ? Choice(words[1], GashaTypes) : std::nullopt;
            if (!kind) return std::nullopt;
            place.parameter = GashaType(*kind);
            break;
        }
        case ViewType::CampaignGasha:
            if (count > 1) place.parameter = words[1];
            else place.isDead = true;
            break;
        case ViewType::SelectionTicket:
            if (count == 2) place.parameter = words[1];
            break;
        case ViewType::StorySelect: {
            using Category = StorySelectView::Category;
            place.parameter = Category::None;
            if (count < 2) break;
            // The position in this list is cast to Category, so the names must stay in the order
            // of the enum's values.
            const auto category =
                Choice(words[1], {"None", "MainGroupSelect", "MainStorySelect", "MainChapterSelect", "IdolSelect", "IdolStorySelect", "EventSelect",
                                  "EventStorySelect", "ExtraSelect", "ExtraStorySelect", "TopicSelect"});
            // Only exactly three words select a single extra story: "ExtraStorySelect,5" after the
            // screen gives 5, and a third word that isn't a number gives 1. Otherwise the category
            // alone is used, and an unknown one becomes MainGroupSelect.
            if (count == 3 && category == int(Category::ExtraStorySelect))
                place.parameter = StoryExtraSelect::StoryJumpParam{Number(words[2]).value_or(1)};
            else place.parameter = category ? Category(*category) : Category::MainGroupSelect;
            break;
        }
        case ViewType::Navi:
            if (count == 2) {
                const auto next = View(words[1]);
                if (!next) return std::nullopt;
                place.parameter = *next;
            }
            break;
        default: break;
    }
    return place;
}

}  // namespace Ovra::Lumeth::Home
