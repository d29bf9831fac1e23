// What the rhythm game and the MV have in common: the song, its title, and the choice of the scene that follows.
#pragma once
#include <array>
#include <string>

#include "engine/draw/Sprite.h"
#include "live/core/MainLoopListener.h"
#include "live/core/SequenceListener.h"
#include "wire/Enums.h"

namespace Ovra::Live {

class LiveGame : public SceneBehaviour, public MainLoopListener, public SequenceListener {
    COMPONENT(LiveGame, SceneBehaviour)
public:
    void SetInitializeParameter(Asset<LiveSceneParameterData> param, Asset<RhythmGameResultData> result) override;
    void LoadInit(AssetBundleDownloader& downloader) override;  // adds the title's pictures to the download

    using SceneBehaviour::OnPause;  // OnPause(bool) is for pauses of the program, OnPause() for those of the live

protected:
    bool HasSong() const;  // false while the tutorial explains notes, and while the player's delay is measured
    std::array<Asset<Sprite>, 2> LoadTitle(const AssetBundleDownloader& downloader) const;  // the title's two lines; null if missing
    static Asset<Sprite> LoadSprite(const AssetBundleDownloader& downloader, const std::string& bundle, const std::string& sprite);
    void LeaveScene(bool isRetired);

    Asset<LiveSceneParameterData> param_;
    std::string songName_, songStrId_;
    Connection::IdolType songType_ = Connection::IdolType::None;
};

}  // namespace Ovra::Live
