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
    static constexpr int LateStepOrder = 1000;  // after all other objects

    Ref<SceneObject> DialogParentObject;
    Event<uint32_t> ShowEvent;
    Event<uint32_t> HiddenEvent;  // once the dialog is gone

    // Takes over an object that has a VyxoDialogBase; it appears when no more urgent one is in front. None, and the
    // object stays as it is, when it has none.
    VyxoDialogBase* ShowDialog(SceneObject* dialogObject, uint32_t priority);

    bool IsShowDialog(uint32_t id) const;  // from ShowDialog until it is gone
    Routine WaitHiddenDialog(uint32_t id);
    Ref<VyxoDialogBase> GetDialog(uint32_t id) const;
    Ref<VyxoDialogBase> GetForegroundDialog(std::optional<DialogStatus> status = {}) const;
    std::vector<Ref<VyxoDialogBase>> GetShowDialogList(std::optional<DialogStatus> status = {}) const;
    int GetDialogVal() const { return int(dialogList_.size()); }

    // It disappears as soon as it is active.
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
        uint32_t QuestionsEnd = 0;  // dialogs with ids between its own and this one were open when it was hidden
    };
    // A dialog may have opened those above it and waits for their answers. When it closes first, its object stays
    // until they have gone, unseen and untouchable, so that an answer never reaches what has ended.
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
