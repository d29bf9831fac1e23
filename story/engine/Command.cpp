/*
 * Turns a row of a scenario into a typed command. FromRow chooses the class by the command's name,
 * creates the object and has Take copy the row's arguments into the described fields one after
 * another, so the order in the DESCRIBE lists below is part of the scenario format. The options of
 * choices stay plain text at that stage: the functions of CommuSelectUtility parse them anew on
 * each request, and a malformed option raises its error only then.
 */
#include "story/engine/Command.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "engine/core/Maths.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "story/engine/ScenarioData.h"

namespace Ovra {
namespace {

// Holds the Info functions rather than their results, so that building this table calls none of
// them. Names that share a class, such as play_se_sonex and play_bgm_sonex, can still be told
// apart by Command::command. Names mapped to Command::Info are known, but their arguments are
// ignored.
const std::unordered_map<std::string_view, const ClassInfo& (*)()> kinds = {
    {"text", TextCommand::Info},
    {"puts", PutsCommand::Info},
    {"message_window", MessageWindowCommand::Info},
    {"play_cut", PlayCutCommand::Info},
    {"show_title", ShowTitleCommand::Info},
    {"result_type", ResultTypeCommand::Info},
    {"jump", JumpCommand::Info},
    {"goto", GotoCommand::Info},
    {"qte", QteCommand::Info},
    {"create_character", CreateCharacterCommand::Info},
    {"camera_transform", SetTransformCommand::Info},
    {"set_transform", SetTransformCommand::Info},
    {"set_position", SetPositionCommand::Info},
    {"set_rotation", SetRotationCommand::Info},
    {"set_active_child", SetActiveChildCommand::Info},
    {"trigger_animrig", TriggerAnimrigCommand::Info},
    {"camera_fade_in", CameraFadeInCommand::Info},
    {"camera_fade_out", CameraFadeOutCommand::Info},
    {"fade_screen", FadeCommand::Info},
    {"play_se_sonex", OperateSonexCommand::Info},
    {"play_bgm_sonex", OperateSonexCommand::Info},
    {"play_ambient_sonex", OperateSonexCommand::Info},
    {"play_bgm", PlayBGMCommand::Info},
    {"select1", Select1Command::Info},
    {"select2", Select2Command::Info},
    {"select3", Select3Command::Info},
    {"tselect3", TutorialAttrSelectCommand::Info},
    {"tpopup", TutorialPopupCommand::Info},
    {"stop_se_sonex", Command::Info},
    {"stop_bgm_sonex", Command::Info},
    {"stop_ambient_sonex", Command::Info},
    {"stop_bgm", Command::Info},
    {"wait_qte", Command::Info},
    {"wait_next", Command::Info},
    {"wait_title_showoff", Command::Info},
    {"newline", Command::Info},
    {"end_lumeth", Command::Info},
    {"end", Command::Info},
};

// Fills one field and moves `argument` past what it used. For create_character, cid,
// sceneObjectName and layername take arguments 1 to 3, position takes 4 to 6, and angleY takes 7.
void Take(const Field& field, void* record, const Sequences& row, int& argument) {
    void* to = field.In(record);
    const int at = argument;
    argument += field.type->kind == Kind::Vector3 || field.type->kind == Kind::Quaternion ? 3 : 1;
    switch (field.type->kind) {
        case Kind::Text: *static_cast<std::string*>(to) = row.Text(at); break;
        case Kind::Int: *static_cast<int*>(to) = row.Int(at); break;
        case Kind::Float: *static_cast<float*>(to) = row.Float(at); break;
        case Kind::Flag: *static_cast<bool*>(to) = row.Flag(at); break;
        case Kind::Vector3: *static_cast<Vector3*>(to) = row.Vector(at); break;
        case Kind::Quaternion: *static_cast<Quaternion*>(to) = Maths::Euler(row.Vector(at)); break;
        // Reached through a field type in a DESCRIBE list that has no case here, not through the
        // contents of a row.
        default: throw std::logic_error(std::string("no argument can be ") + field.name);
    }
}

}  // namespace

std::shared_ptr<Command> Command::FromRow(const Sequences& row) {
    const ClassInfo* info = &Command::Info();
    // Labels have free names, so they skip the table and can't be rejected as unknown.
    if (!row.command.starts_with('*')) {
        const auto kind = kinds.find(row.command);
        if (kind == kinds.end()) return nullptr;
        info = &kind->second();
    }
    // The cast is unchecked; it holds because each class in `kinds` is Command or derives from it.
    const auto command = std::static_pointer_cast<Command>(info->CreateShared());
    command->seq_id = row.seq_id;
    command->command = row.command;
    int argument = 1;
    // Command describes seq_id and command as its own fields. Without this check, Take would
    // overwrite the values just set with the row's arguments.
    if (info != &Command::Info())
        for (const Field& field : info->fields) Take(field, command.get(), row, argument);
    return command;
}

namespace CommuSelectUtility {

// Only the length is checked: a character other than '1' counts as false, so "1x0" sets bRandom
// alone.
SelectCtrlOption ParseSelectCtrlOption(const std::string& text) {
    if (text.size() != 3) throw std::invalid_argument("select1 illegal option. arg3 opt:" + text);
    return {text[0] == '1', text[1] == '1', text[2] == '1'};
}

// Reads one number of a comma-separated option, counting from 0: in "1,30" part 1 is 30. A missing
// part and one that is no number raise the same error.
static int Part(const std::string& text, size_t part) {
    const auto parts = Strings::Split(text, ",");
    const auto number = part < parts.size() ? Numbers::ParseInt(parts[part]) : std::nullopt;
    if (!number) throw std::invalid_argument("the option of a button \"" + text + "\" lacks a number");
    return *number;
}

SelectButtonOption ParseSelectButton1Option(const std::string& text) {
    const int effect = Part(text, 0);
    return {.SelectedEffect = effect == 1 ? SelectedEffect::SELECT1_APPROVE : effect == 0 ? SelectedEffect::SELECT1_DECIDE : SelectedEffect::NOTHING};
}

// "1,30" gives CORRECT with 30 points. An unlisted effect such as 7 becomes NOTHING, but the
// points must still be there, or Part throws.
SelectButtonOption ParseSelectButtonOption(const std::string& text, const std::string& jumpLabel, const std::string& textKey) {
    using enum SelectedEffect;
    const int effect = Part(text, 0);
    return {jumpLabel, effect == 1 ? CORRECT : effect == 0 ? INCORRECT : effect == 2 ? NOTDEFINED : NOTHING, Part(text, 1), textKey};
}

}  // namespace CommuSelectUtility

// Labels after the second are dropped: "a,b,c" yields a and b. A single label is returned alone.
Command::Labels GotoCommand::JumpLabels() const {
    Labels labels = Strings::Split(csvString, ",");
    if (labels.size() > 2) labels.resize(2);
    return labels;
}

// The two calls discard their results; they are here for the errors that they raise on malformed
// options.
Command::Labels Select1Command::JumpLabels() const {
    Parse();
    GetButton1Option();
    return {jumpLabel1};
}
// GetTimeoutOption parses all three buttons, so together with GetCtrlOption this checks each
// option of the command.
Command::Labels Select3Command::JumpLabels() const {
    GetCtrlOption();
    GetTimeoutOption();
    return {jumpLabel1, jumpLabel2, jumpLabel3};
}

// On a tie the first button wins, since ranges::min returns the leftmost smallest element: points
// of 10, 0 and 0 choose button 2.
SelectButtonOption Select3Command::GetTimeoutOption() const {
    return std::ranges::min({GetButton1Option(), GetButton2Option(), GetButton3Option()}, {}, &SelectButtonOption::Value);
}

}  // namespace Ovra

// In the lists of the derived commands, inserting or moving a field shifts the arguments of the
// fields after it: fade_screen reads fade_time from argument 1, isAll from 2 and isFadeout from 3.
DESCRIBE(Ovra::Command, FIELDS(seq_id, command))
DESCRIBE(Ovra::TextCommand, FIELDS(name, comment, voice_key, from, to))
DESCRIBE(Ovra::PutsCommand, FIELDS(speaker, message))
DESCRIBE(Ovra::MessageWindowCommand, FIELDS(isOn))
DESCRIBE(Ovra::PlayCutCommand, FIELDS(cutId))
DESCRIBE(Ovra::ShowTitleCommand, FIELDS(title))
DESCRIBE(Ovra::ResultTypeCommand, FIELDS(ResultType))
DESCRIBE(Ovra::JumpCommand, FIELDS(jumpLabel))
DESCRIBE(Ovra::GotoCommand, FIELDS(csvString))
DESCRIBE(Ovra::QteCommand, FIELDS(action1, action2, action3, action4, success_seq_id, fail_seq_id))
DESCRIBE(Ovra::CreateCharacterCommand, FIELDS(cid, sceneObjectName, layername, position, angleY))
DESCRIBE(Ovra::SetTransformCommand, FIELDS(parentSceneObjectName, sceneObjectName, position, rotation))
DESCRIBE(Ovra::SetPositionCommand, FIELDS(sceneObjectName, position))
DESCRIBE(Ovra::SetRotationCommand, FIELDS(sceneObjectName, rotation))
DESCRIBE(Ovra::SetActiveChildCommand, FIELDS(parentSceneObjectName, sceneObjectName, active))
DESCRIBE(Ovra::TriggerAnimrigCommand, FIELDS(sceneObjectName, triggerAnimrigName))
DESCRIBE(Ovra::CameraFadeInCommand, FIELDS(fadeinTime))
DESCRIBE(Ovra::CameraFadeOutCommand, FIELDS(fadeoutTime))
DESCRIBE(Ovra::FadeCommand, FIELDS(fade_time, isAll, isFadeout))
DESCRIBE(Ovra::OperateSonexCommand, FIELDS(cueSheetName, cueName))
DESCRIBE(Ovra::PlayBGMCommand, FIELDS(key))
DESCRIBE(Ovra::Select1Command, FIELDS(text1, jumpLabel1, str_option, str_button1_option, timeout))
DESCRIBE(Ovra::Select2Command,
         FIELDS(text1, text2, jumpLabel1, jumpLabel2, str_option, str_button1_option, str_button2_option, timeout))
DESCRIBE(Ovra::Select3Command, FIELDS(text1, text2, text3, jumpLabel1, jumpLabel2, jumpLabel3, str_option, str_button1_option,
                                      str_button2_option, str_button3_option, timeout))
DESCRIBE(Ovra::TutorialAttrSelectCommand, FIELDS(text1, text2, text3, jumpLabel1, jumpLabel2, jumpLabel3))
DESCRIBE(Ovra::TutorialPopupCommand, FIELDS(ExecType))
