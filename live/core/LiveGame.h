// What the rhythm game and the video have in common: the song that they run for, its title, and where a live leads in the end.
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
    void LoadInit(AssetBundleDownloader& downloader) override;  // the title

    using SceneBehaviour::OnPause;  // the program's, beside the live's

protected:
    bool HasSong() const;  // other than the ones for practice
    std::array<Asset<Sprite>, 2> LoadTitle(const AssetBundleDownloader& downloader) const;  // its lines; what there isn't is none
    static Asset<Sprite> LoadSprite(const AssetBundleDownloader& downloader, const std::string& bundle, const std::string& sprite);
    void LeaveScene(bool isRetired);

    Asset<LiveSceneParameterData> param_;
    std::string songName_, songStrId_;
    Connection::IdolType songType_ = Connection::IdolType::None;
};

}  // namespace Ovra::Live
