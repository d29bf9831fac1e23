/*
 * Lists an idol's voices under headings and plays them one at a time. Initialize gives the scroll
 * a height for each row of VoiceRows, and RefreshElementEvent turns a row into either a heading or
 * a voice with a button. The button starts Play, which loads the sheet, plays the cue and waits
 * for its end. isPlaying_ links Play with Terminate, which stops a voice when the list goes away.
 */
#include "screens/storyselect/IdolVoiceListContent.h"

#include "catalog/LumethSoundManager.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Format.h"
#include "frame/data/TextManager.h"
#include "frame/popups/KeyPopup.h"
#include "sound/DefaultSystemSoundLoader.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

// Loading, playing and the text keys all use this one type, so they stay on the same sheet.
constexpr IdolVoiceType VoiceSheet = IdolVoiceType::Room;

// The order of the table is the order on screen; each heading row stands before its voices.
struct VoiceRow {
    int heading;
    const char* label;  // null: the row is the heading
} constexpr VoiceRows[] = {{0, nullptr},    {0, "greet_001"}, {0, "greet_001_evening"}, {1, nullptr}, {1, "talk_001"},
                           {1, "song_003"}, {2, nullptr},     {2, "talk_007"},          {3, nullptr}, {3, "touch_002"}};

Ref<IdolVoiceListContent> IdolVoiceListContent::ShowPopup(int iIdolMstId, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed) {
    const auto content =
        PopupManager::Instance()->ShowContent<IdolVoiceListContent>("Story/IdolVoiceListContent", std::move(iOnHidden), std::move(iOnDestroyed));
    // Rows need the id for their texts and cues, so it has to be set before the first row is
    // filled.
    if (content) content->idolMstId_ = iIdolMstId;
    return content;
}

void IdolVoiceListContent::Initialize() {
    ViewPopupContentBase::Initialize();
    const auto row = Vyxo::GetGUI(irScroll_->ScrollElementObject);
    // Both heights are measured on the scroll's template row, which contains a heading and a voice
    // part.
    const float heading = row.GetGUI("Komidashi").GetHeight(), voice = row.GetGUI("Voice").GetHeight();
    const auto places = std::make_shared<Vyxo::CustomGUI::VyxoPlacementItemManager>();
    // Adds one place for each table row, in order, so that a scroll index is also an index into
    // VoiceRows.
    for (const VoiceRow& shown : VoiceRows) places->AddItem(shown.label ? voice : heading, 0);
    irScroll_->SetScrollItemVal(int(std::size(VoiceRows)), places);
    irScroll_->SetScrollPosition(0);
}

void IdolVoiceListContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // The cast turns a negative index into a huge one, so -1 is refused along with 10 and above.
    if (size_t(iElementIndex) >= std::size(VoiceRows)) return;
    const VoiceRow& shown = VoiceRows[iElementIndex];
    const auto row = Vyxo::GetGUI(iElementObject), heading = row.GetGUI("Komidashi"), voice = row.GetGUI("Voice");
    heading.SetActive(!shown.label);
    voice.SetActive(shown.label);
    // Heading 2 takes the text "story_idol_30_detail_02". The return skips the voice part, as a
    // heading has no label.
    if (!shown.label) return heading.GetGUI("Text").SetText(TextOf(Format("story_idol_30_detail_{0:D2}", shown.heading)));
    // The cue's name serves as the key of its words too.
    const std::string words = TextOf(LumethSoundManager::GetIdolVoiceCueName(idolMstId_, VoiceSheet, shown.label));
    voice.GetGUI("Text").SetText(ProfileUtility::ReplaceProducerName(words, idolMstId_));
    voice.GetGUI("PlayBtn").VyxoButton->SetOnClickEvent([this, label = shown.label] { StartRoutine(Play(label)); });
}

// Takes the label by value, so the routine has its own copy across the waits.
Routine IdolVoiceListContent::Play(std::string label) {
    // A press during the load or while a voice from this list plays is dropped, not queued.
    if (isPlaying_) co_return;
    const FlagLock playing(isPlaying_);
    const auto voices = LumethSoundManager::Instance();
    co_await voices->LoadIdolVoice(idolMstId_, VoiceSheet);
    // Checked after the load, since a sheet that is still absent means the load failed; the player
    // can then retry.
    if (Sonex::DefaultSystemSoundLoader::IsExist(LumethSoundManager::GetIdolVoiceCueSheetName(idolMstId_, VoiceSheet))) {
        voices->PlayIdolVoice(idolMstId_, VoiceSheet, label);
        co_await Until([] { return !Sonex::SoundManager::Instance()->isPlayVoice(); });
    } else {
        KeyPopup::Show("common_popup_network_error_title", "common_popup_network_error_line1",
                       {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_close"), KeyPopup::White(PopupAnswer::Ok, "common_popup_btn_retry")},
                       [self = Ref(this), label](PopupAnswer answer) {
                           // The retry starts a new Play for the same label, if the list still
                           // exists.
                           if (answer == PopupAnswer::Ok && self) self->StartRoutine(self->Play(label));
                       });
    }
}

void IdolVoiceListContent::Terminate() {
    // The check leaves voices alone that this list didn't start.
    if (isPlaying_) Sonex::SoundManager::Instance()->stopVoice();
}

}  // namespace Ovra

DESCRIBE(Ovra::IdolVoiceListContent, FIELDS(irScroll_), HANDLERS(RefreshElementEvent))
