/*
 * Lists stories as buttons and starts the chosen one in the scene for stories. OnInitialize logs
 * in if need be, awaits both script lists and adds a row for each story it can offer, then two
 * extra trials. Watch passes the choice on through CommuSettings, which must be set before the
 * scene loads.
 */
#include "debug/StoryTrial.h"

#include "assets/AssetBundleManager.h"
#include "catalog/ProfileUtility.h"
#include "debug/LiveTrial.h"
#include "engine/core/Scenes.h"
#include "net/Connection.h"
#include "screens/community/NameInputContent.h"
#include "screens/storyselect/CutInPopup.h"
#include "session/CommuSettings.h"
#include "story/actors/CommuConfig.h"
#include "story/engine/CommuUtility.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

namespace Ovra {

bool StoryTrial::Exists(const std::string& story) {
    const std::string script = CommuUtility::GetScenarioInfoByInput(story).ScriptBundleName;  // set only for texts of jobs
    // If the scenario names no script bundle, the story's own name is used: "abc" is looked up as
    // "abc.engine3d".
    return AssetBundles::AssetBundleManager::HasAssetBundleName((script.empty() ? story : script) + ".engine3d");
}

void StoryTrial::Watch(const std::string& story) {
    const auto ticket = std::make_shared<LumethADVScenario>();
    ticket->scenarioFileName = story;
    ticket->ScenarioType = CommuUtility::GetScenarioInfoByInput(story).ScenarioType;
    ticket->ProducerNameWithoutP = ProfileUtility::GetProducerName();
    CommuSettings::SetStory(ticket, CommuType::archive_story);
    Scenes::Load("LumethCommu");
}

Routine StoryTrial::OnInitialize() {
    const auto connection = Connection::Connection::Instance();
    // A player in the cache means that the login has been done.
    if (!connection->GetSelfFromCache()) co_await LiveTrial::Login();
    const auto add = [this](std::string_view title, std::string_view detail, std::function<void()> show) {
        const auto gui = Vyxo::GetGUI(Clone(row.Get(), list));
        gui.SetActive(true);
        gui.GetGUI("Text").SetText(title);
        gui.GetGUI("Detail").SetText(detail);
        gui.VyxoButton->SetOnClickEvent(std::move(show));
    };
    const auto addAll = [&](const auto& options) {
        for (const auto& option : options)
            if (!option.is_complete || Exists(option.script_id))
                add(option.comment, option.script_id + ", " + option.spec, [name = option.script_id] { Watch(name); });
    };
    const auto scripts = Host()->Get<MainScriptOptionList>();
    const auto memories = Host()->Get<MemorialScriptOptionList>();
    // The lists are read below, so both loads must be over first.
    co_await scripts->Load();
    co_await memories->Load();
    addAll(scripts->List);
    addAll(memories->List);
    add("The question for the name", "What the tutorial shows in its stories", [] { Lumeth::NameInputContent::ShowPopup({}, {}); });
    add("A picture that cuts in", "It goes when it is touched",
        [this] { StartRoutine(CutInPopup::ShowPopup("001mir0044_0_bg", false, {}, {}, {})); });
    // Comes last, as it counts the finished rows. Each takes 96 units of height, so 50 rows make
    // 4800.
    list->place.Rect()->SetSizeDelta({0, float(list->Children().size()) * 96});
}

}  // namespace Ovra

DESCRIBE(Ovra::StoryTrial, FIELDS(row, list))
