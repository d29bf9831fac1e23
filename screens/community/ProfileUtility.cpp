/*
 * Computes the experience behind a producer's level and words the number of fans.
 */
#include "screens/community/ProfileUtility.h"

#include "frame/data/TextManager.h"

namespace Ovra::ProfileUtility {

int GetTotalExp(int iLevel) {
    const auto connection = Connection::Connection::Instance();
    const auto settings = connection ? connection->GetSettingFromCache() : nullptr;
    if (!settings) return 0;
    const auto& game = settings->game_setting;
    // With base 100 and diff 10, level 3 gives (300 - 20) * 2 / 2 = 280; level 1 gives 0.
    return (iLevel * game.user_lv_base - 2 * game.user_lv_diff) * (iLevel - 1) / 2;
}

std::string GetFanText(int64_t iFan) {
    const auto texts = TextManager::Instance();
    constexpr int64_t Myriad = 10'000;
    const auto four = [](int64_t number) { return Format("{0:D4}", number % Myriad); };
    if (iFan < Myriad) return texts->GetText("common_fan_001", iFan);
    if (iFan < Myriad * Myriad) return texts->GetText("common_fan_011", iFan / Myriad, four(iFan));
    // 123456789 gives 1, 2345 and 6789. The first group has no leading zeros, the others are
    // padded.
    return texts->GetText("common_fan_111", iFan / Myriad / Myriad, four(iFan / Myriad), four(iFan));
}

}  // namespace Ovra::ProfileUtility
