#include "debug/ToolTrial.h"

#include "catalog/SongUtility.h"
#include "debug/LiveTrial.h"
#include "debug/OptProfiler.h"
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
constexpr Entry Views[] = {
    {"Screens and popups", "All of them, with a made-up player", "Trials/Screens/Screens"},
    {"Lives", "Songs, ways to play them, videos", "Trials/Live/Live"},
    {"Stories", "Those of the content server", "Trials/Stories/Stories"},
    {"Figures", "Idols, costumes, motions", "Trials/Figures/Figures"},
    {"Actors", "Idols with all that they can do", "Trials/Actors/Actors"},
    {"Effects", "2D effects", "Trials/Effects/Effects"},
    {"Lists", "To scroll and fling", "Trials/Lists/Lists"},
};
constexpr Entry Rooms[] = {
    {"Stages", "Their lamps and places in turn", "Trials/Stages/Stages"},
    {"A live's displays", "At work over a row of targets", "Trials/Hud/Hud"},
    {"Notes", "On six lanes", "Trials/Notes/Notes6"},
    {"Motion", "A puppet", "Trials/Motion/Motion"},
    {"Tutorial", "Its stories and popups, one by one", "Trials/Tutorial/Tutorial"},
};

void OpenScene(const char* name) {
    if (!Scenes::FindObject("/ToolReturn")) {
        SceneObject* back = Clone(Resources::Get<SceneObject>("Trials/Tools/Return").Get());
        back->SetName("ToolReturn");
        back->Keep();
    }
    Scenes::Load(name);
}

// Measured from now on, whatever is opened.
void ShowFrameRates() {
    if (!OptProfiler::Instance) Clone(Resources::Get<SceneObject>("Trials/Tools/FrameRates").Get())->Keep();
    OptProfiler::Instance->Begin();
}

// A song without a game, which can be stopped and looked at from all sides.
void OpenViewer(int songId) {
    using namespace Live;
    const auto param = Resources::Get<LiveSceneParameterData>("Live/LiveSceneParameter");
    LiveTrial::Fill(*param, songId, 2, 0);
    param->gameMode = GameMode::DevelopViewer;
    param->liveVisualMode = VisualMode::Rich3D;
    Touches::SetMultiTouch(true);
    OpenScene("Trials/Tools/DevelopViewer");
}

}  // namespace

void ToolTrial::OpenView(const char* blueprint) {
    Settings::Set("View.Initialize", blueprint);
    Lumeth::ViewConnecter::Instance()->InitView = ViewType::Initialize;
    OpenScene("Lumeth");
}

void ToolTrial::AddRow(SceneObject* list, std::string_view text, std::string_view detail, std::function<void()> onClick) {
    const auto gui = Vyxo::GetGUI(Clone(row.Get(), list));
    gui.SetActive(true);
    gui.GetGUI("Text").SetText(text);
    gui.GetGUI("Detail").SetText(detail);
    gui.VyxoButton->SetOnClickEvent(std::move(onClick));
    const Grid& grid = *list->Get<Grid>();
    list->place.Rect()->SetSizeDelta({0, float(list->Children().size()) * (grid.cellSize.y + grid.spacing.y)});
}

Routine ToolTrial::OnInitialize() {
    if (SceneObject* back = Scenes::FindObject("/ToolReturn")) Destroy(back);
    if (!Connection::Connection::Instance()->GetSelfFromCache()) co_await LiveTrial::Login();
    for (const Entry& place : Views) AddRow(trials, place.text, place.detail, [name = place.name] { OpenView(name); });
    for (const Entry& place : Rooms) AddRow(trials, place.text, place.detail, [name = place.name] { OpenScene(name); });
    AddRow(tools, "Any story", "By kind and idol, with its options", [] { OpenScene("DebugCommuTop"); });
    AddRow(tools, "Frame rates", "Of lives, stories and the home, beside them", ShowFrameRates);
    AddRow(tools, "Sounds", "All cue sheets and their cues", [] { OpenScene("Trials/Tools/Sounds"); });
    for (const Connection::SongStatus& song : SongUtility::GetStatusList())
        AddRow(tools, "Look at " + SongUtility::GetName(song.mst_song_id), "Stop it, walk around, move the audience", [id = song.mst_song_id] { OpenViewer(id); });
}

void ToolReturn::OnClick() {
    FrameTime::SetScale(1);
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->stopAll();  // none between two scenes
    ToolTrial::OpenView("Trials/Tools/Tools");
}

}  // namespace Ovra

DESCRIBE(Ovra::ToolTrial, FIELDS(row, trials, tools))
DESCRIBE(Ovra::ToolReturn, HANDLERS(OnClick))
