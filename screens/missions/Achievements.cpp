/*
 * Mirrors the platform's achievements in one list and sends progress back to the platform. A
 * successful sign-in gives the list its slots, Load then fills them from two replies, and both
 * replies find their slot through the position of the platform's id. Reports go straight to the
 * service and leave the list as it is. Loads and reports share a single flag, which their answers
 * set.
 */
#include "screens/missions/Achievements.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/data/Settings.h"
#include "engine/device/GameService.h"

namespace Ovra::Achievements {
namespace {

bool activated = false, dataRefreshed_ = false;
std::vector<AchievementItem> achievementItem;

// The id's position is also the slot's index. An unknown id gives 12, the size of the full list,
// and so null; before the first successful sign-in the list is empty and every id gives null.
AchievementItem* Find(const std::string& id) {
    const size_t index = size_t(std::ranges::find(ids(), id) - ids().begin());
    return index < achievementItem.size() ? &achievementItem[index] : nullptr;
}

void Report(Item item, double percent) {
    // Cleared before the call, so that a callback that runs at once isn't overwritten.
    dataRefreshed_ = false;
    GameService::Instance().ReportProgress(ids().at(size_t(item)), percent, [](bool success) { dataRefreshed_ = success; });
}

}  // namespace

const std::array<std::string, size_t(Item::Total)>& ids() {
    static const auto all = [] {
        std::array<std::string, size_t(Item::Total)> made;
        for (size_t i = 0; i < made.size(); ++i) made[i] = Settings::Text(Format("Achievement{0}", i + 1), Format("achievement_{0}", i + 1));
        return made;
    }();
    return all;
}

void Activate() {
    if (!std::exchange(activated, true)) GameService::Instance().Activate();
}

void SignIn() {
    Activate();
    GameService::Instance().SignIn([](bool success) {
        if (success) achievementItem.resize(size_t(Item::Total));
    });
}

void SignOut() {
    if (authenticated()) GameService::Instance().SignOut();
}

bool authenticated() { return GameService::Instance().IsSignedIn(); }

void Load() {
    dataRefreshed_ = false;
    GameService::Instance().LoadDescriptions([](std::vector<GameService::Description> descriptions) {
        for (const GameService::Description& from : descriptions) {
            AchievementItem* item = Find(from.id);
            if (!item) continue;
            item->hidden = from.hidden;
            item->icon = Texture::Decode(from.id, {reinterpret_cast<const uint8_t*>(from.image.data()), from.image.size()});
            item->title = from.title;
            item->unachievedDescription = from.unachievedDescription;
            item->achievedDescription = from.achievedDescription;
        }
        dataRefreshed_ = !descriptions.empty();
    });
    GameService::Instance().LoadAchievements([](std::vector<GameService::Achievement> states) {
        for (const GameService::Achievement& from : states) {
            AchievementItem* item = Find(from.id);
            if (!item) continue;
            item->serverProgress = item->clientProgress = from.percent;
            item->completed = from.completed;
        }
        if (states.empty()) dataRefreshed_ = false;
    });
}

void ReportProgress(Item item, double percent) {
    if (percent > 0) Report(item, percent);
}
void ReportCleared(Item item) { Report(item, 100); }
// Calls Report itself, since ReportProgress drops a percentage of 0.
void Unlock(Item item) { Report(item, 0); }
bool dataRefreshed() { return dataRefreshed_; }

const std::vector<AchievementItem>& GetAchievementItems() {
    // Reading the list uses up the flag. The caller gets a reference, so a later Load changes the
    // same items.
    dataRefreshed_ = false;
    return achievementItem;
}

}  // namespace Ovra::Achievements
