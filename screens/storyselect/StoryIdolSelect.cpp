/*
 * Builds one record per idol with her memorials, card episodes and blogs, and shows the records as
 * a list that can be filtered, sorted and narrowed to idols with locked stories. The records are
 * built once and then kept; each change of tab, filter or direction only derives a new display
 * list from them and fills the rows again. The player's choices live in the static order_, so they
 * outlast the page itself. A tap on a row hands a copy of the idol to ChangeToStories, which plays
 * this list out and that idol's stories in.
 */
#include "screens/storyselect/StoryIdolSelect.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/StoryUtility.h"
#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/storyselect/StorySelectView.h"
#include "screens/storyselect/StorySortContent.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

using Connection::CostumeAdvStatus;
using Connection::EpisodeStatus;
using Connection::MemorialStatus;
using IdolParameter = StoryIdolSelect::IdolParameter;

namespace {

// A locked story never counts as unread, so it cannot raise a "new" mark.
bool IsUnread(const auto& story) { return story.is_released && !story.is_read; }

// Sorts locked stories first, then by release date, the newest first.
template <class Story>
void SortCardStories(std::vector<Story>& stories) {
    // Two stories of the same date are ordered by card id, the larger first, so the order does not
    // depend on how the list arrived.
    std::ranges::stable_sort(stories, [](const Story& a, const Story& b) {
        if (a.is_released != b.is_released) return !a.is_released;
        return a.released_date != b.released_date ? a.released_date > b.released_date : a.mst_card_id > b.mst_card_id;
    });
}

// Adds to the idol's totals instead of setting them, because memorials, episodes and blogs share
// the two counters. Counting a list twice for the same idol would therefore double its share.
template <class Story>
void Count(IdolParameter& idol, const std::vector<Story>& stories) {
    const int open = int(std::ranges::count(stories, true, &Story::is_released));
    idol.openStoryNum += open;
    idol.lockStoryNum += int(stories.size()) - open;
}

// Story appears only in the return type, so the caller has to name it. The result keeps the order
// of `all`.
template <class Story>
std::vector<Story> StoriesOf(int idol, const auto& all) {
    std::vector<Story> stories;
    for (const Story& story : all)
        if (story.mst_idol_id == idol) stories.push_back(story);
    return stories;
}

// In UTF-8 a first byte below 0x80 is an ASCII character, while kana start with a higher byte. An
// empty name counts as not in letters.
bool IsInLetters(std::string_view name) { return !name.empty() && uint8_t(name[0]) < 0x80; }

// The name by which the list sorts an idol: the reading of her name if that is in kana, else her displayed name in lower case.
std::string ReadingOf(int idol) {
    // This one idol gets a fixed reading in kana. It lies after "ま", so NameFilterOf puts her
    // under Ma2Wa.
    constexpr int withShortName = 25;
    const std::string reading = idol == withShortName ? "ゆめ" : IdolUtility::GetFullNameHiragana(idol);
    // Lower case matters: names are compared byte by byte, where every capital would come before
    // every small letter, and the limits in NameFilterOf are small letters too.
    return IsInLetters(reading) ? Strings::Lower(IdolUtility::GetFullName(idol)) : reading;
}

IdolParameter MakeIdol(const Connection::IdolStatus& status) {
    IdolParameter idol{.idolId = status.mst_idol_id, .affection = status.affection, .fan = status.fan};
    idol.name = ReadingOf(status.mst_idol_id);
    const int type = int(status.idol_type);
    // Types 1 to 3 become the filters 0 to 2. With another type the idol keeps None, and then she
    // is listed only while no type filter is chosen.
    if (type >= 1 && type <= 3) idol.typeFilter = StoryIdolSelect::IdolTypeFilter(type - 1);
    idol.nameFilter = StoryIdolSelect::NameFilterOf(idol.name);
    return idol;
}

}  // namespace

// ---- idols ----

StoryIdolSelect::IdolNameFilter StoryIdolSelect::NameFilterOf(std::string_view reading) {
    // Plain string comparison is enough, as UTF-8 keeps the order of the code points. "hana" is
    // below "i" and gives A2Sa, "iori" is not but is below "p" and gives Ta2Ha, and "yume" gives
    // Ma2Wa. An empty reading takes the kana branch and ends up in A2Sa.
    if (IsInLetters(reading)) return reading < "i" ? IdolNameFilter::A2Sa : reading < "p" ? IdolNameFilter::Ta2Ha : IdolNameFilter::Ma2Wa;
    return reading < "た" ? IdolNameFilter::A2Sa : reading < "ま" ? IdolNameFilter::Ta2Ha : IdolNameFilter::Ma2Wa;
}

// Keeps the unlocked memorials and the next one.
void IdolParameter::SetMemorials(std::vector<MemorialStatus> all) {
    // An idol without memorials gets no closing entry either, so her tab stays empty.
    if (all.empty()) return;
    // The totals come from the highest numbers, not from counting entries, which relies on
    // memorials being numbered from 1 without gaps and unlocked in that order. With numbers 1 to 5
    // and the first three released, open is 3 and last is 5: three open, two locked.
    int last = 0, open = 0;
    for (const MemorialStatus& story : all) {
        last = std::max(last, story.number);
        if (story.is_released) open = std::max(open, story.number);
    }
    openStoryNum += open;
    lockStoryNum += last - open;
    // In that example 5 goes and 4 stays, as the one locked memorial whose condition the player
    // can see. Released ones are never removed, since none has a number above open.
    std::erase_if(all, [open](const MemorialStatus& story) { return story.number > open + 1; });
    std::ranges::stable_sort(all, std::greater(), &MemorialStatus::number);
    isMemorialNew = std::ranges::any_of(all, IsUnread<MemorialStatus>);
    memorialList = std::move(all);
    // Must come after the sort, or the empty entry would not be sure to stand last. ShowMemorial
    // knows it by its memorial id of 0.
    if (open == last) memorialList.emplace_back();
}

// The list is stored in the order in which the tab shows it, so ShowStories does not sort again.
void IdolParameter::SetEpisodes(std::vector<EpisodeStatus> all) {
    episodeList = std::move(all);
    SortCardStories(episodeList);
    Count(*this, episodeList);
    isEpisodeNew = std::ranges::any_of(episodeList, IsUnread<EpisodeStatus>);
}

void IdolParameter::SetBlogStories(std::vector<CostumeAdvStatus> all) {
    blogStoryList = std::move(all);
    SortCardStories(blogStoryList);
    Count(*this, blogStoryList);
}

// Does its work only while the list is empty, so both Initialize and _SetIdolSelect may call it.
// The stories' states are those of the first successful build; a later change is not picked up by
// this page.
void StoryIdolSelect::_BuildParameter() {
    if (!idolParameters_.empty()) return;
    const auto episodes = StoryUtility::GetEpisodeList();
    std::vector<CostumeAdvStatus> blogs;
    // A blog is kept only if its card has a status. This is done once here, before the blogs are
    // split by idol.
    for (const CostumeAdvStatus& blog : StoryUtility::GetBlogStoryList())
        if (CardUtility::GetStatus(blog.mst_card_id)) blogs.push_back(blog);
    for (const Connection::IdolStatus& status : IdolUtility::GetStatusList()) {
        // The reference holds only until the next emplace_back, which may move the elements, so it
        // must not be used beyond this pass of the loop.
        IdolParameter& idol = idolParameters_.emplace_back(MakeIdol(status));
        idol.SetMemorials(StoryUtility::GetMemorialStatusList(idol.idolId));
        idol.SetEpisodes(StoriesOf<EpisodeStatus>(idol.idolId, episodes));
        idol.SetBlogStories(StoriesOf<CostumeAdvStatus>(idol.idolId, blogs));
    }
}

int StoryIdolSelect::Compare(const IdolParameter& a, const IdolParameter& b, IdolSort sort, bool isAscending) {
    const bool newA = a.isMemorialNew || a.isEpisodeNew, newB = b.isMemorialNew || b.isEpisodeNew;
    // Returns before isAscending is looked at, which is what keeps these idols on top in both
    // directions.
    if (newA != newB) return newA ? -1 : 1;
    // Gives -1, 0 or 1 for numbers and strings alike. Subtracting would not do for fans, whose
    // 64-bit difference may not fit into an int.
    const auto order = [](const auto& x, const auto& y) { return int(x > y) - int(x < y); };
    int result = 0;
    if (sort == IdolSort::Fan) result = order(a.fan, b.fan);
    else if (sort == IdolSort::Affection) result = order(a.affection, b.affection);
    else return order(a.name, b.name) * (isAscending ? 1 : -1);
    // Equal values fall back on the id, and the direction applies to that too: ids 3 and 7 give -4
    // when ascending and 4 when descending.
    if (result == 0) result = a.idolId - b.idolId;
    return isAscending ? result : -result;
}

void StoryIdolSelect::_BuildDisplayList() {
    idolDisplayList_.clear();
    bool isNew = false, isLockedNew = false;
    for (const IdolParameter& idol : idolParameters_) {
        if (order_.choice.type != IdolTypeFilter::None && idol.typeFilter != order_.choice.type) continue;
        if (order_.choice.name != IdolNameFilter::None && idol.nameFilter != order_.choice.name) continue;
        // The marks are gathered after the type and name filters but before the test for locked
        // stories. Both tabs thus show the right mark whichever of them is open.
        isNew |= idol.IsNew();
        isLockedNew |= idol.IsNew() && idol.lockStoryNum > 0;
        if (!order_.isLockOnly || idol.lockStoryNum > 0) idolDisplayList_.push_back(idol);
    }
    // Compare has to be turned into a strict "less than" here; accepting 0 as well would break the
    // sort's contract.
    std::ranges::stable_sort(idolDisplayList_, [](auto& a, auto& b) { return Compare(a, b, order_.choice.sort, order_.isAscending) < 0; });
    // The name filter's text is put into the sort's text. Sorting by name without a name filter
    // takes "story_idol_filter_0" and "story_idol_sort_op_13", as None is 3.
    irIdolFilterBtnText_->text =
        TextOf(Format("story_idol_filter_{0}", int(order_.choice.sort)), TextOf(Format("story_idol_sort_op_1{0}", int(order_.choice.name))));
    irAllTabNew_->SetActive(isNew);
    irNotOpenTabNew_->SetActive(isLockedNew);
}

Routine StoryIdolSelect::Initialize() {
    _BuildParameter();
    co_await NextFrame();
}

// ---- the list ----

StoryIdolSelect::Order StoryIdolSelect::order_;
// Puts back the defaults: no filters, by name, ascending, all idols. Needed because the static
// order_ does not end with the page.
void StoryIdolSelect::ForgetOrder() { order_ = {}; }

void StoryIdolSelect::_SetIdolSelect() {
    _BuildParameter();
    SetHeader(TextOf("story_idol_title"), TextOf("story_idol_desc"), false);
    LeadHome();
    irAffection->SetActive(false);
    irOption_->SetActive(true);
    irIdolSelectOption_->SetActive(true);
    irStorySelectOption_->SetActive(false);
    const auto tabs = irIdolSelectOption_->GetBelow<Vyxo::CustomGUI::VyxoToggleGroup>();
    // The toggle is set from order_, so that it agrees with the list on return from a story or
    // from one idol's page.
    tabs->Select(int(order_.isLockOnly ? IdolSelectOptionTab::Lock : IdolSelectOptionTab::All));
    ShowIdols();
}

void StoryIdolSelect::ShowIdols() {
    _BuildDisplayList();
    // The row function looks up idolDisplayList_ when it is called, so whoever rebuilds that list
    // must also set the rows anew, as this method does, or the indexes would no longer match.
    SetList(irIdolItem_.Get(), int(idolDisplayList_.size()), [this](int i, const Vyxo::VyxoGUI& row) { ShowIdol(idolDisplayList_[size_t(i)], row); });
}

void StoryIdolSelect::ShowIdol(const IdolParameter& idol, const Vyxo::VyxoGUI& row) {
    row.GetGUI("Name").SetText(IdolUtility::GetFullName(idol.idolId));
    row.GetGUI("Affection/Value").SetText(TextOf("common_value_0", idol.affection));
    row.GetGUI("OpenStory/Value").SetText(TextOf("story_value_00", idol.openStoryNum));
    row.GetGUI("Fan/Value").SetText(ProfileUtility::GetFanText(idol.fan));
    row.GetGUI("New").SetActive(idol.IsNew());
    if (const auto icon = row.GetGUI("Icon")) View().PasteDefaultIcon("icon_" + IdolUtility::GetResourceId(idol.idolId), icon.Image.Get());
    // The idol is captured by value, since sorting or filtering replaces the elements of
    // idolDisplayList_.
    row.VyxoButton->SetOnClickEvent([this, idol] {
        if (!TakeTap()) return;
        StartRoutine(ChangeToStories(idol));
    });
}

void StoryIdolSelect::OnIdolSort() {
    if (!TakeTap()) return;
    // Only the direction turns; what is sorted by is chosen in the filter popup.
    order_.isAscending = !order_.isAscending;
    ShowIdols();
}

void StoryIdolSelect::OnChangeIdolTab(int iSelectToggleId, int) {
    SystemSounds::Play(SEType::Decide);
    order_.isLockOnly = iSelectToggleId == int(IdolSelectOptionTab::Lock);
    ShowIdols();
}

void StoryIdolSelect::OnIdolSelectFilterBtn() {
    if (!TakeTap()) return;
    // The callback needs the content that ShowPopup returns, yet has to be passed to it
    // beforehand. Both therefore share a holder, which is empty at first and filled once the call
    // returns.
    const auto content = std::make_shared<Ref<StorySortContent>>();
    const auto onAnswer = [this, content](PopupAnswer answer) {
        // A cancelled or unchanged popup leaves order_ and the rows as they are. The test of
        // *content covers an answer that comes while the holder is still empty.
        if (answer == PopupAnswer::Ok && *content && (*content)->IsChanged()) {
            order_.choice = (*content)->Selected();
            ShowIdols();
        }
        return true;
    };
    *content = StorySortContent::ShowPopup(order_.choice, onAnswer, {});
}

Routine StoryIdolSelect::PlayIn() {
    // The rows are filled before the page comes in, so it never appears with the contents of the
    // other list.
    _SetIdolSelect();
    SetNaviLine(Line::StoryIdol1);
    co_await View().PlayIn(true, true, false);
    View().SetCategory(StorySelectView::Category::IdolSelect);
    SoundUtility::PlayNaviVoice(Line::StoryIdol1);
    co_await EndOfFrame();
}

Routine StoryIdolSelect::PlayOut() {
    co_await View().PlayOut(true, true, false);
    co_await EndOfFrame();
}

}  // namespace Ovra::Lumeth

// Covers the handlers of the whole class, including OnChangeIdolStoryTab and OnIdolVoices, whose
// bodies stand in StoryIdolStories.cpp.
DESCRIBE(Ovra::Lumeth::StoryIdolSelect,
         FIELDS(irAffection, irIdolSelectOption_, irStorySelectOption_, irAffectionValue, irIdolFilterBtnText_, irStorySelectOptionToggleGroup_,
                irNotOpenTabNew_, irAllTabNew_, irMemorialTabNew_, irEpisodeTabNew_, irBlogTabNew_, irIdolItem_, irIdolStoryItem_),
         HANDLERS(OnIdolSelectFilterBtn, OnIdolSort, OnChangeIdolTab, OnChangeIdolStoryTab, OnIdolVoices))
