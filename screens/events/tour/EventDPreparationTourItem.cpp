/*
 * Draws one card of a tour's choices, a job, a song or an event live, and animates it. Initialize
 * copies the status and fills the front, but leaves the card invisible and face down; Appear then
 * fades it in and turns it. Select and UnSelect animate the frame from the size measured in
 * Initialize, so they need a card that was given a status. Select also changes the music, which
 * UnSelect leaves alone.
 */
#include "screens/events/tour/EventDPreparationTourItem.h"

#include "catalog/SongUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/songs/SongSelectView.h"
#include "session/GameData.h"
#include "sound/SoundManager.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

using Connection::EventTourItemType;
using Vyxo::GetGUI;
using Vyxo::ToColor;

namespace {

// Indexes into Texts, so their order has to match that of the vector's entries.
enum { ScaleText, PointsText, NameText, LevelText, PriceText };
constexpr const char* NoValue = "---";
// TurnTime is for half a turn, so a whole one takes 0.36 seconds.
constexpr float AppearTime = 0.3f, TurnTime = 0.18f;
constexpr Vector2 FrameGrowth{12, 12};

template <class... Values>
std::string TourText(int label, const Values&... values) {
    return TextOf(Format("eventview_event_d_tour_item_label_{0}", label), values...);
}

const Asset<Sprite>& In(const EventDPreparationTourItem::Sprites& sprites, const std::string& name) {
    // Static because a reference to it is returned. A missing name thus gives an empty sprite, not
    // a dangling reference.
    static const Asset<Sprite> none;
    const auto found = sprites.find(name);
    return found == sprites.end() ? none : found->second;
}

}  // namespace

// ---- what it shows ----

void EventDPreparationTourItem::Initialize(const Status* status, int course, bool isRecommended, bool isEventLivePlayable, int price,
                                           const Sprites& sprites) {
    const Color bright = ToColor(0xFFF494), strong = ToColor(0xFF004F);
    constexpr double StrongFrom = 4.9;
    if (status) {
        // Set before ShowJob and ShowSong, which read status_, and kept for Appear and Select.
        status_ = *status;
        IsSelectable = true;
        Texts[ScaleText]->text = TourText(0, status->point_scale);
        Texts[PointsText]->text = TourText(2, status->gain_min_event_point, status->gain_max_event_point);
        const bool isEventLive = status->event_tour_item_type == EventTourItemType::EventLive;
        // An event live shows a fixed 1; price applies to jobs and the other songs.
        Texts[PriceText]->text = isEventLive ? TourText(7, 1) : TourText(6, price);
        if (status->event_tour_item_type == EventTourItemType::Job) ShowJob(sprites);
        else ShowSong(sprites, course);
        if (isEventLive) {
            ShowRibbon(sprites, "eventpic_d_event");
            Texts[ScaleText]->color = status->point_scale >= StrongFrom && isEventLivePlayable ? strong : bright;
            // Replaces the scale and points written above and takes the card out of play, since
            // Select returns at once without IsSelectable.
            if (!isEventLivePlayable) {
                Texts[ScaleText]->text = Texts[PointsText]->text = NoValue;
                Filter->SetActive(true);
                IsSelectable = false;
                RibbonObject->Get<Image>()->color = ToColor(0x808080);
            }
        } else if (isRecommended) {
            Texts[ScaleText]->color = bright;
            ShowRibbon(sprites, "eventpic_d_recommend");
        }
        for (size_t i = 0; i < IdolTypeIconObjects.size(); ++i) IdolTypeIconObjects[i]->SetActive(int(i) == IdolType);
        // Measured while the frame still has its original size. Select and UnSelect add
        // FrameGrowth to this value, not to the current size, so repeated selecting doesn't make
        // the frame creep larger.
        frameBaseSize_ = GetGUI(FrameObject.Get()).GetSize();
    }
    GetGUI(this).SetAlpha(0);
    GroupObjects[0]->SetActive(false);
    GroupObjects[1]->SetActive(true);
    GetGUI(GroupObjects[1].Get(), "Back").SetSprite(In(sprites, "tour_select_back"));
}

void EventDPreparationTourItem::ShowJob(const Sprites& sprites) {
    static constexpr const char* pictures[] = {"eventpic_d_wk_pr", "eventpic_d_wk_fa", "eventpic_d_wk_an", "eventpic_d_wk_al"};
    // Types 1 to 4 become indexes 0 to 3, and the clamp keeps other values inside pictures. Type 3
    // gives index 2, so eventpic_d_wk_an and the text common_type_02.
    IdolType = std::clamp(int(status_->job_status.idol_type) - 1, 0, 3);
    JobWarningObject->SetActive(true);
    TypeIconImage->sprite = In(sprites, "eventpic_d_work");
    JacketImage->sprite = In(sprites, pictures[IdolType]);
    Texts[NameText]->text = TourText(3, TextOf(Format("common_type_0{0}", IdolType)));
    Texts[LevelText]->text.clear();
}

void EventDPreparationTourItem::ShowSong(const Sprites& sprites, int course) {
    const Connection::SongStatus& song = status_->song_status;
    IdolType = std::clamp(int(song.idol_type) - 1, 0, 3);
    TypeIconImage->sprite = In(sprites, "eventpic_d_live");
    SongUtility::AttachJacketSprite(song, JacketImage.Get());
    Texts[NameText]->text = SongUtility::GetName(song.mst_song_id);
    const auto* played = SongUtility::GetCourseStatus(&song, course);
    // If the song has no status for this course, the level text is made from 0.
    Texts[LevelText]->text = TourText(5, SongSelectView::GetSongLevelText(played ? played->level : 0));
}

void EventDPreparationTourItem::ShowRibbon(const Sprites& sprites, const char* name) {
    RibbonObject->SetActive(true);
    RibbonObject->Get<Image>()->sprite = In(sprites, name);
}

// ---- appearing ----

// Fades the card in, then turns it over. An empty place stays face down.
Routine EventDPreparationTourItem::Appear(bool hasSound) {
    const auto card = GetGUI(this);
    const float place = card.GetPositionY();
    card.AnimFade(0, 1, AppearTime);
    card.AnimMoveY(place - 60, place, AppearTime, 0, Vyxo::Easing::VyxoEaseOutBack());
    co_await card.WaitAnimation();
    if (!status_) co_return;
    co_await Seconds(0.5f);
    card.AnimScale({1, 1}, {0, 1}, TurnTime);
    co_await card.WaitAnimation();
    if (hasSound) SystemSounds::PlayOneShot("gacha_in_03");
    // The sides are swapped while the card is 0 wide, so the change isn't seen.
    GroupObjects[0]->SetActive(true);
    GroupObjects[1]->SetActive(false);
    card.AnimScale({0, 1}, {1, 1}, TurnTime);
    co_await card.WaitAnimation();
}

// ---- selecting ----

void EventDPreparationTourItem::Select() {
    if (!IsSelectable) return;
    const auto sounds = Sonex::SoundManager::Instance();
    sounds->stopBGM();
    if (status_->event_tour_item_type == EventTourItemType::Job) {
        const TimeOfDay now = GameData::Instance()->timeOfDay;
        // In the evening, cue is lumeth_main_sunset and the one-shot below plays
        // lumeth_main_sunset_sw_work. Times other than evening and night count as day.
        const std::string cue = Format("lumeth_main_{0}", now == TimeOfDay::Evening ? "sunset" : now == TimeOfDay::Night ? "night" : "day");
        sounds->playBack(Sonex::SoundManager::BGM, "bgm_system", cue, 0, false, true);
        sounds->playOneShot(Sonex::SoundManager::BGM, "bgm_system", cue + "_sw_work", 0);
    } else {
        const std::string& song = status_->song_status.resource_id;
        // The old music has been stopped by now, so if the cue sheet can't be added, no preview
        // replaces it.
        if (sounds->AddCueSheet(SongUtility::GetCueSheetName(song)))
            sounds->playDirectBGM(SongUtility::GetCueSheetName(song), SongUtility::GetPreviewCueName(song), 0, true);
    }
    FrameObject->SetActive(true);
    const auto frame = GetGUI(FrameObject.Get());
    // An UnSelect less than 0.4 seconds ago may still be shrinking the frame, and its last step
    // hides it. Ending that animation first keeps the frame visible.
    frame.DestroyAllOneshotAnimationController();
    frame.AnimSize(frameBaseSize_, frameBaseSize_ + FrameGrowth, 0.8f, 0, Vyxo::Easing::VyxoEaseOutBack());
    const auto flash = GetGUI(FlashPanel.Get());
    flash.SetActive(true);
    flash.AnimFade(0.7f, 0, 0.5f);
}

void EventDPreparationTourItem::UnSelect() {
    const auto frame = GetGUI(FrameObject.Get());
    frame.DestroyAllOneshotAnimationController();
    // The callback holds its own copy of frame, as the local is gone when the animation ends.
    frame.AnimSize(frameBaseSize_ + FrameGrowth, frameBaseSize_, 0.4f, 0, Vyxo::Easing::VyxoEaseOutBack(), [frame] { frame.SetActive(false); });
    const auto flash = GetGUI(FlashPanel.Get());
    // The fade begun in Select could otherwise go on changing the alpha after it's set to 0.
    flash.DestroyAllOneshotAnimationController();
    flash.SetAlpha(0);
    flash.SetActive(false);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::EventDPreparationTourItem, FIELDS(GroupObjects, Texts, TypeIconImage, JacketImage, FlashPanel, JobWarningObject, FrameObject,
                                                         RibbonObject, Filter, IdolTypeIconObjects))
