// The large costume icon, used for units and gashas.
#pragma once
#include "screens/cards/CostumeIconBase.h"

namespace Ovra {

class CostumeIconL : public CostumeIconBase {
    COMPONENT(CostumeIconL, CostumeIconBase)
public:
    using DisplayOption = DisplayOptionBase;
    std::optional<DisplayOption> Option;  // set by Initialize

    void Initialize();
    void SetCostumeParam(const CostumeParam& iCostumeParam);

    void OnStart() override { Initialize(); }
};

}  // namespace Ovra
