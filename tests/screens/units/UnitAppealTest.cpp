/*
 * Checks the appeal arithmetic with small units whose sums can be worked out by hand.
 * UnitAppeal::Calc is tested as a whole, with unit, guest and support cards, and the two
 * UnitUtility functions are tested alone for rounding and for adding up centre effects. The inputs
 * are chosen so that a different order of rounding, or an effect applied to the wrong type,
 * changes the result.
 */
#include <gtest/gtest.h>

#include "screens/units/UnitAppeal.h"

using namespace Ovra;
using Connection::CardStatus;
using Connection::CenterEffect;
using Connection::IdolType;

namespace {

CardStatus Card(int kind, IdolType type, int vocal, int dance, int visual, int life = 100) {
    CardStatus card;
    card.mst_card_id = kind;
    card.idol_type = type;
    card.vocal = vocal, card.dance = dance, card.visual = visual, card.life = life;
    return card;
}

// The pointers lead into the given vector, so it must outlive them and must not grow while they
// are in use.
std::vector<const CardStatus*> Places(const std::vector<CardStatus>& cards) {
    std::vector<const CardStatus*> places;
    for (const CardStatus& card : cards) places.push_back(&card);
    return places;
}

TEST(UnitAppeal, AddsTheSongsTypeAndTheCentreEffect) {
    std::vector<CardStatus> unit;
    for (int i = 1; i <= 5; ++i) unit.push_back(Card(i, IdolType::Princess, 2000, 1000, 1000));
    unit[0].center_effect = {.idol_type = IdolType::Princess, .attribute = 1, .value = 30};
    // Each bonus is taken from the plain values: vocal 5 * 2000 = 10000 gives 3000 for the song's
    // type and 3000 for the centre effect, while dance and visual give 1500 each for the type.
    // Together that is 20000 + 6000 + 3000 = 29000.
    const auto appeal = UnitAppeal::Calc(Places(unit), nullptr, {}, int(IdolType::Princess), {});
    EXPECT_EQ(appeal.unit.vo, 10000);
    EXPECT_EQ(appeal.unit.voTB, 3000);
    EXPECT_EQ(appeal.unit.daTB, 1500);
    EXPECT_EQ(appeal.unit.voCB, 3000);
    EXPECT_EQ(appeal.Total().GetTotalAppeal(), 29000);
    EXPECT_EQ(appeal.Total().GetTotalLife(), 500);

    // The centre effects of the unit and of the guest apply to all cards. The guest's effect raises the life.
    CardStatus guest = Card(9, IdolType::Princess, 1000, 0, 0, 200);
    guest.center_effect = {.idol_type = IdolType::Princess, .attribute = 5, .value = 10};
    const auto with = UnitAppeal::Calc(Places(unit), &guest, {}, int(IdolType::Princess), {});
    // The guest's own 1000 vocal, 30% for the song's type, and 30% from the centre effect of the
    // unit's first card.
    EXPECT_EQ(with.guest.GetTotalAppeal(), 1000 + 300 + 300);
    EXPECT_EQ(with.Total().life, 700);
    // The plain life is 5 * 100 + 200 = 700, and the guest's effect of 10% adds 70.
    EXPECT_EQ(with.Total().GetTotalLife(), 770);
}

TEST(UnitAppeal, RoundsBonusesForEachType) {
    const std::vector<CardStatus> cards{Card(1, IdolType::Princess, 5, 0, 0), Card(2, IdolType::Princess, 5, 0, 0),
                                        Card(3, IdolType::Fairy, 5, 0, 0)};
    const auto parameter = UnitUtility::CalcCardParametar(Places(cards), int(IdolType::All), 0.3f, nullptr);
    EXPECT_EQ(parameter.vo, 15);
    // The Princess cards give 10 * 0.3 = 3, and the Fairy card's 1.5 is cut to 1. Rounding card by
    // card would give only 1 + 1 + 1 = 3.
    EXPECT_EQ(parameter.voTB, 4);
    const CardStatus nobody = Card(4, IdolType::None, 100, 0, 0);
    EXPECT_EQ(UnitUtility::CalcCardParametar(nobody, int(IdolType::All), 0.3f).GetTotalAppeal(), 30);  // a card without a type adds only its bonus
}

TEST(UnitAppeal, EffectsAddUpAndOthersChangeNothing) {
    const std::vector<CenterEffect> effects{{.idol_type = IdolType::Fairy, .attribute = 2, .value = 20},
                                            {.idol_type = IdolType::Fairy, .attribute = 4, .value = 10},
                                            {.idol_type = IdolType::Angel, .attribute = 6, .value = 50},
                                            {.idol_type = IdolType::All, .attribute = 1, .value = 50}};
    const auto grid = UnitUtility::CalcCenterEffect(effects);
    // Only the effect with attribute 4 reaches this column. If the one for IdolType::All counted
    // for Fairy too, this would be 0.6.
    EXPECT_FLOAT_EQ(grid[2][0], 0.1f);
    // Attribute 2 gives 0.2 and attribute 4 gives 0.1 here, so effects on the same type are added,
    // not replaced.
    EXPECT_FLOAT_EQ(grid[2][1], 0.3f);
    EXPECT_EQ(grid[3], (std::array<float, 4>{}));
}

TEST(UnitAppeal, TheBestOfTheOthersSupport) {
    const std::vector<CardStatus> unit{Card(1, IdolType::Angel, 10, 0, 0)};
    // Card 1 is by far the strongest, but its kind is already in the unit, so it must not support
    // as well. Card 4 is left out because there are only two places.
    const std::vector<CardStatus> owned{Card(1, IdolType::Angel, 900, 0, 0), Card(2, IdolType::Angel, 3, 0, 0), Card(3, IdolType::Angel, 3, 0, 0),
                                        Card(4, IdolType::Angel, 2, 0, 0)};
    const auto appeal = UnitAppeal::Calc(Places(unit), nullptr, owned, int(IdolType::None), {.supportMax = 2});
    ASSERT_EQ(appeal.supportCards.size(), 2u);
    EXPECT_EQ(appeal.supportCards[0].mst_card_id, 3);  // among equal cards, the one with the higher id
    EXPECT_EQ(appeal.supportCards[1].mst_card_id, 2);
    EXPECT_EQ(appeal.support.vo, 3);  // half of the sum 3 + 3, not the sum of two halves that are rounded down
    // Each support card has a life of 100, yet none of it counts.
    EXPECT_EQ(appeal.support.life, 0);
}

}  // namespace
