// The commands of a story, one for each row, with parsed arguments. DESCRIBE in Command.cpp lists the arguments in their order; a
// vector or rotation takes three of them. Labels and rows without arguments have the class Command itself.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "session/CommuTypes.h"

namespace Ovra {

struct Sequences;

struct Command {
    VARIANT_RECORD(Command, void)
    virtual ~Command() = default;
    int seq_id = 0;
    std::string command;

    bool IsLabel() const { return command.starts_with('*'); }
    using Labels = std::vector<std::string>;
    virtual Labels JumpLabels() const { return {}; }  // the labels to which it can jump; some commands also check their options here
    // Null for an unknown command. Invalid arguments raise an error.
    static std::shared_ptr<Command> FromRow(const Sequences& row);
};

struct TextCommand : Command {
    VARIANT_RECORD(TextCommand, Command)
    std::string name, comment, voice_key;
    float from = 0, to = 0;  // seconds
};
struct PutsCommand : Command {  // a line that appears at once
    VARIANT_RECORD(PutsCommand, Command)
    std::string speaker, message;
};
struct MessageWindowCommand : Command {
    VARIANT_RECORD(MessageWindowCommand, Command)
    bool isOn = false;
};
struct PlayCutCommand : Command {
    VARIANT_RECORD(PlayCutCommand, Command)
    std::string cutId;
};
struct ShowTitleCommand : Command {
    VARIANT_RECORD(ShowTitleCommand, Command)
    std::string title;
};
struct ResultTypeCommand : Command {
    VARIANT_RECORD(ResultTypeCommand, Command)
    std::string ResultType;
};

// ---- jumps ----

struct JumpCommand : Command {
    VARIANT_RECORD(JumpCommand, Command)
    std::string jumpLabel;
    Labels JumpLabels() const override { return {jumpLabel}; }
};
struct GotoCommand : Command {  // jumps to one of two labels at random
    VARIANT_RECORD(GotoCommand, Command)
    std::string csvString;
    Labels JumpLabels() const override;
};
struct QteCommand : Command {
    VARIANT_RECORD(QteCommand, Command)
    std::string action1, action2, action3, action4;
    int success_seq_id = 0, fail_seq_id = 0;
};

// ---- scene objects ----

struct CreateCharacterCommand : Command {
    VARIANT_RECORD(CreateCharacterCommand, Command)
    std::string cid, sceneObjectName, layername;
    Vector3 position;
    float angleY = 0;
};
struct SetTransformCommand : Command {
    VARIANT_RECORD(SetTransformCommand, Command)
    std::string parentSceneObjectName, sceneObjectName;
    Vector3 position;
    Quaternion rotation;
};
struct SetPositionCommand : Command {
    VARIANT_RECORD(SetPositionCommand, Command)
    std::string sceneObjectName;
    Vector3 position;
};
struct SetRotationCommand : Command {
    VARIANT_RECORD(SetRotationCommand, Command)
    std::string sceneObjectName;
    Vector3 rotation;  // degrees
};
struct SetActiveChildCommand : Command {
    VARIANT_RECORD(SetActiveChildCommand, Command)
    std::string parentSceneObjectName, sceneObjectName;
    bool active = false;
};
struct TriggerAnimrigCommand : Command {
    VARIANT_RECORD(TriggerAnimrigCommand, Command)
    std::string sceneObjectName, triggerAnimrigName;
};

// ---- fades and sounds ----

struct CameraFadeInCommand : Command {
    VARIANT_RECORD(CameraFadeInCommand, Command)
    float fadeinTime = 0;
};
struct CameraFadeOutCommand : Command {
    VARIANT_RECORD(CameraFadeOutCommand, Command)
    float fadeoutTime = 0;
};
struct FadeCommand : Command {
    VARIANT_RECORD(FadeCommand, Command)
    float fade_time = 0;
    bool isAll = false;  // also covers the message window
    bool isFadeout = false;
};
struct OperateSonexCommand : Command {
    VARIANT_RECORD(OperateSonexCommand, Command)
    std::string cueSheetName, cueName;
};
struct PlayBGMCommand : Command {
    VARIANT_RECORD(PlayBGMCommand, Command)
    std::string key;
};

// ---- choices ----

struct SelectCtrlOption {
    bool bRandom = false, bShowAnswerRate = false, bShowTime = false;
};
struct SelectButtonOption {
    std::string JumpLabel;
    CommuSelectUtility::SelectedEffect SelectedEffect = CommuSelectUtility::SelectedEffect::CORRECT;
    int Value = 0;  // points
    std::string textkey;
};

namespace CommuSelectUtility {
SelectCtrlOption ParseSelectCtrlOption(const std::string& text);       // "101": a flag for each field
SelectButtonOption ParseSelectButton1Option(const std::string& text);  // "0" or "1": one of two effects; other numbers: none
SelectButtonOption ParseSelectButtonOption(const std::string& text, const std::string& jumpLabel, const std::string& textKey);  // "effect,points"
}  // namespace CommuSelectUtility

struct Select1Command : Command {
    VARIANT_RECORD(Select1Command, Command)
    std::string text1, jumpLabel1, str_option, str_button1_option;
    float timeout = 0;

    Labels JumpLabels() const override;
    void Parse() const { CommuSelectUtility::ParseSelectCtrlOption(str_option); }  // raises an error for a wrong option
    SelectButtonOption GetButton1Option() const { return CommuSelectUtility::ParseSelectButton1Option(str_button1_option); }
};
struct Select2Command : Command {
    VARIANT_RECORD(Select2Command, Command)
    std::string text1, text2, jumpLabel1, jumpLabel2, str_option, str_button1_option, str_button2_option;
    float timeout = 0;
    Labels JumpLabels() const override { return {jumpLabel1, jumpLabel2}; }
};
struct Select3Command : Command {
    VARIANT_RECORD(Select3Command, Command)
    std::string text1, text2, text3, jumpLabel1, jumpLabel2, jumpLabel3;
    std::string str_option, str_button1_option, str_button2_option, str_button3_option;
    float timeout = 0;

    Labels JumpLabels() const override;
    SelectCtrlOption GetCtrlOption() const { return CommuSelectUtility::ParseSelectCtrlOption(str_option); }
    SelectButtonOption GetButton1Option() const { return CommuSelectUtility::ParseSelectButtonOption(str_button1_option, jumpLabel1, text1); }
    SelectButtonOption GetButton2Option() const { return CommuSelectUtility::ParseSelectButtonOption(str_button2_option, jumpLabel2, text2); }
    SelectButtonOption GetButton3Option() const { return CommuSelectUtility::ParseSelectButtonOption(str_button3_option, jumpLabel3, text3); }
    SelectButtonOption GetTimeoutOption() const;  // the answer when time runs out: the one with the fewest points
};
struct TutorialAttrSelectCommand : Command {
    VARIANT_RECORD(TutorialAttrSelectCommand, Command)
    std::string text1, text2, text3, jumpLabel1, jumpLabel2, jumpLabel3;
    Labels JumpLabels() const override { return {jumpLabel1, jumpLabel2, jumpLabel3}; }
};
struct TutorialPopupCommand : Command {
    VARIANT_RECORD(TutorialPopupCommand, Command)
    std::string ExecType;
};

}  // namespace Ovra
