// Lists stories by their kinds and idols, and plays them without the rest of the game.
#pragma once
#include <string>
#include <vector>

#include "story/actors/ADVCardManager.h"
#include "story/flow/LumethCommuHandler.h"
#include "wire/Cards.h"

class Dropdown;
class Toggle;

namespace Ovra {

enum class DebugCommuTopScenario { Main, Memorial, CardEpisode, JobStory, JobText, Others, Event, Debug };

class DebugCommuTopSaveData : public ADVSingletonSceneBehaviour<DebugCommuTopSaveData> {
    COMPONENT(DebugCommuTopSaveData, SceneBehaviour)
public:
    bool IsVoice = true, IsAuto = false, IsUIDL = true;
    int DropdownCharacterValue = 1;
    Ovra::DebugCommuTopScenario DebugCommuTopScenario = DebugCommuTopScenario::Memorial;

    void OnStart() override { Host()->Keep(); }
};

class DebugCommuTop : public SceneBehaviour {
    COMPONENT(DebugCommuTop, SceneBehaviour)
public:
    std::string SelectedScenarioName = "NULL";  // "NULL": no story

    // ---- called by the controls ----

    void CommuTypeChanged();
    void changeVoice();
    void ChangeAuto();
    void ChangeUIDL();
    void ChangeLocal();
    void FrameRateToggleChanged();
    void OptionCtrlChanged();
    void JobtextChanceChanged();
    void OnJobStoryTestdataValueChanged(int i);
    void PlayScenarioLocal();

    std::vector<Connection::JobAnswerStatus> SetupTestData() const;  // how often players chose each answer of a job, as selected in the list TestData
    DebugCommuTopScenario GetSelectedScenario() const;

    void OnStart() override { StartRoutine(Begin()); }

private:
    Routine Begin();
    void SetDefaultSetting();
    Toggle* Switch(std::string_view path) const;
    Dropdown* List(std::string_view path) const;
    int Category() const;  // -1: no toggle is on
    void CharacterChanged(int i);
    void Offer(std::vector<std::string> names);
    void ScenarioChanged();
    std::vector<std::string> IdolStories() const;

    Ref<SceneObject> canvas_;
    std::vector<ADVCard> advCardList_;
    std::string debugProducerName_, selectedTestDataText_;
    bool isJobTextChance_ = false;
};

class DebugCommuHandler : public LumethCommuHandler {  // leads back to the list after the story
    COMPONENT(DebugCommuHandler, LumethCommuHandler)
public:
    void initialize() override;

protected:
    void GoOn() override;
};

}  // namespace Ovra
