// Base of everything that the dialog system shows.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Vyxo::Dialog {

enum class DialogStatus { Init, Appear, Active, Dissapear, Term };
ENUM_NAMES(DialogStatus)

class VyxoDialogBase : public SceneBehaviour {
    COMPONENT(VyxoDialogBase, SceneBehaviour)
public:
    DialogStatus Status = DialogStatus::Init;
    uint32_t DialogID = 0;

    // Dialogs override these functions, which run in this order. A dialog is transparent at first: Appear must show it.
    virtual void Initialize() {}
    virtual Routine Appear();
    virtual Routine BeSeen();       // runs after Appear: the dialog is visible, but takes no touches yet
    virtual void OnActiveStep() {}  // every frame while it is active
    virtual Routine Disappear();
    virtual void Terminate() {}

    void OnStep() override {
        if (Status == DialogStatus::Active) OnActiveStep();
    }
};

}  // namespace Vyxo::Dialog
