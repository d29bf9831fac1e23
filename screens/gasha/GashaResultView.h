// The result of a draw: many cards as icons, a few as pictures side by side, or a single one as a large picture. Duplicates turn into items.
#pragma once
#include "screens/gasha/GashaUtility.h"
#include "shell/views/ViewBase.h"
#include "wire/Items.h"

namespace Vyxo {
class VyxoGUI;
}

namespace Ovra {

class GashaResult2TimesEffect;

namespace Lumeth::Gasha {

class GashaResultCard;

class GashaResultView : public ViewBase {
    COMPONENT(GashaResultView, ViewBase)
public:
    static constexpr int resultCountMax_ = 10;

    struct GashaResultInformation {
        int mstId = 0;  // mst_card_id, or mst_costume_id if isCostume
        bool isCostume = false, isNew = false;
        std::vector<int> changeItem;                           // mst_item_ids of the items that a duplicate became
        bool isChangeDouble = false;                           // the duplicate gave twice as many items
        Connection::Rarity rarity = Connection::Rarity::None;  // none for costumes
    };
    static std::vector<GashaResultInformation> CreateResultList(const Connection::CastGashaReply& reply);
    // Whether the player can repeat the draw: always for PlatinumOne and PlatinumTen paid with jewels; for Medal if gasha tickets are left.
    static bool CanDrawAgain(const GashaUtility::ExecuteArgument& argument, int tickets);
    static int CountAgain(const GashaUtility::ExecuteArgument& argument, int tickets);
    static Ovra::ViewType ViewAfter(GashaUtility::GashaType type);

    // ---- set in the template ----
    Ref<SceneObject> resultPanelObject_;               // has a slot for each card: "GridLayout/Element0" and so on
    std::vector<Ref<SceneObject>> underPanelObjects_;  // 0: the buttons until the duplicates become items; 1: the buttons after that
    Ref<SceneObject> noticeObject_;
    Asset<SceneObject> itemChangeEffectObject_;
    Ref<GashaResultCard> singleCard_;  // shown when one card was drawn
    Ref<SceneObject> titleObject_;

    void OnClickFirstNext();
    void OnClickSecondOK();
    void OnClickSecondAgain();

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    Routine LoadIcons() const;
    void InitializePanel();
    std::string ChangedItems() const;  // names and amounts of the items that duplicates became
    Routine ShowSingle();
    Routine ShowPictures();
    void ShowCard(int slot, bool withRank) const;
    Vyxo::VyxoGUI Slot(int index) const;
    Routine RunChangeItem();
    Routine RunChangeItemAnimation();
    Routine RunDoubleItemAnimation();
    Routine RunExecuteCastGasha();
    Routine ShowExtras();  // popups for presents, then for completed missions

    GashaUtility::Sequence sequenceArgsInput_, sequenceArgsOutput_;  // the draw that is shown, and the next one
    std::vector<GashaResultInformation> resultList_;
    bool isNeedChangeItem_ = false, isNeedDoubleItem_ = false;
    Asset<SceneObject> effectBlueprint_;
};

}  // namespace Lumeth::Gasha
}  // namespace Ovra
