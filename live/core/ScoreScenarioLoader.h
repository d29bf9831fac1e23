// Fetches the chart and the direction of a live before it starts: from the song's bundle or, while a song is being written,
// as texts from a server or from the program.
#pragma once
#include <string>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "live/core/NoteScrObj.h"
#include "live/direction/ScenarioScrObj.h"
#include "session/GameModes.h"
#include "session/LiveSceneParameter.h"

namespace Ovra::Live {

class ScoreScenarioLoader : public SceneBehaviour {
    COMPONENT(ScoreScenarioLoader, SceneBehaviour)
public:
    static inline Ref<ScoreScenarioLoader> inst;

    enum class LoadType { SCORE, SCENARIO, CAMERA, CAMERAMAYA, CAMERAMAYAAP, FACIAL, LIP, EYE, STAGE, FACIALPARAM, MUTE, LAG };

    bool http_score = false;
    Asset<NoteScrObj> notesScr;
    Asset<ScenarioScrObj> scenario1Scr, scenario2Scr;  // of the song, and of the way the screen is held

    // The texts of each type; the chart's takes the place of the asset.
    std::string notesTxt, scenarioTxt, cameraTxt, mayaCameraTxt, mayaCameraAPTxt, stageTxt, lipTxt, muteTxt, lagTxt;
    std::vector<std::string> facialTxt, eyeTxt;  // one for each idol
    void ClearTexts();

    Routine Download(Asset<LiveSceneParameterData> param);
    Routine HttpLoad(std::string url, LoadType type, int idol);  // nothing is stored when it fails
    Routine ResourceLoad(std::string jsonName, LoadType type, int idol);  // of the built-in texts
    LoadError GetLastError() const { return error_; }

    void OnWake() override { inst = this; }

private:
    std::string* TextOf(LoadType type, int idol);  // none when that type isn't kept
    template <class T> Asset<T> Load(const std::string& path);

    LoadError error_ = LoadError::None;
};

}  // namespace Ovra::Live
