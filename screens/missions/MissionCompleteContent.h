// The popup for missions that the player has just completed, and their rewards.
//
//   co_await MissionCompleteContent::AllLoadRewardIcon(missions);
//   co_await AnswerTo(MissionCompleteContent::ShowPopup(missions));
#pragma once
#include <span>

#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Missions.h"

namespace Ovra {

struct MissionParameter;

class MissionCompleteContent : public ViewPopupContentBase {
    COMPONENT(MissionCompleteContent, ViewPopupContentBase)
public:
    Ref<SceneObject> goProgress, goReward;  // goProgress holds the missions' rows; goReward, below it, holds the rewards' rows
    Ref<SceneObject> progressElemnt, songProgressElemnt, rewardElemnt;
    Ref<SceneObject> scrollContent;
    Asset<Sprite> achivementIco;

    static Ref<CommonPopupWindow> ShowPopup(std::span<const Connection::MissionStatus> mission, HiddenCallback iOnHiddenCallback = {},
                                            DestroyCallback iOnDestroyCallback = {});
    static Routine AllLoadRewardIcon(std::vector<Connection::MissionStatus> missionArray);
    static Routine LoadRewardIcon(Connection::MissionStatus mission);

    void SetParameter(const std::vector<MissionParameter>& missionParam);

private:
    float AddProgress(const MissionParameter& mission, float offset);  // returns the row's height
    void AddReward(const MissionParameter& mission, float offset);
};

}  // namespace Ovra
