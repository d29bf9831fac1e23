// The rewards of an event whose days have themes. The template has all rows; this class only loads the items' pictures.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Image;

namespace Ovra {

class EventARewardContent : public ViewPopupContentBase {
    COMPONENT(EventARewardContent, ViewPopupContentBase)
public:
    static constexpr const char* BlueprintPath = "Event/EventARewardContent";

    struct ItemIcon {
        RECORD(ItemIcon)
        Ref<Image> image;
        int mst_item_id = 0;
    };
    std::vector<ItemIcon> icons;

    static void ShowPopup();

    void Initialize() override;
};

}  // namespace Ovra
