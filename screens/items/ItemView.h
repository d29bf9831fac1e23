// The menu of items: five kinds, each with a list of its own.
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra::Lumeth {

class ItemView : public ViewBase {
    COMPONENT(ItemView, ViewBase)
public:
    enum class Item { None = -1, ConsumeItem, AwakeItem, TrainingTicket, GachaTicket, LiveTicket, Num };

    Ref<SceneObject> irNaviT_;  // where the navigator stands

    void OnMenuBtn(int iMenuId);  // a value of Item

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;
};

}  // namespace Ovra::Lumeth
