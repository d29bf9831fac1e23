// The result of a draw: all cards side by side. Those that the player had already turn into items.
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
        int mstId = 0;  // of the card or the costume
        bool isCostume = false, isNew = false;
        std::vector<int> changeItem;   // what it became, as mst_item_id
        bool isChangeDouble = false;   // twice as much
        Connection::Rarity rarity = Connection::Rarity::None;  // none for costumes
    };
    static std::vector<GashaResultInformation> CreateResultList(const Connection::CastGashaReply& reply);
    // Whether the player can pay for the same draw again.
    static bool CanDrawAgain(const GashaUtility::ExecuteArgument& argument, int tickets);
    static int CountAgain(const GashaUtility::ExecuteArgument& argument, int tickets);
    static Ovra::ViewType ViewAfter(GashaUtility::GashaType type);

    // ---- set in the template ----
    Ref<SceneObject> resultPanelObject_;                // "GridLayout/Element0" and so on
    std::vector<Ref<SceneObject>> underPanelObjects_;   // before and after the duplicates have changed
    Ref<SceneObject> noticeObject_;
    Asset<SceneObject> itemChangeEffectObject_;
    Ref<GashaResultCard> singleCard_;                   // shown when one card was drawn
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
    std::string ChangedItems() const;  // the items that duplicates have become
    Routine ShowSingle();
    void ShowCard(int slot, bool asTicket) const;
    Vyxo::VyxoGUI Slot(int index) const;
    Routine RunChangeItem();
    Routine RunChangeItemAnimation();
    Routine RunDoubleItemAnimation();
    Routine RunExecuteCastGasha();
    Routine ShowExtras();  // presents, then missions

    GashaUtility::Sequence sequenceArgsInput_, sequenceArgsOutput_;  // the draw that is shown, and the next one
    std::vector<GashaResultInformation> resultList_;
    bool isNeedChangeItem_ = false, isNeedDoubleItem_ = false;
    Asset<SceneObject> effectBlueprint_;
};

}  // namespace Lumeth::Gasha
}  // namespace Ovra
