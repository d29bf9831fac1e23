// The mission board: daily, weekly, permanent and limited missions, and their rewards.
#pragma once
#include "assets/SpritePack.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/missions/MissionParameter.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class MissionContent : public ViewPopupContentBase {
    COMPONENT(MissionContent, ViewPopupContentBase)
public:
    using MissionParameter = Ovra::MissionParameter;
    static constexpr std::string_view blueprintPath = "Home/Mission/MissionContent";

    Ref<SceneObject> goLimitPanel_;  // shows the time until the daily or weekly missions are reset
    Ref<SceneObject> goComplete_;    // shows how many of the tab's missions are complete
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irDefaultElement, irLimitedTimeElement;
    Ref<SceneObject> irNoMission;
    std::vector<Ref<SceneObject>> irNewIcons;  // indexed by MissionTab

    static RoutineOf<std::shared_ptr<Connection::GetMissionListReply>> Fetch();  // null after a failure
    // Opens the tab, or without one the tab that the template names.
    static Ref<MissionContent> ShowPopUp(Connection::GetMissionListReply setReply, HiddenCallback iOnHiddenCallback = {},
                                         DestroyCallback iOnDestroyCallback = {}, std::optional<MissionTab> tab = {});
    static bool IsNew();  // whether the cached list has missions that the player hasn't seen yet

    void Initialize() override;
    void Run() override;
    void OnChangeContentTab(int aTab) override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    void _CheckNew();
    void ShowTimer();
    std::string TimeLeft(const MissionParameter& mission) const;
    void ShowDetail(const MissionParameter& missionParam);
    const MissionGroupParameter& Shown() const { return missionGroupParameters_[size_t(currentTab_)]; }

    std::vector<Connection::MissionScheduleStatus> missionSchedule_;
    std::array<MissionGroupParameter, size_t(MissionTab::Num)> missionGroupParameters_;
    MissionTab currentTab_ = MissionTab::Daily;
    bool isInited_ = false;
    Asset<SpritePack> idolTypeSpritePack_;
};

}  // namespace Ovra
