// Today's jobs. Each costs stamina, plays a short story and gives rewards. JumpView can pass the tab, a JobSelectView::Type.
#pragma once
#include <array>

#include "assets/SpritePack.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "shell/views/ViewBase.h"
#include "wire/Cards.h"
#include "wire/Events.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

class OvraButton;

// Asks before a job begins; closes with Ok for yes.
class JobConfirmContent : public ViewPopupContentBase {
    COMPONENT(JobConfirmContent, ViewPopupContentBase)
public:
    Ref<Text> goTitle, goBeforeStamina, goAfterStamina;
    std::string titleText;
    int stamina = 0;  // what the job costs

    static Ref<JobConfirmContent> ShowPopup(std::string _title, int _stamina, HiddenCallback iOnHiddenCallback = {},
                                            DestroyCallback iOnDestroyCallback = {});
    void Initialize() override;
};

namespace Lumeth {

class JobSelectView : public ViewBase {
    COMPONENT(JobSelectView, ViewBase)
public:
    enum Type { Normal, Sp, Num };  // tabs
    struct JobUnitParameter {
        int id = 0, cost = 0, liveTickets = 0;
        Connection::IdolType isGroup = Connection::IdolType::None;
        std::string lastUpdate;  // the date from which the job is offered
        bool isNew = false;
    };

    Ref<SceneObject> irNaviT_;
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irTabs_;
    Ref<SceneObject> irNoJobText_, goTabNew;
    Ref<Text> goLiveTicket;
    Ref<OvraButton> irEventBtn_;

    void OnClickTab(int iTab, int iPrevTab);
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;

private:
    Type& Tab() { return Remembered<Type>(); }
    void ReadJobs();
    Routine ShowEvent();
    void ShowJobs();
    void ShowLiveTickets() const;
    void MarkNewJobs();

    Routine Start(JobUnitParameter job);
    Routine StartJob(int job);

    std::array<std::vector<JobUnitParameter>, Num> jobTypeParameters_;  // indexed by tab
    Asset<SpritePack> typeSpritePack_;
    Connection::EventScheduleType eventScheduleType_ = Connection::EventScheduleType::None;
    Asset<Sprite> eventBonusSprite_;
};

}  // namespace Lumeth
}  // namespace Ovra
