// One item in a popup: its picture, name and description.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Ovra {

class ItemDetailContent : public ViewPopupContentBase {
    COMPONENT(ItemDetailContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "Navi/Item/ItemDetailContent";

    Ref<SceneObject> ItemImage;
    Ref<Text> ItemText;
    int ItemId = 0;

    static Ref<ItemDetailContent> ShowPopup(int iItemId);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;
};

}  // namespace Ovra
