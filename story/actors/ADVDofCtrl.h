// How deep the story's camera sees sharply.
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
    void SetDepths(std::span<const float> depths);  // the first ones; nothing happens without a camera that can do it
    void SetSoft(bool isSoft);

private:
    bool FindDof();
    Ref<Live::DofLx> dofLx_;
};

}  // namespace Ovra
