// An open mission, with a button that leads to where it can be done.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/missions/MissionParameter.h"

class Image;

namespace Ovra {

class MissionDetailContent : public ViewPopupContentBase {
    COMPONENT(MissionDetailContent, ViewPopupContentBase)
public:
    Ref<SceneObject> missionTitle, songTitle, progressBarBack, progressBar, progressText, rewardText;
    Ref<Image> songIcon, rewardIcon;
    Asset<Sprite> achivementIco;

    void SetParameter(const MissionParameter& setParam);
    void OnClickButton(int iButtonID) override;

private:
    void JumpChallenge() const;

    std::vector<std::string> jumpTypeSplit_;  // a view's name and its arguments
    std::string option_;
};

}  // namespace Ovra
