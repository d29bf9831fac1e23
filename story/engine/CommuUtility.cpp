/*
 * Derives from a story's name what is needed to find its voices and lip movements.
 * GetScenarioInfoByInput tries the patterns of Kinds in turn; the first match sets the type and
 * the common fields, then its fill function adds or replaces what is special to that kind. The
 * functions without a name as argument start from the current ticket, and they parse its name
 * again on each call. The keyword functions at the end map unlisted words to a fallback instead of
 * failing.
 */
#include "story/engine/CommuUtility.h"

#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Pattern.h"
#include "frame/data/StringUtility.h"
#include "session/CommuSettings.h"
#include "sound/SonexSoundUtility.h"

namespace Ovra::CommuUtility {
namespace {

using Match = Pattern::Match;

// The patterns limit the groups read here to nine digits at most, so their values fit into an int.
int Number(const Match& match, std::string_view group) {
    const std::string& text = match.Group(group);
    if (const auto number = Numbers::ParseInt(text)) return *number;
    throw std::invalid_argument("\"" + text + "\" in a story's name is no number");
}

struct Kind {
    Pattern pattern;
    CommuScenarioType type;
    void (*fill)(const Match& match, ScenarioInfo& info);
};

void Job(const Match& match, ScenarioInfo& info) {
    info.ScenarioID = match.Group("scenarioid");
    info.Label = match.Group("label");
}
void TextOfJob(const Match& match, ScenarioInfo& info) {  // all job texts of an idol share one cue sheet
    Job(match, info);
    info.CuesheetName = "job_text_" + info.idle6id;
    info.CVaultBundleName = "cvault_job_text_" + info.idle6id + ".json";
    // A bare "job_text_001abc" matches too, but has no label and so gets no script bundle.
    // "job_text_001abc_12" gets "job_text3d_001abc_12".
    if (!info.Label.empty()) info.ScriptBundleName = "job_text3d_" + info.idle6id + "_" + info.Label;
}
// The idol's id is part of the card's: "card_episode_001abc02" gives card "001abc02" and idol
// "001abc".
void Card(const Match& match, ScenarioInfo& info) { info.CardResourceID = match.Group("card"); }

// Built on the first call and then kept. The patterns begin with different prefixes, so at most
// one matches a name; a new pattern that overlaps another would make the order matter.
const std::vector<Kind>& Kinds() {
    using enum CommuScenarioType;
    static const std::vector<Kind> kinds = {
        {Pattern("^main_(?<part>\\w+)_(?<number>[0-9]{3})$"), MainStory,
         [](const Match& match, ScenarioInfo& info) {
             info.MainStoryNum = match.Group("number");
             info.MainStoryNumInt = Number(match, "number");
             info.MainScenarioType = GetMainStoryType(match.Group("part"));
             info.CVaultLocalResourcePath = "0_main/" + info.MainStoryNum;
         }},
        {Pattern("^memory_(?<idol>[0-9]{3}[a-z]{3})_(?<number>[0-9]{1,9})"), MemorialStory,
         [](const Match& match, ScenarioInfo& info) {
             info.MemorialStoryNum = Number(match, "number");
             info.CVaultLocalResourcePath = "1_memorial/" + info.idle6id;
         }},
        {Pattern("^(?<scenarioid>job_text_(?<idol>[0-9]{3}[a-z]{3}))(_(?<label>[0-9]+)|$)"), JobText, TextOfJob},
        {Pattern("^(?<scenarioid>job_story_(?<idol>[0-9]{3}[a-z]{3}))_(?<label>[0-9]+)"), JobStory,
         [](const Match& match, ScenarioInfo& info) {
             Job(match, info);
             info.CVaultLocalResourcePath = "2_job/story/" + info.idle6id;
         }},
        {Pattern("^card_episode_(?<card>(?<idol>[0-9]{3}[a-z]{3})\\d+)"), CardEpisode, Card},
        {Pattern("^card_blst_(?<card>(?<idol>[0-9]{3}[a-z]{3})\\d+)"), CardBlst, Card},
        {Pattern("^others_tuto_release_(?<stage>.+)"), Others,
         [](const Match& match, ScenarioInfo& info) {
             static constexpr std::string_view stages[] = {"befo", "middle", "after_fairy", "after_angel", "after_princess"};
             const auto* stage = std::ranges::find(stages, match.Group("stage"));
             // The index in `stages` is cast to the enum, so both must keep the same order. An
             // unlisted stage leaves the default, BEFORE.
             if (stage != std::end(stages)) info.TutorialType = CommuUtility::TutorialType(stage - stages);
             info.CVaultLocalResourcePath = "9_others";
         }},
        {Pattern("^event_(?<id>[0-9]{1,9})_story_(?<number>intro|chat|[0-9]{1,9})$"), Event,
         [](const Match& match, ScenarioInfo& info) {
             info.EventId = Number(match, "id");
             info.EventStoryNum = match.Group("number");
             // The pattern also admits these two words, on which Number would throw.
             if (info.EventStoryNum != "intro" && info.EventStoryNum != "chat") info.EventStoryNumInt = Number(match, "number");
             info.CVaultLocalResourcePath = "7_event/" + match.Group("id");
         }},
        {Pattern("^special_(?<id>[0-9]{1,9})_(.+)_(?<number>[0-9]{1,9})"), Special,
         [](const Match& match, ScenarioInfo& info) {
             info.SpecialId = Number(match, "id");
             // The middle part is greedy, so the last number counts: "special_3_a_12_5" gives 5,
             // not 12.
             info.SpecialStoryNumInt = Number(match, "number");
             info.CVaultLocalResourcePath = "10_special";
         }},
    };
    return kinds;
}

}  // namespace

ScenarioInfo GetScenarioInfoByInput(const std::string& id) {
    ScenarioInfo info;
    info.InputScenarioID = id;
    info.CVaultBundleName = "cvault_" + id + ".json";
    for (const Kind& kind : Kinds()) {
        const auto match = kind.pattern.Find(id);
        if (!match) continue;
        info.ScenarioType = kind.type;
        info.CuesheetName = id;
        info.VoiceRootPath = StringUtility::OnlyPath(SonexSoundUtility::GetSoundInfoByCuesheetname(id).VoiceFullPath);
        // Must be set before fill, which builds paths and bundle names from it. The cue sheet
        // above is likewise only a default that TextOfJob replaces.
        info.idle6id = match->Group("idol");
        kind.fill(*match, info);
        // The fill functions set only the middle folders: "main_intro_001" ends up as
        // "Commu/CVault/0_main/001/cvault_main_intro_001". Job texts and cards set none, and their
        // path stays empty.
        if (!info.CVaultLocalResourcePath.empty()) info.CVaultLocalResourcePath = "Commu/CVault/" + info.CVaultLocalResourcePath + "/cvault_" + id;
        break;
    }
    // A name that matches no pattern isn't an error: the type stays None, and only InputScenarioID
    // and CVaultBundleName are filled.
    return info;
}

static std::string Current() {
    const auto& ticket = CommuSettings::lumethAdvScenario;
    return ticket ? ticket->scenarioFileName : "";
}
ScenarioInfo GetScenarioInfo() { return GetScenarioInfoByInput(Current()); }
std::string GetDefaultJobStorySituation() { return Current() + "_situation"; }
std::string GetDefaultJobStoryPlace() { return Current() + "_place"; }

bool IsMenubarByScenaryoType() {
    using enum CommuScenarioType;
    const CommuScenarioType type = GetScenarioInfo().ScenarioType;
    // Without a ticket, or with an unknown name, the type is None, which counts as having a menu.
    return type != JobText && type != JobStory && type != Others;
}

float GetCutTime(const ICutActorInterface& actor) {
    constexpr float rate = CommuSettings::COMMUEDITOR_FRAME_RATE;
    return float(actor.to - actor.from_cut) / rate * (float(CommuSettings::TARGET_FRAME_RATE) / rate);
}

CutType GetCutType(std::string_view text) { return text == "a" ? CutType::AUTO : text == "l" ? CutType::LOAD : CutType::NORMAL; }

Turn GetRotateMode(std::string_view text) {
    return text == "fast360" ? Turn::Full : text == "world" ? Turn::ByWorld : text == "local" ? Turn::ByOwn : Turn::Shortest;
}

MainScenarioType GetMainStoryType(std::string_view text) {
    using enum MainScenarioType;
    // The pattern for main stories accepts any word as the part, so an unlisted one arrives here
    // and gives NOTFOUND rather than the field's default, INTRO.
    return text == "intro" ? INTRO : text == "befo" ? BEFORE : text == "after" ? AFTER : text == "blst" ? BLGST : NOTFOUND;
}

}  // namespace Ovra::CommuUtility
