// The popup for an incomplete mission. Its button opens the screen where the mission can be done.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/missions/MissionParameter.h"

class Image;

namespace Ovra {

class MissionDetailContent : public ViewPopupContentBase {
    COMPONENT(MissionDetailContent, ViewPopupContentBase)
public:
    Ref<SceneObject> missionTitle, songTitle, progressBar, progressText, rewardText;
    Ref<Image> songIcon, rewardIcon;
    Asset<Sprite> achivementIco;

    void SetParameter(const MissionParameter& setParam);
    void OnClickButton(PopupAnswer answer) override;

private:
    void JumpChallenge() const;

    std::vector<std::string> jumpTypeSplit_;  // the name of the ViewType, then its arguments
    std::string option_;
};

}  // namespace Ovra
