/*
 * Offers a menu of trials and tools, and a button that leads back to it from wherever they go.
 * Trials that are views go through OpenView, which names the view to start with and loads the main
 * scene; the others load a scene of their own through OpenScene. OpenScene also makes sure that
 * the return button exists, and OnInitialize removes it once the menu is back.
 */
#include "debug/ToolTrial.h"

#include "catalog/SongUtility.h"
#include "debug/LiveTrial.h"
#include "debug/OptProfiler.h"
#include "debug/TrialRow.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"
#include "engine/data/Resources.h"
#include "engine/data/Settings.h"
#include "engine/toolkit/Grid.h"
#include "engine/toolkit/Touches.h"
#include "net/Connection.h"
#include "session/LiveSceneParameter.h"
#include "shell/boot/ViewConnecter.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

namespace Ovra {
namespace {

struct Entry {
    const char *text, *detail, *name;
};
constexpr Entry TrialViews[] = {
    {"Screens and popups", "All of them, with a made-up player", "Trials/Screens/Screens"},
    {"Lives", "Songs, ways to play them, videos", "Trials/Live/Live"},
    {"Stories", "Those of the content server", "Trials/Stories/Stories"},
    {"Figures", "Idols, costumes, motions", "Trials/Figures/Figures"},
    {"Actors", "Idols with all that they can do", "Trials/Actors/Actors"},
    {"Effects", "2D effects", "Trials/Effects/Effects"},
    {"Lists", "To scroll and fling", "Trials/Lists/Lists"},
};
constexpr Entry TrialScenes[] = {
    {"Stages", "Their lamps and places in turn", "Trials/Stages/Stages"},
    {"A live's displays", "At work over a row of targets", "Trials/Hud/Hud"},
    {"Notes", "On six lanes", "Trials/Notes/Notes6"},
    {"Motion", "A puppet", "Trials/Motion/Motion"},
    {"Tutorial", "Its stories and popups, one by one", "Trials/Tutorial/Tutorial"},
};

void OpenScene(const char* name) {
    // The button outlives changes of scenes, so it is made only if there is none yet. Its new name
    // is what this search and the one in OnInitialize look for.
    if (!Scenes::FindObject("/ToolReturn")) {
        SceneObject* back = Clone(Resources::Get<SceneObject>("Trials/Tools/Return").Get());
        back->SetName("ToolReturn");
        back->Keep();
    }
    Scenes::Load(name);
}

void ShowFrameRates() {
    // The profiler is created at the first use and kept across scenes. Its Instance must be set by
    // the time Clone returns, as the next line uses it.
    if (!OptProfiler::Instance) Clone(Resources::Get<SceneObject>("Trials/Tools/FrameRates").Get())->Keep();
    OptProfiler::Instance->Begin();
}

// Plays a song without the rhythm game. Developers can pause it and move the camera.
void OpenViewer(int songId) {
    using namespace Live;
    const auto param = Resources::Get<LiveSceneParameterData>("Live/LiveSceneParameter");
    constexpr int Lanes = 2, Difficulty = 0;  // the viewer shows no notes, so any course will do
    // Fill comes first, so that the modes set below are the ones that remain.
    LiveTrial::Fill(*param, songId, Lanes, Difficulty);
    param->gameMode = GameMode::DevelopViewer;
    param->liveVisualMode = VisualMode::Rich3D;
    Touches::SetMultiTouch(true);
    OpenScene("Trials/Tools/DevelopViewer");
}

}  // namespace

void ToolTrial::OpenView(const char* blueprint) {
    // Both the setting and InitView have to be in place before the scene loads, because it starts
    // with the view they name.
    Settings::Set("View.Initialize", blueprint);
    Lumeth::ViewConnecter::Instance()->InitView = ViewType::Initialize;
    OpenScene("Lumeth");
}

Routine ToolTrial::OnInitialize() {
    if (SceneObject* back = Scenes::FindObject("/ToolReturn")) Destroy(back);
    // The songs listed below need a player's data, so a login comes first unless the cache already
    // has a player.
    if (!Connection::Connection::Instance()->GetSelfFromCache()) co_await LiveTrial::Login();
    // The button copies only the pointer, which is enough because the table's names are literals
    // that last as long as the program.
    for (const Entry& trial : TrialViews) AddTrialRow(row, trials, trial.text, trial.detail, [name = trial.name] { OpenView(name); });
    for (const Entry& trial : TrialScenes) AddTrialRow(row, trials, trial.text, trial.detail, [name = trial.name] { OpenScene(name); });
    AddTrialRow(row, tools, "Any story", "By kind and idol, with its options", [] { OpenScene("DebugCommuTop"); });
    AddTrialRow(row, tools, "Frame rates", "Of lives, stories and the home, beside them", ShowFrameRates);
    AddTrialRow(row, tools, "Sounds", "All cue sheets and their cues", [] { OpenScene("Trials/Tools/Sounds"); });
    // The button copies the song's number, since the reference ends with this turn of the loop.
    for (const Connection::SongStatus& song : SongUtility::GetStatusList())
        AddTrialRow(row, tools, "Look at " + SongUtility::GetName(song.mst_song_id), "Stop it, walk around, move the audience",
                    [id = song.mst_song_id] { OpenViewer(id); });
}

void ToolReturn::OnClick() {
    // A trial may have stopped or slowed the time, and the scale would stay that way in the menu.
    FrameTime::SetScale(1);
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->stopAll();  // some trials have no SoundManager
    // The return button still exists at this point, so OpenScene doesn't make a second one.
    ToolTrial::OpenView("Trials/Tools/Tools");
}

}  // namespace Ovra

DESCRIBE(Ovra::ToolTrial, FIELDS(row, trials, tools))
DESCRIBE(Ovra::ToolReturn, HANDLERS(OnClick))
