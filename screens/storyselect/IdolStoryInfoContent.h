// What opens a story of an idol, and what reading it brings.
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

    // Memorials open with affection: closed with 1, it is to lead to the songs.
    static Ref<IdolStoryInfoContent> ShowMemorialPopup(const Connection::MemorialStatus& iMemorial, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);
    static Ref<IdolStoryInfoContent> ShowEpisodePopup(const Connection::EpisodeStatus& iEpisode, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);
    static Ref<IdolStoryInfoContent> ShowBlogStoryPopup(const Connection::CostumeAdvStatus& iBlog, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed);

    void Initialize() override;

private:
    static Ref<IdolStoryInfoContent> Show(std::string condition, std::vector<Connection::RewardItemStatus> rewards, HiddenCallback onHidden, DestroyCallback onDestroyed);
    std::string condition_;
    std::vector<Connection::RewardItemStatus> rewards_;
};

}  // namespace Ovra
