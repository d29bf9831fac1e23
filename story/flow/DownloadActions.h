// States of the story's flow that download its files. All send "error" after a failure.
#pragma once
#include "engine/motion/StateAction.h"
#include "story/flow/CommuAssetBundle.h"

namespace Flowmark::Actions {

// First the files that follow from the story's name: script, texts, voices, pictures and effects.
struct ADVAssetDownloadAction : StateAction {
    VARIANT_RECORD(ADVAssetDownloadAction, StateAction)
    void OnEnter(StateEntry entry) override { StartRoutine(Run(entry)); }

private:
    Routine Run(StateEntry entry);
    bool Extract(const std::function<Bundle*(const std::string&)>& fetched);
    void Take(std::shared_ptr<Ovra::ScenarioData> script);
    Ovra::CommuAssetBundles downloadAssetbundleList_;
};

// Then the files that the script names: backgrounds, particles and more. Sends "next".
struct ADVSecondDownloadAction : StateAction {
    VARIANT_RECORD(ADVSecondDownloadAction, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Download();
    bool Extract(const Ovra::CommuAssetBundle& what, Bundle* bundle);
    Ovra::CommuAssetBundles downloadAssetbundleList_;
};

// Job texts ask for any background of a group; this picks a random one.
struct ADVRewriteScriptForJobTextAction : StateAction {
    VARIANT_RECORD(ADVRewriteScriptForJobTextAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// ---- the same by kinds, one after another ----

struct VoiceDownloadAction : StateAction {  // optional for job texts
    VARIANT_RECORD(VoiceDownloadAction, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Load(StateEntry entry, bool isNeeded);
};

struct VoiceDownloadErrorAction : StateAction {  // "retry", or back to the title
    VARIANT_RECORD(VoiceDownloadErrorAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct CVaultDataLoadAction : StateAction {  // lip movements; the story plays on without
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

struct PresetTransformLoadAction : StateAction {  // only the table of places; sends "next"
    VARIANT_RECORD(PresetTransformLoadAction, StateAction)
    void OnEnter(StateEntry entry) override { StartRoutine(Load()); }

private:
    Routine Load();
};

// Base: downloads what the script's rows of one kind name.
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
struct ADVItemDownloadAction : RowDownload {  // things in hands
    VARIANT_RECORD(ADVItemDownloadAction, RowDownload)
protected:
    Routine Load(std::shared_ptr<Ovra::ScenarioData> script, StateEntry entry) override;
};

}  // namespace Flowmark::Actions
