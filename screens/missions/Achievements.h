// The achievements in the platform's game service.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/draw/Texture.h"

namespace Ovra::Achievements {

enum class Item {
    NoviceProducer,
    LiveClear10,
    LiveClear_50,
    LiveClear_100,
    MinorProductions,
    MiddleProductions,
    MajorProductions,
    LivePerformance100,
    LivePerformance200,
    LivePerformance300,
    IntermediateProducer,
    ExpertProducer,
    Total
};

struct AchievementItem {
    bool hidden = false;
    Asset<Texture> icon;
    std::string title, unachievedDescription, achievedDescription;
    double serverProgress = 0, clientProgress = 0;  // percent
    bool completed = false;
};

const std::array<std::string, size_t(Item::Total)>& ids();  // the platform's ids, indexed by Item

void Activate();
void SignIn();
void SignOut();
bool authenticated();

// The next four functions are asynchronous. dataRefreshed() returns false until the latest call succeeds, and after GetAchievementItems.
void Load();
void ReportProgress(Item item, double percent);  // does nothing for 0
void ReportCleared(Item item);
void Unlock(Item item);
bool dataRefreshed();
const std::vector<AchievementItem>& GetAchievementItems();  // one for each Item; empty until SignIn() has succeeded

}  // namespace Ovra::Achievements
