/*
 * Derives the names of a live's assets from its song and fills in the five idols. Setup takes the
 * song from the parameters, dresses each idol and then adjusts for songs with a dance per idol;
 * the order matters, because SetupSub compares the idol codes that DressIdol has written. Setup2
 * starts from songId instead and doesn't dress the idols. The name getters build their strings on
 * each call from songId, mstSong, setupparam and idols, so whatever they read must be set up
 * before.
 */
#include "live/core/LiveParams.h"

#include <algorithm>

#include "assets/AssetBundleManager.h"
#include "catalog/IdolUtility.h"
#include "catalog/SongUtility.h"
#include "chara/runtime/CharacterID.h"
#include "chara/runtime/IdolModels.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "frame/data/SequenceManager.h"
#include "sound/IdolCodes.h"

DESCRIBE(Ovra::Live::LiveParams, FIELDS(stageName1, stageName2, scenarioName, cameraName, mayaCameraName, stageEventName))
DESCRIBE(Ovra::Live::LiveSettings, FIELDS(live))

namespace Ovra::Live {

namespace {

using AssetBundles::AssetBundleManager;

// The fifth idol, at position 4, starts 0.15 s late.
constexpr float DanceDelay = 0.0375f;  // seconds by which each idol dances later than the previous one, so that they don't move as one

std::string PositionName(int pos) { return Format("{0:D2}", pos + 1); }

bool HasModel(const std::string& asset) {
    return AssetBundleManager::HasAssetBundleName(std::string(AssetBundleManager::GetResourceName(asset)) + std::string(Bundle::Extension));
}

}  // namespace

bool LiveParams::Setup(Asset<LiveSceneParameterData> param) {
    setupparam = std::move(param);
    idolCount = setupparam->numIdol;
    if (!TakeSong(*setupparam)) return false;
    for (int pos = 0; pos < int(idols.size()); ++pos) DressIdol(pos);
    SetupSub();
    return true;
}

void LiveParams::SetupSong(std::string_view resourceId) {
    songId = resourceId;
    const auto& songs = SongUtility::GetStatusList();
    const auto found = std::ranges::find(songs, songId, &Connection::SongStatus::resource_id);
    mstSong = found == songs.end() ? Connection::SongStatus() : *found;
}

bool LiveParams::Setup2(Asset<LiveSceneParameterData> param) {
    setupparam = std::move(param);
    SetupSong(std::string(songId));
    if (mstSong.resource_id.empty()) return false;
    setupparam->songId = mstSong.mst_song_id;
    SetupSub();
    return true;
}

bool LiveParams::TakeSong(const LiveSceneParameterData& param) {
    // Explanations and calibration need no entry in the song list, so they are handled before any
    // lookup.
    if (param.playMode == PlayMode::TutorialExplain || param.playMode == PlayMode::Calibration) {
        mstSong = {};
        mstSong.resource_id = "00test";
    } else if (const Connection::SongStatus* song = SongUtility::GetStatus(param.songId)) {
        mstSong = *song;
    } else if (const auto& songs = SongUtility::GetStatusList(); !songs.empty()) {
        // An id that isn't found falls back to the first song of the list; only an empty list
        // makes the setup fail.
        mstSong = songs.front();
    } else {
        Log::Error("There is no song to play");
        return false;
    }
    songId = mstSong.resource_id;
    return true;
}

void LiveParams::DressIdol(int pos) {
    const std::string code = Get_characterId(pos);
    idols[pos] = std::make_shared<DanceIdolInfo>();
    DanceIdolInfo& idol = *idols[pos];
    // Set before the return below, since the voices and the search for twins need the code even
    // without models.
    idol.idolID = idol.facialID = code;
    idol.EyeTracking = true;
    idol.danceDelay = float(pos) * DanceDelay;
    if (!IdolModels::inst || code.empty()) return;

    IdolLook look{ModelCodeFor(code, Get_costumeName(pos)), Get_costumeName(pos), Get_costumeNumber(pos)};
    const bool isColorVariation = (look.costumeName == "ss" || look.costumeName == "sr") && look.costumeNumber > 99;
    // The model's name uses only the last two digits: 203 becomes 3.
    if (isColorVariation) look.costumeNumber %= 100;

    // If a model is missing, that of the costume "ex" 1 is used.
    const auto nameOf = [&](auto operation) {
        std::string name = (IdolModels::inst->*operation)(look);
        if (HasModel(name)) return name;
        Log::Warning("The model " + name + " is missing");
        // This changes the shared `look`, so after a missing head the body is taken from the
        // replacement costume too; a missing body alone leaves the head's name as it was.
        look.id = code;
        look.costumeName = "ex";
        look.costumeNumber = 1;
        return (IdolModels::inst->*operation)(look);
    };
    idol.headName = nameOf(&IdolModels::GetHeadAssetName);
    idol.bodyName = nameOf(&IdolModels::GetBodyAssetName);
}

void LiveParams::SetupSub() {
    // For other songs the staggered delays and the twin fields stay as they are.
    if (!HasDancePerIdol()) return;
    twinAInx = twinBInx = -1;
    for (int pos = 0; pos < int(idols.size()); ++pos) {
        // Each idol has a motion clip of its own here, so the delay that loosens a shared dance is
        // dropped.
        idols[pos]->danceDelay = 0;
        if (idols[pos]->idolID == TwinA) twinAInx = pos;
        if (idols[pos]->idolID == TwinB) twinBInx = pos;
    }
    hasTwinPair = twinAInx >= 0 && twinBInx >= 0;
}

bool LiveParams::CheckTate() const {
    const auto sequence = SequenceManager::Instance();
    return sequence && sequence->IsCurrentLiveScreenPortrait();
}

std::string LiveParams::Get_characterId(int pos) const {
    const Connection::IdolStatus* idol = IdolUtility::GetStatus(setupparam->idolIds[pos]);
    return idol ? idol->resource_id : std::string();
}

std::string LiveParams::Get_faceName(int pos) const { return Track("_" + PositionName(pos) + "_face"); }

std::string LiveParams::Get_eyeName(int pos) const { return Track("_" + PositionName(pos) + (pos == 0 && CheckTate() ? "_tate_eye" : "_eye")); }

std::string LiveParams::Get_danceClipName(int pos) const {
    // For song x, position 2 gets Motion/Dance/x/dan_x_03 if each idol has a dance, otherwise all
    // share dan_x_01.
    return "Motion/Dance/" + songId + "/dan_" + songId + "_" + PositionName(HasDancePerIdol() ? pos : 0);
}

std::string LiveParams::Get_cameraName() const { return cameraName.empty() ? Track(CheckTate() ? "_tate_camera" : "_camera") : cameraName; }

std::string LiveParams::Get_mayaCameraName(std::string ext) const {
    // In portrait "_apg" becomes "_tate_apg"; other endings are the same in both orientations.
    if (ext == "_apg" && CheckTate()) ext = "_tate" + ext;
    return cameraName.empty() ? songId + "/cam_" + songId + ext : mayaCameraName + ext;
}

std::string LiveParams::Get_stageName1() const { return stageName1.empty() ? Format("stage{0:D3}", mstSong.stage_id) : stageName1; }

std::string LiveParams::Get_stageName2() const {
    // Stage 7 with ts id 2 gives stage007_ts02.
    return stageName2.empty() ? Format("stage{0:D3}_ts{1:D2}", mstSong.stage_id, mstSong.stage_ts_id) : stageName2;
}

std::string LiveParams::Get_cueSheetName(int pos) const {
    // Only ALL5_5D5V songs get a sheet per idol and a separate one for the music.
    if (Get_MusicType() != SongType::ALL5_5D5V) return "song3_" + songId;
    return pos < 0 ? Get_musicName() : "song3_" + songId + "_" + idols[pos]->idolID;
}

std::string LiveParams::Get_singVoice(int pos) const {
    if (Get_MusicType() != SongType::ALL5_5D5V) return {};
    const std::string_view singer = pos != twinAInx ? std::string_view(idols[pos]->idolID) : hasTwinPair ? TwinDuet : TwinB;
    return "song3_" + songId + "_" + std::string(singer);
}

}  // namespace Ovra::Live
