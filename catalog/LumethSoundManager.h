// Plays the sounds of the screens: clicks, gauges, and the voices of idols and cards.
//
//   SystemSounds::Play("level_up");
//   co_await LumethSoundManager::Instance()->LoadIdolVoice(id, IdolVoiceType::Lesson);
//   LumethSoundManager::Instance()->PlayIdolVoice(id, IdolVoiceType::Lesson, "success_003");
#pragma once
#include <set>
#include <string>
#include <string_view>

#include "assets/Wanted.h"
#include "engine/audio/Playback.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

enum class IdolVoiceType { Lesson, Live, Navi, Other, Room, StoryIdol, Lumeth, Unique };
enum class CardVoiceType {
    Flavor1,
    Flavor2,
    Awake,
    Contact1,
    Contact2,
    Gasha,
    Costume,
    AwakeGauge25,
    AwakeGauge50,
    AwakeGauge75,
    AwakeGaugeMax1,
    AwakeGaugeMax2,
    AwakeGaugeMax3,
    Master,
    MasterMax
};
ENUM_NAMES(IdolVoiceType)
ENUM_NAMES(CardVoiceType)

class LumethSoundManager : public Vyxo::SceneBehaviourSingleton<LumethSoundManager>, public SystemSounds {
    COMPONENT(LumethSoundManager, SceneBehaviour)
public:
    // ---- effects: StopSE stops all but one-shots ----

    void PlaySE(SEType iSEType, bool iOneShotFlg = false) override;
    void PlaySE(std::string_view iSEName, bool iOneShotFlg = false) override;  // a cue of the sheet "se_system"
    void StopSE();

    // ---- voices of idols; an idol that the player's list lacks has none ----

    static std::string GetIdolVoiceCueSheetName(int iIdolMstID, IdolVoiceType iVoiceType);
    static std::string GetIdolVoiceCueName(int iIdolMstID, IdolVoiceType iVoiceType, std::string_view iLabel);
    Routine LoadIdolVoice(int iIdolMstID, IdolVoiceType iVoiceType, bool showsProgress = true);
    void PlayIdolVoice(int iIdolMstID, IdolVoiceType iVoiceType, std::string_view iLabel);  // does nothing until the voice has been downloaded
    void RemoveRegistIdolCueSheet(int iIdolMstID, IdolVoiceType iVoiceType);
    void ClearRegistIdolCueSheet();

    // ---- voices of cards, by the card's resource id ----

    static std::string GetCardVoiceCueSheetName(std::string_view iCardID);
    static std::string GetCardVoiceCueName(std::string_view iCardID, CardVoiceType iVoiceType);
    Routine LoadCardVoice(std::string iCardID, bool iIsDisplayProgress);
    // Loads the voice first if needed. Other requests are ignored until it has loaded.
    void PlayCardVoice(std::string_view iCardID, CardVoiceType iVoiceType, bool iIsDisplayProgress);
    void PlayCardVoice(const std::string& iCueSheetName, const std::string& iCueName, bool iIsDisplayProgress);
    void StopCardVoice();  // a voice that is still loading won't play, either
    bool IsCardVoiceLoading() const { return !cardVoiceLoading_.empty(); }
    void RemoveRegistCardCueSheet(std::string_view iCardID);
    void ClearRegistCardCueSheet();

    void Reset();  // stops and unloads the voices; called at each change of screen

    void OnWake() override { SystemSounds::current = this; }

private:
    using Sheets = std::set<std::string, std::less<>>;
    static Routine Load(Wanted wanted, std::string sheet, bool showsProgress);
    static Playback PlayVoice(Sheets& registered, const std::string& sheet, const std::string& cue);
    static void Remove(Sheets& registered, const std::string& sheet);
    static void Clear(Sheets& registered);
    Routine LoadAndPlayCardVoice(std::string sheet, std::string cue, bool showsProgress);

    Sheets registIdolCueSheetList_, registCardCueSheetList_;
    std::string cardVoiceLoading_;  // the cue whose sheet is loading
    Playback cardLastPlayBack_;
};

}  // namespace Ovra
