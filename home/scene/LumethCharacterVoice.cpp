// The voice of an idol in the home, and the sounds of her acts.
#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "chara/actors/CharacterActorLumeth.h"
#include "chara/acts/TrackPlayer.h"
#include "chara/runtime/CharItemManager.h"
#include "engine/audio/CueSheet.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "frame/data/TextManager.h"
#include "home/scene/LumethCharacter.h"
#include "home/scene/LumethManager.h"
#include "home/scene/LumethNavi.h"
#include "home/scene/LumethRoom.h"
#include "home/scene/LumethTextWindow.h"
#include "rooms/RoomManager.h"
#include "session/GameData.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "shell/views/ViewManager.h"
#include "sound/DefaultCommuVoiceLoader.h"
#include "sound/DefaultSystemSoundLoader.h"
#include "sound/SoundManager.h"

namespace Ovra::Lumeth::Home {

using namespace CharaLumethActScript;
using Category = Connection::LumethContactCategoryType;
using LumethUtil::SoundId;
using Sonex::SoundManager;

namespace {

// UnknownLength is the least time a line without a known sound length takes. Pause follows each
// line of a series and is added to the time a text stays on screen.
constexpr float UnknownLength = 4, Pause = 0.5f;  // seconds
constexpr float LettersASecond = 16;              // the player's reading speed; speech is faster

bool HasText(std::string_view key) { return TextManager::Instance()->IsRegistTextKey(key); }

}  // namespace

// Draws once for a round of the act and keeps the answer until the round ends, so the sounds of
// one round are heard together or not at all. A round has ended when the time is no later than the
// last one. With times 0.5, 2.0 and 0.5, the second keeps the draw of the first and the third
// draws again.
bool LoopSounds::IsPlayed(float time) {
    constexpr int Rounds = 4;                                            // on average, one of so many has its sounds
    if (time <= lastTime_) isLoopPlayed_ = Random::Int(0, Rounds) == 0;  // a new round has begun
    lastTime_ = time;
    return isLoopPlayed_;
}

// ---- what acts ask for ----

void LumethCharacter::TrackEventReceiver(const TrackEvent& tev) {
    // Items are handled before the checks below, so they appear and vanish even while the home is
    // inactive or another idol talks.
    if (tev.commandType == TrackCommandType::SetItem) return AttachCharItem(CharItemManager::GetCharItem(tev.itemName));
    if (tev.commandType == TrackCommandType::HideItem) return DetachCharItem(CharItemManager::GetCharItem(tev.itemName));

    const auto manager = LumethManager::Instance();
    if (!manager || manager->IsInDeactive()) return;
    // While an idol stands in front of the camera, the others are silent.
    const bool isInFront = GetCurrentStateID() >= StateID::AttractIn;
    // During a talk with the player, everyone but the idol in that talk is silent. Without one, an
    // idol in front of the camera may be heard, and the others are silent as long as somebody in
    // their room is calling.
    const bool isOthersTalk =
        manager->GetContactingIdolId() != 0 ? manager->GetContactingIdolId() != mstIdolId : !isInFront && manager->SameoneIsAttracting(GetRoomId());
    const auto sounds = SoundManager::Instance();
    switch (tev.commandType) {
        case TrackCommandType::PlaySound:
            // IsPlayed comes last because it changes loopSounds_: events dropped by the earlier
            // checks leave the draw of the round untouched.
            if (isOthersTalk || !sounds || !loopSounds_.IsPlayed(tev.time)) return;
            sePlayBack_.Stop();
            sePlayBack_ = sounds->playBack(SoundManager::SE, tev.sheetName, tev.soundName, 0, false, false);
            return;
        case TrackCommandType::PlayVoice:
            if (isOthersTalk) return;
            // Two Speak routines must not run at once, as they share voicePlayBack_ and the
            // NowVoicePlaying event.
            voice_.Stop();
            voice_ = StartRoutine(Speak(tev.sheetName, tev.soundName, tev.enableMunble));
            return;
        case TrackCommandType::StopSound: return StopSE();
        case TrackCommandType::ChangeBGM:
            if (const auto music = LumethBGMPlayer::Instance()) music->ChangeBgm(tev.sheetName, tev.soundName);
            return;
        default: return;
    }
}

// ---- voices ----

SoundId LumethCharacter::GetLumethSoundId_Sub(const std::string& sheet_name_org, const std::string& voice_name_org) const {
    // While the navigator has a notice, its label replaces whatever voice was asked for from a
    // navi sheet. The result is then the same for each voice name, which LinesOf has to allow for.
    const LumethNavi* navi = mstIdolId == NaviIdolId && sheet_name_org.starts_with("navi") ? LumethManager::Instance()->Navi() : nullptr;
    if (navi && navi->Notice().naviStatus)
        return LumethUtil::GetLumethSoundId(NaviIdolId, sheet_name_org, Strings::Replace(navi->Notice().naviStatus->text_label, "navi/", ""));

    const char* suffix = EndingOf(GameData::Instance()->timeOfDay);
    const SoundId sound = LumethUtil::GetLumethSoundId(resourceId, sheet_name_org, voice_name_org + suffix);
    // A line for the time of day is used only if its text is registered. Otherwise the name
    // without the ending is taken, and that one is not checked here.
    return *suffix && !HasText(sound.cue_name) ? LumethUtil::GetLumethSoundId(resourceId, sheet_name_org, voice_name_org) : sound;
}

// "talk_002" is one line, "talk_002_xxx" stands for talk_002_1, talk_002_2 and so on.
std::vector<SoundId> LumethCharacter::LinesOf(const std::string& sheet, const std::string& voice) const {
    constexpr std::string_view Several = "_xxx";
    // A single line is returned even without a registered text, so PlayVoice_Sub must cope with an
    // empty text.
    if (!voice.ends_with(Several)) return {GetLumethSoundId_Sub(sheet, voice)};
    const std::string_view name = std::string_view(voice).substr(0, voice.size() - Several.size());
    std::vector<SoundId> lines;
    // Counts up from 1 until a text is missing, so the numbers must have no gap. If talk_002_1 and
    // talk_002_2 exist but talk_002_3 does not, two lines are returned, and a later talk_002_4 is
    // not found. If the first is missing, the list is empty and Speak says nothing.
    while (true) {
        const SoundId line = GetLumethSoundId_Sub(sheet, Format("{0}_{1}", name, int(lines.size()) + 1));
        // Without this check a notice with a registered text would keep the loop running forever,
        // since each number gives the same cue.
        const bool isNotice = !lines.empty() && line.cue_name == lines[0].cue_name;  // the navigator says it in place of any line
        if (isNotice || !HasText(line.cue_name)) return lines;
        lines.push_back(line);
    }
}

// Starts the sound, the lips and the text of one line and returns the seconds the line takes,
// without waiting itself. Speak does the waiting.
float LumethCharacter::PlayVoice_Sub(const SoundId& sound, bool auto_mumble) {
    const auto manager = LumethManager::Instance();
    const LumethNavi* navi = mstIdolId == NaviIdolId && manager ? manager->Navi() : nullptr;
    const auto isSilent = [](const std::string& voice) { return voice == "0" || voice == "null"; };
    float length = 0;
    // A notice whose voice is "0" or "null" has no sound. Its length stays 0 and is worked out
    // from the text below.
    if (const auto sounds = SoundManager::Instance(); sounds && !(navi && navi->Notice().naviStatus && isSilent(navi->Notice().naviStatus->voice))) {
        voicePlayBack_.Stop();
        if (manager && !manager->IsInDeactive())
            voicePlayBack_ = sounds->playBack(SoundManager::VOICE, sound.sheet_name, sound.cue_name, 0, false, false);
        // The length is read even if the sound was not started because the home is inactive, so
        // lips and text keep the same timing.
        if (const Cue* cue = SoundManager::getCueInfo(sound.sheet_name, sound.cue_name)) length = float(cue->Milliseconds()) / 1000;
    }
    const std::string text = TextOf(sound.cue_name);
    const float reading = float(text.size()) / LettersASecond;
    // Without a sound length the reading time counts, but at least 4 seconds: a text of size 96
    // takes 6 seconds, one of size 32 takes 4 instead of 2.
    if (length <= 0) length = std::max(UnknownLength, reading);
    if (auto_mumble) {
        // An earlier Mumble still running would close her mouth in the middle of the new line.
        mumble_.Stop();
        mumble_ = StartRoutine(Mumble(length));
    }
    // Compares states by their order, so the states of a call must stay between AttractIn and
    // AttractLeave in the enum.
    const bool isCalling = IsNowContacting() || (GetCurrentStateID() >= StateID::AttractIn && GetCurrentStateID() <= StateID::AttractLeave);
    const TextPriority priority = IsNowTouchReaction() ? TextPriority::TouchReaction : isCalling ? TextPriority::Attract : TextPriority::Low;
    // The text stays for the longer of speech and reading, plus the pause. With 3 seconds of voice
    // and a text of size 80 it is shown for 5.5 seconds, while 3 are returned. The arrangement can
    // raise the priority but not lower it.
    if (!text.empty())
        LumethTextWindow::SetText(text, std::max(length, reading) + Pause, mstIdolId, std::max(priority, arrangementData_->textPriority));
    return length;
}

// Before each line, an idol who only chats waits until nobody else speaks, calls or talks with the player, the last line could be
// read, and no popup, menu or other screen is open. Calls, talks and answers to a touch begin at once.
bool LumethCharacter::MustWaitToSpeak() const {
    // Relies on the order of the states too: AttractIn and whatever follows it in the enum speaks
    // without waiting.
    if (IsNowTouchReaction() || IsNowContacting() || GetCurrentStateID() >= StateID::AttractIn) return false;
    const LumethManager& manager = *LumethManager::Instance();
    return LumethTextWindow::IsBusy() || manager.IsAnotherSpeaking(GetRoomId(), mstIdolId) || manager.SameoneIsAttracting(GetRoomId()) ||
           manager.GetContactingIdolId() || manager.IsTextCovered() || manager.IsInDeactive() || ViewManager::Instance()->IsChanging();
}

// Takes its strings by value because the routine lives on after the caller's strings may be gone.
Routine LumethCharacter::Speak(std::string sheet, std::string voice, bool mumbles) {
    const std::string act = actor_->GetCurrentAct();
    // Clears the event on each way out, including the early return when her act has changed.
    const AtEnd silence([this] { ClearEvent(EventID::NowVoicePlaying); });
    const std::vector<SoundId> lines = LinesOf(sheet, voice);
    for (const SoundId& line : lines) {
        while (MustWaitToSpeak()) {
            co_await NextFrame();
            // The act is compared only while waiting. A line that has begun is not cut off here,
            // but the remaining lines are dropped with the one that waited.
            if (!GetCharacterActor() || actor_->GetCurrentAct() != act) co_return;  // the line would no longer fit what she does
        }
        SetEvent(EventID::NowVoicePlaying);
        // The pause also follows the last line of a series: three lines of 2 seconds take 7.5
        // seconds in all.
        co_await Seconds(PlayVoice_Sub(line, mumbles) + (lines.size() > 1 ? Pause : 0));
    }
}

// If this routine is stopped early, its last step does not run, so whoever stops it must see to
// the lips. StopVoice closes them itself, and PlayVoice_Sub starts a new Mumble at once.
Routine LumethCharacter::Mumble(float seconds) {
    SetLip(true);
    co_await Seconds(seconds);
    SetLip(false);
}

void LumethCharacter::SetLip(bool mumbles) {
    if (GetCharacterActor()) actor_->SetLipMode(mumbles ? CharacterLipMode::Mumble : CharacterLipMode::Close);
}

void LumethCharacter::StopVoice() {
    // stopVoice() is not told which voice to stop, so it is called only while her own playback is
    // running.
    if (const auto sounds = SoundManager::Instance(); sounds && voicePlayBack_.GetStatus() == Playback::Status::Playing) sounds->stopVoice();
    SetLip(false);
    voice_.Stop();
    mumble_.Stop();
}

void LumethCharacter::StopSE() {
    sePlayBack_.Stop();
    // Forgets the draw and the time of the last round, so they don't carry over into the next act.
    loopSounds_ = {};
}

// Rooms without settings or without a door sound stay silent.
void LumethCharacter::SoundPlayDoorSE() {
    const RoomSettings::Param* settings = RoomManager::GetRoomSettingParam(GetRoomId());
    const auto sounds = SoundManager::Instance();
    if (settings && settings->doorSound.IsSet() && sounds) sounds->playDirectSE(settings->doorSound.sheetName, settings->doorSound.cueName);
}

// ---- their files ----

Routine LumethCharacter::LoadVoices(std::vector<std::string> acts) {
    const ArrangementData& data = *arrangementData_;
    // The number is padded to three digits: story 7 gives main_chat_007.
    if (data.contactCategoryType == Category::MainStory) co_await LoadStoryVoice(Format("main_chat_{0:D3}", data.mstMainStoryId));
    if (data.contactCategoryType == Category::EventStory) co_await LoadStoryVoice(Strings::Replace(data.advScenarioName, "intro", "chat"));
    // The navigator needs the image for her notices and loads no voice sheets for her acts. The
    // story voices above are loaded for her as well.
    if (mstIdolId == NaviIdolId) {
        if (LumethNavi* navi = LumethManager::Instance()->Navi()) co_await navi->StartRoutine(navi->DownloadImage());
        co_return;
    }
    std::vector<std::string> sheets;
    for (const std::string& name : acts)
        if (const ActPtr act = FindAct(name))
            for (const std::string& sheet : act->GetSoundCueSheetAll(resourceId)) {
                // An empty voice name is enough here, as only the name of the sheet that belongs
                // to her is wanted.
                const std::string own = GetLumethSoundId_Sub(sheet, "").sheet_name;
                // Leaves out sound effects, sheets with story prefixes, which the loop below is
                // not meant for, and sheets already in the list.
                if (!sheet.starts_with("se_lumeth") && !own.starts_with("main_") && !own.starts_with("event_") && !std::ranges::count(sheets, own))
                    sheets.push_back(own);
            }
    // One sheet after another, because LoadSystemVoice sets up a shared loader for each.
    for (const std::string& sheet : sheets) co_await LoadSystemVoice(sheet);
}

// If the voice can't be loaded, only the text of her lines is shown.
Routine LumethCharacter::LoadSystemVoice(std::string cuesheet) {
    const auto sounds = SoundManager::Instance();
    if (!sounds) co_return;
    const auto loader = sounds->DefaultSystemSoundLoader;
    loader->Clear();
    loader->CueSheetName = cuesheet;
    co_await loader->StartRoutine(loader->LoadFromDownloader(Wanted::Optional, false));
    // Checks for the file instead of loader->Error: the loader is shared, so its error may be that of another load.
    if (loader->IsExist(cuesheet) && sounds->AddSystemVoiceCueSheet(cuesheet)) addedCuesheet_.push_back(cuesheet);
}

// Fetches the file first and loads it into the sound system only if that worked. The texts are
// loaded in either case, so her lines can be read without a voice.
Routine LumethCharacter::LoadStoryVoice(std::string cuesheet) {
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.AddFile({cuesheet + ".cue"});
    co_await downloader.Run();
    if (const auto sounds = SoundManager::Instance(); sounds && !downloader.Result.IsError()) {
        const auto loader = sounds->DefaultCommuVoiceLoader;
        loader->Clear();
        loader->CueSheetName = cuesheet;
        co_await loader->StartRoutine(loader->LoadVoice());
        // Only sheets that were really added are noted, since RemoveVoices takes out whatever is
        // in addedCuesheet_.
        if (loader->Error.empty() && sounds->AddCommuVoiceCueSheet(cuesheet)) addedCuesheet_.push_back(cuesheet);
    }
    const auto texts = TextManager::Instance();
    co_await texts->StartRoutine(texts->LoadAssetBundleText(Wanted::Optional, {cuesheet}));
}

void LumethCharacter::RemoveVoices() {
    if (const auto sounds = SoundManager::Instance())
        for (const std::string& sheet : addedCuesheet_) sounds->removeCueSheet(sheet);
    // Emptying the list makes a second call harmless.
    addedCuesheet_.clear();
}

}  // namespace Ovra::Lumeth::Home
