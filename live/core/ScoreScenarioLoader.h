// Fetches the chart and the direction of a live before it starts: from the song's bundle or, while a chart is being written,
// the chart as a text from a server.
#pragma once
#include <string>

#include "engine/core/SceneBehaviour.h"
#include "live/core/GameModes.h"
#include "live/core/LiveSceneParameter.h"
#include "live/core/NoteScrObj.h"
#include "live/direction/ScenarioScrObj.h"

namespace Ovra::Live {

class ScoreScenarioLoader : public SceneBehaviour {
    COMPONENT(ScoreScenarioLoader, SceneBehaviour)
public:
    static inline Ref<ScoreScenarioLoader> inst;

    bool http_score = false;
    std::string notesTxt;      // the chart's text, in place of the asset
    Asset<NoteScrObj> notesScr;
    Asset<ScenarioScrObj> scenario1Scr, scenario2Scr;  // of the song, and of the way the screen is held

    Routine Download(Asset<LiveSceneParameterData> param);
    LoadError GetLastError() const { return error_; }

    void OnWake() override { inst = this; }

private:
    Routine LoadText(std::string scoreName);
    template <class T> Asset<T> Load(const std::string& path);

    LoadError error_ = LoadError::None;
};

}  // namespace Ovra::Live
