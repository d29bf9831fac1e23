// A board that tells which idol does what.
#pragma once
#include "frame/popups/PopupBase.h"

namespace Ovra {

class ScheduleBoardPopup : public PopupBase {
    COMPONENT(ScheduleBoardPopup, PopupBase)
public:
    std::vector<Ref<SceneObject>> goRecords_;  // its lines

    static Ref<PopupBase> ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback = {});
    void OnCloseBtn() { Hidden(); }

    void Initialize() override;
    void OnActiveStep() override;

private:
    int scheduleNum_ = 0;
};

}  // namespace Ovra
