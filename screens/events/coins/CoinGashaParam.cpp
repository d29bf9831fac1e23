#include "screens/events/coins/CoinGashaParam.h"

#include "shell/views/ViewManager.h"

namespace Ovra::Lumeth {

CoinGashaParamPtr TakeCoinGashaParam(ViewBase& view) {
    const auto* given = std::any_cast<CoinGashaParamPtr>(&view.JumpParam);
    if (given && *given) return *given;
    view.CancelView = true;
    ViewManager::Instance()->JumpView(ViewType::CoinGasha);
    return nullptr;
}

}  // namespace Ovra::Lumeth
