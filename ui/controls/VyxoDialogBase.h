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

    // What a dialog fills in, called by the system in this order. It starts out fully transparent: Appear shows it.
    virtual void Initialize() {}
    virtual Routine Appear();
    virtual Routine BeSeen();       // it stands there, and takes no touches yet
    virtual void OnActiveStep() {}  // every frame while it is active
    virtual Routine Disappear();
    virtual void Terminate() {}

    void OnStep() override {
        if (Status == DialogStatus::Active) OnActiveStep();
    }
};

}  // namespace Vyxo::Dialog
