// Actions of the story's state graph that download its files. Most send "error" if a required file can't be loaded.
#pragma once
#include "engine/motion/StateAction.h"
#include "story/flow/CommuAssetBundle.h"

namespace Flowmark::Actions {

// The first download: the files that follow from the story's name, such as script, texts, voices, pictures and effects.
struct ADVAssetDownloadAction : StateAction {
    VARIANT_RECORD(ADVAssetDownloadAction, StateAction)
    void OnEnter(StateEntry entry) override { StartRoutine(Run(entry)); }

private:
    Routine Run(StateEntry entry);
    bool Extract(const std::function<Bundle*(const std::string&)>& fetched);
    void Take(std::shared_ptr<Ovra::ScenarioData> script);
    Ovra::CommuAssetBundles downloadAssetbundleList_;
};

// The second download: most files that the script names, such as backgrounds and particles. Sends "next".
struct ADVSecondDownloadAction : StateAction {
    VARIANT_RECORD(ADVSecondDownloadAction, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Download();
    bool Extract(const Ovra::CommuAssetBundle& what, Bundle* bundle);
    Ovra::CommuAssetBundles downloadAssetbundleList_;
};

// The script of a job text names only a group of backgrounds. This action chooses a background of that group at random.
struct ADVRewriteScriptForJobTextAction : StateAction {
    VARIANT_RECORD(ADVRewriteScriptForJobTextAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// ---- downloads by kind of file; the story's state graph uses only ADVItemDownloadAction ----

struct VoiceDownloadAction : StateAction {  // voices are optional for job texts
    VARIANT_RECORD(VoiceDownloadAction, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Load(StateEntry entry, bool isNeeded);
};

struct VoiceDownloadErrorAction : StateAction {  // asks the player: sends "retry", or leads to the title
    VARIANT_RECORD(VoiceDownloadErrorAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct CVaultDataLoadAction : StateAction {  // loads the lip movements, which are optional
    VARIANT_RECORD(CVaultDataLoadAction, StateAction)
    void OnEnter(StateEntry entry) override { StartRoutine(Load(entry)); }

private:
    Routine Load(StateEntry entry);
};

struct CommuParamDownloadAction : StateAction {
    VARIANT_RECORD(CommuParamDownloadAction, StateAction)
    void OnEnter(StateEntry entry) override { StartRoutine(Load(entry)); }

private:
    Routine Load(StateEntry entry);
};

struct PresetTransformLoadAction : StateAction {  // loads only CommuPresetTransformList; sends "next"
    VARIANT_RECORD(PresetTransformLoadAction, StateAction)
    void OnEnter(StateEntry entry) override { StartRoutine(Load()); }

private:
    Routine Load();
};

// Base of actions that download the files which certain rows of the script name.
struct RowDownload : StateAction {
    VARIANT_RECORD(RowDownload, StateAction)
    void OnEnter(StateEntry entry) override;

protected:
    virtual Routine Load(std::shared_ptr<Ovra::ScenarioData> script, StateEntry entry) { co_return; }
};
struct ADV2DBGDownloadAction : RowDownload {
    VARIANT_RECORD(ADV2DBGDownloadAction, RowDownload)
protected:
    Routine Load(std::shared_ptr<Ovra::ScenarioData> script, StateEntry entry) override;
};
struct ADVAmbiDownloadAction : RowDownload {
    VARIANT_RECORD(ADVAmbiDownloadAction, RowDownload)
protected:
    Routine Load(std::shared_ptr<Ovra::ScenarioData> script, StateEntry entry) override;
};
struct ADVCueSheetDownloadAction : RowDownload {
    VARIANT_RECORD(ADVCueSheetDownloadAction, RowDownload)
protected:
    Routine Load(std::shared_ptr<Ovra::ScenarioData> script, StateEntry entry) override;
};
struct ADVCVaultDownloadACtion : RowDownload {
    VARIANT_RECORD(ADVCVaultDownloadACtion, RowDownload)
protected:
    Routine Load(std::shared_ptr<Ovra::ScenarioData> script, StateEntry entry) override;
};
struct ADVItemDownloadAction : RowDownload {  // things that idols hold
    VARIANT_RECORD(ADVItemDownloadAction, RowDownload)
protected:
    Routine Load(std::shared_ptr<Ovra::ScenarioData> script, StateEntry entry) override;
};

}  // namespace Flowmark::Actions
