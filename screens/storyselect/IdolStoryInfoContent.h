// How to unlock an idol's story, and the first reward for reading it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

class Image;
class Text;

namespace Ovra {

class IdolStoryInfoContent : public ViewPopupContentBase {
    COMPONENT(IdolStoryInfoContent, ViewPopupContentBase)
public:
    Ref<Text> irCondition_, irRewardName_;
    Ref<Image> irRewardThumb_;

    // If the popup closes with Ok, the caller must open the song select: lives raise the affection that unlocks memorials.
    static Ref<IdolStoryInfoContent> ShowMemorialPopup(const Connection::MemorialStatus& iMemorial, HiddenCallback iOnHidden,
                                                       DestroyCallback iOnDestroyed);
    static Ref<IdolStoryInfoContent> ShowEpisodePopup(const Connection::EpisodeStatus& iEpisode, HiddenCallback iOnHidden,
                                                      DestroyCallback iOnDestroyed);
    static Ref<IdolStoryInfoContent> ShowBlogStoryPopup(const Connection::CostumeAdvStatus& iBlog, HiddenCallback iOnHidden,
                                                        DestroyCallback iOnDestroyed);

    void Initialize() override;

private:
    static Ref<IdolStoryInfoContent> Show(std::string condition, std::vector<Connection::RewardItemStatus> rewards, HiddenCallback onHidden,
                                          DestroyCallback onDestroyed);
    std::string condition_;
    std::vector<Connection::RewardItemStatus> rewards_;
};

}  // namespace Ovra
