// The list of the cards' stories that ships with the program, for developers.
#pragma once
#include <string>
#include <vector>

#include "story/engine/ADVSingletonSceneBehaviour.h"

namespace Ovra {

struct ADVCard {
    std::string Cardtitle;
    int mstCardId = 0;
    std::string resourceId, idle6id, cardNumber, ScenarioID;
};

class ADVCardManager : public ADVSingletonSceneBehaviour<ADVCardManager> {
    COMPONENT(ADVCardManager, SceneBehaviour)
public:
    std::vector<ADVCard> List;
    bool IsInitialized = false;

    void Initialize();
    std::vector<ADVCard> GetDebugCardList();  // each story once
    const std::string& GetCardTitleByCardResourceID(const std::string& resourceId);
};

}  // namespace Ovra
