/*
 * Turns the rows of a loaded scenario into cuts, commands and labels, then runs the commands
 * through the story's state machine. ComposeScriptData works in passes that build on each other:
 * cuts with their actors, commands and labels, links between neighbouring cuts, and finally
 * lengths and frame numbers. The finished commands go to CommuCommandSequence, from which
 * executeCommand takes the current one. The table steps gives the event for a command and, for
 * some, an action that fills the state machine's variables or does the work directly.
 */
#include "story/engine/LumethScenarioLoader.h"

#include <stdexcept>
#include <unordered_map>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/motion/StateMachine.h"
#include "session/CommuSettings.h"
#include "sound/SoundManager.h"
#include "story/actors/ADVBGMPlayer.h"
#include "story/actors/FaceSymbolActor.h"
#include "story/actors/FadeActor.h"
#include "story/actors/PlainActors.h"
#include "story/actors/TextActor.h"
#include "story/engine/CommuUtility.h"
#include "story/engine/Cut.h"
#include "story/flow/CommuMessageWindowCtrl.h"
#include "story/flow/ICommuHandler.h"

namespace Ovra {

Routine LumethScenarioLoader::initialize() {
    fsm = Host()->Get<StateMachine>();
    commands_.clear();
    labels.clear();
    co_await NextFrame();
}

void LumethScenarioLoader::resume() { tch->end(); }

int LumethScenarioLoader::Find(const std::string& label) const {
    const auto found = labels.find(label);
    // MakeCommands relies on this error to check jump targets before the story starts.
    if (found == labels.end()) throw std::invalid_argument("the story has no label \"" + label + "\"");
    return found->second;
}

// ---- from rows to cuts and commands ----

void LumethScenarioLoader::ComposeScriptData() {
    // The cuts come first, because MakeCommands looks up the cut of each play_cut row; LinkCuts
    // then reads commands_.
    MakeCuts();
    MakeCommands();
    LinkCuts();
    // Comes before the lengths are computed, so that the fade and the title it adds count in the
    // length of "open".
    CompleteOpenCut();
    for (const auto& [id, cut] : CutManager::cutlist()) cut->UpdateCutEndFrameCountInitial();
    // Comes after CompleteOpenCut, whose frames are in the editor's rate. A second call on the
    // same cuts would scale them again.
    ScaleFrames();
    // commands_ is given away here, so passes that read it must come before this line.
    CommuCommandSequence::Instance()->SetCommand(std::move(commands_));
}

void LumethScenarioLoader::MakeCuts() {
    CutManager::Clear();
    for (const Sequences& row : loaded->datas.CutRecord) {
        // Rows are read in order, so a create_cut row must stand before the rows of its actors.
        if (row.command == "create_cut") {
            Cut& cut = CutManager::Add(row.arg1);
            // Only provisional, as UpdateCutEndFrameCountInitial computes the length anew from the
            // actors. The argument must still be a whole number, or Int raises an error.
            cut.playFrameCount = row.Int(5);
            // The ids "load" and "open" decide the type on their own; argument 6 counts only for
            // other cuts. SetOption reads the type, so it has to follow.
            cut.CutType = cut.id == "load" || cut.id == "open" ? CutType::LOAD : CommuUtility::GetCutType(row.arg6);
            cut.SetOption();
        } else if (const CutRow::Use use = CutRow::Find(row.command)) {
            Cut* cut = CutManager::FindCut(row.arg1);
            if (!cut) throw std::invalid_argument(row.Place() + ": there is no cut \"" + row.arg1 + "\" yet");
            use(row, *cut);
        }
    }
}

void LumethScenarioLoader::MakeCommands() {
    // Makes a place for each possible sequence id, so that a row is stored at its own id and gaps
    // stay null. Rows 0, 1 and 5 leave 2 to 4 and 6 to 299 empty, and executeCommand passes over
    // such places.
    commands_.assign(MaxCommands, nullptr);
    labels.clear();
    for (const Sequences& row : loaded->datas.Scenario) {
        if (row.command.empty()) throw std::invalid_argument(row.Place() + " has no command");
        if (row.seq_id < 0 || row.seq_id >= MaxCommands)
            throw std::out_of_range(row.Place() + ": a story has rows 0 to " + std::to_string(MaxCommands - 1));
        const auto command = Command::FromRow(row);
        if (!command) continue;
        if (command->IsLabel() && !labels.emplace(row.command, row.seq_id).second) throw std::invalid_argument(row.Place() + " is there twice");
        // The action of play_cut uses its cut without testing for null, so a missing one must be
        // caught here.
        if (const auto* play = dynamic_cast<PlayCutCommand*>(command.get()); play && !CutManager::FindCut(play->cutId))
            throw std::invalid_argument(row.Place() + ": there is no cut \"" + play->cutId + "\"");
        commands_[row.seq_id] = command;
    }
    // This is a pass of its own because a jump may lead forward to a label that the loop above
    // reads only later.
    for (const auto& command : commands_)  // checks all jumps now, so that errors don't appear in mid-story
        if (command)
            for (const std::string& label : command->JumpLabels()) Find(label);
}

// Tells each cut who speaks in the next one, whether the face symbol stays, and whether the menu appears.
void LumethScenarioLoader::LinkCuts() {
    const auto cutAt = [&](size_t row) -> Cut* {
        // A row past the end gives null, so the last row can also ask for its follower.
        const auto* play = row < commands_.size() ? dynamic_cast<PlayCutCommand*>(commands_[row].get()) : nullptr;
        return play ? CutManager::FindCut(play->cutId) : nullptr;
    };
    const auto speaker = [](const Cut& cut) -> std::string {
        // The first line with a name decides; a cut whose lines all lack a name has no speaker.
        for (const TextActor* line : cut.mADVActorList.All<TextActor>())
            if (!line->MessagerName.empty()) return line->MessagerName;
        return {};
    };
    Cut* before = nullptr;  // the previous cut, even if other commands are in between
    for (size_t row = 1; row < commands_.size(); ++row) {
        Cut* cut = cutAt(row);
        if (!cut) continue;
        if (before && before->id == "open") cut->IsMenubar = true;
        before = cut;

        // Only the row directly after this one counts. Cut A in row 4 and cut B in row 5 are
        // linked; with a label in row 5 and B in row 6, row 4 sets nothing more on A.
        const Cut* next = cutAt(row + 1);
        if (!next) continue;
        if (const std::string now = speaker(*cut), then = speaker(*next); !now.empty() && !then.empty()) {
            cut->isMessageWindowShake = now != then;
            cut->nextTalkerName = then;
        }
        // Both cuts need a face symbol for the comparison; if one has none, the symbol counts as
        // changed.
        const auto *face = cut->mADVActorList.First<FaceSymbolActor>(), *nextFace = next->mADVActorList.First<FaceSymbolActor>();
        if (face && nextFace && face->sprite_id == nextFace->sprite_id) cut->IsFaceSymbolChanged = false;
    }
}

// Completes the cut "open": it ends by uncovering the screen, and in job stories shows where they take place.
void LumethScenarioLoader::CompleteOpenCut() {
    Cut* open = CutManager::FindCut("open");
    if (!open) return;
    const int ready = open->mADVActorList.getMaxTo();
    auto fade = std::make_unique<OpenCutAutoFadeInActor>();
    fade->cutId = open->id;
    fade->seqId = 999;
    // The fade starts when the last of the other actors ends, and normally takes two seconds,
    // counted in editor frames.
    fade->from_cut = ready;
    fade->to = open->mADVActorList.First<AutoFadeinOffActor>() ? 1 : ready + 2 * CommuSettings::COMMUEDITOR_FRAME_RATE;
    AddTo(*open, std::move(fade));

    const auto& ticket = CommuSettings::lumethAdvScenario;
    const CutRow::Use showTitle = CutRow::Find("actor_show_job_title");
    // The title is for job stories only, and is left out if no actor has registered its command.
    if (!ticket || ticket->ScenarioType != CommuScenarioType::JobStory || !showTitle) return;
    // A row made here lets the registered function build the actor just as it does for a stored
    // row. Argument 1 is the cut, and 2 and 3 are the first and last frame, here one frame apart.
    Sequences row;
    row.seq_id = 998;
    row.arg1 = open->id;
    row.arg2 = std::to_string(ready);
    row.arg3 = std::to_string(ready + 1);
    row.arg5 = CommuUtility::GetDefaultJobStorySituation();
    row.arg6 = CommuUtility::GetDefaultJobStoryPlace();
    showTitle(row, *open);
}

void LumethScenarioLoader::ScaleFrames() {
    const float factor = float(CommuSettings::TARGET_FRAME_RATE) / CommuSettings::COMMUEDITOR_FRAME_RATE;
    const auto scale = [factor](int& frame) { frame = int(factor * float(frame)); };
    for (const auto& [id, cut] : CutManager::cutlist()) {
        scale(cut->playFrameCount);
        for (const auto& actor : cut->mADVActorList.Actors) {
            scale(actor->from_cut);
            scale(actor->to);
            // Rounding down can join two frames: with a factor of 0.5, 10 and 11 both become 5.
            // Cut::update would then start the actor on frame 5 and not reach its end on time, so
            // the end moves to 6, and a shorter cut is lengthened to 6 as well.
            if (actor->from_cut != actor->to) continue;
            actor->to = actor->from_cut + 1;
            cut->playFrameCount = std::max(cut->playFrameCount, actor->to);
        }
    }
}

// ---- executing commands ----

namespace {

using Sonex::SoundManager;

struct Step {
    // Often the command's own name; "next" where the action already does all the work.
    const char* event;
    void (*act)(const Command& command, StateMachine& fsm) = nullptr;  // runs before the event is sent
};

// The cast isn't checked, so an action must name the class that Command::FromRow makes for its
// command.
template <class T> const T& As(const Command& command) { return static_cast<const T&>(command); }

void SetTransform(const Command& command, StateMachine& fsm) {
    const auto& transform = As<SetTransformCommand>(command);
    fsm.Set("FindParentSceneObjectName", transform.parentSceneObjectName);
    fsm.Set("FindSceneObjectName", transform.sceneObjectName);
    fsm.Set("CreateCharaPosition", transform.position);
    fsm.Set("CreateCharaRotation", transform.rotation);
}

// Commands without an action here are handled by the state that their event activates.
const std::unordered_map<std::string_view, Step> steps = {
    {"play_cut",
     {"play_cut",
      [](const Command& command, StateMachine&) {
          // PlayCutBase::OnFixedStep adds one before it plays a frame, so -1 makes the first frame
          // 0.
          PlayCutCommandSequence::Instance()->PlayCutFrame = -1;
          // Must be set before CurrentCut is called, which looks the cut up by this id.
          // MakeCommands has already made sure that it exists.
          CutManager::currentCutId = As<PlayCutCommand>(command).cutId;
          CutManager::CurrentCut()->ResetActors();  // a jump may have led back to this cut
      }}},
    {"select1", {"select1"}},
    {"select2", {"select2"}},
    {"select3", {"select3"}},
    {"tselect3", {"tselect3"}},
    {"jump", {"jump"}},
    {"goto", {"goto"}},
    {"result_type", {"result_type"}},
    {"end", {"end"}},
    {"end_lumeth", {"end_lumeth"}},
    {"fade_screen", {"fade_screen"}},
    {"puts", {"puts", [](const Command&, StateMachine&) { CutManager::currentCutId = "-1"; }}},
    {"tpopup", {"tpopup"}},
    {"create_character", {"create_character"}},
    {"set_position", {"set_position"}},
    {"set_rotation", {"set_rotation"}},
    {"wait_next", {"wait_next"}},
    {"wait_title_showoff", {"wait_title_showoff"}},
    {"text",
     {"text",
      [](const Command& command, StateMachine& fsm) {
          const auto& line = As<TextCommand>(command);
          fsm.Set("TextWait", (line.to - line.from) * 60);
          CommuMessageWindowCtrl::Instance()->AddText(line.comment);
          CommuMessageWindowCtrl::Instance()->SetNameWindow(line.name);
      }}},
    {"newline", {"newline", [](const Command&, StateMachine&) { CommuMessageWindowCtrl::Instance()->AddText("\n"); }}},
    {"message_window",
     {"next", [](const Command& command, StateMachine&) { CommuMessageWindowCtrl::Instance()->SetActive(As<MessageWindowCommand>(command).isOn); }}},
    {"show_title", {"show_title", [](const Command& command, StateMachine& fsm) { fsm.Set("UI/TitleString", As<ShowTitleCommand>(command).title); }}},
    {"camera_fade_in",
     {"camera_fade_in", [](const Command& command, StateMachine& fsm) { fsm.Set("CameraFadeInTime", As<CameraFadeInCommand>(command).fadeinTime); }}},
    {"camera_fade_out",
     {"camera_fade_out",
      [](const Command& command, StateMachine& fsm) { fsm.Set("CameraFadeInTime", As<CameraFadeOutCommand>(command).fadeoutTime); }}},
    {"camera_transform", {"camera_transform", SetTransform}},
    {"set_transform", {"set_transform", SetTransform}},
    {"trigger_animrig",
     {"trigger_animrig",
      [](const Command& command, StateMachine& fsm) {
          const auto& trigger = As<TriggerAnimrigCommand>(command);
          fsm.Set("FindSceneObjectName", trigger.sceneObjectName);
          fsm.Set("TriggerAnimrigName", trigger.triggerAnimrigName);
      }}},
    {"set_active_child",
     {"set_active",
      [](const Command& command, StateMachine& fsm) {
          const auto& child = As<SetActiveChildCommand>(command);
          fsm.Set("FindParentSceneObjectName", child.parentSceneObjectName);
          fsm.Set("FindSceneObjectName", child.sceneObjectName);
          fsm.Set("ActiveSceneObject", child.active);
      }}},
    {"play_se_sonex",
     {"next",
      [](const Command& command, StateMachine&) {
          const auto& sound = As<OperateSonexCommand>(command);
          SoundManager::Instance()->playDirectSE(sound.cueSheetName, sound.cueName);
      }}},
    {"play_bgm_sonex",
     {"next",
      [](const Command& command, StateMachine&) {
          const auto& sound = As<OperateSonexCommand>(command);
          ADVBGMPlayer::Instance()->PlayBGM(sound.cueSheetName, sound.cueName);
      }}},
    {"play_ambient_sonex",
     {"next",
      [](const Command& command, StateMachine&) {
          const auto& sound = As<OperateSonexCommand>(command);
          ADVBGMPlayer::Instance()->PlayAMB(sound.cueSheetName, sound.cueName);
      }}},
    {"stop_se_sonex", {"next", [](const Command&, StateMachine&) { SoundManager::Instance()->stopSE(); }}},
    {"stop_bgm_sonex", {"next", [](const Command&, StateMachine&) { SoundManager::Instance()->stopBGM(); }}},
    {"stop_ambient_sonex", {"next", [](const Command&, StateMachine&) { SoundManager::Instance()->stopEnv(); }}},
};

}  // namespace

void LumethScenarioLoader::executeCommand() {
    const auto sequence = CommuCommandSequence::Instance();
    const std::shared_ptr<Command> command = sequence->GetCurrentCommand();
    if (!command) {  // skips sequence ids without a command; after the last id the story is over
        // The list has 300 places however short the story is. If rows end at 39 and no command
        // ends the story, the empty places 40 to 299 are still passed over before "end" is sent.
        const bool isOver = sequence->GetCurrentSequenceID() >= int(sequence->GetCommandList().size());
        return fsm->Send(isOver ? "end" : "next");
    }
    // Labels are only targets for jumps. They aren't in steps, so without this line each one would
    // log the warning below.
    if (command->IsLabel()) return fsm->Send("next");
    const auto step = steps.find(command->command);
    if (step == steps.end()) {
        Log::Warning(Format("Row {0} of the story has the unknown command {1}", command->seq_id, command->command));
        return fsm->Send("next");
    }
    // The action runs first, so that the variables and the current cut are already set when the
    // state machine reacts to the event.
    if (step->second.act) step->second.act(*command, *fsm);
    fsm->Send(step->second.event);
}

}  // namespace Ovra

DESCRIBE(Ovra::LumethScenarioLoader, HANDLERS(executeCommand, resume))
