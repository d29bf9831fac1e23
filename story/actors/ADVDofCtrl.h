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
    bool IsEnable() const;  // false before the first of these two:
    void EnableDof();
    void DisableDof();
    void SetDepths(std::span<const float> depths);  // sets the first so many; ignored if the camera has no depth of field
    void SetSoft(bool isSoft);

private:
    bool FindDof();
    Ref<Live::DofLx> dofLx_;
};

}  // namespace Ovra
