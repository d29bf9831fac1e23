#include "debug/StoryTrial.h"

#include "assets/AssetBundleManager.h"
#include "catalog/ProfileUtility.h"
#include "catalog/StoryUtility.h"
#include "debug/LiveTrial.h"
#include "engine/core/Format.h"
#include "engine/core/Scenes.h"
#include "engine/data/Bundle.h"
#include "frame/data/StringUtility.h"
#include "frame/data/TextManager.h"
#include "net/Connection.h"
#include "screens/community/NameInputContent.h"
#include "screens/storyselect/CutInPopup.h"
#include "session/CommuSettings.h"
#include "story/engine/CommuUtility.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"
#include "wire/Stories.h"

namespace Ovra {
namespace {

// All names that a story could have, as far as the catalogue may know them.
std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (int number = 1; number <= 60; ++number)
        for (const char* part : {"intro", "befo", "after", "blst"}) names.push_back(Format("main_{0}_{1:D3}", part, number));
    for (const char* stage : {"befo", "middle", "after_fairy", "after_angel", "after_princess"}) names.push_back(Format("others_tuto_release_{0}", stage));
    for (int event = 1; event <= 20; ++event) {
        names.push_back(Format("event_{0:D4}_story_intro", event));
        for (int story = 1; story <= 9; ++story) names.push_back(Format("event_{0:D4}_story_{1:D2}", event, story));
    }
    if (const auto idols = Connection::Connection::Instance()->cache.getIdolListReply)
        for (const Connection::IdolStatus& idol : idols->idol_list) {
            for (int number = 1; number <= 5; ++number)
                for (const char* kind : {"memory", "job_story", "job_text"}) names.push_back(Format("{0}_{1}_{2}", kind, idol.resource_id, number));
            for (int card = 1; card <= 99; ++card)
                for (const char* kind : {"episode", "blst"}) names.push_back(Format("card_{0}_{1}{2:D4}", kind, idol.resource_id, card));
        }
    for (const Connection::SpecialStoryStatus& story : StoryUtility::GetExtraStoryStatusList())
        names.push_back(StoryUtility::GetExtraStoryTitleBundleName(story.mst_special_id, story.cue_name, story.number));
    std::erase_if(names, [](const std::string& name) { return !StoryTrial::Exists(name); });
    return names;
}

}  // namespace

bool StoryTrial::Exists(const std::string& story) {
    const std::string script = CommuUtility::GetScenarioInfoByInput(story).ScriptBundleName;  // only texts of jobs have one
    return AssetBundles::AssetBundleManager::HasAssetBundleName((script.empty() ? story : script) + ".engine3d");
}

void StoryTrial::Watch(const std::string& story) {
    const auto ticket = std::make_shared<LumethADVScenario>();
    ticket->scenarioFileName = story;
    ticket->ScenarioType = CommuUtility::GetScenarioInfoByInput(story).ScenarioType;
    ticket->ProducerNameWithoutP = ProfileUtility::GetProducerName();
    CommuSettings::lumethAdvScenario = ticket;
    CommuSettings::commuType = CommuType::archive_story;
    Scenes::Load("LumethCommu");
}

Routine StoryTrial::OnInitialize() {
    const auto connection = Connection::Connection::Instance();
    if (!connection->GetSelfFromCache()) co_await LiveTrial::Login();
    std::vector<std::string> names = Names();
    const auto load = AssetBundles::AssetBundleManager::LoadAssetBundleAsync("commu_debug_scripts.engine3d", AssetBundles::AssetBundleTag::Default);
    co_await load;
    if (const Asset<Bundle> own = load->GetAssetBundle())
        for (const std::string& path : own->AssetPaths()) names.push_back(StringUtility::RemoveExtension(StringUtility::RemovePath(path)));
    const auto add = [this](std::string_view title, std::string_view detail, std::function<void()> show) {
        const auto gui = Vyxo::GetGUI(Clone(row.Get(), list));
        gui.SetActive(true);
        gui.GetGUI("Text").SetText(title);
        gui.GetGUI("Detail").SetText(detail);
        gui.VyxoButton->SetOnClickEvent(std::move(show));
    };
    for (const std::string& name : names) add(TextManager::Instance()->GetText(name + "_title"), name, [name] { Watch(name); });
    add("The question for the name", "What the tutorial shows in its stories", [] { Lumeth::NameInputContent::ShowPopup({}, {}); });
    add("A picture that cuts in", "It goes when it is touched", [this] { StartRoutine(CutInPopup::ShowPopup("001mir0044_0_bg", false, {}, {}, {})); });
    list->place.Rect()->SetSizeDelta({0, float(list->Children().size()) * 96});
}

}  // namespace Ovra

DESCRIBE(Ovra::StoryTrial, FIELDS(row, list))
