// The stories of one idol, in tabs, with the idol beside them.
#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/cards/CardIconM.h"
#include "screens/storyselect/IdolStoryInfoContent.h"
#include "screens/storyselect/IdolVoiceListContent.h"
#include "screens/storyselect/StoryIdolSelect.h"
#include "screens/storyselect/StorySelectView.h"
#include "screens/storyselect/StoryStart.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

using Connection::CostumeAdvStatus;
using Connection::EpisodeStatus;
using Connection::MemorialStatus;

namespace {

// Shows one of a row's three layouts and hides the others.
Vyxo::VyxoGUI Face(const Vyxo::VyxoGUI& row, std::string_view name) {
    // Sets all three, so the outcome does not depend on what the row showed before. `face == name`
    // compares the text, not the pointers, because name is a string_view.
    for (const char* face : {"Lock", "Unlock", "End"}) row.GetGUI(face).SetActive(face == name);
    return row.GetGUI(name);
}
// The row's two headings are `from` and the story's title. If the story has no title, they are `name` and `from`.
void Face(const Vyxo::VyxoGUI& row, bool isOpen, std::string_view name, std::string_view from, const std::string& story,
          const std::string& condition) {
    const auto face = Face(row, isOpen ? "Unlock" : "Lock");
    const std::string title = TextOf(story + "_title");
    // A memorial with a title has its origin, built from the idol's name and the number, as the
    // upper heading and its own title below. Without one, the idol's name moves up and the origin
    // takes the title's place.
    face.GetGUI("Name").SetText(title.empty() ? name : from);
    face.GetGUI("Title").SetText(title.empty() ? from : title);
    // The same field holds the synopsis of an open story or, for a closed one, what opens it. The
    // title above is shown in either case.
    face.GetGUI("Condition").SetText(isOpen ? TextOf(story + "_synopsis") : condition);
}

// Fills the row's icon with a card, for episodes and blogs. If the player's card list has no
// status for it, the card picture is hidden and the row still works.
void ShowCard(const Vyxo::VyxoGUI& row, int card) {
    const auto* status = CardUtility::GetStatus(card);
    const auto icon = row.GetGUI("Icon/CardIconM");
    row.GetGUI("Icon").Image->color = Color();
    row.GetGUI("Icon").SetActive(true);
    icon.SetActive(status);
    // The status is dereferenced below, so this has to come first.
    if (!status) return;
    const auto picture = icon.GetComponent<CardIconM>();
    picture->Initialize();
    picture->ValidLongPress = false;
    picture->SetCardParam(CardParam(*status, false));
}

}  // namespace

void StoryIdolSelect::_SetIdolStorySelect(const IdolParameter& idol, IdolStoryTab tab) {
    // ShowStories takes everything from these two members, so they must be set before it runs. The
    // idol is a copy, independent of the list she was picked from.
    selectedIdolParameter_ = idol;
    selectIdolTab_ = tab;
    SetHeader(IdolUtility::GetFullName(idol.idolId), TextOf("story_idol_desc"), true);
    SetBack([this] { StartRoutine(ChangeToIdols()); });
    irOption_->SetActive(true);
    irIdolSelectOption_->SetActive(false);
    irStorySelectOption_->SetActive(true);
    irMemorialTabNew_->SetActive(idol.isMemorialNew);
    irEpisodeTabNew_->SetActive(idol.isEpisodeNew);
    irBlogTabNew_->SetActive(idol.isBlogNew);
    irAffectionValue->text = TextOf("common_value_0", idol.affection);
    // Brings the toggles in line with the tab that was asked for, which need not be the first one
    // when the page is opened by a jump.
    irStorySelectOptionToggleGroup_->Select(int(tab));
    ShowStories();
}

void StoryIdolSelect::OnChangeIdolStoryTab(int iSelectToggleId, int) {
    SystemSounds::Play(SEType::Decide);
    // The idol stays selected; only the tab and its rows change.
    selectIdolTab_ = IdolStoryTab(iSelectToggleId);
    ShowStories();
}

void StoryIdolSelect::OnIdolVoices() {
    if (TakeTap()) IdolVoiceListContent::ShowPopup(selectedIdolParameter_.idolId);
}

void StoryIdolSelect::ShowStories() {
    const IdolParameter& idol = selectedIdolParameter_;
    // Only memorials are opened by affection, which their closed rows ask for, so the value is
    // shown with that tab alone.
    irAffection->SetActive(selectIdolTab_ == IdolStoryTab::Memorial);
    const auto show = [this](const auto& stories, auto showOne) {
        // `stories` is captured by reference and used later, when rows are filled. That holds
        // because it is a vector inside the member selectedIdolParameter_; passing a local list
        // here would leave the rows with a dangling reference.
        SetList(irIdolStoryItem_.Get(), int(stories.size()),
                [this, &stories, showOne](int i, const Vyxo::VyxoGUI& row) { (this->*showOne)(stories[size_t(i)], row); });
    };
    switch (selectIdolTab_) {
        case IdolStoryTab::Memorial: return show(idol.memorialList, &StoryIdolSelect::ShowMemorial);
        case IdolStoryTab::Episode: return show(idol.episodeList, &StoryIdolSelect::ShowEpisode);
        case IdolStoryTab::Blog: return show(idol.blogStoryList, &StoryIdolSelect::ShowBlog);
        default: break;
    }
}

// ---- rows ----

void StoryIdolSelect::ShowMemorial(const MemorialStatus& story, const Vyxo::VyxoGUI& row) {
    const bool isEnd = story.mst_memorial_id == 0;  // the empty entry, which tells that all memorials are unlocked
    row.GetGUI("New").SetActive(story.is_released && !story.is_read);
    row.GetGUI("Icon").SetActive(!isEnd);
    // Cleared first because the closing entry returns without setting a handler, and a tap left
    // from an earlier use of the row would start the wrong story.
    row.VyxoButton->ClearOnClickEvent();
    if (isEnd) {
        Face(row, "End");
        return;
    }
    const std::string name = IdolUtility::GetFullName(story.mst_idol_id);
    Face(row, story.is_released, name, TextOf("story_idol_10_00", name, story.number), story.scenario_id,
         TextOf("story_idol_13", story.release_affection));
    // Episodes and blogs use the same row item with a card in this place. A memorial shows the
    // idol's icon instead, so the card has to be hidden.
    row.GetGUI("Icon/CardIconM").SetActive(false);
    View().PasteDefaultIcon("icon_" + IdolUtility::GetResourceId(story.mst_idol_id), row.GetGUI("Icon").Image.Get());
    if (story.is_released) {
        row.VyxoButton->SetOnClickEvent([this, story] { AskAndPlay([story](bool voice) { return StoryUtility::PlayMemorialStory(story, voice); }); });
        return;
    }
    // A closed memorial explains itself in a popup, whose OK leads to the song selection.
    row.VyxoButton->SetOnClickEvent([story] {
        if (!TakeTap()) return;
        IdolStoryInfoContent::ShowMemorialPopup(story, {}, [](PopupAnswer answer) {
            if (answer == PopupAnswer::Ok) ViewManager::Instance()->JumpView(ViewType::SongSelect);
        });
    });
}

void StoryIdolSelect::ShowEpisode(const EpisodeStatus& story, const Vyxo::VyxoGUI& row) {
    const std::string card = CardUtility::GetName(story.mst_card_id);
    Face(row, story.is_released, IdolUtility::GetFullName(story.mst_idol_id), TextOf("story_idol_11_00", card),
         StoryUtility::GetEpisodeTitleBundleName(story.mst_card_id), TextOf("story_idol_15", card));
    ShowCard(row, story.mst_card_id);
    row.GetGUI("New").SetActive(story.is_released && !story.is_read);
    // One handler serves open and closed episodes and decides by its own copy of the story. The
    // open one goes to AskAndPlay, which passes on whether to play with voice; the closed one only
    // opens the popup.
    row.VyxoButton->SetOnClickEvent([this, story] {
        if (story.is_released) return AskAndPlay([story](bool voice) { return StoryUtility::PlayEpisodeStory(story, voice); });
        if (!TakeTap()) return;
        IdolStoryInfoContent::ShowEpisodePopup(story, {}, {});
    });
}

// The archive unlocks a blog once the player has read it at home.
void StoryIdolSelect::ShowBlog(const CostumeAdvStatus& story, const Vyxo::VyxoGUI& row) {
    const std::string name = IdolUtility::GetFullName(story.mst_idol_id);
    // is_read takes the place that is_released has for the other two kinds, here and in the tap
    // below.
    Face(row, story.is_read, name, TextOf("story_idol_17", name), StoryUtility::GetBlogTitleBundleName(story.mst_card_id),
         TextOf("story_idol_16", name));
    ShowCard(row, story.mst_card_id);
    // An open blog has by definition been read, so none can be new.
    row.GetGUI("New").SetActive(false);
    row.VyxoButton->SetOnClickEvent([this, story] {
        if (story.is_read) return AskAndPlay([story](bool voice) { return StoryUtility::PlayBlogStory(story, voice); });
        if (!TakeTap()) return;
        IdolStoryInfoContent::ShowBlogStoryPopup(story, {}, {});
    });
}

// ---- showing and hiding ----

Routine StoryIdolSelect::PlayInStory(int iIdolId, IdolStoryTab iOptionTab) {
    // Searches what Initialize has built, so that has to run first. For an id that is not listed
    // nothing is played in.
    const auto idol = std::ranges::find(idolParameters_, iIdolId, &IdolParameter::idolId);
    if (idol != idolParameters_.end()) co_await _PlayInStory(*idol, iOptionTab);
}

// The idol is taken by value because the coroutine outlives the caller's statement and waits
// several times; a reference into the list could be gone by then.
Routine StoryIdolSelect::_PlayInStory(IdolParameter idol, IdolStoryTab tab) {
    _SetIdolStorySelect(idol, tab);
    // Awaited before the page comes in, so that the idol is there to appear with it. She takes
    // touches only after the motion.
    co_await CreateIdol(idol.idolId);
    View().SetCategory(StorySelectView::Category::IdolStorySelect);
    co_await View().PlayIn(true, true, false);
    TouchIdol(true);
    co_await EndOfFrame();
}

Routine StoryIdolSelect::PlayOutStory() {
    co_await View().PlayOut(true, true, false);
    // Runs only after the page has left the screen, not while it is still moving.
    PostPlayOutStory();
    co_await EndOfFrame();
}

Routine StoryIdolSelect::ChangeToStories(IdolParameter idol) {
    co_await PlayOut();
    // Coming from the list, an idol opens at her memorials; only PlayInStory can name another tab.
    co_await _PlayInStory(std::move(idol), IdolStoryTab::Memorial);
}

Routine StoryIdolSelect::ChangeToIdols() {
    SystemSounds::Play(SEType::Cancel);
    co_await PlayOutStory();
    // PlayIn builds the list anew from order_, so the player finds the filters and direction as
    // they were left.
    co_await PlayIn();
}

}  // namespace Ovra::Lumeth
