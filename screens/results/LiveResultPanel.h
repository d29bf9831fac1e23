// Base of the panels on the result screen. The screen initialises all of them, then shows and plays one after the other.
#pragma once
#include <memory>

#include "engine/core/SceneBehaviour.h"
#include "live/core/RhythmGameResult.h"
#include "session/LiveSceneParameter.h"
#include "wire/Lives.h"

namespace Ovra::Lumeth::LiveResult {

class LiveResultPanel : public SceneBehaviour {
    COMPONENT(LiveResultPanel, SceneBehaviour)
public:
    using Result = Asset<Live::RhythmGameResultData>;
    using Setting = Asset<Live::LiveSceneParameterData>;
    using Reply = std::shared_ptr<Connection::FinishSongReply>;

    void DisplayInitialize();  // makes the panel visible
    virtual void OnSkip() { isSkip_ = true; }  // a tap while it plays; later ones come, too

protected:
    LiveResultPanel() = default;

    bool isSkip_ = false;
};

}  // namespace Ovra::Lumeth::LiveResult
