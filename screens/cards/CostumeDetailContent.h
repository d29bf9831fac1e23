// The popup for one costume: name, description and a large picture, which the idol's 3D figure replaces once it is loaded.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

class Image;
class Picture;

namespace Ovra {

class UICharacter;

class CostumeDetailContent : public ViewPopupContentBase {
    COMPONENT(CostumeDetailContent, ViewPopupContentBase)
public:
    Ref<SceneObject> NameText, DescText;
    Ref<Image> CostumeImage;
    Ref<Picture> IdolPicture;

    static Ref<CostumeDetailContent> Show(const Connection::CostumeStatus& iCostumeStatus, HiddenCallback iOnHiddenCallback = {},
                                          DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void Terminate() override;

private:
    Routine Wear();

    Ref<UICharacter> idol_;
    Connection::CostumeStatus costumeStatus_;
};

}  // namespace Ovra
