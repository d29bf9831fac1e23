/*
 * Turns a story into the lists of asset bundles that it needs, in two rounds. The first list
 * follows from the story's type and names alone, so it can be made before any script is read. The
 * second is gathered from the rows of the loaded script, with LocalData supplying the ambient cue
 * sheet for each background. Nothing is downloaded or unpacked here.
 */
#include "story/flow/CommuAssetBundle.h"

#include <algorithm>
#include <stdexcept>

#include "frame/data/LocalData.h"
#include "story/engine/ScenarioData.h"
#include "story/flow/ADVFlipstageExecuter.h"

namespace Ovra {

using Type = CommuAssetBundle::BundleType;

// Fetch passes this value to the downloader for each file, so a new kind of sound has to be
// excluded here as well.
bool CommuAssetBundle::IsCache() const {
    return Type != BundleType::CommuVoice && Type != BundleType::Ambient && Type != BundleType::CommuVoiceByCommand &&
           Type != BundleType::BGMInstCommand;
}

CommuAssetBundles CommuAssetBundleUtility::ListByName(const CommuUtility::ScenarioInfo& story, bool bringsScript) {
    using enum CommuScenarioType;
    const bool isJobText = story.ScenarioType == JobText;
    const CommuAssetBundle voice{story.CuesheetName + ".cue", Type::CommuVoice, story.CuesheetName};
    const CommuAssetBundle script{isJobText ? story.ScriptBundleName : story.InputScenarioID, Type::Script};
    const CommuAssetBundle lips{story.CVaultBundleName, Type::LipSync, story.InputScenarioID}, params{"commu_params", Type::CommuParams},
        ui{"commu_ui", Type::CommuUI};
    CommuAssetBundles list;
    switch (story.ScenarioType) {
        case Season:
        case DebugStory: throw std::invalid_argument("not defined scenario type");
        case JobText: list = {voice, script, params, ui, lips}; break;
        case None: list = {{"commu_debug_scripts", Type::DebugScript}, params, ui}; break;
        default: list = {voice, script, lips, params, ui};
    }
    // The caller supplies the script itself, so the bundled one is taken out again, whichever of
    // the two kinds the switch has chosen.
    if (bringsScript)
        std::erase_if(list, [](const CommuAssetBundle& bundle) { return bundle.Type == Type::Script || bundle.Type == Type::DebugScript; });
    // Added after the switch, so that a story of type None gets the effects too.
    for (const std::string_view effect : ADVFlipstageExecuter_def::names) list.push_back({std::string(effect), Type::Flipstage});
    return list;
}

// Keeps the order of the rows and any repeated names; callers that need each name once must
// filter.
std::vector<std::string> CommuAssetBundleUtility::Named(const ScenarioData& script, std::string_view command, int argument) {
    std::vector<std::string> names;
    for (const Sequences& row : script.datas.CutRecord)
        if (row.command == command) names.push_back(row.Text(argument));
    return names;
}

std::vector<std::string> CommuAssetBundleUtility::Backgrounds(const ScenarioData& script) {
    std::vector<std::string> ids = Named(script, "actor_2d_bg");
    // A panorama row names two pictures: rows with (a, b) and (b, c) add a, b, b, c.
    for (const char* pair : {"actor_p2d_bg", "actor_vp2d_bg"})
        for (const Sequences& row : script.datas.CutRecord)
            if (row.command == pair) ids.insert(ids.end(), {row.arg5, row.arg6});
    return ids;
}

CommuAssetBundles CommuAssetBundleUtility::ListByScript(const ScenarioData& script, bool isVoice) {
    CommuAssetBundles list;
    // The first entry with a given bundle name wins, so two backgrounds that share an ambient
    // sheet request it once.
    const auto add = [&](std::string name, Type type, const std::string& what) {
        if (std::ranges::find(list, name, &CommuAssetBundle::BundleName) == list.end()) list.push_back({std::move(name), type, what});
    };
    for (const std::string& idol : Named(script, "actor_job_2dstand", 4)) add("chara2d_001_" + idol, Type::JobTextIdleSprite, idol);
    for (const std::string& id : Backgrounds(script)) {
        add(id + ".png", Type::BG2D, id);
        // For a background "x" whose LocalData entry "amb_cuesheet_x" holds "rain", the list gets
        // "x.png" and "rain.cue".
        const std::string key = "amb_cuesheet_" + id;
        const auto sheet = LocalData::Instance()->GetString(key);
        if (!sheet) throw std::runtime_error("not found cuesheet from localdata. " + key);
        add(*sheet + ".cue", Type::Ambient, *sheet);
    }
    // This command is looked up in the Scenario rows, whereas Named searches the CutRecord rows.
    for (const Sequences& row : script.datas.Scenario)
        if (row.command == "play_ambient_sonex") add(row.arg1 + ".cue", Type::Ambient, row.arg1);
    for (const std::string& name : Named(script, "actor_load_cvault")) add("cvault_" + name + ".json", Type::LipSyncByCommand, name);
    if (isVoice)
        for (const std::string& sheet : Named(script, "actor_load_cuesheet")) add(sheet + ".cue", Type::CommuVoiceByCommand, sheet);
    for (const std::string& sheet : Named(script, "actor_load_cuesheet_bgm")) add(sheet + ".cue", Type::BGMInstCommand, sheet);
    for (const std::string& name : Named(script, "actor_particle")) add("particle_" + name + "_blueprint.blueprint", Type::Particle, name);
    return list;
}

}  // namespace Ovra
