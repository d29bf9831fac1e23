// A list of rewards, each with its title and picture. Songs also have a description.
#pragma once
#include "engine/draw/Sprite.h"
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class MainStoryRewardContent : public ViewPopupContentBase {
    COMPONENT(MainStoryRewardContent, ViewPopupContentBase)
public:
    struct RewardParamater {
        std::string title;
        Asset<Sprite> sprite;
        bool isSong = false;
        int songType = 0;
        std::string desc;
    };

    Ref<SceneObject> goWindow_;
    std::vector<Asset<Sprite>> typeSprite_;  // the marks of song types 1, 2 and so on

    static Ref<MainStoryRewardContent> ShowPopup(std::vector<RewardParamater> iList, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    std::vector<RewardParamater> list_;
};

}  // namespace Ovra
