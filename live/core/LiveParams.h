// The names of a live's chart, scenario, motions, cameras, stages, music, voices and models.
#pragma once
#include <array>
#include <string>

#include "chara/model/DanceIdolInfo.h"
#include "engine/core/SceneBehaviour.h"
#include "session/LiveSceneParameter.h"
#include "wire/Common.h"

namespace Ovra::Live {

class LiveParams {
public:
    RECORD(LiveParams)
    enum class SongType { SOLO5_1D1V, UNIT5_1D1V, ALL5_1D1V, ALL5_5D5V, ALL5_5D1V, UNIT4_1D1V };

    // Names that aren't empty replace those derived from the song. mayaCameraName does so whenever cameraName isn't empty.
    std::string stageName1, stageName2, scenarioName, cameraName, mayaCameraName, stageEventName;

    std::string songId;  // the song's resource id
    int idolCount = 5;
    std::array<std::shared_ptr<DanceIdolInfo>, 5> idols;  // by their places on stage
    bool hasTwinPair = false;
    int twinAInx = -1, twinBInx = -1;  // the twins' places in `idols`, or -1
    Asset<LiveSceneParameterData> setupparam;
    Connection::SongStatus mstSong;

    LiveParams() {
        for (auto& idol : idols) idol = std::make_shared<DanceIdolInfo>();
    }
    // False if there is no song to play.
    bool Setup(Asset<LiveSceneParameterData> param);
    void SetupSong(std::string_view resourceId);  // prepares only names that don't depend on the idols
    // Takes the song from `songId`, not from `param`, and sets param->songId to match. False if the player's songs don't include it.
    bool Setup2(Asset<LiveSceneParameterData> param);

    bool CheckTate() const;  // whether the live is played in portrait
    SongType Get_MusicType() const { return SongType(mstSong.kind); }
    int Get_IdolCount() const { return Get_MusicType() == SongType::UNIT4_1D1V ? 4 : 5; }
    const std::string& Get_costumeName(int pos) const { return setupparam->costumeName[pos]; }
    int Get_costumeNumber(int pos) const { return setupparam->costumeNumber[pos]; }
    const std::string& Get_headName(int pos) const { return idols[pos]->headName; }
    const std::string& Get_bodyName(int pos) const { return idols[pos]->bodyName; }
    std::string Get_characterId(int pos) const;

    std::string Get_scrobjName() const { return "scrobj_" + songId; }
    std::string Get_scoreName() const { return Track("_fumen"); }
    std::string Get_scenarioName() const { return scenarioName.empty() ? Track("_scenario") : scenarioName; }
    std::string Get_lipName() const { return Track("_lip"); }
    std::string Get_lagName() const { return Track("_lag"); }
    std::string Get_muteName() const { return Track("_mute"); }
    std::string Get_stageEventName() const { return stageEventName.empty() ? Track("_stage") : stageEventName; }
    std::string Get_facialParamName() const { return "facial_chara"; }
    std::string Get_faceName(int pos) const;
    std::string Get_eyeName(int pos) const;
    std::string Get_danceClipName(int pos) const;
    std::string Get_cameraName() const;
    std::string Get_mayaCameraName(std::string ext) const;
    std::string Get_mayaCameraPath(const std::string& ext) const { return "Motion/Camera/" + Get_mayaCameraName(ext); }
    std::string Get_stageName1() const;
    std::string Get_stageName2() const;
    std::string Get_musicName() const { return "song3_" + songId + "_bgm"; }
    std::string Get_cueSheetName(int pos) const;  // the idol's voice; the music if pos < 0 or the song has no separate voice tracks
    std::string Get_singVoice(int pos) const;     // empty if the song has no separate voice tracks

private:
    std::string Track(const std::string& ending) const { return songId + "/" + songId + ending; }
    bool HasDancePerIdol() const { return Get_MusicType() == SongType::ALL5_5D5V || Get_MusicType() == SongType::ALL5_5D1V; }
    bool TakeSong(const LiveSceneParameterData& param);
    void DressIdol(int pos);
    void SetupSub();
};

// Holds the LiveParams of a live's scene.
class LiveSettings : public SceneBehaviour {
    COMPONENT(LiveSettings, SceneBehaviour)
public:
    static inline Ref<LiveSettings> inst;
    LiveParams live;

    void OnWake() override { inst = this; }
};

}  // namespace Ovra::Live
