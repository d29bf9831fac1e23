/*
 * Copies a card's status and sets up the icons, texts and art of the panel from it, keeping the
 * copy for the popup that a tap opens.
 */
#include "screens/growth/LessonResultCommon.h"

#include "catalog/CardUtility.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/cards/CardDetailContent.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

void LessonResultCommon::Initialize(const Connection::CardStatus& iCardStatus) {
    cardStatus_ = iCardStatus;
    const auto light = [](const std::vector<Ref<SceneObject>>& marks, int which) {
        // Exactly one mark stays lit, and an index outside the list turns all of them off.
        for (int i = 0; i < int(marks.size()); ++i) marks[size_t(i)]->SetActive(i == which);
    };
    light(IdolTypeIconList, int(cardStatus_.idol_type) - 1);
    // Each rarity has two neighbouring marks, so a rarity value of 3 gives index 4 for a plain
    // card and 5 for an awakened one.
    light(RarityList, 2 * (int(cardStatus_.rarity) - 1) + cardStatus_.is_awakened);
    MasterRankList.at(0)->SetActive(cardStatus_.master_rank > 0);
    if (cardStatus_.master_rank > 0) Vyxo::GetGUI(MasterRankList.at(1)).SetText("{0}", cardStatus_.master_rank);
    const std::string name = CardUtility::GetName(cardStatus_);
    CardNameText->text = cardStatus_.is_awakened ? TextOf("common_awakening_rarity", name) : name;
    std::vector<Image*> parts;
    for (int i = 0; i < 6; ++i) parts.push_back(Vyxo::GetGUI(CardObject, "Parts{0}", i).Image);
    CardUtility::AttachCardSprite(cardStatus_.resource_id, cardStatus_.is_awakened, true, parts);
    // Taps do nothing after this until the owner of the panel sets the flag to true.
    EnableShowDetail = false;
}

void LessonResultCommon::OnClickCard() {
    if (EnableShowDetail) CardDetailContent::Show(cardStatus_);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LessonResultCommon, FIELDS(IdolTypeIconList, RarityList, MasterRankList, CardNameText, CardObject), HANDLERS(OnClickCard))
