/*
 * Looks up the live's song, loads the pictures of its title and picks the scene that follows.
 * SetInitializeParameter must run first, since LoadInit, LoadTitle and LeaveScene read param_.
 * LoadInit then requests the bundle from which LoadTitle later takes the sprites.
 */
#include "live/core/LiveGame.h"

#include "assets/AssetBundleDownloader.h"
#include "catalog/SongUtility.h"
#include "live/core/MainLoop.h"
#include "session/GameData.h"

namespace Ovra::Live {

namespace {
std::string TitleBundle(const std::string& songId) { return "songname_" + songId; }
}  // namespace

bool LiveGame::HasSong() const { return param_->playMode != PlayMode::TutorialExplain && param_->playMode != PlayMode::Calibration; }

void LiveGame::SetInitializeParameter(Asset<LiveSceneParameterData> param, Asset<RhythmGameResultData>) {
    param_ = std::move(param);
    // Without a song the names stay empty, so LoadInit and LoadTitle make the same check before
    // they build a bundle name.
    if (!HasSong()) return;
    songName_ = SongUtility::GetName(param_->songId);
    songStrId_ = SongUtility::GetResourceId(param_->songId);
    // A song without a status leaves the type as it was, None by default.
    if (const auto* song = SongUtility::GetStatus(param_->songId)) songType_ = song->idol_type;
}

void LiveGame::LoadInit(AssetBundleDownloader& downloader) {
    if (HasSong()) downloader.AddFile({TitleBundle(songStrId_)});
}

Asset<Sprite> LiveGame::LoadSprite(const AssetBundleDownloader& downloader, const std::string& bundle, const std::string& sprite) {
    const auto* download = downloader.Result[bundle];
    // The sprite is addressed within its bundle, such as songname_x#songname_1 for the resource id
    // x.
    return download && download->Asset ? AssetBundles::AssetBundleManager::GetResource<Sprite>(download->Asset, bundle + "#" + sprite) : nullptr;
}

std::array<Asset<Sprite>, 2> LiveGame::LoadTitle(const AssetBundleDownloader& downloader) const {
    if (!HasSong()) return {};
    const std::string bundle = TitleBundle(songStrId_);
    return {LoadSprite(downloader, bundle, "songname_1"), LoadSprite(downloader, bundle, "songname_2")};
}

void LiveGame::LeaveScene(bool isRetired) {
    MainLoop& root = *MainLoop::instance;
    switch (param_->playMode) {
        case PlayMode::Normal:
        case PlayMode::Rehearsal: return root.RequestLumethSceneJump(ViewType::LiveResult);
        case PlayMode::TutorialExplain:
        case PlayMode::TutorialSong:
        case PlayMode::Calibration: return root.RequestLumethSceneJump(param_->rhythmGameData.exRetuenView);
        case PlayMode::Story:
            // Retiring makes a difference only here; the flag is set before the jump is requested,
            // so that it already holds when the next scene runs.
            if (isRetired) GameData::Instance()->skipMainStoryLive = true;
            return root.RequestCommuSceneJump();
    }
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::LiveGame)
