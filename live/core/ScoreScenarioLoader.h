// Fetches the chart and the direction of a live from the song's bundle before the live starts. While a song is being written, its
// chart can come from a server instead.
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
    Asset<ScenarioScrObj> scenario1Scr, scenario2Scr;  // the first is for both orientations of the screen, the second for the present one

    // The loaded texts. If `notesTxt` contains a chart, it is used instead of `notesScr`.
    std::string notesTxt, scenarioTxt, cameraTxt, mayaCameraTxt, mayaCameraAPTxt, stageTxt, lipTxt, muteTxt, lagTxt;
    std::vector<std::string> facialTxt, eyeTxt;  // one for each idol
    void ClearTexts();

    Routine Download(Asset<LiveSceneParameterData> param);
    Routine HttpLoad(std::string url, LoadType type, int idol);           // stores nothing if it fails
    Routine ResourceLoad(std::string jsonName, LoadType type, int idol);  // reads a built-in text
    LoadError GetLastError() const { return error_; }

    void OnWake() override { inst = this; }

private:
    std::string* TextOf(LoadType type, int idol);  // null for FACIALPARAM, and for an invalid idol
    template <class T> Asset<T> Load(const std::string& path);

    LoadError error_ = LoadError::None;
};

}  // namespace Ovra::Live
