/*
 * Runs the scrolling list that the archive's categories share, and the figure that stands beside
 * it. A category gives SetList a row template, a count and a function that fills one row; the
 * scroll view then calls back for each element it refreshes. Scroll positions are kept by template
 * name, and a flag that is used up once decides whether a list starts at its old position or at 0.
 * An idol created by CreateIdol stays until PostPlayOutStory, which also gives back the idol's
 * voices.
 */
#include "screens/storyselect/StorySelectPage.h"

#include <algorithm>

#include "catalog/IdolUtility.h"
#include "catalog/LumethSoundManager.h"
#include "chara/runtime/UICharacter2d.h"
#include "engine/core/Format.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/AdvVoiceDLContent.h"
#include "screens/storyselect/StorySelectView.h"
#include "shell/views/UIHeader.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra::Lumeth {

StorySelectView& StorySelectPage::View() const { return *Host()->Get<StorySelectView>(); }

void StorySelectPage::ShowStoryTexts(const Vyxo::VyxoGUI& face, const std::string& story) {
    face.GetGUI("Title").SetText(TextOf(story + "_title"));
    face.GetGUI("Synopsis").SetText(TextOf(story + "_synopsis"));
}

// Only the title key is tested, so a story with a registered title counts as loaded together with
// its synopsis. Calling this before ShowStoryTexts ensures that the texts have been requested.
Routine StorySelectPage::LoadTitles(std::vector<std::string> stories) {
    const auto texts = TextManager::Instance();
    std::erase_if(stories, [&](const std::string& story) { return texts->IsRegistTextKey(story + "_title"); });
    co_await texts->LoadAssetBundleText(Wanted::OrBack, std::move(stories));
    co_await NextFrame();
}

void StorySelectPage::SetHeader(std::string_view title, std::string_view explanation, bool hasBack) {
    const auto header = UIManager::Instance()->Header;
    header->SetTitleText(title);
    header->SetTitleExplanationText(explanation);
    header->SetEnableBackButton(hasBack);
}

// The flag is set before the action runs, so that the next SetList restores its position.
// StorySelectView::PlayOut drops the action, so a page has to set it again when it comes in.
void StorySelectPage::SetBack(std::function<void()> action) {
    View().SetOnClickViewReturn([action = std::move(action)] {
        isGoingBack_ = true;
        action();
    });
}
void StorySelectPage::LeadHome() {
    SetBack([] { ViewManager::Instance()->JumpView(ViewType::SceneTransition); });
}

// The key is the name of the current row template. Lists with different templates therefore keep
// separate positions, while lists that share a template name share one.
void StorySelectPage::NotePlace() const { places_[irScroll_->ScrollElementObject->Name()] = irScroll_->GetScrollPosition(); }

void StorySelectPage::SetList(SceneObject* row, int count, ShowRow show) {
    constexpr float OptionHeight = 64;
    const auto isActive = [](SceneObject* option) { return option->IsActive(); };
    // Options have to be switched on or off before SetList is called, since the height is decided
    // here. With one active button in an active container the top offset is -64, otherwise 0.
    const bool hasOptions = irOption_ && irOption_->IsActive() && std::ranges::any_of(irOption_->Children(), isActive);
    irScroll_->Place().Rect()->SetOffsetMax({0, hasOptions ? -OptionHeight : 0});
    if (irNoListText_) irNoListText_->SetActive(count == 0);

    // Must come before the template is replaced below, or the old list's position would be stored
    // under the new list's name. Before the first list showRow_ is empty, and there is nothing to
    // note.
    if (showRow_) NotePlace();
    showRow_ = std::move(show);
    // Without this, the previous list's callback would stay registered, with the count it
    // captured.
    irScroll_->RefreshElementCallback.Clear();
    irScroll_->RefreshElementCallback.Add(this, [this, count](int item, int, Ref<SceneObject> element) {
        if (item < 0 || item >= count) return;
        const auto shown = Vyxo::GetGUI(element.Get());
        showRow_(item, shown);
        // Checked after showRow_, because that call decides whether the row gets a click action.
        if (const auto more = shown.GetGUI("More")) more.SetActive(shown.VyxoButton->IsSetOnClick());
    });
    irScroll_->ScrollElementObject = row;
    irScroll_->ResetScroll();
    irScroll_->SetScrollItemVal(count);
    // The exchange clears the flag, so only one list is restored for each step back. A template
    // without a stored position gets 0.
    irScroll_->SetScrollPosition(std::exchange(isGoingBack_, false) ? places_[row->Name()] : 0);
}

std::string StorySelectPage::DateText(std::string_view begin, std::string_view end) {
    const auto day = [](std::string_view time) { return TimeUtility::LocalTime(time).Text("yyyy/MM/dd"); };
    return TextOf("story_value_0w1", day(begin), day(end));
}

bool StorySelectPage::TakeTap() {
    if (StorySelectView::IsChanging) return false;
    SystemSounds::Play(SEType::Decide);
    return true;
}

void StorySelectPage::AskAndPlay(std::function<Routine(bool voice)> play) {
    if (TakeTap()) StartRoutine(Ask(std::move(play)));
}

// An empty answer means that the player cancelled, and nothing is played. The position is noted
// before play starts, as the static map outlasts this page.
Routine StorySelectPage::Ask(std::function<Routine(bool voice)> play) {
    const auto voices = co_await AdvVoiceDLContent::Ask();
    if (!voices) co_return;
    NotePlace();
    co_await play(*voices);
}

// ---- who stands beside the list ----

void StorySelectPage::SetNaviLine(Line line) const {
    UICharacter2d* navi = View().GetNavi();
    if (!navi) return;
    navi->SetText(TextOf(SoundUtility::GetNaviVoiceKey(line)));
    navi->RegistTouchEvent([line] { SoundUtility::PlayNaviVoiceIfQuiet(line); });
}

// Doesn't wait until the idol's picture and voice are loaded.
Routine StorySelectPage::CreateIdol(int idol) {
    idol_ = idol;
    // Keeps LoadVoice from saying a line that was chosen for the previous idol.
    line_.clear();
    co_await UICharacter2d::Create(irIdolT_, [this](UICharacter2d& made) { uiIdol_ = &made; });
    if (uiIdol_) {
        Vyxo::GetGUI(uiIdol_).SetPosition(0, 0);
        uiIdol_->AttachSprite("chara2d_001_" + IdolUtility::GetResourceId(idol));
        uiIdol_->SetName(IdolUtility::GetFullName(idol));
        uiIdol_->SetText({});
        uiIdol_->RegistTouchEvent([this] { TouchIdol(false); });
    }
    irNaviT_->SetActive(false);
    irIdolT_->SetActive(true);
    // Runs alongside, so a line can be chosen before its voice is there. TouchIdol then shows the
    // text at once, and LoadVoice says the line when loading ends.
    StartRoutine(LoadVoice(idol));
}

Routine StorySelectPage::LoadVoice(int idol) {
    co_await LumethSoundManager::Instance()->LoadIdolVoice(idol, IdolVoiceType::StoryIdol, false);
    // While the voice was loading, the idol may have been replaced or removed, no line may have
    // been chosen, or another voice may have started. In each case the idol stays silent.
    if (idol == idol_ && !line_.empty() && !Sonex::SoundManager::Instance()->isPlayVoice()) Say();
}

void StorySelectPage::TouchIdol(bool isForced) {
    if (!uiIdol_ || (!isForced && Sonex::SoundManager::Instance()->isPlayVoice())) return;
    // Without a status the affection counts as 0, which leaves just the lines that need none.
    const auto* status = IdolUtility::GetStatus(idol_);
    line_ = StorySelectView::RandomIdolVoiceCueLabel(status ? status->affection : 0);
    uiIdol_->SetText(StorySelectView::GetIdolVoiceText(idol_, line_));
    Say();
}

void StorySelectPage::Say() const { LumethSoundManager::Instance()->PlayIdolVoice(idol_, IdolVoiceType::StoryIdol, line_); }

void StorySelectPage::PostPlayOutStory() {
    // Iterates over a copy, because destroying a child may change the list of children.
    for (SceneObject* child : std::vector(irIdolT_->Children().begin(), irIdolT_->Children().end())) Destroy(child);
    irNaviT_->SetActive(true);
    irIdolT_->SetActive(false);
    // Setting idol_ to 0 makes a second call release nothing, and a LoadVoice that is still
    // waiting sees that its idol has gone.
    if (const int idol = std::exchange(idol_, 0)) LumethSoundManager::Instance()->RemoveRegistIdolCueSheet(idol, IdolVoiceType::StoryIdol);
}

void StorySelectPage::CancelPlayOutStory() {
    // Comes first, so that a CreateIdol still under way can't hide the navigator again afterwards.
    Routines::StopAll(*this);
    PostPlayOutStory();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::StorySelectPage, FIELDS(irScroll_, irNaviT_, irIdolT_, irOption_, irNoListText_))
