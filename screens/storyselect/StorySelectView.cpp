/*
 * Opens the archive on the right page and moves between its categories. OnInitialize evaluates the
 * argument of the jump, OnBeginView reports a first reading and then opens a page, and
 * OnUpdateCoroutine shows rewards and explanations. A change of category plays the old page out,
 * frees its resources and plays the new one in; Take initializes a category before its first use.
 * The current category and IsChanging are static, so they outlast a single view, and IsChanging
 * makes taps and the back key wait until a change is over.
 */
#include "screens/storyselect/StorySelectView.h"

#include <algorithm>

#include "assets/SpriteAssetManager.h"
#include "assets/SpritePack.h"
#include "catalog/LumethSoundManager.h"
#include "catalog/ProfileUtility.h"
#include "catalog/StoryUtility.h"
#include "chara/runtime/UICharacter2d.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/data/Resources.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "screens/storyselect/StoryEventSelect.h"
#include "screens/storyselect/StoryExtraSelect.h"
#include "screens/storyselect/StoryIdolSelect.h"
#include "screens/storyselect/StoryMainSelect.h"
#include "screens/storyselect/StoryTopicSelect.h"
#include "session/CommuSettings.h"
#include "shell/popups/PopupUtility.h"
#include "shell/views/UIHeader.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/AreaLock.h"

namespace Ovra::Lumeth {

using enum StorySelectView::Category;
using Category = StorySelectView::Category;

// ---- what idols say ----

std::string StorySelectView::RandomIdolVoiceCueLabel(int affection) {
    constexpr int idolVoiceNum_ = 8;  // the number of lines that are always unlocked
    // Each of these values unlocks one more line.
    static constexpr int voiceReleaseAffectionTable[] = {50, 200, 500, 900, 1400, 2000};
    // The steps ascend, so the count tells how many extra lines are unlocked. An affection of 500
    // reaches 50, 200 and 500, which gives 3. A chosen value of 3 then becomes "greeting_003", and
    // 10 becomes "greetingsp_002", as 10 - 8 = 2.
    const int special = int(std::ranges::count_if(voiceReleaseAffectionTable, [affection](int step) { return affection >= step; }));
    const int chosen = Random::Int(1, idolVoiceNum_ + special + 1);
    return chosen > idolVoiceNum_ ? Format("greetingsp_{0:D3}", chosen - idolVoiceNum_) : Format("greeting_{0:D3}", chosen);
}

// The cue name of the voice is also the key of the text, so what is shown matches what is said.
std::string StorySelectView::GetIdolVoiceText(int mstIdolId, std::string_view cueBase) {
    const std::string cue = LumethSoundManager::GetIdolVoiceCueName(mstIdolId, IdolVoiceType::StoryIdol, cueBase);
    return ProfileUtility::ReplaceProducerName(TextOf(cue), mstIdolId);
}

void StorySelectView::PasteDefaultIcon(std::string_view iSpriteName, Image* iTarget) const { defaultIconSpritePack_->Paste(iSpriteName, iTarget); }

void StorySelectView::OnClickViewReturn() {
    if (IsChanging) return;
    // Calls a copy, because the action may lead to PlayOut, which clears onClickBackEvent_ while
    // the action is still running.
    if (const auto act = onClickBackEvent_) act();
}

// ---- opening ----

template <class Page>
Routine StorySelectView::Take() {
    // The address of the class information identifies the category. It is entered before
    // Initialize is awaited, so a category is initialized only once, even if Take is called again
    // in the meantime.
    if (std::ranges::find(ready_, &Page::Info()) != ready_.end()) co_return;
    ready_.push_back(&Page::Info());
    co_await Get<Page>().Initialize();
}

Routine StorySelectView::OnInitialize() {
    FitWidth(*body);
    // The order list, character, topics must match the arrays that PlayIn and PlayOut build, since
    // both are read with the same index.
    panels_ = {{{irDefaultGroup_}, {irCharacterGroup_}, {irTopicGroup_}}};
    for (const Panel& panel : panels_) panel.group->SetActive(false);
    defaultIconSpritePack_ = GeneralUtility::GetDefaultIconSpritePacke();
    // The flag is static and could still be set from an earlier view, in which case taps would be
    // ignored.
    IsChanging = false;
    // A jump without an argument counts as the way back, which restores the scroll position and
    // keeps the idol order and the last story. Category::None is an argument too: it resets those,
    // but leaves currentCategory_ as it was.
    const bool isWayBack = !Given().has_value();
    StorySelectPage::Open(isWayBack);
    if (!isWayBack) {
        StoryIdolSelect::ForgetOrder();
        CommuSettings::ForgetStory();  // so that the requested category opens, not the page of the previously played story
    }
    if (const auto* category = Given<Category>(); category && *category != None) currentCategory_ = *category;
    co_await UICharacter2d::CreateNavi(irNaviT_);
    navi_ = irNaviT_->GetBelow<UICharacter2d>(Search::All);
}

Routine StorySelectView::OnBeginView() {
    co_await _ReadRewardCheck();
    co_await OpenFirstPage();
}

Routine StorySelectView::OpenFirstPage() {
    // A jump to one event, special or idol goes straight to its stories. The last played story
    // matters only if none of these was given.
    if (const auto* event = Given<StoryEventSelect::StoryJumpParam>()) {
        co_await Take<StoryEventSelect>();
        co_await Get<StoryEventSelect>().PlayInStory(event->eventId);
    } else if (const auto* extra = Given<StoryExtraSelect::StoryJumpParam>()) {
        co_await Take<StoryExtraSelect>();
        co_await Get<StoryExtraSelect>().PlayInStory(extra->specialId);
    } else if (const auto* idol = Given<StoryIdolSelect::IdolJumpPamam>()) {
        co_await Take<StoryIdolSelect>();
        co_await Get<StoryIdolSelect>().PlayInStory(idol->idolId, idol->tab);
    } else if (CommuSettings::lumethAdvScenario) {
        co_await ReturnFromStory();
    }
    // If no page has been opened so far, opens the requested category, or else the previous one.
    if (!std::ranges::any_of(panels_, &Panel::isShown)) co_await Change(Begin, currentCategory_);
}

// Opens the page that lists the previously played story.
Routine StorySelectView::ReturnFromStory() {
    using Tab = StoryIdolSelect::IdolStoryTab;
    // A copy, so that the values stay the same across the awaits below, even if the setting
    // changes.
    const LumethADVScenario story = *CommuSettings::lumethAdvScenario;
    int idol = 0;
    Tab tab = Tab::Memorial;
    switch (story.ScenarioType) {
        case CommuScenarioType::MemorialStory:
            if (const auto memorial = StoryUtility::GetMemorial(story.memorialId)) idol = memorial->mst_idol_id;
            break;
        case CommuScenarioType::CardEpisode:
            tab = Tab::Episode;
            if (const auto episode = StoryUtility::GetEpisode(story.cardId)) idol = episode->mst_idol_id;
            break;
        case CommuScenarioType::CardBlst:
            tab = Tab::Blog;
            if (const auto blog = StoryUtility::GetBlogStory(story.cardId)) idol = blog->mst_idol_id;
            break;
        case CommuScenarioType::MainStory:
            co_await Take<StoryMainSelect>();
            // A number below 1 is raised to 1, so the request is for the first story at least.
            co_await Get<StoryMainSelect>().PlayInChapter(std::max(1, story.maimStoryId));
            break;
        case CommuScenarioType::Event:
            co_await Take<StoryEventSelect>();
            co_await Get<StoryEventSelect>().PlayInStory(story.eventId);
            break;
        case CommuScenarioType::Special:
            co_await Take<StoryExtraSelect>();
            co_await Get<StoryExtraSelect>().PlayInStory(story.specialId);
            break;
        default: break;
    }
    // Still 0 if the page was already opened above, or if the story wasn't found. In the latter
    // case no panel is shown, and OpenFirstPage falls back to the current category.
    if (!idol) co_return;
    co_await Take<StoryIdolSelect>();
    co_await Get<StoryIdolSelect>().PlayInStory(idol, tab);
}

Routine StorySelectView::OnUpdateCoroutine() {
    co_await _ShowBonusPopup();
    co_await ExplainPage();
    // Until this is set, Change leaves the explanation to this routine, so that it follows the
    // rewards when the archive opens. Later changes show it themselves.
    isEndUpdateCoroutine_ = true;
}

Routine StorySelectView::ExplainPage() {
    using PopupUtility::How2SlideType;
    if (currentCategory_ == IdolSelect || currentCategory_ == IdolStorySelect)
        co_await PopupUtility::CheckAndShowHow2SlidePopup(How2SlideType::StoryIdol, {});
    if (currentCategory_ == TopicSelect) co_await PopupUtility::CheckAndShowHow2SlidePopup(How2SlideType::StoryTopics, {});
}

// ---- from one category to another ----

void StorySelectView::ChangeCategory(Category iCategory) { StartRoutine(OrHome(Change(std::exchange(currentCategory_, iCategory), iCategory))); }

// ChangeCategory has already stored the new category when this starts, so the old one must be
// passed in. LeavePage needs both to decide which panels move.
Routine StorySelectView::Change(Category from, Category to) {
    {
        // PlayOut leaves IsChanging set, and this clears it. The inner block ends before the
        // explanation, so the popup doesn't count as part of the change.
        const AtEnd changed([] { IsChanging = false; });  // runs even if a page throws
        co_await LeavePage(from, to);
        // Needs the old page to be out, as its pictures are dropped here. FreeUnused follows, so
        // that it can also free what only the cache was holding.
        SpriteAssetManager::RemoveFromCacheAll();
        Sonex::SoundManager::Instance()->stopVoice();
        co_await Resources::FreeUnused();
        co_await EndOfFrame();
        co_await EnterPage();
    }
    if (isEndUpdateCoroutine_) co_await ExplainPage();
}

// PlayOutStory also removes the idol who stands beside the stories of one idol, event or special.
Routine StorySelectView::LeavePage(Category from, Category to) {
    // OpenFirstPage passes Begin: no page is shown yet, so there is nothing to play out.
    if (from == Begin) co_return;
    // The topics use neither the list nor the character panel, so going there hides both, and
    // leaving them hides only the topic panel. Between two plain lists, such as MainGroupSelect
    // and EventSelect, the list panel moves and the navigator stays.
    const bool toTopics = to == TopicSelect;
    if (from == TopicSelect && !toTopics) co_await PlayOut(false, false, true);
    else if (from == IdolStorySelect || (!toTopics && to == IdolStorySelect)) co_await Get<StoryIdolSelect>().PlayOutStory();
    else if (from == EventStorySelect || (!toTopics && to == EventStorySelect)) co_await Get<StoryEventSelect>().PlayOutStory();
    else if (from == ExtraStorySelect || (!toTopics && to == ExtraStorySelect))
        co_await Get<StoryExtraSelect>().PlayOutStory(toTopics || Get<StoryExtraSelect>().IsChangeIdol());
    else co_await PlayOut(true, toTopics, toTopics);
}

// Goes by currentCategory_, which the callers set beforehand. A category's overview and its deeper
// lists lead to the same page, and Take must come before PlayIn, which relies on an initialized
// page.
Routine StorySelectView::EnterPage() {
    switch (currentCategory_) {
        case MainGroupSelect:
        case MainStorySelect:
        case MainChapterSelect:
            co_await Take<StoryMainSelect>();
            co_await Get<StoryMainSelect>().PlayIn(true);
            break;
        case IdolSelect:
        case IdolStorySelect:
            co_await Take<StoryIdolSelect>();
            co_await Get<StoryIdolSelect>().PlayIn();
            break;
        case EventSelect:
        case EventStorySelect:
            co_await Take<StoryEventSelect>();
            co_await Get<StoryEventSelect>().PlayIn();
            break;
        case ExtraSelect:
        case ExtraStorySelect:
            co_await Take<StoryExtraSelect>();
            co_await Get<StoryExtraSelect>().PlayIn(true);
            break;
        case TopicSelect:
            co_await Take<StoryTopicSelect>();
            co_await Get<StoryTopicSelect>().PlayIn();
            break;
        default: break;
    }
    co_await NextFrame();
}

// ---- panels ----

Routine StorySelectView::PlayPanels(std::array<bool, 3> chosen, int controller) {
    std::vector<Vyxo::Components::VyxoGUIAnimationController*> moving;
    for (size_t i = 0; i < panels_.size(); ++i) {
        const auto controllers = panels_[i].group->GetAll<Vyxo::Components::VyxoGUIAnimationController>();
        // Controller 0 takes only hidden panels and controller 1 only shown ones, so a panel never
        // repeats a movement. If list and character are chosen for showing while the navigator is
        // already there, only the list moves. A panel without such a controller is skipped and
        // changes at once.
        if (chosen[i] && panels_[i].isShown == (controller == 1) && size_t(controller) < controllers.size())
            moving.push_back(controllers[size_t(controller)]);
    }
    co_await NextFrame();  // panels that were just activated need a frame to start
    for (auto* one : moving) one->Play();
    if (UIManager::Instance()->Filter->IsShow()) co_return;  // the screen is covered, so nobody sees the movement
    // With nothing to move the condition holds immediately. The lambda has its own copy of the
    // list.
    co_await Until([moving] { return std::ranges::all_of(moving, [](auto* one) { return one->IsEndAllTimeline(); }); });
}

Routine StorySelectView::PlayIn(bool iDefault, bool iCharacter, bool iTopic) {
    constexpr float HeaderTime = 0.25f;
    const std::array chosen{iDefault, iCharacter, iTopic};
    // This and the area lock last until the routine ends, so they cover the wait for the header as
    // well as the animation.
    const FlagLock changing(IsChanging);
    const AreaLock lock(body.Get());
    const auto header = UIManager::Instance()->Header;
    co_await header->WaitAnimation();
    if (!header->IsShow()) header->Show(HeaderTime, true);
    // The panels have to be active before PlayPanels, which waits one frame for them to start.
    for (size_t i = 0; i < panels_.size(); ++i)
        if (chosen[i]) panels_[i].group->SetActive(true);
    co_await PlayPanels(chosen, 0);
    // Set only after the animation, because PlayPanels skips panels that are marked as shown. The
    // |= keeps the mark of panels that weren't chosen.
    for (size_t i = 0; i < panels_.size(); ++i) panels_[i].isShown |= chosen[i];
}

Routine StorySelectView::PlayOut(bool iDefault, bool iCharacter, bool iTopic) {
    constexpr float HeaderTime = 0.25f;
    const std::array chosen{iDefault, iCharacter, iTopic};
    // Stays set after this routine returns, so that no tap gets through between the old page and
    // the new one.
    IsChanging = true;
    const AreaLock lock(body.Get());
    // The action belongs to the page that is leaving. Until the next page sets its own, the back
    // key does nothing.
    onClickBackEvent_ = nullptr;
    UIManager::Instance()->Header->Hidden(HeaderTime, false);
    co_await PlayPanels(chosen, 1);
    // Hides the controls of all categories, whichever panels were chosen, so the next page has to
    // activate those it needs before it calls SetList.
    for (const auto& option : irOptionGroup_) option->SetActive(false);
    for (size_t i = 0; i < panels_.size(); ++i)
        if (chosen[i]) {
            // Must wait until PlayPanels is done, which picks only panels still marked as shown.
            // Switching the group off earlier would cut its animation short.
            panels_[i].isShown = false;
            panels_[i].group->SetActive(false);
        }
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::StorySelectView, FIELDS(body, irNaviT_, irDefaultGroup_, irCharacterGroup_, irTopicGroup_, irOptionGroup_))
