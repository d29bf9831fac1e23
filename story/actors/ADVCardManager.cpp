/*
 * Reads the card stories from a text resource, one scenario ID per line, and finds card titles by
 * resource ID. GetDebugCardList is what fills List; Initialize only empties it, so a title lookup
 * before that throws.
 */
#include "story/actors/ADVCardManager.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "engine/core/Pattern.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Resources.h"

namespace Ovra {

void ADVCardManager::Initialize() {
    List.clear();
    IsInitialized = true;
}

std::vector<ADVCard> ADVCardManager::GetDebugCardList() {
    // For example, card_x_001abc0012 gives the resourceid 001abc0012, the idle6id 001abc and the
    // cnum 0012.
    static const Pattern name(R"(card_\w+_(?<resourceid>(?<idle6id>\d\d\d\w\w\w?)(?<cnum>\d+)))");
    if (!IsInitialized) Initialize();
    std::vector<ADVCard> once;
    std::istringstream lines(Resources::Get<TextAsset>("Text/CardScenario")->Text());
    for (std::string line; std::getline(lines, line);) {
        ADVCard card{.Cardtitle = "debug_card_name", .mstCardId = -1, .ScenarioID = line};
        // A line that doesn't fit the pattern is still listed, with these three fields empty.
        if (const auto found = name.Find(line)) {
            card.resourceId = found->Group("resourceid");
            card.idle6id = found->Group("idle6id");
            card.cardNumber = found->Group("cnum");
        }
        List.push_back(card);
        // List takes repeated lines too; only the returned copy leaves them out.
        if (std::ranges::find(once, line, &ADVCard::ScenarioID) == once.end()) once.push_back(card);
    }
    return once;
}

// The result refers into List and lasts only until the list changes.
const std::string& ADVCardManager::GetCardTitleByCardResourceID(const std::string& resourceId) {
    if (!IsInitialized) Initialize();
    const auto found = std::ranges::find(List, resourceId, &ADVCard::resourceId);
    if (found == List.end()) throw std::runtime_error("card resource id not found." + resourceId);
    return found->Cardtitle;
}

}  // namespace Ovra

DESCRIBE(Ovra::ADVCardManager)
