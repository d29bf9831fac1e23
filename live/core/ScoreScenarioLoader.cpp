#include "live/core/ScoreScenarioLoader.h"

#include "assets/AssetBundleManager.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/data/Settings.h"
#include "engine/link/WebRequest.h"
#include "live/core/AssetBundleLoader.h"
#include "live/core/LiveParams.h"

DESCRIBE(Ovra::Live::ScoreScenarioLoader, FIELDS(http_score))

namespace Ovra::Live {

Routine ScoreScenarioLoader::Download(Asset<LiveSceneParameterData> param) {
    error_ = LoadError::None;
    const LiveParams& names = LiveSettings::inst->live;
    const bool hasOwnSong = param->playMode != PlayMode::TutorialExplain && param->playMode != PlayMode::Calibration;
    if (hasOwnSong && (http_score || param->httpsLoad)) co_await LoadText(names.Get_scoreName());
    else notesScr = Load<NoteScrObj>("SCROBJ/" + names.Get_scoreName() + "_sobj");
    co_await NextFrame();
    scenario1Scr = Load<ScenarioScrObj>("SCROBJ/" + names.Get_scenarioName() + "_sobj");
    scenario2Scr = Load<ScenarioScrObj>("SCROBJ/" + names.Get_scenarioName() + (names.CheckTate() ? "_tate_sobj" : "_yoko_sobj"));
}

template <class T>
Asset<T> ScoreScenarioLoader::Load(const std::string& path) {
    const Asset<Bundle> bundle = AssetBundleLoader::inst().BundleAt(AssetBundleLoader::SongScrObj);
    Asset<T> asset = bundle ? AssetBundles::AssetBundleManager::GetResource<T>(bundle, path) : nullptr;
    if (!asset) {
        Log::Error("Can not load SCROBJ. " + path);
        error_ = LoadError::ConnectionTimeOut;
    }
    return asset;
}

Routine ScoreScenarioLoader::LoadText(std::string scoreName) {
    const std::string address = "https://" + Settings::Text("ChartServer") + scoreName + ".json&m=" + std::to_string(Random::Int(0, 1000));
    const WebRequest request = WebRequest::Get(address);
    co_await request;
    if (request.Error().empty() && request.Status() == 200) notesTxt = request.Data();
    if (notesTxt.empty()) error_ = LoadError::ConnectionTimeOut;
}

}  // namespace Ovra::Live
