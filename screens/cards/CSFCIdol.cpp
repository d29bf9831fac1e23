/*
 * Fills a scroll list with the player's idols and writes the tapped idol's ID into an IdolInfo
 * that the caller owns. SetIdolInfo builds idolStatusList_ and sets the item count; RefreshElement
 * then fills single elements from that list by index. IdolInfo later copies the chosen ID into the
 * parameters of a card or costume list.
 */
#include "screens/cards/CSFCIdol.h"

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "engine/toolkit/Image.h"
#include "frame/data/GeneralUtility.h"
#include "screens/cards/CardIconParamList.h"
#include "screens/cards/CostumeIconParamList.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra::CardSortFilterContentDef {

void IdolInfo::SetToCardParamList(CardIconParamList& list) const { list.FilterIdolID = SelectIdolMstID; }
void IdolInfo::SetToCostumeParamList(CostumeIconParamList& list) const { list.FilterIdolID = SelectIdolMstID; }

bool CSFCIdol::SetIdolInfo(IdolInfo* info) {
    const auto idols = IdolUtility::GetStatusList();
    Host()->SetActive(info && !idols.empty());
    if (!Host()->IsActive()) return false;
    idolInfo_ = info;
    for (const auto& idol : idols)
        idolStatusList_.push_back({idol.mst_idol_id, idol.resource_id, GeneralUtility::GetDefaultIconSprite(idol.resource_id)});
    // idolStatusList_ must be filled by now, since RefreshElement looks up its entries by element
    // index.
    Scroll->Initialize();
    Scroll->SetScrollItemVal(int(idolStatusList_.size()));
    // An ID of -1 matches no idol, so the list keeps its starting position.
    const auto chosen = std::ranges::find(idolStatusList_, info->SelectIdolMstID, &Idol::id);
    if (const auto place = chosen - idolStatusList_.begin(); chosen != idolStatusList_.end() && place > 0) {
        // Counts the elements in the first group to turn an index into a row: with 4 across, place
        // 9 is in row 2. The minimum of 1 prevents a division by zero.
        const int across = std::max(int(Scroll->GetGroupElementList(0).size()), 1);
        Scroll->SetFittingPosition(int(place) / across, 0, 0);
    }
    return true;
}

void CSFCIdol::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    const Idol& idol = idolStatusList_.at(size_t(iElementIndex));
    const auto row = Vyxo::GetGUI(iElementObject);
    const auto icon = row.GetGUI("Icon").Image;
    // Idols without a built-in picture show the icon of their first card.
    row.GetGUI("Missing").SetActive(!idol.face);
    if (idol.face) icon->sprite = idol.face;
    else CardUtility::AttachCardIconSprite(idol.code + "0011", false, icon, "m");
    row.GetGUI("BorderGroup/Text").SetText(IdolUtility::GetFullName(idol.code));
    // Captures the ID by value, so the handler depends neither on the element index nor on the
    // local reference.
    row.VyxoButton->SetOnClickEvent([this, id = idol.id] {
        // Stores the choice before the callback runs, so the callback already finds the new ID in
        // the info.
        idolInfo_->SelectIdolMstID = id;
        if (OnClickElementCallback) OnClickElementCallback();
    });
}

}  // namespace Ovra::CardSortFilterContentDef

DESCRIBE(Ovra::CardSortFilterContentDef::CSFCIdol, FIELDS(Scroll), HANDLERS(RefreshElement))
