// Shows dialogs by priority, hides and destroys them. Screens hand over an object and keep its id.
#pragma once
#include <optional>

#include "engine/core/Event.h"
#include "ui/controls/VyxoDialogBase.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Vyxo::Dialog {

class VyxoDialogSystem : public SceneBehaviourSingleton<VyxoDialogSystem> {
    COMPONENT(VyxoDialogSystem, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 1000;  // it steps after the other parts of the interface

    Ref<SceneObject> DialogParentObject;
    Event<uint32_t> ShowEvent;
    Event<uint32_t> HiddenEvent;  // when the dialog has been removed

    // Takes over an object with a VyxoDialogBase, and shows it once no active dialog of higher priority is in front. Returns null if
    // the object has no VyxoDialogBase.
    VyxoDialogBase* ShowDialog(SceneObject* dialogObject, uint32_t priority);

    bool IsShowDialog(uint32_t id) const;  // true from ShowDialog until the dialog is removed
    Routine WaitHiddenDialog(uint32_t id);
    Ref<VyxoDialogBase> GetDialog(uint32_t id) const;
    Ref<VyxoDialogBase> GetForegroundDialog(std::optional<DialogStatus> status = {}) const;
    std::vector<Ref<VyxoDialogBase>> GetShowDialogList(std::optional<DialogStatus> status = {}) const;
    int GetDialogVal() const { return int(dialogList_.size()); }

    // Closes the dialog. One that is still waiting or opening first opens completely.
    void HiddenDialog(uint32_t id);
    void HiddenDialog(const VyxoDialogBase* dialog) { HiddenDialog(dialog->DialogID); }
    void HiddenAllDialog();

    void OnLateStep() override;

private:
    struct DialogInfo {
        Ref<VyxoDialogBase> Dialog;
        uint32_t DialogID;
        uint32_t Priority;
        bool HiddenFlg = false;
        uint32_t QuestionsEnd = 0;  // the next free id when this dialog was hidden
    };
    // A closed dialog that may still wait for the answers of dialogs that were opened after it. Until those are closed,
    // its object stays, invisible and without touches, so that no answer reaches a destroyed object.
    struct Asker {
        Ref<SceneObject> Dialog;
        uint32_t DialogID, QuestionsEnd;
    };
    const DialogInfo* Foreground(std::optional<DialogStatus> status) const;
    void AppearDialogs();
    void DisappearDialogs();
    void DestroyDialogs();
    void DestroyAskers();
    bool IsAsking(uint32_t id, uint32_t questionsEnd) const;
    void Hide(DialogInfo& info);
    Routine AppearDialog(Ref<VyxoDialogBase> dialog);
    Routine DisappearDialog(Ref<VyxoDialogBase> dialog);

    uint32_t nextDialogID_ = 0;
    std::vector<DialogInfo> dialogList_;
    std::vector<Asker> askers_;
};

}  // namespace Vyxo::Dialog
