/*
 * Builds and shows the archive's special stories, with a page of specials and a page of one
 * special's stories. Initialize waits for the list, groups it into extraParameters_ and loads the
 * titles; PlayIn or PlayInStory may follow. A tap runs ChangeToStories and the back button
 * ChangeToExtras. On both ways the navigator is replaced only if the special has idols of its own,
 * which is decided from selectedExtraParameter_, so the moment at which that field is set or
 * cleared matters.
 */
#include "screens/storyselect/StoryExtraSelect.h"

#include <algorithm>
#include <map>

#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "screens/storyselect/StorySelectView.h"
#include "screens/storyselect/StoryStart.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

using Connection::SpecialStoryStatus;

static std::string NameOf(int extra) { return TextOf(Format("ld_special_name_{0}", extra)); }

// Stories are sorted with the highest number first, so back() is the special's first story, and
// its idols stand for the whole special. A cleared parameter has no stories and gives an empty
// list.
std::vector<int> StoryExtraSelect::ExtraParameter::Idols() const {
    if (story.empty()) return {};
    std::vector<int> idols = story.back().status.mst_idol_id_list;
    std::erase(idols, 0);
    return idols;
}

std::vector<StoryExtraSelect::ExtraParameter> StoryExtraSelect::BuildParameter(std::span<const SpecialStoryStatus> stories) {
    // The order by std::greater puts the special with the highest id on top.
    std::map<int, ExtraParameter, std::greater<>> extras;
    for (const SpecialStoryStatus& story : stories) {
        // This test must come before the map is accessed, since operator[] would create an entry.
        // A special without a released story is therefore not listed, and a listed one has at
        // least one story.
        if (!story.is_released) continue;
        ExtraParameter& extra = extras[story.mst_special_id];
        extra.extraId = story.mst_special_id;
        extra.isNew |= !story.is_read;
        extra.story.push_back({story.number, story, !story.is_read});
    }
    std::vector<ExtraParameter> list;
    for (auto& [id, extra] : extras) {
        std::ranges::stable_sort(extra.story, std::greater(), &ExtraStoryParameter::number);
        list.push_back(std::move(extra));
    }
    return list;
}

Routine StoryExtraSelect::Initialize() {
    co_await ConnectionManager::Instance()->RequireKept(&Connection::Cache::getSpecialStoryListReply, &Connection::ServerCalls::GetSpecialStoryList);
    const auto stories = StoryUtility::GetExtraStoryStatusList();
    extraParameters_ = BuildParameter(stories);
    std::vector<std::string> titles;
    // Goes through the whole list, so titles of stories that aren't released yet are loaded as
    // well.
    for (const SpecialStoryStatus& story : stories)
        titles.push_back(StoryUtility::GetExtraStoryTitleBundleName(story.mst_special_id, story.cue_name, story.number));
    co_await LoadTitles(std::move(titles));
}

// ---- specials ----

void StoryExtraSelect::ShowExtraPage() {
    SetHeader(TextOf("story_extra_title"), TextOf("story_extra_desc"), false);
    LeadHome();
    SetList(irExtraItem_.Get(), int(extraParameters_.size()),
            [this](int i, const Vyxo::VyxoGUI& row) { ShowExtra(extraParameters_[size_t(i)], row); });
}

void StoryExtraSelect::ShowExtra(const ExtraParameter& extra, const Vyxo::VyxoGUI& row) {
    constexpr int openEnded = 2099;
    // Dates aren't kept in ExtraParameter, so they are looked up in the full list, from the first
    // entry with this id.
    const auto all = StoryUtility::GetExtraStoryStatusList();
    const auto any = std::ranges::find(all, extra.extraId, &SpecialStoryStatus::mst_special_id);
    // An end in 2099 or later, in local time, counts as no end, and the row shows no dates; one in
    // 2098 is shown. The test for all.end() must come first, as it guards the access to `any`.
    const bool hasEnd = any != all.end() && TimeUtility::GetEndTime(any->end_date).ToLocal().Year() < openEnded;
    row.GetGUI("Title").SetText(NameOf(extra.extraId));
    row.GetGUI("Synopsis").SetText("");
    row.GetGUI("SubTitle").SetText(hasEnd ? DateText(any->begin_date, any->end_date) : "");
    row.GetGUI("New").SetActive(extra.isNew);
    if (const auto thumb = row.GetGUI("Thumb")) StoryUtility::AttachExtraStoryTitleThumbSprite(extra.extraId, thumb.Image);
    // Holds a copy of the special, so the handler doesn't rely on extraParameters_ staying as it
    // is.
    row.VyxoButton->SetOnClickEvent([this, extra] {
        if (!TakeTap()) return;
        StartRoutine(ChangeToStories(extra));
    });
}

// ---- the stories of one special ----

void StoryExtraSelect::ShowStoryPage() {
    SetHeader(NameOf(selectedExtraParameter_.extraId), TextOf("story_extra_desc"), true);
    SetBack([this] { StartRoutine(ChangeToExtras()); });
    SetList(irExtraStoryItem_.Get(), int(selectedExtraParameter_.story.size()),
            [this](int i, const Vyxo::VyxoGUI& row) { ShowStory(selectedExtraParameter_.story[size_t(i)], row); });
}

// Needs no locked form, unlike the event stories, because BuildParameter leaves out what isn't
// released.
void StoryExtraSelect::ShowStory(const ExtraStoryParameter& story, const Vyxo::VyxoGUI& row) {
    const SpecialStoryStatus& status = story.status;
    row.GetGUI("SubTitle").SetText("");
    ShowStoryTexts(row, StoryUtility::GetExtraStoryTitleBundleName(status.mst_special_id, status.cue_name, status.number));
    row.GetGUI("New").SetActive(story.isNew);
    if (const auto thumb = row.GetGUI("Thumb")) StoryUtility::AttachExtraStoryThumbSprite(status.mst_special_id, story.number, thumb.Image);
    // The status is copied into both lambdas, since the cue name is needed only after the player
    // has answered.
    row.VyxoButton->SetOnClickEvent([this, status] {
        AskAndPlay([status](bool voice) { return StoryUtility::PlayExtraStory(status.mst_special_id, status.number, status.cue_name, voice); });
    });
}

// ---- showing and hiding ----

Routine StoryExtraSelect::PlayIn(bool isChange) {
    // From here on no special is selected. Whoever needs to know whether the last one had idols
    // must ask before this call.
    selectedExtraParameter_ = {};
    ShowExtraPage();
    // With isChange false the navigator is still there from the page before, so the line isn't set
    // or spoken again.
    if (isChange) SetNaviLine(Line::StoryExtra4);
    View().SetCategory(StorySelectView::Category::ExtraSelect);
    co_await View().PlayIn(true, true, false);
    if (isChange) SoundUtility::PlayNaviVoice(Line::StoryExtra4);
    co_await NextFrame();
}

Routine StoryExtraSelect::PlayOut() {
    co_await View().PlayOut(true, IsChangeIdol(), false);
    co_await NextFrame();
}

Routine StoryExtraSelect::PlayInStory(int iExtraId) {
    const auto extra = std::ranges::find(extraParameters_, iExtraId, &ExtraParameter::extraId);
    // Passes true because no page of this class was left just before, so the navigator still has
    // to be given a line.
    if (extra == extraParameters_.end()) co_await PlayIn(true);
    else co_await OpenStories(*extra, true);
}

Routine StoryExtraSelect::PlayOutStory(bool isCharaOut) {
    co_await View().PlayOut(true, isCharaOut, false);
    // The clean-up belongs to an idol that has left. If the character stays for the next page, it
    // must not run.
    if (isCharaOut) PostPlayOutStory();
    co_await NextFrame();
}

Routine StoryExtraSelect::OpenStories(ExtraParameter extra, bool isNaviIn) {
    selectedExtraParameter_ = std::move(extra);
    ShowStoryPage();
    // Read from the field, since `extra` was moved from above and no longer holds the stories.
    const std::vector<int> idols = selectedExtraParameter_.Idols();
    // A special with idols shows one of them, picked at random. Without idols the navigator
    // appears, and she gets her line only if isNaviIn is true.
    if (!idols.empty()) co_await CreateIdol(idols[size_t(Random::Int(0, int(idols.size())))]);
    else if (isNaviIn) SetNaviLine(Line::StoryExtra4);
    View().SetCategory(StorySelectView::Category::ExtraStorySelect);
    co_await View().PlayIn(true, true, false);
    if (!idols.empty()) TouchIdol(true);
    else if (isNaviIn) SoundUtility::PlayNaviVoice(Line::StoryExtra4);
    co_await NextFrame();
}

Routine StoryExtraSelect::ChangeToStories(ExtraParameter extra) {
    selectedExtraParameter_ = extra;  // set first, since PlayOut hides the navigator only if this special has idols
    co_await PlayOut();
    co_await OpenStories(std::move(extra), false);
}

Routine StoryExtraSelect::ChangeToExtras() {
    SystemSounds::Play(SEType::Cancel);
    // Asked once and kept, because PlayIn clears the selection. The same answer must serve both
    // calls: if the idol goes out, the navigator has to come in with her line.
    const bool hasIdol = IsChangeIdol();
    co_await PlayOutStory(hasIdol);
    co_await PlayIn(hasIdol);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::StoryExtraSelect, FIELDS(irExtraItem_, irExtraStoryItem_))
