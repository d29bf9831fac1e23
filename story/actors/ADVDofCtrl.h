// The depth of field of the story's camera.
#pragma once
#include <span>

#include "story/engine/ADVSingletonSceneBehaviour.h"

namespace Ovra {

namespace Live {
class DofLx;
}

class ADVDofCtrl : public ADVSingletonSceneBehaviour<ADVDofCtrl> {
    COMPONENT(ADVDofCtrl, SceneBehaviour)
public:
    bool IsEnable() const;  // false before the first call of EnableDof or DisableDof
    void EnableDof();
    void DisableDof();
    void SetDepths(std::span<const float> depths);  // sets as many depths as are given; the others stay
    void SetSoft(bool isSoft);

private:
    bool FindDof();
    Ref<Live::DofLx> dofLx_;
};

}  // namespace Ovra
