// One costume in a popup: its name, its story and a large picture.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "net/wire/Common.h"

class Image;

namespace Ovra {

class CostumeDetailContent : public ViewPopupContentBase {
    COMPONENT(CostumeDetailContent, ViewPopupContentBase)
public:
    Ref<SceneObject> NameText, DescText;
    Ref<Image> CostumeImage;

    static Ref<CostumeDetailContent> Show(const Connection::CostumeStatus& iCostumeStatus, HiddenCallback iOnHiddenCallback = {},
                                          DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void Terminate() override;

private:
    Connection::CostumeStatus mCostumeStatus;
};

}  // namespace Ovra
