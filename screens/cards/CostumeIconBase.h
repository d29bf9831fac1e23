// Base of the medium and the large costume icon. A long press opens the costume's details.
#pragma once
#include <optional>

#include "screens/cards/CostumeParam.h"
#include "ui/core/NestBlueprint.h"

class Image;

namespace Ovra {

struct CostumeIconOption {
    bool DisplayTargetName = true;  // shows the idol's name, but only on costumes whose costume_name is "ex"
};

class CostumeIconBase : public NestBlueprintSceneBehaviour {
    COMPONENT(CostumeIconBase, NestBlueprintSceneBehaviour)
public:
    using DisplayOptionBase = CostumeIconOption;

    Ref<Image> IconImage;
    Ref<SceneObject> NamePlateObject, NameText;
    bool ValidLongPress = true;

    void OnLongPress();

protected:
    CostumeIconBase() = default;
    virtual void _Refresh(const CostumeParam& iCostumeParam, const DisplayOptionBase& iOption);

private:
    std::optional<CostumeParam> costumeParam_;
};

}  // namespace Ovra
