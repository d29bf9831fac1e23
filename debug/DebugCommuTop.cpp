/*
 * Runs the developers' menu of stories: Begin loads the data, SetDefaultSetting restores the last
 * choices, and PlayScenarioLocal starts the story. Choices flow one way: CommuTypeChanged fills
 * the list of idols, CharacterChanged filters the stories by idol, Offer fills the list of
 * stories, and ScenarioChanged puts the selected one into CommuSettings as a ticket. Kinds without
 * idols skip from CommuTypeChanged straight to Offer. DebugCommuTopSaveData outlives the change of
 * scenes, so the choices are back when DebugCommuHandler returns to this menu.
 */
#include "debug/DebugCommuTop.h"

#include <algorithm>
#include <array>
#include <climits>
#include <map>
#include <stdexcept>

#include "assets/AssetBundleManager.h"
#include "debug/StoryTrial.h"
#include "engine/core/Format.h"
#include "engine/core/Pattern.h"
#include "engine/core/Scenes.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Dropdown.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Toggle.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "story/actors/CommuConfig.h"
#include "story/engine/CommuUtility.h"

namespace Ovra {
namespace {

using Kind = CommuScenarioType;
using Saved = DebugCommuTopScenario;

// Category() returns an index into this table. Each value of Saved needs a row, because
// SetDefaultSetting uses the row it finds without a check. Special shares Saved::Memorial, and the
// first match wins, so after a special story the menu comes back with MemorialToggle.
struct {
    const char* toggle;
    Kind type;
    Saved saved;
} constexpr Categories[] = {
    {"MemorialToggle", Kind::MemorialStory, Saved::Memorial},
    {"MainToggle", Kind::MainStory, Saved::Main},
    {"CardEpisodeToggle", Kind::CardEpisode, Saved::CardEpisode},
    {"JobTextToggle", Kind::JobText, Saved::JobText},
    {"JobStoryToggle", Kind::JobStory, Saved::JobStory},
    {"OthersToggle", Kind::Others, Saved::Others},
    {"EventToggle", Kind::Event, Saved::Event},
    {"SpecialToggle", Kind::Special, Saved::Memorial},
    {"DebugToggle", Kind::DebugStory, Saved::Debug},
};
const std::string TestStory = "job_story_004ayu";

// The main scripts of this kind. Those that aren't complete count as stories for developers.
std::vector<std::string> NamesOf(Kind type) {
    std::vector<std::string> names;
    for (const MainScriptOption& option : MainScriptOptionList::Instance()->List) {
        const Kind kind = option.is_complete ? CommuUtility::GetScenarioInfoByInput(option.script_id).ScenarioType : Kind::DebugStory;
        if (kind == type) names.push_back(option.script_id);
    }
    return names;
}

// The idols in the names of stories, each once: "001mir" for "card_episode_001mir0011".
std::vector<std::string> IdolsOf(const std::vector<std::string>& stories) {
    // In "job_story_001mir_0010" the group takes 001mir, then the optional underscore and the
    // digits follow. Digits must follow the code, so "job_story_004ayu" yields no idol.
    static const Pattern pattern(R"(_(?<idol>\d\d\d\w\w\w?)_?\d+)");
    std::vector<std::string> idols;
    for (const std::string& story : stories)
        if (const auto found = pattern.Find(story); found && !std::ranges::count(idols, found->Group("idol"))) idols.push_back(found->Group("idol"));
    return idols;
}

// Looks in the main scripts first and in the memorial ones only if that fails; a name in neither
// list gives an empty text.
std::string About(const std::string& story) {
    const auto tell = [](const auto& option) { return Format("{0}\n{1}\n{2}", option.comment, option.spec, option.script_from); };
    if (const auto* option = MainScriptOptionList::Instance()->GetScriptOption(story)) return tell(*option);
    if (const auto* option = MemorialScriptOptionList::Instance()->GetScriptOption(story)) return tell(*option);
    return "";
}

}  // namespace

// ---- beginning ----

Toggle* DebugCommuTop::Switch(std::string_view path) const { return canvas_->Find(path)->Get<Toggle>(); }
Dropdown* DebugCommuTop::List(std::string_view path) const { return canvas_->Find(path)->Get<Dropdown>(); }

Routine DebugCommuTop::Begin() {
    canvas_ = Scenes::FindObject("/Canvas");
    const std::string name = Resources::Get<TextAsset>("Text/DebugProducerName")->Text();
    // Keeps the first line only. Without a line break find_first_of gives npos, and substr then
    // takes the whole text.
    debugProducerName_ = name.substr(0, name.find_first_of("\r\n"));
    // The button stays hidden until Begin has finished, and for good if loading throws.
    canvas_->Find("Button")->SetActive(false);
    co_await AssetBundles::AssetBundleManager::InitDefaultSettings();
    TextManager::Instance()->Initialize();
    co_await TextManager::Instance()->LoadSystemText();
    if (TextManager::Instance()->IsError) throw std::runtime_error("TextManager initialize failed");
    LocalData::Instance()->Initialize();
    co_await LocalData::Instance()->LoadData();
    if (LocalData::Instance()->IsError) throw std::runtime_error("Localdata initialize failed");
    co_await MainScriptOptionList::Instance()->Load();
    co_await MemorialScriptOptionList::Instance()->Load();
    ADVCardManager::Instance()->Initialize();
    advCardList_ = ADVCardManager::Instance()->GetDebugCardList();
    OptionCtrlChanged();
    JobtextChanceChanged();
    // Fills the lists of idols and stories, so the scripts and cards must be loaded before it
    // runs.
    SetDefaultSetting();
    co_await Sonex::SoundManager::Instance()->initialize();
    FrameRateToggleChanged();
    canvas_->Find("Button")->SetActive(true);
}

void DebugCommuTop::SetDefaultSetting() {
    const auto saved = DebugCommuTopSaveData::Instance();
    Switch("GeneralOptionPanel/UIDLToggle")->SetOn(saved->IsUIDL);
    Switch("GeneralOptionPanel/AutoToggle")->SetOn(saved->IsAuto);
    Switch("GeneralOptionPanel/Toggle")->SetOn(saved->IsVoice);
    Switch("GeneralOptionPanel/LocalToggle")->SetOn(CommuSettings::ParamsLocal);
    // Called outright, so CommuSettings matches the toggles whether or not SetOn notifies anyone.
    // ChangeLocal isn't needed, as its toggle was just set from CommuSettings.
    changeVoice();
    ChangeAuto();
    ChangeUIDL();
    const auto category = std::ranges::find(Categories, saved->DebugCommuTopScenario, [](const auto& one) { return one.saved; });
    Switch(std::string("CommuToggleGroup/") + category->toggle)->SetOn(true);
    CommuTypeChanged();
    // CommuTypeChanged has just filled the list and chosen idol 0, so the saved idol can only be
    // set now.
    List("CharacterDropDown")->SetIndex(saved->DropdownCharacterValue);
    // For a kind without idols the list is inactive, and CharacterChanged could replace the
    // stories with an empty list, since IdolStories has none.
    if (List("CharacterDropDown")->Host()->IsActive()) CharacterChanged(saved->DropdownCharacterValue);
}

// ---- choices ----

int DebugCommuTop::Category() const {
    // If several toggles are on, the first in the table counts.
    for (int i = 0; i < int(std::size(Categories)); ++i)
        if (Switch(std::string("CommuToggleGroup/") + Categories[i].toggle)->IsOn()) return i;
    return -1;
}

DebugCommuTopScenario DebugCommuTop::GetSelectedScenario() const {
    const int category = Category();
    return category < 0 ? Saved::Memorial : Categories[category].saved;
}

// Needs a toggle to be on, since -1 is no index into Categories. An empty result makes
// CommuTypeChanged list the stories without a choice of idols.
std::vector<std::string> DebugCommuTop::IdolStories() const {
    switch (Categories[Category()].type) {
        case Kind::MemorialStory: return LocalData::Instance()->GetDataList("MemorialScenario");
        case Kind::JobText: return LocalData::Instance()->GetDataList("JobText");
        case Kind::JobStory: return LocalData::Instance()->GetDataList("JobStory");
        case Kind::CardEpisode: {
            std::vector<std::string> names;
            for (const ADVCard& card : advCardList_) names.push_back(card.ScenarioID);
            return names;
        }
        default: return {};
    }
}

void DebugCommuTop::CommuTypeChanged() {
    const int category = Category();
    if (category < 0) return;
    std::vector<std::string> codes = IdolsOf(IdolStories());
    const Kind type = Categories[category].type;
    // Card episodes get their idols in order of the codes; the other kinds keep the order of first
    // appearance.
    if (type == Kind::CardEpisode) std::ranges::sort(codes);
    Dropdown* idols = List("CharacterDropDown");
    idols->Host()->SetActive(!codes.empty());
    if (codes.empty()) return Offer(NamesOf(type));
    idols->ClearOptions();
    idols->AddOptions(codes);
    // This method runs again whenever the kind changes, so the old handler is removed first;
    // otherwise one change of idol would call CharacterChanged several times.
    idols->onChanged.Clear();
    idols->onChanged.Add(this, [this](int i) { CharacterChanged(i); });
    CharacterChanged(0);
}

void DebugCommuTop::CharacterChanged(int i) {
    const auto& codes = List("CharacterDropDown")->Options();
    // A saved index can be too large for this kind's idols; the stories of the idol chosen before
    // then stay.
    if (i < 0 || size_t(i) >= codes.size()) return;
    std::vector<std::string> names = IdolStories();
    // Keeps the names that contain the code: "004ayu" drops "card_episode_001mir0011".
    std::erase_if(names, [&](const std::string& name) { return name.find(codes[size_t(i)]) == std::string::npos; });
    Offer(std::move(names));
}

void DebugCommuTop::Offer(std::vector<std::string> names) {
    // Removes stories that don't exist. Those for developers share one bundle, so they can't be checked like this.
    if (Categories[Category()].type != Kind::DebugStory) std::erase_if(names, [](const std::string& name) { return !StoryTrial::Exists(name); });
    Dropdown* stories = List("Dropdown");
    stories->ClearOptions();
    stories->AddOptions(names);
    stories->onChanged.Clear();
    stories->onChanged.Add(this, [this](int) { ScenarioChanged(); });
    // Called even if nothing is left, so that the name, the description and the ticket don't stay
    // those of an earlier list.
    ScenarioChanged();
}

void DebugCommuTop::ScenarioChanged() {
    const Dropdown* stories = List("Dropdown");
    // "NULL" stands for an empty list, and PlayScenarioLocal refuses to start with it.
    SelectedScenarioName = stories->Options().empty() ? "NULL" : stories->Options()[size_t(stories->Index())];
    canvas_->Find("About")->Get<Text>()->text = About(SelectedScenarioName);
    // A new ticket for each choice keeps answers and flags set by an earlier PlayScenarioLocal
    // from reaching this story.
    const auto ticket = std::make_shared<LumethADVScenario>();
    ticket->ScenarioType = Categories[Category()].type;
    ticket->scenarioFileName = SelectedScenarioName;
    CommuSettings::SetStory(ticket, CommuType::debug);
}

// ---- options ----

void DebugCommuTop::changeVoice() { CommuSettings::isVoice = Switch("GeneralOptionPanel/Toggle")->IsOn(); }
void DebugCommuTop::ChangeAuto() { CommuSettings::AutoMessage = Switch("GeneralOptionPanel/AutoToggle")->IsOn(); }
void DebugCommuTop::ChangeUIDL() { CommuSettings::DownloadUI = Switch("GeneralOptionPanel/UIDLToggle")->IsOn(); }
void DebugCommuTop::ChangeLocal() { CommuSettings::ParamsLocal = Switch("GeneralOptionPanel/LocalToggle")->IsOn(); }
void DebugCommuTop::FrameRateToggleChanged() { CommuSettings::TARGET_FRAME_RATE = Switch("GeneralOptionPanel/FPS/60FPSToggle")->IsOn() ? 60 : 30; }
void DebugCommuTop::OptionCtrlChanged() {
    canvas_->Find("GeneralOptionPanel")->SetActive(Switch("OptionCtrl/GeneralOptionToggle")->IsOn());
    canvas_->Find("JobOptionPanel")->SetActive(Switch("OptionCtrl/JobOptionToggle")->IsOn());
}
void DebugCommuTop::JobtextChanceChanged() { isJobTextChance_ = Switch("JobOptionPanel/JobTextChanceToggle")->IsOn(); }
void DebugCommuTop::OnJobStoryTestdataValueChanged(int i) { selectedTestDataText_ = List("JobOptionPanel/TestData")->Options().at(size_t(i)); }

std::vector<Connection::JobAnswerStatus> DebugCommuTop::SetupTestData() const {
    constexpr int FirstAnswer = 4005;  // the answers' numbers in the story
    const std::map<std::string, std::array<int, 3>> choices = {
        {TestStory + "_4000_01", {100, 200, 300}}, {TestStory + "_4000_02", {100, 500, 300}}, {TestStory + "_4000_03", {1, 200, INT_MAX}}};
    // Until a test set is chosen, or for a text that isn't in the map, each answer gets 0. The set
    // ending in _4000_02 gives 100 to job_story_004ayu_4005, 500 to _4006 and 300 to _4007.
    const auto chosen = choices.find(selectedTestDataText_);
    std::vector<Connection::JobAnswerStatus> answers;
    for (int i = 0; i < 3; ++i)
        answers.push_back({TestStory, Format("{0}_{1}", TestStory, FirstAnswer + i), chosen == choices.end() ? 0 : chosen->second[size_t(i)]});
    return answers;
}

void DebugCommuTop::PlayScenarioLocal() {
    if (SelectedScenarioName == "NULL") return;
    // The options may have changed since ScenarioChanged made the ticket, so they are filled in
    // only now.
    LumethADVScenario& ticket = *CommuSettings::lumethAdvScenario;
    ticket.scenarioFileName = SelectedScenarioName;
    ticket.bJobChance = isJobTextChance_;
    ticket.JobAnswerStatus = SetupTestData();
    ticket.ProducerNameWithoutP = debugProducerName_;
    ticket.wantsVoices = CommuSettings::isVoice;
    // Stored before the scene changes, because this menu goes with its scene while the save data
    // is kept by its OnStart.
    const auto saved = DebugCommuTopSaveData::Instance();
    saved->IsAuto = CommuSettings::AutoMessage;
    saved->IsUIDL = CommuSettings::DownloadUI;
    saved->IsVoice = ticket.wantsVoices;
    saved->DebugCommuTopScenario = GetSelectedScenario();
    saved->DropdownCharacterValue = List("CharacterDropDown")->Index();
    Scenes::Load("Only");
}

void DebugCommuHandler::initialize() {
    const int rate = CommuSettings::TARGET_FRAME_RATE;  // the developer's choice, which the next line overwrites
    LumethCommuHandler::initialize();
    CommuSettings::TARGET_FRAME_RATE = rate;
}

// Loading the scene starts Begin again, which restores the choices from DebugCommuTopSaveData.
void DebugCommuHandler::GoOn() { Scenes::Load("DebugCommuTop"); }

}  // namespace Ovra

DESCRIBE(Ovra::DebugCommuTopSaveData)
DESCRIBE(Ovra::DebugCommuTop, HANDLERS(CommuTypeChanged, changeVoice, ChangeAuto, ChangeUIDL, ChangeLocal, FrameRateToggleChanged, OptionCtrlChanged,
                                       JobtextChanceChanged, OnJobStoryTestdataValueChanged, PlayScenarioLocal))
DESCRIBE(Ovra::DebugCommuHandler)
