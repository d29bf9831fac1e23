#include "screens/growth/JobUtility.h"

#include "engine/data/Json.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"

namespace Ovra::Lumeth::JobUtility {

std::shared_ptr<LumethADVScenario> GetJobStartData() {
    const std::string text = Preferences::GetString(PlayerPrefsKey::JobStartData);
    if (text.empty()) return nullptr;
    try {
        return std::make_shared<LumethADVScenario>(Json::Read<LumethADVScenario>(text));
    } catch (const JsonError&) {
        return nullptr;
    }
}

void DeleteJobSetting() { Preferences::DeleteKey(PlayerPrefsKey::JobStartData); }

}  // namespace Ovra::Lumeth::JobUtility
