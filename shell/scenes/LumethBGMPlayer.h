// Chooses the music of the main scene by screen, room and time of day. Mostly it is the home's theme, whose sections change with
// the screens, or the song that the player has picked for the home.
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
    // Call both of these before you start other music. They do nothing if this class has started no music.
    void StopMainBGM();
    void StopSoundPlayerBGM();
    Playback GetPlayback() const { return playback_; }

    struct SoundPlayerCue {
        std::string sheet, cue;
    };
    static SoundPlayerCue GetSoundPlayerCue(std::string_view resource_id);
    bool StartSoundPlayerBGM(int song_id);  // false if the song isn't on the disk or can't be registered

    void ChangeView(ViewType view_type);
    void ChangeRoom(int room_id);
    void RestartMainBGM();  // ends a picked song and returns to the theme
    // Changes to another section of the theme. Pass the section's cue for daytime; at other times of day, "_day_" in its name is replaced.
    void ChangeBgm(std::string_view sheet_name_org, std::string_view cue_name_org);

    void CheckTimeOfDay();
    std::string_view GgetTimeOfDayString() const;  // "day", "sunset" or "night", as in the names of cues
    void PlaySection(std::string_view section);    // section: a name such as "navi", without the time of day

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
