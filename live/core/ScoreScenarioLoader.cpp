/*
 * Fills the loader's fields with the chart and the direction, which SequencePlayer::InitAsync then
 * takes over. Download chooses between the server's text and the bundle's object for the chart,
 * and takes the direction's objects from the bundle. HttpLoad and ResourceLoad write texts through
 * TextOf, which finds the string for a type. A failure doesn't stop Download: it leaves its mark
 * in error_, to be read with GetLastError once Download has finished.
 */
#include "live/core/ScoreScenarioLoader.h"

#include "assets/AssetBundleManager.h"
#include "engine/core/Random.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Resources.h"
#include "engine/data/Settings.h"
#include "engine/device/System.h"
#include "engine/link/WebRequest.h"
#include "live/core/AssetBundleLoader.h"
#include "live/core/LiveParams.h"

DESCRIBE(Ovra::Live::ScoreScenarioLoader, FIELDS(http_score))

namespace Ovra::Live {

namespace {
constexpr size_t EmptyReply = 5;  // bytes; the chart server sends a reply of this length if it doesn't have the text
constexpr const char* NoDirection = R"({"versiont":"dummy"})";
}  // namespace

Routine ScoreScenarioLoader::Download(Asset<LiveSceneParameterData> param) {
    error_ = LoadError::None;
    const LiveParams& names = LiveSettings::inst->live;
    // This has to come before the request: HttpLoad leaves the text alone when it fails, so an old
    // chart would hide the failure from the test for an empty notesTxt below.
    ClearTexts();
    const bool hasOwnSong = param->playMode != PlayMode::TutorialExplain && param->playMode != PlayMode::Calibration;
    if (hasOwnSong && (http_score || param->httpsLoad)) {
        const std::string number = std::to_string(Random::Int(0, 1000));  // so that no cache answers with an old chart
        co_await HttpLoad("https://" + Settings::Text("ChartServer") + names.Get_scoreName() + ".json&m=" + number, LoadType::SCORE, 0);
        if (notesTxt.empty()) error_ = LoadError::ConnectionTimeOut;
    } else {
        notesScr = Load<NoteScrObj>("SCROBJ/" + names.Get_scoreName() + "_sobj");
    }
    co_await NextFrame();
    scenario1Scr = Load<ScenarioScrObj>("SCROBJ/" + names.Get_scenarioName() + "_sobj");
    scenario2Scr = Load<ScenarioScrObj>("SCROBJ/" + names.Get_scenarioName() + (names.CheckTate() ? "_tate_sobj" : "_yoko_sobj"));
    // SequencePlayer::LoadScenario reads these two texts only if scenario1Scr is null.
    if (param->gameMode == GameMode::LiveExperience) scenarioTxt = cameraTxt = NoDirection;
}

template <class T>
Asset<T> ScoreScenarioLoader::Load(const std::string& path) {
    const Asset<Bundle> bundle = AssetBundleLoader::inst().BundleAt(AssetBundleLoader::SongScrObj);
    Asset<T> asset = AssetBundles::AssetBundleManager::GetResource<T>(bundle, path);
    // A missing asset comes back as null and sets error_. Later successful loads don't clear it,
    // so one failure is enough for GetLastError to report it.
    if (!asset) {
        System::Report("Can not load SCROBJ.", {{"path", path}});
        error_ = LoadError::ConnectionTimeOut;
    }
    return asset;
}

// ---- texts ----

std::string* ScoreScenarioLoader::TextOf(LoadType type, int idol) {
    // Only FACIAL and EYE use `idol`. Their lists get their size in ClearTexts; until then they
    // are empty and each index gives null.
    const auto ofIdol = [&](std::vector<std::string>& texts) { return idol >= 0 && idol < int(texts.size()) ? &texts[idol] : nullptr; };
    switch (type) {
        case LoadType::SCORE: return &notesTxt;
        case LoadType::SCENARIO: return &scenarioTxt;
        case LoadType::CAMERA: return &cameraTxt;
        case LoadType::CAMERAMAYA: return &mayaCameraTxt;
        case LoadType::CAMERAMAYAAP: return &mayaCameraAPTxt;
        case LoadType::FACIAL: return ofIdol(facialTxt);
        case LoadType::LIP: return &lipTxt;
        case LoadType::EYE: return ofIdol(eyeTxt);
        case LoadType::STAGE: return &stageTxt;
        case LoadType::FACIALPARAM: return nullptr;
        case LoadType::MUTE: return &muteTxt;
        case LoadType::LAG: return &lagTxt;
    }
    return nullptr;
}

void ScoreScenarioLoader::ClearTexts() {
    for (auto* text : {&notesTxt, &scenarioTxt, &cameraTxt, &mayaCameraTxt, &mayaCameraAPTxt, &stageTxt, &lipTxt, &muteTxt, &lagTxt}) text->clear();
    facialTxt.assign(LiveSettings::inst->live.idols.size(), "");
    // Both lists must have the same length, as LoadScenario walks through them with one index.
    eyeTxt = facialTxt;
}

Routine ScoreScenarioLoader::HttpLoad(std::string url, LoadType type, int idol) {
    const WebRequest request = WebRequest::Get(std::move(url));
    co_await request;
    if (!request.Error().empty() || request.Status() != 200 || request.Data().size() == EmptyReply) co_return;
    // TextOf is called after the wait, so no pointer into facialTxt or eyeTxt is held while
    // ClearTexts could replace their contents. A LAG reply is dropped here, whereas ResourceLoad
    // does store that type.
    if (std::string* text = TextOf(type, idol); text && type != LoadType::LAG) *text = request.Data();
}

Routine ScoreScenarioLoader::ResourceLoad(std::string jsonName, LoadType type, int idol) {
    if (const auto asset = Resources::Get<TextAsset>("JSON/" + jsonName))
        if (std::string* text = TextOf(type, idol)) *text = asset->Text();
    co_return;
}

}  // namespace Ovra::Live
