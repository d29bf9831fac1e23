// A master lesson raises a card's master rank, and with it vocal, dance and visual.
#pragma once
#include "screens/growth/IdolLessonViewBase.h"
#include "screens/growth/IdolNormalLessonView.h"

namespace Ovra {

class MLConfirmContent : public ViewPopupContentBase {
    COMPONENT(MLConfirmContent, ViewPopupContentBase)
public:
    int MaxRarity = 0;
    std::vector<LessonDisplayItem> DisplayItemInfoList;

    void Initialize() override;
};

namespace Lumeth {

class BrevantLessonView : public IdolLessonViewBase {
    COMPONENT(BrevantLessonView, IdolLessonViewBase)
public:
    std::vector<Ref<SceneObject>> ParamObjectList;  // vocal, dance, visual, life; each has the children "Before" and "After"
    std::vector<Ref<LessonItemItem>> mLessonItemList;

protected:
    Ovra::ViewType CardSelect() const override { return Ovra::ViewType::BrevantLessonCardSelect; }
    void _InitializeLesson() override;
    void _RefreshParam() override;
    Routine _StartLesson(std::vector<ItemInfo> iUseItemList) override;
};

}  // namespace Lumeth
}  // namespace Ovra
