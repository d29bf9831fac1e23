/*
 * Shows a scrolling list of rewards that the caller has already prepared as titles, sprites and
 * song data. ShowPopup moves the list into the content, Initialize passes its size to the scroll,
 * and RefreshElementEvent fills one row from the entry with the same index.
 */
#include "screens/storyselect/MainStoryRewardContent.h"

#include <algorithm>

#include "engine/toolkit/Image.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

Ref<MainStoryRewardContent> MainStoryRewardContent::ShowPopup(std::vector<RewardParamater> iList, HiddenCallback iOnHidden,
                                                              DestroyCallback iOnDestroyed) {
    const auto content =
        PopupManager::Instance()->ShowContent<MainStoryRewardContent>("Story/MainStoryRewardContent", std::move(iOnHidden), std::move(iOnDestroyed));
    if (content) content->list_ = std::move(iList);
    return content;
}

void MainStoryRewardContent::Initialize() {
    ViewPopupContentBase::Initialize();
    const auto scroll = goWindow_->Find("Scroll")->Get<Vyxo::CustomGUI::VyxoScroll>();
    scroll->SetScrollItemVal(int(list_.size()));
    scroll->SetScrollPosition(0);
}

void MainStoryRewardContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iElementIndex) >= list_.size()) return;
    const RewardParamater& reward = list_[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElementObject.Get());
    const auto show = [](const Vyxo::VyxoGUI& picture, const Asset<Sprite>& sprite) {
        picture.SetSprite(sprite);
        picture.Image->color = Color(1, 1, 1);
    };
    row.GetGUI("Title").SetText(reward.title);
    show(row.GetGUI("Thumb"), reward.sprite);
    row.GetGUI("Song").SetActive(reward.isSong);
    // A row that is no song can stop here, since its "Song" part was just hidden.
    if (!reward.isSong) return;
    row.GetGUI("Song/Text").SetText(reward.desc);
    // Types count from 1 and the sprites from 0. With 3 sprites, type 2 takes index 1, type 0 is
    // raised to index 0 and type 9 is cut to index 2. The test for an empty list must come first,
    // because clamp needs an upper bound that is not below the lower one.
    if (!typeSprite_.empty()) show(row.GetGUI("Song/Type"), typeSprite_[size_t(std::clamp(reward.songType - 1, 0, int(typeSprite_.size()) - 1))]);
}

}  // namespace Ovra

DESCRIBE(Ovra::MainStoryRewardContent, FIELDS(goWindow_, typeSprite_), HANDLERS(RefreshElementEvent))
