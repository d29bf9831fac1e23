// Draws for an event's coins: from a box of things, with presents for coins that have been used.
#pragma once
#include "assets/BindingAssetBundleUI.h"
#include "screens/events/coins/CoinGashaParam.h"
#include "shell/views/ViewBase.h"

class Text;

namespace Ovra {
class OvraButton;
}

namespace Ovra::Lumeth {

class CoinGashaView : public ViewBase {
    COMPONENT(CoinGashaView, ViewBase)
public:
    enum class ButtonId { One, Many };
    enum class TextId { Period, Coins, Used, PriceOfOne, Many, PriceOfMany };

    static constexpr int MostDraws = 10;

    std::vector<Ref<OvraButton>> ButtonList;  // by ButtonId
    std::vector<Ref<Text>> TextList;          // by TextId
    Ref<BindingAssetBundleUI> bindingUI;

    static int DrawsFor(int coins, int price);  // at once; a price of 0 means that there are none

    void OnClickOneTimeGasha();
    void OnClickManyTimeGasha();
    void OnClickShowRemunerationPopup();
    void OnClickShowNextRemunerationPopup();
    void OnClickCardDetail();
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;

private:
    Routine FetchState();
    Routine LoadPictures();
    void InitializeUI();
    Routine Draw(int times);
    void ShowRemunerationPopup(bool next);

    CoinGashaParamPtr param_ = std::make_shared<CoinGashaParam>();
    std::shared_ptr<Connection::GetCoinGashaRewardListReply> rewardListReply_;
    int manyCount_ = 0;
};

// Sends a draw, and leads to the screen that shows it. On an error the parameter knows how many coins are left.
Routine DrawForCoins(CoinGashaParamPtr param, int times);

}  // namespace Ovra::Lumeth
