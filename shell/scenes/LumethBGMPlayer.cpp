/*
 * Turns the current view, room and time of day into calls of the sound manager. OnStep notices a
 * new view and passes it to ChangeView, which looks it up in MusicOf and then starts, switches or
 * stops music. The theme is one long cue for each time of day, and its sections are switched by
 * one-shot cues. Two flags remember whether the theme or a picked song was started here, and they
 * decide what must be started or stopped next. Until GameData has a time of day, OnStep does
 * nothing.
 */
#include "shell/scenes/LumethBGMPlayer.h"

#include "catalog/SongUtility.h"
#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "sound/SoundManager.h"

namespace Ovra::Lumeth {

using Sonex::SoundManager;

namespace {

constexpr std::string_view Sheet = "bgm_system";

// What a screen does to the music.
struct ScreenMusic {
    enum Kind {
        Theme,       // plays the screen's section of the theme
        Piece,       // stops the theme and plays another piece
        KeepsTheme,  // doesn't change the theme, but stops a song that the player has picked
        KeepsAll,
        Silence,  // stops the music; the screen may start its own
    } kind = Silence;
    std::string_view name = {};  // the name of the section or of the piece
};

// A view that isn't listed gets Silence, so a new screen that should keep the theme needs a case
// here. Home falls there too, but ChangeView replaces the result with the section of the room.
ScreenMusic MusicOf(ViewType view) {
    using enum ViewType;
    using enum ScreenMusic::Kind;
    switch (view) {
        case IdolUnitSetting:
        case IdolNormalLessonCardSelect:
        case IdolNormalLesson:
        case IdolNormalLessonResult:
        case IdolAwakening:
        case IdolAwakeningResult:
        case BrevantLessonCardSelect:
        case BrevantLesson:
        case BrevantLessonResult:
        case IdolCardList: return {Theme, "idol"};
        case StorySelect: return {Theme, "story"};
        case JobSelect:
        case JobResult: return {Theme, "work"};
        case Navi:
        case Shop:
        case Item:
        case ItemDetail:
        case Profile:
        case Support:
        case Achievement:
        case ProducerRank:
        case Gallery: return {Theme, "navi"};
        case Friend:
        case FriendList:
        case ApplyingList:
        case PendingList:
        case Comment:
        case ProducerSearch:
        case PanelMisson: return {Theme, "colleague"};
        case LoungeChatTop:
        case LoungeDetailInfo:
        case LoungeInviteList:
        case LoungeMemberList:
        case LoungeSearchCondition:
        case LoungeSearch:
        case LoungeTopCtrl:
        case LoungeTop: return {Theme, "lounge"};
        case IdolNormalLessonEffect: return {Piece, "lesson"};
        case IdolAwakeningEffect: return {Piece, "awakening"};
        case BrevantLessonEffect: return {Piece, "masterlesson"};
        case IdolCardSelect:
        case IdolCostumeSelect:
        case IdolFavoriteCardSelect:
        case ViewType::Gasha:
        case GashaLottery:
        case GashaResult:
        case CostumeCheck:
        case EventA:
        case EventB:
        case EventC:
        case EventCReward:
        case EventCRanking:
        case CampaignGasha: return {KeepsTheme};
        // These two spare even a picked song, which the KeepsTheme screens above would end.
        case SceneTransition:
        case Offer: return {KeepsAll};
        default: return {Silence};
    }
}

}  // namespace

// ---- what plays ----

void LumethBGMPlayer::StartMainBGM() {
    // The cue depends on timeOfDay_, for example "lumeth_main_sunset" in the evening. ChangeView
    // and ChangeRoom therefore call CheckTimeOfDay before they come here.
    playback_ = SoundManager::Instance()->playBack(SoundManager::BGM, Sheet, Format("lumeth_main_{0}", GgetTimeOfDayString()), 0, false, true);
    isPlayingMainBgm_ = playback_ != Playback();  // if it hasn't started, the next screen with a section tries again
}

void LumethBGMPlayer::StopMainBGM() {
    // Reads and clears the flag in one step, so a second call does nothing. The flag is cleared
    // even if the sound manager no longer exists.
    if (!std::exchange(isPlayingMainBgm_, false)) return;
    if (const auto sounds = SoundManager::Instance()) sounds->stopBGM();
}

void LumethBGMPlayer::StopSoundPlayerBGM() {
    if (!std::exchange(isPlayingSoundPlayer_, false)) return;
    if (const auto sounds = SoundManager::Instance()) sounds->stopBGM();
}

LumethBGMPlayer::SoundPlayerCue LumethBGMPlayer::GetSoundPlayerCue(std::string_view resource_id) {
    return {SongUtility::GetCueSheetName(resource_id), SongUtility::GetCueName(resource_id) + "_soundcheck"};
}

bool LumethBGMPlayer::StartSoundPlayerBGM(int song_id) {
    const std::string song = SongUtility::GetResourceId(song_id);
    const auto [sheet, cue] = GetSoundPlayerCue(song);
    const auto sounds = SoundManager::Instance();
    // The cue sheet is added only if the song's file exists. If either step fails, the theme plays
    // on and the caller gets false.
    isPlayingSoundPlayer_ = SongUtility::IsBGMFileExists(song) && sounds->AddCueSheet(sheet);
    if (isPlayingSoundPlayer_) {
        // Must come before playBack: stopBGM isn't told which music to stop, so afterwards it
        // could end the new song.
        StopMainBGM();
        playback_ = sounds->playBack(SoundManager::BGM, sheet, cue, 0, false, true);
    }
    return isPlayingSoundPlayer_;
}

void LumethBGMPlayer::PlaySection(std::string_view section) {
    // With the section "navi" at night, the cue is "lumeth_main_night_sw_navi". It only switches a
    // theme that is already playing, so the callers here start the theme first if needed.
    SoundManager::Instance()->playOneShot(SoundManager::BGM, Sheet, Format("lumeth_main_{0}_sw_{1}", GgetTimeOfDayString(), section), 0);
}

// ---- time of day ----

void LumethBGMPlayer::CheckTimeOfDay() {
    // When the day turns to evening, the day theme stops and isPlayingMainBgm_ becomes false, so
    // the next section starts "lumeth_main_sunset". A picked song plays on, as it doesn't depend
    // on the time.
    const TimeOfDay now = GameData::Instance()->timeOfDay;
    if (timeOfDay_ == now) return;
    timeOfDay_ = now;
    StopMainBGM();  // the next section starts the music of the new time
}

// Any value other than Evening and Night gives "day", and so does None.
std::string_view LumethBGMPlayer::GgetTimeOfDayString() const {
    return timeOfDay_ == TimeOfDay::Evening ? "sunset" : timeOfDay_ == TimeOfDay::Night ? "night" : "day";
}

// ---- where the player is ----

void LumethBGMPlayer::ChangeView(ViewType view_type) {
    // Comes first, so that the Theme case below finds a theme of the old time already stopped and
    // starts the right one.
    CheckTimeOfDay();
    const auto game = GameData::Instance();
    ScreenMusic music = MusicOf(view_type);
    // Declared outside the block because music.name only refers to this text, which must live
    // until PlaySection has read it.
    std::string room;
    if (view_type == ViewType::Home) {
        // At home a picked song goes before the theme. If it can't start, the id is set to 0,
        // because ChangeRoom plays no section while an id is set. Room 3 then gives the section
        // "room3".
        if (game->playSongId_ > 0) {
            if (StartSoundPlayerBGM(game->playSongId_)) return;
            game->playSongId_ = 0;
        }
        room = Format("room{0}", game->currentRoomID);
        music = {ScreenMusic::Theme, room};
    } else if (music.kind != ScreenMusic::KeepsAll) StopSoundPlayerBGM();

    switch (music.kind) {
        case ScreenMusic::Theme:
            if (!isPlayingMainBgm_) StartMainBGM();
            PlaySection(music.name);
            break;
        case ScreenMusic::Piece:
            // Also clears isPlayingMainBgm_, so the next screen with a section starts the theme
            // again after the piece.
            StopMainBGM();
            SoundManager::Instance()->playDirectBGM(Sheet, music.name, 0, false);
            break;
        case ScreenMusic::Silence: StopMainBGM(); break;
        case ScreenMusic::KeepsTheme:
        case ScreenMusic::KeepsAll: break;
    }
}

void LumethBGMPlayer::ChangeRoom(int room_id) {
    const auto views = ViewManager::Instance();
    // Rooms matter only at home. If there's no view manager or no current view yet, the room's
    // section is played all the same.
    if (views && views->CurrentView() && views->CurrentView()->ViewType != ViewType::Home) return;
    CheckTimeOfDay();
    // A picked song continues through changes of room.
    if (GameData::Instance()->playSongId_ > 0) return;
    if (!isPlayingMainBgm_) StartMainBGM();
    PlaySection(Format("room{0}", room_id));
}

void LumethBGMPlayer::RestartMainBGM() {
    StopSoundPlayerBGM();
    // Needs playSongId_ to be 0 by now; otherwise ChangeRoom returns before it starts the theme.
    ChangeRoom(GameData::Instance()->currentRoomID);
}

void LumethBGMPlayer::ChangeBgm(std::string_view sheet_name_org, std::string_view cue_name_org) {
    if (!isPlayingMainBgm_) return;
    // In the evening "lumeth_main_day_sw_navi" becomes "lumeth_main_sunset_sw_navi". By day the
    // text is replaced by itself, and a cue without "_day_" is played as it is.
    const std::string cue = Strings::Replace(cue_name_org, "_day_", Format("_{0}_", GgetTimeOfDayString()));
    SoundManager::Instance()->playOneShot(SoundManager::BGM, sheet_name_org, cue, 0);
}

Routine LumethBGMPlayer::Begin() {
    co_await SoundManager::Instance()->initialize();
    if (const auto game = GameData::Instance(); game->timeOfDay != TimeOfDay::None) game->UpdateDateTimeInfo();
}

void LumethBGMPlayer::OnStep() {
    const auto views = ViewManager::Instance();
    // currentView_ stays unchanged on this path, so the view is still treated as new once the time
    // of day is known.
    if (GameData::Instance()->timeOfDay == TimeOfDay::None || !views || !views->CurrentView()) return;
    const ViewType view = views->CurrentView()->ViewType;
    if (view == currentView_) return;
    currentView_ = view;
    ChangeView(view);
}

void LumethBGMPlayer::OnDisabled() {
    StopMainBGM();
    StopSoundPlayerBGM();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LumethBGMPlayer)
