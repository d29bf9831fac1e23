/*
 * Turns the server's reply into the card list that the reveal works through.
 */
#include "screens/gasha/GashaEffectCard.h"

#include "screens/gasha/GashaUtility.h"

namespace Ovra {

GashaEffectCard::GashaEffectCard(const Connection::CastGashaReply& reply) {
    for (const auto& card : reply.card_list) CardInfoArray.push_back({.gasha_card = card, .is_costume = GashaUtility::IsCostumeGashaCard(card)});
    bool isToCome = false;
    // Goes from the last card to the first: R, SSR, R gives is_need_ssr true, false, false.
    for (size_t i = CardInfoArray.size(); i-- > 0;) {
        CardInfoArray[i].is_need_ssr = isToCome;
        isToCome |= CardInfoArray[i].IsSSR();
    }
}

int GashaEffectCard::FirstSSR() const {
    for (int i = 0; i < Count(); ++i)
        if (CardInfoArray[size_t(i)].IsSSR()) return i;
    return -1;
}

}  // namespace Ovra
