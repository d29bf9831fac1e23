// The medium costume icon, used for lists and rewards.
#pragma once
#include "screens/cards/CostumeIconBase.h"

class Sprite;

namespace Ovra {

struct CostumeIconMOption : CostumeIconOption {
    bool SelectSlot = false, NewIcon = false;
};

class CostumeIconM : public CostumeIconBase {
    COMPONENT(CostumeIconM, CostumeIconBase)
public:
    using DisplayOption = CostumeIconMOption;

    Asset<Sprite> UnknownCostumeSprite;  // shown if the icon has no costume
    Ref<SceneObject> SelectSlot, NewIcon;
    std::optional<DisplayOption> Option;  // set by Initialize

    void Initialize();
    void SetCostumeParam(const CostumeParam& iCostumeParam);

    void OnStart() override { Initialize(); }
};

}  // namespace Ovra
