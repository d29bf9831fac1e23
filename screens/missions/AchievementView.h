// All achievements that a producer can earn, and the one that the player's profile shows.
#pragma once
#include <array>

#include "frame/popups/ViewPopupContentBase.h"
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
class VyxoScroll;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

class Achievement;

namespace Lumeth {

class AchievementView : public ViewBase {
    COMPONENT(AchievementView, ViewBase)
public:
    enum class Type { Get, All, Unknown, Num, Begin = Get };  // tabs: earned, all, not earned yet

    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> goNowAchivementText, goSelectAchivementText, goSelectUnknownImage, goAchivementNum, goNothing, goWorn;
    Ref<Achievement> goNowAchivement, goSelectAchivement;
    Ref<Vyxo::CustomGUI::VyxoButton> goChangeButton;

    void OnClickTab(int iTab, int iPrevTab);
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);
    void OnClickGet();     // shows the details of the selected achievement
    void OnClickChange();  // puts the selected achievement on the player's profile
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;

private:
    struct AchievementParameter {
        int id = 0;
        bool unLock = false;
    };
    const std::vector<AchievementParameter>& Shown() const { return achievementParameters_[size_t(currentType_)]; }
    const AchievementParameter* Selected() const;
    void OnClickSelect(int index);
    void SetSelectAchievement() const;
    void SetNowAchievement() const;
    Routine AchievementChange(int id);

    std::array<std::vector<AchievementParameter>, size_t(Type::Num)> achievementParameters_;
    Type currentType_ = Type::Get;
    int selectIndex_ = 0, setAchievementId_ = 0;
};

}  // namespace Lumeth
}  // namespace Ovra
