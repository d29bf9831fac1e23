/*
 * Reads the view's argument and treats a missing one and a null pointer alike; callers must stop
 * when they get null.
 */
#include "screens/events/coins/CoinGashaParam.h"

#include "shell/views/ViewManager.h"

namespace Ovra::Lumeth {

CoinGashaParamPtr TakeCoinGashaParam(ViewBase& view) {
    const auto* given = view.Given<CoinGashaParamPtr>();
    if (given && *given) return *given;
    ViewManager::Instance()->JumpView(ViewType::CoinGasha);
    return nullptr;
}

}  // namespace Ovra::Lumeth
