/*
 * Sorts the main stories into groups, the newest first, and leads the player from the groups to
 * one group's stories and on to one story's chapters. Initialize builds the groups; then each tap
 * stores a copy of the chosen group or story, and Turn plays the old list out, has the next page
 * method fill the rows from that copy and plays it in. PlayInChapter and PlayInStory enter further
 * down by number, for which Select sets both choices at once, since going back needs the group as
 * well.
 */
#include "screens/storyselect/StoryMainSelect.h"

#include <algorithm>
#include <map>

#include "catalog/IdolUtility.h"
#include "engine/core/Format.h"
#include "frame/data/TextManager.h"
#include "screens/storyselect/MainStoryInfoContent.h"
#include "screens/storyselect/StorySelectView.h"
#include "screens/storyselect/StoryStart.h"
#include "screens/storyselect/UnlockCondition.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

using Connection::Chapter;
using Connection::MainStoryStatus;
using Connection::RewardItemStatus;

namespace {

// A story as a whole goes by the title of its Live chapter.
std::string TitleBundle(int story) { return StoryUtility::GetMainStoryTitleBundleName(story, Chapter::Live); }
std::string TitleOf(int story) { return TextOf(TitleBundle(story) + "_title"); }

// Shows one of a row's two layouts and hides the other.
Vyxo::VyxoGUI Face(const Vyxo::VyxoGUI& row, bool isOpen) {
    row.GetGUI("Lock").SetActive(!isOpen);
    row.GetGUI("Unlock").SetActive(isOpen);
    return row.GetGUI(isOpen ? "Unlock" : "Lock");
}

// What the player still gets for reading the story's chapters.
std::vector<RewardItemStatus> RewardsFor(std::span<const MainStoryStatus> chapters) {
    // Entries are merged by item: two unread chapters that give 50 and 30 of one item yield a
    // single entry of 80. The amounts are added on copies, so the chapters' own lists keep their
    // values.
    std::vector<RewardItemStatus> all;
    for (const MainStoryStatus& chapter : chapters) {
        if (chapter.is_read) continue;
        for (const RewardItemStatus& reward : chapter.reward_item_list) {
            const auto same = std::ranges::find(all, reward.mst_item_id, &RewardItemStatus::mst_item_id);
            if (same == all.end()) all.push_back(reward);
            else same->amount += reward.amount;
        }
    }
    return all;
}

}  // namespace

// Returns the groups and, through openStoryNumber, the highest story whose Live chapter has been
// read, or 0 if there is none.
std::vector<StoryMainSelect::MainGroupParameter> StoryMainSelect::BuildParameter(std::span<const MainStoryStatus> stories, int& openStoryNumber) {
    openStoryNumber = 0;
    for (const MainStoryStatus& story : stories)
        if (story.is_read && story.chapter == Chapter::Live) openStoryNumber = std::max(openStoryNumber, story.mst_main_story_id);
    // The reversed key order puts the newest story first, and the loops below rely on it.
    std::map<int, MainStoryParameter, std::greater<>> listed;
    for (const MainStoryStatus& story : stories) {
        // Lets through all stories up to the first one not yet reached: with openStoryNumber 12,
        // story 13 is listed as closed and 14 is left out.
        if (story.mst_main_story_id > openStoryNumber + 1) continue;
        listed[story.mst_main_story_id].number = story.mst_main_story_id;
        listed[story.mst_main_story_id].status.push_back(story);
    }

    std::vector<MainGroupParameter> groups;
    for (auto& [number, story] : listed) {
        // Subtracting 1 keeps the last story of a group with its own: if groupStoryMax_ is 10, the
        // numbers 11 to 20 all give 1, while 20 / 10 would give 2.
        const int tens = (number - 1) / groupStoryMax_;
        // back() is valid here because every group receives a story in the same pass that creates
        // it. As the numbers fall, the first story of a group gives its end.
        if (groups.empty() || (groups.back().story.back().number - 1) / groupStoryMax_ != tens)
            groups.push_back({.id = int(groups.size()), .end = story.status[0].number});
        // Overwritten with each lower number, so the oldest story's number remains. It must be
        // read before the next line moves the story away.
        groups.back().begin = story.status[0].number;
        groups.back().story.push_back(std::move(story));
    }
    for (MainGroupParameter& group : groups) {
        // The flag serves as an index, 0 or 1: if the newest story is closed, the group shows the
        // picture of the one below it. This has to happen before the end entry is inserted, as
        // that has no status to read.
        const bool isNewestClosed = group.story.size() > 1 && !group.story[0].IsOpen();
        group.thumbStoryId = group.story[isNewestClosed].status[0].number;
    }
    if (groups.empty()) return groups;

    // If the newest group has only one story, a locked one, that story moves to the next older group.
    const int newest = groups[0].end;
    // If groups hold 10 and 20 is the newest read, 21 would stand alone. It joins 11 to 20
    // instead, whose end becomes 21 while begin stays 11. A lone first group is left as it is,
    // having no older one to go to. The comparison relies on the statuses' number and
    // mst_main_story_id counting alike.
    if (groups.size() > 1 && groups[0].story.size() == 1 && newest > openStoryNumber) {
        groups[1].story.insert(groups[1].story.begin(), groups[0].story[0]);
        groups[1].end = newest;
        groups.erase(groups.begin());
    } else if (newest == openStoryNumber) {
        // The next story would be listed if it existed, so here everything has been read, and an
        // entry that says so goes on top.
        groups[0].story.insert(groups[0].story.begin(), MainStoryParameter{.isEnd = true});
    }
    return groups;
}

Routine StoryMainSelect::Initialize() {
    const auto stories = StoryUtility::GetMainStoryStatusList();
    mainGroupList_ = BuildParameter(stories, openStoryNumber_);
    std::vector<std::string> titles;
    // Taking only the prologues gives one title for each story instead of one for each chapter.
    // The titles are awaited, so they are loaded before a list asks for them.
    for (const MainStoryStatus& story : stories)
        if (story.chapter == Chapter::Prologue) titles.push_back(TitleBundle(story.mst_main_story_id));
    co_await LoadTitles(std::move(titles));
}

// ---- the three lists ----

std::string StoryMainSelect::TitleOf(const MainGroupParameter& group) const {
    // Only a full group whose last story has been read is named by both ends. With 13 as the
    // newest read, the group of 11 to 14 is named by 11 alone, and so is one that has taken in the
    // next closed story.
    const bool isPart = openStoryNumber_ < group.end || int(group.story.size()) < groupStoryMax_;
    return isPart ? TextOf("story_main_01", group.begin) : TextOf("story_main_02", group.begin, group.end);
}

void StoryMainSelect::_SetGroup() {
    // Without a page of groups the first group is shown straight away, or an empty one if there
    // are no stories, so that _SetStory always has something to read.
    if (!HasGroups()) {
        selectedMainGroup_ = mainGroupList_.empty() ? MainGroupParameter() : mainGroupList_[0];
        return _SetStory();
    }
    SetHeader(TextOf("story_main_title"), TextOf("story_main_desc"), false);
    LeadHome();
    SetList(irMainGroupItem_.Get(), int(mainGroupList_.size()),
            [this](int i, const Vyxo::VyxoGUI& row) { ShowGroup(mainGroupList_[size_t(i)], row); });
}

void StoryMainSelect::_SetStory() {
    SetHeader(HasGroups() ? TitleOf(selectedMainGroup_) : TextOf("story_main_title"), TextOf("story_main_desc"), HasGroups());
    // Back leads to the groups only if that page exists. Otherwise _SetGroup would come straight
    // back here, so the way leads home.
    if (HasGroups()) SetBack([this] { StartRoutine(Turn(&StoryMainSelect::_SetGroup, true)); });
    else LeadHome();
    SetList(irMainStoryItem_.Get(), int(selectedMainGroup_.story.size()),
            [this](int i, const Vyxo::VyxoGUI& row) { ShowStory(selectedMainGroup_.story[size_t(i)], row); });
}

void StoryMainSelect::_SetChapter() {
    // The namespace is needed: inside the class, plain TitleOf would find only the member, which
    // takes a group.
    SetHeader(TextOf("story_main_03", selectedMainStory_.number, Lumeth::TitleOf(selectedMainStory_.number)), TextOf("story_main_desc"), true);
    SetBack([this] { StartRoutine(Turn(&StoryMainSelect::_SetStory, true)); });
    SetList(irMainStoryChapterItem_.Get(), int(selectedMainStory_.status.size()),
            [this](int i, const Vyxo::VyxoGUI& row) { ShowChapter(selectedMainStory_.status[size_t(i)], row); });
}

// ---- rows ----

void StoryMainSelect::ShowGroup(const MainGroupParameter& group, const Vyxo::VyxoGUI& row) {
    row.GetGUI("Title").SetText(TitleOf(group));
    if (const auto thumb = row.GetGUI("Picture/Thumb")) StoryUtility::AttachMainStoryThumbSprite(group.thumbStoryId, 1, thumb.Image);
    row.VyxoButton->SetOnClickEvent([this, group] {
        // Stored before Turn starts, because _SetStory reads the selection and not the row.
        selectedMainGroup_ = group;
        StartRoutine(Turn(&StoryMainSelect::_SetStory, false));
    });
}

void StoryMainSelect::ShowStory(const MainStoryParameter& story, const Vyxo::VyxoGUI& row) {
    row.GetGUI("End").SetActive(story.isEnd);
    // Some of the paths below return without a handler, and the row must then not react to a tap
    // meant for its earlier contents.
    row.VyxoButton->ClearOnClickEvent();
    // Also keeps the next step valid: with no chapters, size() - 1 would wrap round to a huge
    // number.
    if (story.isEnd || story.status.empty()) {
        row.GetGUI("Lock").SetActive(false);
        row.GetGUI("Unlock").SetActive(false);
        return;
    }
    // Takes the second chapter, or the first if there is only one. It is a copy, since its rewards
    // are replaced further down.
    MainStoryStatus live = story.status[std::min<size_t>(1, story.status.size() - 1)];
    const auto face = Face(row, story.IsOpen());
    face.GetGUI("Number").SetText(TextOf("story_main_00", live.mst_main_story_id));
    if (const auto thumb = face.GetGUI("Picture/Thumb")) StoryUtility::AttachMainStoryThumbSprite(live.mst_main_story_id, 1, thumb.Image);
    if (story.IsOpen()) {
        ShowStoryTexts(face, TitleBundle(live.mst_main_story_id));
        row.VyxoButton->SetOnClickEvent([this, story] {
            selectedMainStory_ = story;
            StartRoutine(Turn(&StoryMainSelect::_SetChapter, false));
        });
        return;
    }
    if (live.mst_main_story_id < 1) return face.GetGUI("OpenCondition").SetText("");
    const UnlockCondition condition = ConditionOf(live);
    face.GetGUI("OpenCondition").SetText(condition.row);
    // The popup gets a single chapter but is to show what the whole story still gives, so the sum
    // of all unread chapters takes the place of its own rewards.
    live.reward_item_list = RewardsFor(story.status);
    row.VyxoButton->SetOnClickEvent([live, condition] {
        if (!TakeTap()) return;
        MainStoryInfoContent::ShowPopup(live, {}, [condition](PopupAnswer answer) {
            if (answer == PopupAnswer::Ok) condition.Go();
        });
    });
}

void StoryMainSelect::ShowChapter(const MainStoryStatus& chapter, const Vyxo::VyxoGUI& row) {
    const auto face = Face(row, chapter.is_read);
    // The chapter's number completes the key: 2 gives "story_main_12".
    face.GetGUI("Number").SetText(TextOf(Format("story_main_1{0}", int(chapter.chapter))));
    if (const auto thumb = face.GetGUI("Picture/Thumb"))
        StoryUtility::AttachMainStoryThumbSprite(chapter.mst_main_story_id, int(chapter.chapter), thumb.Image);
    row.VyxoButton->ClearOnClickEvent();
    if (!chapter.is_read) {
        // The first idol in the list, or 0 if the chapter names none.
        const int teller = chapter.mst_idol_id_list.empty() ? 0 : chapter.mst_idol_id_list[0];
        const UnlockCondition condition = ConditionOf(chapter);
        // If the teller is 5 and the condition names 9, the row shows the condition's own words.
        // If it names 5 or nobody, the row simply says whose chapter this is.
        const bool isLater = condition.idol != 0 && condition.idol != teller;  // somebody else tells the next chapter first
        face.GetGUI("OpenCondition").SetText(isLater ? condition.row : TextOf("story_main_21", IdolUtility::GetFullName(teller)));
        return;
    }
    ShowStoryTexts(face, StoryUtility::GetMainStoryTitleBundleName(chapter.mst_main_story_id, chapter.chapter));
    row.VyxoButton->SetOnClickEvent([this, chapter] { AskAndPlay([chapter](bool voice) { return StoryUtility::PlayMainStory(chapter, voice); }); });
}

// ---- showing and hiding ----

Routine StoryMainSelect::Turn(void (StoryMainSelect::*page)(), bool isBack) {
    // While another change is running the request is dropped, without a sound, so two motions
    // never overlap.
    if (StorySelectView::IsChanging) co_return;
    SystemSounds::Play(isBack ? SEType::Cancel : SEType::Decide);
    // The page is refilled between the two motions, when the old list is gone. The second
    // argument, which PlayIn uses for the character, is false, so only the list is exchanged.
    co_await View().PlayOut(true, false, false);
    (this->*page)();
    co_await View().PlayIn(true, false, false);
}

Routine StoryMainSelect::PlayIn(bool iCharacter) {
    // The rows are ready before the page appears, and the voice follows only after the motion.
    _SetGroup();
    View().SetCategory(StorySelectView::Category::MainGroupSelect);
    SetNaviLine(Line::StoryMain1);
    co_await View().PlayIn(true, iCharacter, false);
    SoundUtility::PlayNaviVoice(Line::StoryMain1);
    co_await EndOfFrame();
}

Routine StoryMainSelect::PlayOut(bool iCharacter) {
    co_await View().PlayOut(true, iCharacter, false);
    co_await EndOfFrame();
}

// Sets both selections or, if no story has the number, neither. End entries are skipped, as they
// stand for no story. Only listed stories can be found, so one beyond the next closed story gives
// false.
bool StoryMainSelect::Select(int number) {
    for (const MainGroupParameter& group : mainGroupList_)
        for (const MainStoryParameter& story : group.story)
            if (story.number == number && !story.isEnd) {
                selectedMainGroup_ = group;
                selectedMainStory_ = story;
                return true;
            }
    return false;
}

Routine StoryMainSelect::PlayInChapter(int iNumber) {
    // A story that is not listed still leaves the player with a page: the ordinary start of the
    // main stories.
    if (!Select(iNumber)) {
        co_await PlayIn(true);
        co_return;
    }
    _SetChapter();
    View().SetCategory(StorySelectView::Category::MainGroupSelect);
    SetNaviLine(Line::StoryMain1);
    co_await View().PlayIn(true, true, false);
    SoundUtility::PlayNaviVoice(Line::StoryMain1);
}

Routine StoryMainSelect::PlayInStory(int iNumber) {
    // Unlike PlayInChapter, this shows nothing if the number is not listed.
    if (!Select(iNumber)) co_return;
    _SetStory();
    View().SetCategory(StorySelectView::Category::MainStorySelect);
    co_await View().PlayIn(true, true, false);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::StoryMainSelect, FIELDS(irMainGroupItem_, irMainStoryItem_, irMainStoryChapterItem_))
