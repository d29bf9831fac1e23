/*
 * Lists rewards in a scrolling popup, one row per reward. ShowPopup stores the list, Initialize
 * tells the scroll how many rows there are, and RefreshElementEvent fills in a row by its index.
 * NameOf and AttachIcon are static, so that other screens can describe a reward in the same way.
 */
#include "screens/missions/PanelMissionRewardGetContent.h"

#include "catalog/CardUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "engine/toolkit/Image.h"
#include "frame/popups/PopupManager.h"
#include "screens/missions/PanelMissionRewardItem.h"
#include "ui/core/VyxoText.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using Connection::ItemType;
using Connection::MissionRewardStatus;

Ref<PanelMissionRewardGetContent> PanelMissionRewardGetContent::ShowPopup(std::vector<MissionRewardStatus> iGetRewardList,
                                                                          HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<PanelMissionRewardGetContent>(BlueprintPath, std::move(iOnHiddenCallback),
                                                                                             std::move(iOnDestroyCallback));
    // Initialize takes the row count from infoRewards_, so the list must be stored before that
    // runs.
    if (content) content->infoRewards_ = std::move(iGetRewardList);
    return content;
}

// The first id that isn't 0 decides the kind, in the order item, card, achievement, song. The
// amount is added for items alone.
std::string PanelMissionRewardGetContent::NameOf(const MissionRewardStatus& reward, bool withAmount) {
    if (reward.mst_item_id != 0) {
        const std::string name = ItemUtility::GetName(reward.mst_item_id);
        return withAmount ? name + " " + ItemUtility::GetUnitByTypeId(ItemType(reward.item_type_id), reward.amount) : name;
    }
    if (reward.mst_card_id != 0) return CardUtility::GetName(reward.mst_card_id);
    if (reward.mst_achievement_id != 0) return ProfileUtility::GetAchivementNameText(reward.mst_achievement_id);
    return reward.mst_song_id != 0 ? SongUtility::GetName(reward.mst_song_id) : "";
}

// Checks the ids in the same order as NameOf, so icon and name belong together. Cards and songs
// are found by resource_id, and an empty reward makes the image transparent.
void PanelMissionRewardGetContent::AttachIcon(const MissionRewardStatus& reward, const Ref<Image>& icon) {
    if (reward.mst_item_id != 0) ItemUtility::AttachIconSprite(reward.mst_item_id, icon);
    else if (reward.mst_card_id != 0) CardUtility::AttachCardIconSprite(reward.resource_id, false, icon, "m");
    else if (reward.mst_achievement_id != 0) ProfileUtility::AttachAchivementSprite(reward.mst_achievement_id, icon);
    else if (reward.mst_song_id != 0) SongUtility::AttachJacketSprite(reward.resource_id, icon);
    else icon->color = {1, 1, 1, 0};
}

void PanelMissionRewardGetContent::Initialize() {
    ViewPopupContentBase::Initialize();
    irScroll_->SetScrollItemVal(int(infoRewards_.size()));
    irScroll_->SetScrollPosition(0);
}

void PanelMissionRewardGetContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // As size_t a negative index becomes huge, so this one comparison rejects both ends.
    if (size_t(iElementIndex) >= infoRewards_.size()) return;
    const MissionRewardStatus& reward = infoRewards_[size_t(iElementIndex)];
    const auto row = iElementObject->Get<PanelMissionRewardItem>();
    AttachIcon(reward, row->icon);
    // The amount is left out of the name because quantity shows it separately.
    row->itemName->text = NameOf(reward, false);
    // Achievements and songs have no quantity, so the text is emptied for them.
    row->quantity->text = reward.mst_item_id != 0   ? ItemUtility::GetUnitByTypeId(ItemType(reward.item_type_id), reward.amount)
                          : reward.mst_card_id != 0 ? CardUtility::GetUnit(reward.amount)
                                                    : "";
}

}  // namespace Ovra

// PanelMissionRewardItem has only a header, so its fields are described here.
DESCRIBE(Ovra::PanelMissionRewardItem, FIELDS(icon, itemName, quantity))
DESCRIBE(Ovra::PanelMissionRewardGetContent, FIELDS(irScroll_), HANDLERS(RefreshElementEvent))
