/*
 * Plays effects, and loads, plays and unloads the voice sheets of idols and cards through the
 * shared SoundManager. Sheet and cue names are built from ids and voice types, and the sheets that
 * this class adds are noted in two sets, so that it later removes just those. Idol voices must be
 * loaded with LoadIdolVoice before they can play, while PlayCardVoice fetches a missing sheet
 * itself. During that fetch cardVoiceLoading_ holds the cue: it blocks further card requests, and
 * clearing it cancels the playback. Reset stops voices first and unloads the sheets afterwards.
 */
#include "catalog/LumethSoundManager.h"

#include "catalog/IdolUtility.h"
#include "catalog/SoundUtility.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "sound/DefaultSystemSoundLoader.h"
#include "sound/SoundManager.h"

namespace Ovra {

using Sonex::SoundManager;

// ---- effects ----

namespace {

struct CueName {
    std::string_view sheet, cue;
};
// The order must follow the values of SEType, since PlaySE uses the value as index: value 3 plays
// "decide_level" of "se_system". The empty entry at index 0 is silent, because PlayCue returns on
// an empty cue.
constexpr CueName CueNameList[] = {
    // index: SEType
    {},
    {"first_install", "decide"},
    {"first_install", "cancel"},
    {"se_system", "decide_level"},
    {"se_system", "work_gauge"},
    {"se_system", "work_item_get"},
    {"se_system", "gacha_w_ticket"},
    {"se_system", "get_item"},
};

void PlayCue(CueName name, bool isOneShot) {
    const auto sounds = SoundManager::Instance();
    // Effects are dropped silently while the sound manager or its effect source doesn't exist.
    if (name.cue.empty() || !sounds || !sounds->SoundSourceSE) return;
    if (isOneShot) sounds->playOneShot(SoundManager::SE2, name.sheet, name.cue, 0);
    else sounds->playDirectSE(name.sheet, name.cue);
}

}  // namespace

void LumethSoundManager::PlaySE(SEType iSEType, bool iOneShotFlg) {
    // A sound that is requested twice in a row in one frame plays once: a control and its handler may both ask for the sound of one click.
    static std::pair<int, SEType> last{-1, SEType::None};
    // Frame and type are compared together, and only the latest request is remembered. In one
    // frame, A, A plays once, but A, B, A plays three times.
    const std::pair now{FrameTime::Count(), iSEType};
    // The exchange stores the new request and compares the previous one with it, so `last` is up
    // to date on both paths.
    if (std::exchange(last, now) == now) return;
    // A value beyond the table is ignored. A negative one becomes a huge size_t and fails the same
    // test.
    if (const size_t index = size_t(iSEType); index < std::size(CueNameList)) PlayCue(CueNameList[index], iOneShotFlg);
}
// Cues given by name skip the check for repeats: two calls in one frame play twice.
void LumethSoundManager::PlaySE(std::string_view iSEName, bool iOneShotFlg) { PlayCue({"se_system", iSEName}, iOneShotFlg); }
void LumethSoundManager::StopSE() { SoundManager::Instance()->stopSE(); }

// ---- voices ----

Routine LumethSoundManager::Load(Wanted wanted, std::string sheet, bool showsProgress) {
    // The loader is a shared object that may still hold the sheet of an earlier load, so it is
    // cleared before the new name is set.
    const auto loader = SoundManager::Instance()->DefaultSystemSoundLoader;
    loader->Clear();
    loader->CueSheetName = sheet;
    co_await loader->LoadFromDownloader(wanted, showsProgress);
}

// Adds the sheet on its first use and notes it in the caller's set. On the next play Find
// succeeds, so nothing is added again and the first note stays.
Playback LumethSoundManager::PlayVoice(Sheets& registered, const std::string& sheet, const std::string& cue) {
    const auto sounds = SoundManager::Instance();
    // The 3D home stays loaded behind other screens. If it has registered this sheet, the screens must not remove it.
    if (!SoundRegistry::Find(sheet) && sounds->AddSystemVoiceCueSheet(sheet)) registered.insert(sheet);
    return sounds->playBack(SoundManager::VOICE, sheet, cue, 0, false, true);
}

void LumethSoundManager::Remove(Sheets& registered, const std::string& sheet) {
    // The erase finds nothing for a sheet that this class didn't add, so a sheet registered
    // elsewhere stays loaded.
    if (registered.erase(sheet)) SoundManager::Instance()->removeCueSheet(sheet);
}
void LumethSoundManager::Clear(Sheets& registered) {
    for (const std::string& sheet : registered) SoundManager::Instance()->removeCueSheet(sheet);
    // The names must be forgotten too. Otherwise a later Remove would unload a sheet that someone
    // else has registered since.
    registered.clear();
}

// ---- voices of idols ----

std::string LumethSoundManager::GetIdolVoiceCueSheetName(int iIdolMstID, IdolVoiceType iVoiceType) {
    // Indexed by IdolVoiceType, so both orders must match: StoryIdol is 5 and gives "storyidol".
    static constexpr std::string_view names[] = {"lesson", "live", "navi", "other", "room", "storyidol", "lumeth", "unique"};
    const std::string code = IdolUtility::GetResourceId(iIdolMstID);
    // Resource id "abc" with Lesson gives "system_lesson_abc". An idol without a resource id gives
    // an empty name, which the callers test for.
    return code.empty() ? "" : Format("system_{0}_{1}", names[int(iVoiceType)], code);
}

std::string LumethSoundManager::GetIdolVoiceCueName(int iIdolMstID, IdolVoiceType iVoiceType, std::string_view iLabel) {
    const std::string sheet = GetIdolVoiceCueSheetName(iIdolMstID, iVoiceType);
    // The resource id appears twice: label "success_003" gives
    // "system_lesson_abc_success_003_abc".
    return sheet.empty() ? "" : Format("{0}_{1}_{2}", sheet, iLabel, IdolUtility::GetResourceId(iIdolMstID));
}

Routine LumethSoundManager::LoadIdolVoice(int iIdolMstID, IdolVoiceType iVoiceType, bool showsProgress) {
    const std::string sheet = GetIdolVoiceCueSheetName(iIdolMstID, iVoiceType);
    // An idol without voices is no error: the routine ends without loading.
    if (!sheet.empty()) co_await Load(Wanted::Optional, sheet, showsProgress);
}

void LumethSoundManager::PlayIdolVoice(int iIdolMstID, IdolVoiceType iVoiceType, std::string_view iLabel) {
    const std::string sheet = GetIdolVoiceCueSheetName(iIdolMstID, iVoiceType);
    // Unlike PlayCardVoice, this never starts a load. A missing sheet means silence.
    if (!sheet.empty() && Sonex::DefaultSystemSoundLoader::IsExist(sheet))
        PlayVoice(registIdolCueSheetList_, sheet, GetIdolVoiceCueName(iIdolMstID, iVoiceType, iLabel));
}

void LumethSoundManager::RemoveRegistIdolCueSheet(int iIdolMstID, IdolVoiceType iVoiceType) {
    // The name may be empty here. PlayIdolVoice never registers an empty name, so nothing is
    // removed then.
    Remove(registIdolCueSheetList_, GetIdolVoiceCueSheetName(iIdolMstID, iVoiceType));
}
void LumethSoundManager::ClearRegistIdolCueSheet() { Clear(registIdolCueSheetList_); }

// ---- voices of cards ----

std::string LumethSoundManager::GetCardVoiceCueSheetName(std::string_view iCardID) { return "card_list_" + std::string(iCardID); }

std::string LumethSoundManager::GetCardVoiceCueName(std::string_view iCardID, CardVoiceType iVoiceType) {
    // Indexed by CardVoiceType, so both orders must match. The words differ in places:
    // AwakeGaugeMax1 is 10 and gives "awake_gauge100_1".
    static constexpr std::string_view names[] = {
        "flavor_1",         "flavor_2",      "awake",         "contact_1",     "contact_2",        "gasha",
        "costume",          "awake_gauge25", "awake_gauge50", "awake_gauge75", "awake_gauge100_1", "awake_gauge100_2",
        "awake_gauge100_3", "master",        "master_max"};
    // The sheet part has the whole id, the ending just its first six characters: "123abc01" with
    // Awake gives "card_list_123abc01_awake_123abc". A shorter id is used whole.
    return Format("{0}_{1}_{2}", GetCardVoiceCueSheetName(iCardID), names[int(iVoiceType)], iCardID.substr(0, 6));
}

Routine LumethSoundManager::LoadCardVoice(std::string iCardID, bool iIsDisplayProgress) {
    co_await Load(Wanted::Optional, GetCardVoiceCueSheetName(iCardID), iIsDisplayProgress);
}

void LumethSoundManager::PlayCardVoice(std::string_view iCardID, CardVoiceType iVoiceType, bool iIsDisplayProgress) {
    PlayCardVoice(GetCardVoiceCueSheetName(iCardID), GetCardVoiceCueName(iCardID, iVoiceType), iIsDisplayProgress);
}

void LumethSoundManager::PlayCardVoice(const std::string& iCueSheetName, const std::string& iCueName, bool iIsDisplayProgress) {
    if (IsCardVoiceLoading()) return;
    if (!Sonex::DefaultSystemSoundLoader::IsExist(iCueSheetName)) {
        // Set before the routine starts, because LoadAndPlayCardVoice plays only if it still finds
        // its own cue here.
        cardVoiceLoading_ = iCueName;
        StartRoutine(LoadAndPlayCardVoice(iCueSheetName, iCueName, iIsDisplayProgress));
        return;
    }
    // Ends the previous card's voice, so that two cards don't talk over each other.
    StopCardVoice();
    cardLastPlayBack_ = PlayVoice(registCardCueSheetList_, iCueSheetName, iCueName);
}

Routine LumethSoundManager::LoadAndPlayCardVoice(std::string sheet, std::string cue, bool showsProgress) {
    co_await Load(showsProgress ? Wanted::OrBack : Wanted::Optional, sheet, showsProgress);
    // StopCardVoice empties the name during the wait, and then the loaded voice must not play.
    if (cardVoiceLoading_ != cue) co_return;
    // Cleared before playing, so that the next request for a card is accepted again.
    cardVoiceLoading_.clear();
    cardLastPlayBack_ = PlayVoice(registCardCueSheetList_, sheet, cue);
}

void LumethSoundManager::StopCardVoice() {
    // Idols and cards share the voice channel. The channel is stopped only while the card's own
    // playback still runs, so a card that has finished doesn't cut off an idol.
    if (cardLastPlayBack_.GetStatus() == Playback::Status::Playing) SoundManager::Instance()->stopVoice();
    cardLastPlayBack_ = {};
    // Cancels a voice that is still loading: LoadAndPlayCardVoice then finds another name than its
    // cue.
    cardVoiceLoading_.clear();
}

void LumethSoundManager::RemoveRegistCardCueSheet(std::string_view iCardID) { Remove(registCardCueSheetList_, GetCardVoiceCueSheetName(iCardID)); }
void LumethSoundManager::ClearRegistCardCueSheet() { Clear(registCardCueSheetList_); }

void LumethSoundManager::Reset() {
    // Voices are stopped before their sheets are removed below, so that no sheet is taken away
    // from under a playing card voice.
    StopCardVoice();
    const auto sounds = SoundManager::Instance();
    // cardLastPlayBack_ knows nothing of this voice, so it is recognised by the sheet that the
    // voice source has at present.
    if (sounds && sounds->SoundSourceVoice && sounds->SoundSourceVoice->CueSheetName() == SoundUtility::GetNaviCueSheetName()) sounds->stopVoice();
    ClearRegistIdolCueSheet();
    ClearRegistCardCueSheet();
}

// A new voice type needs an entry here, in the enum and in the names array that the enum indexes.
DESCRIBE_ENUM(IdolVoiceType, Lesson, Live, Navi, Other, Room, StoryIdol, Lumeth, Unique)
DESCRIBE_ENUM(CardVoiceType, Flavor1, Flavor2, Awake, Contact1, Contact2, Gasha, Costume, AwakeGauge25, AwakeGauge50, AwakeGauge75,
              AwakeGaugeMax1, AwakeGaugeMax2, AwakeGaugeMax3, Master, MasterMax)

}  // namespace Ovra

DESCRIBE(Ovra::LumethSoundManager)
