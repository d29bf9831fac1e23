// Base of the panels on the result screen. The screen initialises its panels, then plays those that have something to show.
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

    void DisplayInitialize();                  // makes the panel visible
    virtual void OnSkip() { isSkip_ = true; }  // called when the player taps to skip, while this panel or a later one plays

protected:
    LiveResultPanel() = default;

    bool isSkip_ = false;
};

}  // namespace Ovra::Lumeth::LiveResult
