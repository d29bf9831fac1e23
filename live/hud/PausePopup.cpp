/*
 * Runs the menu of a paused live as a chain of two windows, with a reference to at most one of
 * them at a time. Open shows the menu. Ok there leads to Confirm, whose Yes reports Retire and
 * whose No opens the menu again, while a Cancel in the menu reports Resume. IsClosing is true when
 * both references are null, so an accepted answer clears its own reference before anything else
 * happens.
 */
#include "live/hud/PausePopup.h"

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"
#include "live/hud/SpritePool.h"
#include "ui/core/Extensions.h"

namespace Ovra::Live {

using Connection::IdolType;
using Connection::LiveCourse;

// The handlers of the windows capture this object, so it must stay at its address while they can
// be called.
PausePopup::PausePopup(Song song, DialogCallback callback) : song_(std::move(song)), callback_(std::move(callback)) { Open(); }

void PausePopup::Open() {
    const auto content = PopupManager::Instance()->ShowContent<PauseContent>("Live/PauseContent", [this](PopupAnswer answer) {
        if (answer == PopupAnswer::None) return true;  // closed by the game
        // While LivePopups::IsHeld is true, a Cancel is turned down: popup_ stays set and nothing
        // is reported.
        if (answer == PopupAnswer::Cancel && LivePopups::IsHeld()) return false;
        // Cleared before the report, whose callback may destroy this object: the destructor's
        // Close then finds no window to hide.
        popup_ = nullptr;
        if (answer == PopupAnswer::Ok) Confirm();
        else Report(DialogResult::Resume);
        return true;
    });
    // Without a window popup_ stays null, so IsClosing is true.
    if (!content) return;
    content->Show(song_);
    content->onAside.Add([this] { OnHideButtonClicked(); });
    popup_ = content->Window;
}

void PausePopup::Confirm() {
    const char* question = song_.video ? "live_play_popup_msg_20_b" : "live_play_popup_msg_00";  // leaving a video loses nothing
    confirm_ = LivePopups::Ask(MessagePopupButtonType::YesNo, "live_play_popup_title_00", question, [this](PopupAnswer answer) {
        if (answer == PopupAnswer::None) return true;
        confirm_ = nullptr;
        if (answer == PopupAnswer::Ok) Report(DialogResult::Retire);
        else Open();
        return true;
    });
}

// Calls a copy, since the callback may destroy this object.
void PausePopup::Report(DialogResult result) {
    const DialogCallback callback = callback_;
    callback(result);
}

void PausePopup::OnHideButtonClicked() {
    if (popup_) popup_->Host()->SetActive(false);
}

void PausePopup::OnShowButtonClicked() {
    if (popup_) popup_->Host()->SetActive(true);
}

void PausePopup::Close() {
    // A menu that was put aside is made active again before it is told to close.
    OnShowButtonClicked();
    for (auto* window : {&popup_, &confirm_}) {
        if (!*window) continue;
        Vyxo::GetGUI(window->Get()).SetAlpha(0);  // hides it at once; Hidden alone would fade it out slowly
        (*window)->Hidden();
    }
    popup_ = confirm_ = nullptr;
}

// ---- content ----

std::string_view PauseContent::TypeIcon(IdolType type) {
    switch (type) {
        case IdolType::Princess: return "SongTypePr";
        case IdolType::Fairy: return "SongTypeFe";
        case IdolType::Angel: return "SongTypeAn";
        default: return "SongTypeAll";
    }
}

std::string_view PauseContent::Badge(const PausePopup::Song& song) {
    // A video's badge wins over the course: Portrait together with SixMix gives MVModePortrait.
    if (song.video) return song.video == ScreenMode::Portrait ? "MVModePortrait" : "MVModeLandscape";
    switch (song.course) {
        case LiveCourse::TwoMixVertical: return "Course2MixV";
        case LiveCourse::TwoMixHorizontal: return "Course2Mix";
        case LiveCourse::TwoMixPlusVertical: return "Course2MixPlusV";
        case LiveCourse::FourMix: return "Course4Mix";
        case LiveCourse::SixMix: return "Course6Mix";
        case LiveCourse::VantorMix: return "CourseVantorMix";
        default: return "";
    }
}

void PauseContent::Show(const PausePopup::Song& song) {
    const SpritePool pool(*sprites);
    songName->text = song.name;
    songType->sprite = pool.Get(TypeIcon(song.type));
    const std::string_view name = Badge(song);
    // Badge gives an empty name for a course without a picture, and the image then gets no sprite.
    badge->sprite = name.empty() ? nullptr : pool.Get(name);
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::PauseContent, FIELDS(sprites, songType, badge, songName), HANDLERS(PutAside))
