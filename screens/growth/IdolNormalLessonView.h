// Uses lesson tickets on a card: it gains experience, and its skill may improve.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/growth/IdolLessonViewBase.h"
#include "screens/growth/NormalLessonPlan.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

struct LessonDisplayItem {
    Asset<Sprite> IconImage;
    std::string Name;
    int UseVal = 0;
};

// Asks before the tickets are used, and lists them.
class NLConfirmContent : public ViewPopupContentBase {
    COMPONENT(NLConfirmContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> Scroll;
    int MaxRarity = 0, BeforeMoney = 0, AfterMoney = 0, LostExp = 0;
    std::vector<LessonDisplayItem> DisplayItemInfoList;

    void Initialize() override;
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
};

// Asks by which rule tickets should be chosen automatically.
class NLRecommendItemContent : public ViewPopupContentBase {
    COMPONENT(NLRecommendItemContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> TypeToggleGroup;  // 0: tickets with the least experience first; 1: with the most
    Ref<Vyxo::CustomGUI::VyxoToggle> IgnoreSkillUpToggle;

    void Initialize() override;
};

namespace Lumeth {

class IdolNormalLessonView : public IdolLessonViewBase {
    COMPONENT(IdolNormalLessonView, IdolLessonViewBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> Scroll;
    std::vector<Ref<Text>> FromTextList;  // level, skill level, money
    std::vector<Ref<Text>> ToTextList;    // experience gained, level, experience to the next level, chance of a higher skill level, money
    Ref<SceneObject> NextLvBarObject;

    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void OnClickRecommend();

protected:
    Ovra::ViewType CardSelect() const override { return Ovra::ViewType::IdolNormalLessonCardSelect; }
    void _InitializeLesson() override;
    void _RefreshParam() override;
    bool _IsEnableLesson() const override { return useAfterMoney_ >= 0; }
    Routine _StartLesson(std::vector<ItemInfo> iUseItemList) override;

private:
    NormalLessonPlan Plan();

    std::shared_ptr<Connection::GetSettingReply> settings_;
    int useAfterMoney_ = 0;
    int recommendSelectIndex_ = 0;
    bool recommendIgnoreFlg_ = true;
};

}  // namespace Lumeth
}  // namespace Ovra
