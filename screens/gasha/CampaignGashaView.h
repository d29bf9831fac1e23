// A gasha in which each draw costs one special item.
#pragma once
#include <optional>

#include "shell/views/ViewBase.h"
#include "wire/Items.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra {

class BindingAssetBundleUI;

namespace Lumeth {

//   JumpView(ViewType::CampaignGasha, Format("mst_item_id={0}", id));     id: the item that a draw costs
class CampaignGashaView : public ViewBase {
    COMPONENT(CampaignGashaView, ViewBase)
public:
    Ref<BindingAssetBundleUI> BindingUI;
    Ref<Vyxo::CustomGUI::VyxoButton> CastGashaButton;
    Ref<Text> PeriodText;

    static std::optional<int> ReadItem(const std::any& parameter);

    void OnClickGasha();
    void OnClickCardDetail();
    void OnClickGashDetail();

protected:
    Routine OnInitialize() override;

private:
    Routine _InitializeGashaStatus();
    Routine _ExecuteGasha();
    Routine _Error();

    std::optional<Connection::GashaStatus> gashaStatus_;
};

}  // namespace Lumeth
}  // namespace Ovra
