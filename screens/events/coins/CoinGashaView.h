// The screen of an event's coin draws: random prizes from a box, and rewards for the number of coins used.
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

    std::vector<Ref<OvraButton>> ButtonList;  // indexed by ButtonId
    std::vector<Ref<Text>> TextList;          // indexed by TextId
    Ref<BindingAssetBundleUI> bindingUI;

    static int DrawsFor(int coins, int price);  // how many draws the coins pay for, at most MostDraws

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

// Requests a draw and opens its animation. If the request fails, param is unchanged.
Routine DrawForCoins(CoinGashaParamPtr param, int times);

}  // namespace Ovra::Lumeth
