// One costume in a popup: its name, its story and a large picture, which is replaced by the idol wearing it.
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
