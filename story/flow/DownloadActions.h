// Actions of the story's state graph that download its files. They send "error" if a needed one can't be loaded.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "engine/motion/StateAction.h"
#include "story/flow/CommuAssetBundle.h"

namespace Flowmark::Actions {

// Base of these actions.
struct StoryDownload : StateAction {
    VARIANT_RECORD(StoryDownload, StateAction)

protected:
    // Loads files and hands them to the objects that use them. False if a needed one is missing. The popup after an error shows errorId.
    RoutineOf<bool> Load(Ovra::CommuAssetBundles files, int errorId);
    std::optional<Ovra::CommuAssetBundles> FilesByScript() const;  // none before the script is loaded; nullopt if the script is faulty
    void Take(std::shared_ptr<Ovra::ScenarioData> script);

private:
    bool Extract(const Ovra::CommuAssetBundle& what, Bundle* bundle);
};

// The first download: the files that follow from the story's name, such as script, texts, voices, pictures and effects.
struct ADVAssetDownloadAction : StoryDownload {
    VARIANT_RECORD(ADVAssetDownloadAction, StoryDownload)
    void OnEnter(StateEntry entry) override { StartRoutine(Run(entry)); }

private:
    Routine Run(StateEntry entry);
};

// The second download: most files that the script names, such as backgrounds and particles. Sends "next".
struct ADVSecondDownloadAction : StoryDownload {
    VARIANT_RECORD(ADVSecondDownloadAction, StoryDownload)
    void OnEnter(StateEntry entry) override { StartRoutine(Run(entry)); }

private:
    Routine Run(StateEntry entry);
};

// The script of a job text names only a group of backgrounds. This action chooses a background of that group at random.
struct ADVRewriteScriptForJobTextAction : StateAction {
    VARIANT_RECORD(ADVRewriteScriptForJobTextAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Loads the things that idols hold.
struct ADVItemDownloadAction : StateAction {
    VARIANT_RECORD(ADVItemDownloadAction, StateAction)
    void OnEnter(StateEntry entry) override { StartRoutine(Load(entry)); }

private:
    Routine Load(StateEntry entry);
};

// ---- downloads of one kind of file each, for other state graphs ----

// Loads the files of its kind that the two main downloads would load.
struct KindDownload : StoryDownload {
    VARIANT_RECORD(KindDownload, StoryDownload)
    using Kind = Ovra::CommuAssetBundle::BundleType;
    KindDownload() = default;
    explicit KindDownload(Kind kind, std::string event = {}) : kind_(kind), event_(std::move(event)) {}
    void OnEnter(StateEntry entry) override { StartRoutine(Run(entry)); }

private:
    Routine Run(StateEntry entry);
    Kind kind_ = Kind::Script;
    std::string event_;  // sent at the end; if empty, the action finishes instead
};
struct VoiceDownloadAction : KindDownload {
    VARIANT_RECORD(VoiceDownloadAction, KindDownload)
    VoiceDownloadAction() : KindDownload(Kind::CommuVoice) {}
};
struct CVaultDataLoadAction : KindDownload {
    VARIANT_RECORD(CVaultDataLoadAction, KindDownload)
    CVaultDataLoadAction() : KindDownload(Kind::LipSync) {}
};
struct CommuParamDownloadAction : KindDownload {
    VARIANT_RECORD(CommuParamDownloadAction, KindDownload)
    CommuParamDownloadAction() : KindDownload(Kind::CommuParams) {}
};
struct PresetTransformLoadAction : KindDownload {
    VARIANT_RECORD(PresetTransformLoadAction, KindDownload)
    PresetTransformLoadAction() : KindDownload(Kind::CommuParams, "next") {}
};
struct ADV2DBGDownloadAction : KindDownload {
    VARIANT_RECORD(ADV2DBGDownloadAction, KindDownload)
    ADV2DBGDownloadAction() : KindDownload(Kind::BG2D) {}
};
struct ADVAmbiDownloadAction : KindDownload {
    VARIANT_RECORD(ADVAmbiDownloadAction, KindDownload)
    ADVAmbiDownloadAction() : KindDownload(Kind::Ambient) {}
};
struct ADVCueSheetDownloadAction : KindDownload {
    VARIANT_RECORD(ADVCueSheetDownloadAction, KindDownload)
    ADVCueSheetDownloadAction() : KindDownload(Kind::CommuVoiceByCommand) {}
};
struct ADVCVaultDownloadACtion : KindDownload {
    VARIANT_RECORD(ADVCVaultDownloadACtion, KindDownload)
    ADVCVaultDownloadACtion() : KindDownload(Kind::LipSyncByCommand) {}
};

// Asks the player after a failed download: sends "retry", or leads to the title.
struct VoiceDownloadErrorAction : StateAction {
    VARIANT_RECORD(VoiceDownloadErrorAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
