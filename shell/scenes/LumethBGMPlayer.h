// Chooses the music of the main scene by screen, room and time of day: the home's theme, whose sections change with the
// screens, or the song that the player has picked for the home.
#pragma once
#include "engine/audio/Playback.h"
#include "frame/data/ViewType.h"
#include "session/RoomTimes.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth {

class LumethBGMPlayer : public Vyxo::SceneBehaviourSingleton<LumethBGMPlayer> {
    COMPONENT(LumethBGMPlayer, SceneBehaviour)
public:
    void StartMainBGM();
    // Screens with their own music call both of these first. They stop only what this class has started.
    void StopMainBGM();
    void StopSoundPlayerBGM();
    Playback GetPlayback() const { return playback_; }

    struct SoundPlayerCue {
        std::string sheet, cue;
    };
    static SoundPlayerCue GetSoundPlayerCue(std::string_view resource_id);
    bool StartSoundPlayerBGM(int song_id);  // false when the song isn't on the disk

    void ChangeView(ViewType view_type);
    void ChangeRoom(int room_id);
    void RestartMainBGM();  // ends a picked song
    // Changes to another section of the theme. Pass the names for daytime; those for the present time of day are derived.
    void ChangeBgm(std::string_view sheet_name_org, std::string_view cue_name_org);

    void CheckTimeOfDay();
    std::string_view GgetTimeOfDayString() const;  // as cues name it
    void PlaySection(std::string_view section);    // "navi": of the present time of day

    void OnStart() override { StartRoutine(Begin()); }
    void OnStep() override;
    void OnDisabled() override;

private:
    Routine Begin();

    bool isPlayingMainBgm_ = false, isPlayingSoundPlayer_ = false;
    Playback playback_;
    ViewType currentView_ = ViewType::Initialize;
    TimeOfDay timeOfDay_ = TimeOfDay::None;
};

}  // namespace Ovra::Lumeth
