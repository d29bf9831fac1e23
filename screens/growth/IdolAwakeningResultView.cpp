/*
 * Shows a card's parameters after its awakening, together with the idol's line. The rows are
 * filled from the reply, and the changed values count up. Both ways out of the count, its normal
 * end and a cancel by the player, lead to _FinishUpdate, which shows the mission notices and then
 * offers the card's story.
 */
#include "screens/growth/IdolAwakeningResultView.h"

#include "catalog/IdolUtility.h"
#include "catalog/LumethSoundManager.h"
#include "catalog/StoryUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "screens/growth/IdolAwakeningEffectView.h"
#include "screens/results/ResultNotices.h"
#include "screens/storyselect/StoryIdolSelect.h"
#include "shell/views/ViewManager.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

namespace {
struct AwakeningRow {
    // The values index ParameterTextList and must keep its order. The struct keeps names such as
    // Level out of the namespace, while the plain enum still converts to an index.
    enum { Level, Life, Vocal, Dance, Visual, Words };
};
}  // namespace

Routine IdolAwakeningResultView::OnInitialize() {
    if (Take(reply_, Ovra::ViewType::IdolAwakening)) co_await IdolLessonResultViewBase::OnInitialize();
}

Routine IdolAwakeningResultView::_InitializeResult() {
    const Connection::CardStatus &before = reply_->before_card, &after = reply_->after_card;
    co_await LumethSoundManager::Instance()->LoadCardVoice(after.resource_id, true);
    // The level counts up only if it changed, unlike vocal, dance and visual, which are always
    // passed on.
    if (before.level != after.level) CountUp(AwakeningRow::Level, before.level, after.level);
    CountUp(AwakeningRow::Vocal, before.vocal, after.vocal);
    CountUp(AwakeningRow::Dance, before.dance, after.dance);
    CountUp(AwakeningRow::Visual, before.visual, after.visual);
    // The row starts at the old level, the value the count begins from; if there is no count, it
    // equals the new one.
    Value(AwakeningRow::Level).SetText("{0:#,0}", before.level);
    // Life doesn't count up, so the new value is shown from the start.
    Value(AwakeningRow::Life).SetText("{0:#,0}", after.life);
    // LineOf returns an empty string for a card without such a text, and the row then stays blank.
    Vyxo::GetGUI(ParameterTextList.at(AwakeningRow::Words)).SetText(IdolAwakeningEffectView::LineOf(after));
    ViewManager::Instance()->ClearViewStack(Ovra::ViewType::IdolAwakeningEffect);
}

Routine IdolAwakeningResultView::_UpdateResult() {
    co_await _CountUpUpdate();
    _EndUpdate();
    co_await _FinishUpdate();
}

Routine IdolAwakeningResultView::_CancelUpdate() {
    co_await IdolLessonResultViewBase::_CancelUpdate();
    co_await _FinishUpdate();
}

Routine IdolAwakeningResultView::_FinishUpdate() {
    // The notices come first because the story popup can lead away from this screen.
    co_await ResultNotices::PlayMission(reply_->mission_list);
    co_await _ReleaseEpisode();
}

Routine IdolAwakeningResultView::_ReleaseEpisode() {
    if (!StoryUtility::GetEpisode(cardStatus_.mst_card_id)) co_return;  // not every card has a story
    // The two buttons answer Cancel and Ok, the values that the check at the end relies on.
    MessagePopupParam param{.ButtonType = MessagePopupButtonType::Custom,
                            .CustomButtonList = {
                                KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_close"),
                                KeyPopup::Red(PopupAnswer::Ok, "idol_awk_lsn_pop_button_0"),
                            }};
    param.Title = TextOf("idol_awk_lsn_pop_title_1");
    param.Message = TextOf("idol_awk_lsn_pop_msg_1", IdolUtility::GetFullName(cardStatus_.mst_idol_id));
    param.MessageTextAnchor = TextAnchor::MiddleCentre;
    SystemSounds::Play("get_item");
    // Only Ok opens the story screen, at this idol's episode tab; any other answer leaves the
    // player on the result.
    if (co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(param)) == PopupAnswer::Ok)
        JumpView(Ovra::ViewType::StorySelect, StoryIdolSelect::IdolJumpPamam{cardStatus_.mst_idol_id, StoryIdolSelect::IdolStoryTab::Episode});
}

void IdolAwakeningResultView::OnClickFlavorText() {
    // Plays the awakening voice again on request; _InitializeResult has loaded it for the same
    // card.
    LumethSoundManager::Instance()->PlayCardVoice(cardStatus_.resource_id, CardVoiceType::Awake, false);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolAwakeningResultView, HANDLERS(OnClickFlavorText))
