/*
 * Compares gains across the game data: a greater or better grown card must be worth more, each
 * costume must be winnable or come with a card, and play must pay by the stamina spent. The tests
 * without a server build fresh cards from a loaded World and compare numbers worked out from them.
 * The others play through service calls, where a live or job is started, then finished, and the
 * server's clock is moved by orders in between. One of them also edits the saved player while the
 * server is down.
 */
#include "tests/standin/ServerPlayer.h"

#include "engine/core/Format.h"
#include "standin/Goods.h"

namespace {

World Texts() { return World::Load(Files::Join(Files::BuiltInFolder(), "server"), {DateTime::UtcNow()}); }

// The result keeps the order of idol.cards, so index i is the same card in both.
// AGreaterCardHelpsMore relies on that order running from lesser to greater. The cards belong to
// an empty player, so nothing owned can affect them.
std::vector<CardStatus> CardsOf(const World& world, const IdolMaster& idol) {
    Player nobody;
    std::vector<CardStatus> cards;
    for (size_t i = 0; i < idol.cards.size(); ++i) cards.push_back(NewCard(world, nobody, CardKind(idol.mst_idol_id, i)));
    return cards;
}

int Appeal(const CardStatus& card) { return card.vocal + card.dance + card.visual; }
// The expected share of a live during which the skill works. A probability of 30 with duration 5
// and interval 10 gives 0.3 * 5 / 10 = 0.15, and oftener = 1.5 makes it 0.225. The chance stops at
// 1, so a skill that is already certain gains nothing from oftener.
double TimeAtWork(const CardSkill& skill, double oftener = 1) {
    return std::min(skill.probability * oftener / 100, 1.0) * skill.duration / skill.interval;
}

// A card's effect as the centre of a unit of its type, in percent of a faultless live's score. Notes make up 70% of that score, combos 30%.
double WorthAsCentre(const World& world, const CardStatus& centre) {
    constexpr int Skills = 6, Unit = 5;
    constexpr double ShareOfValue = 0.4, ShareOfUnit = 0.5;  // ShareOfValue: of the raised value in a card's appeal; ShareOfUnit: in the whole appeal
    const CenterEffect& effect = centre.center_effect;
    // An effect on appeal needs no look at the idols: a value of 10 is worth 10 * 0.4 * 0.5 = 2
    // percent.
    if (effect.attribute != Skills) return effect.value * ShareOfValue * ShareOfUnit;
    double sum = 0;
    int idols = 0;
    for (const IdolMaster& idol : world.idol_list) {
        // The third card is read below, so an idol with fewer than three is left out of both the
        // sum and the average.
        if (idol.idol_type != effect.idol_type || idol.cards.size() < 3) continue;
        ++idols;
        const CardSkill skill = CardsOf(world, idol)[2].card_skill_list[0];
        const double share = skill.effect_id == 1 ? 0.7 : skill.effect_id == 2 ? 0.3 : 0;
        // Only the added working time counts. With share 0.7, value 20, probability 30, duration
        // 5, interval 10 and an effect of 50, this adds 0.7 * 20 * (0.225 - 0.15) = 1.05.
        sum += share * skill.value * (TimeAtWork(skill, 1 + effect.value / 100.0) - TimeAtWork(skill));
    }
    // The average gain of one idol, times the five members of a unit. At least one idol must have
    // been counted, or this is 0 / 0, a NaN that fails each comparison.
    return sum * Unit / idols;
}

// A costume made for an idol can be won, unless one of her cards brings it.
TEST(Gain, EachCostumeCanBeHad) {
    const World world = Texts();
    for (const IdolMaster& idol : world.idol_list)
        for (const CostumeMaster& costume : world.costume_list) {
            // One CostumeMaster stands for a row of ids, one for each idol: a first_id of 100 and
            // idol 7 give 107.
            const int id = costume.first_id + idol.mst_idol_id;
            const bool comes = std::ranges::count(CardsOf(world, idol), id, &CardStatus::mst_costume_id) > 0;
            // The check works both ways: CanWin must also refuse a costume that isn't for this
            // idol or that comes with a card.
            EXPECT_EQ(CanWin(world, {.mst_idol_id = idol.mst_idol_id}, costume), costume.IsFor(idol.mst_idol_id) && !comes) << id;
        }
}

// Level, awakening, master rank and skill level each make a card better.
TEST(Gain, WhateverGrowsCounts) {
    const World world = Texts();
    const struct {
        const char* what;
        void (*raise)(CardStatus&);
        double (*worth)(const CardStatus&);
        // The lowest rarity that the case applies to. Cards below R are skipped for the skill
        // case, so card_skill_list[0] is not read for them.
        Rarity from;
    } cases[] = {
        {"level", [](CardStatus& card) { card.level = card.level_max; }, [](const CardStatus& card) { return double(Appeal(card)); }, Rarity::N},
        {"awakening", [](CardStatus& card) { card.is_awakened = true; }, [](const CardStatus& card) { return double(Appeal(card)); }, Rarity::N},
        {"master rank", [](CardStatus& card) { card.master_rank = card.master_rank_max; },
         [](const CardStatus& card) { return double(Appeal(card)); }, Rarity::N},
        {"skill", [](CardStatus& card) { ++card.skill_level; }, [](const CardStatus& card) { return double(card.card_skill_list[0].probability); },
         Rarity::R},
    };
    for (const IdolMaster& idol : world.idol_list)
        for (const CardStatus& card : CardsOf(world, idol))
            for (const auto& [what, raise, worth, from] : cases) {
                if (card.rarity < from) continue;
                CardStatus raised = card;
                raise(raised);
                // raise changes only the field that grows. Grow then has to work out appeal and
                // skill anew, or both sides of the comparison would be equal.
                Grow(world, raised);
                EXPECT_GT(worth(raised), worth(card)) << what << " of " << card.mst_card_id;
            }
}

TEST(Gain, AGreaterCardHelpsMore) {
    const World world = Texts();
    for (const IdolMaster& idol : world.idol_list) {
        const std::vector<CardStatus> cards = CardsOf(world, idol);
        for (size_t i = 1; i < cards.size(); ++i) {
            const CardStatus &lesser = cards[i - 1], &card = cards[i];
            EXPECT_GT(Appeal(card), Appeal(lesser)) << card.mst_card_id;
            // Both cards of the pair need a skill from here on, so the comparison starts with an R
            // card as the lesser one.
            if (lesser.rarity < Rarity::R) continue;
            const CardSkill &before = lesser.card_skill_list[0], &skill = card.card_skill_list[0];
            EXPECT_LE(skill.duration, skill.interval) << "misses its next turn: " << card.mst_card_id;
            EXPECT_GT(TimeAtWork(skill), TimeAtWork(before)) << card.mst_card_id;
            // The value may stay the same from card to card, while the time at work has to rise.
            EXPECT_GE(skill.value, before.value) << card.mst_card_id;
            EXPECT_GT(WorthAsCentre(world, card), WorthAsCentre(world, lesser)) << card.mst_card_id;
        }
    }
}

// Sixty points of stamina earn a "?" box with something that the player lacks: mostly costumes, first for the idols on stage.
// If the player lacks nothing, the box holds an item.
TEST_F(StandInServer, BoxesGoOnForEver) {
    // Plays one live an hour after the last and returns the reply with the contents of its Chance
    // boxes; boxes of other groups are left out.
    const auto play = [&] {
        server->Order("time now+1h");
        Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse::SixMix});
        std::vector<RewardItemStatus> rewards;
        const auto reply = Call(LiveService::FinishSong, FinishSongArgs{.score_rank = 1});
        for (const auto& box : reply.live_result_drop_reward.drop_reward_box_list)
            if (box.drop_reward_group_type == DropRewardGroupType::Chance) rewards.push_back(box.drop_reward_item);
        return std::pair(reply, rewards);
    };
    // Plays until enough boxes have come, but at most four lives for each, so 10 boxes allow 40
    // lives. Running out of lives reports nothing here; the checks on first.size() and items catch
    // it.
    const auto brings = [&](int boxes, auto&& use) {
        for (int found = 0, live = 0; found < boxes && live < boxes * 4; ++live) {
            const auto [reply, rewards] = play();
            for (const RewardItemStatus& reward : rewards) ++found, use(reply, reward);
        }
    };
    const World world = Texts();
    std::vector<int> first, second;
    brings(10, [&](const FinishSongReply& reply, const RewardItemStatus& reward) {
        // A failed ASSERT leaves only this lambda, not the test. The costume is then not added, so
        // the later check for ten fails as well.
        ASSERT_EQ(reward.reward_type, RewardType::Costume);
        const auto isHers = [&](const ResultIdol& idol) { return CostumeOf(world, reward.mst_costume_id, idol.mst_idol_id).has_value(); };
        if (first.size() < 3) EXPECT_TRUE(std::ranges::any_of(reply.result_idol_list, isHers)) << reward.mst_costume_id;
        first.push_back(reward.mst_costume_id);
    });
    const auto other = Call(AuthService::Register);
    // From here on the fixture acts as the second player, whose saved file is also the one edited
    // below.
    user = other.user_id, secret = other.secret;
    LogIn();
    brings(10, [&](auto&, const RewardItemStatus& reward) { second.push_back(reward.mst_costume_id); });
    EXPECT_EQ(first.size(), 10u);
    // The order counts too: the same costumes in another order would pass as different.
    EXPECT_NE(first, second);

    // The player gets all costumes that can be won, and all cards of the rarity that boxes hold.
    server.reset();
    // The server was stopped above and starts again only after the file is replaced, so the edit
    // and the server don't write the same file at once.
    const std::string file = Files::Join(state, user + ".json");
    Player player = Json::Read<Player>(Files::Read(file).value());
    for (const CostumeStatus& costume : CostumesToWin(world, player, [](int, int) { return true; })) GiveCostume(player, costume);
    for (const int kind : KindsOf(world, Rarity::R, IdolType::None))
        if (!std::ranges::count(player.card_list, kind, &CardStatus::mst_card_id)) player.card_list.push_back(NewCard(world, player, kind));
    ASSERT_TRUE(Files::Replace(file, Json::Write(player)));
    Start();
    LogIn();
    int items = 0;
    brings(2, [&](auto&, const RewardItemStatus& reward) { items += reward.reward_type == RewardType::Item && reward.amount > 0; });
    EXPECT_EQ(items, 2);
}

// Each point of stamina earns the same exp in lives, tours and jobs, and more affection on harder courses.
TEST_F(StandInServer, StaminaDecidesWhatComes) {
    EXPECT_EQ(GainOf(1, 9).portions, 1) << "the cheapest show pleases, too, but not for each ticket";
    ASSERT_NO_FATAL_FAILURE(NeedEvents({3}));
    experience = AllowsJobs;
    // Runs the set-up once more, now with the changed experience.
    SetUp();
    ASSERT_TRUE(server->Order("time season+24d"));  // a tour event: its lives and jobs can be started for several times their price
    // Stamina is read after the clock has moved, so what comes back in those two hours isn't taken
    // for a negative price. Going from 60 to 45 gives 15.
    const auto spend = [&](auto&& start) {
        server->Order("time now+2h");
        const int before = Self().vitality;
        start();
        return before - Self().vitality;
    };
    const auto check = [](const ResultUser& user, int paid, const std::string& what) {
        // Four exp for each point: 15 stamina must bring 60.
        EXPECT_EQ(user.after_exp - user.before_exp, 4 * paid) << what;
    };
    const auto live = [&](StartSongArgs args, const std::string& what) {
        args.unit_num = 1;
        // A double, so that the affection per point returned below isn't cut to a whole number.
        const double paid = spend([&] { Call(LiveService::StartSong, args); });
        const auto reply = Call(LiveService::FinishSong, FinishSongArgs{.score = 1000, .score_rank = 5});
        check(reply.result_user, int(paid), what);
        const ResultIdol& second = reply.result_idol_list[1];
        // The gauge rises by the stamina paid but stops at its maximum: at 95 of 100, paying 15
        // adds only 5.
        EXPECT_EQ(second.after_awake_gauge - second.before_awake_gauge, std::min(int(paid), second.max_awake_gauge - second.before_awake_gauge))
            << what;
        EXPECT_EQ(reply.result_gasha_medal.get_point, paid) << what;
        return (second.after_affection - second.before_affection) / paid;
    };
    const auto job = [&](const StartJobArgs& args, const std::string& what) {
        FinishJobArgs finish;
        // Only the start is measured, and its token is what ties FinishJob to this job.
        const int paid = spend([&] { finish.token = Call(JobService::StartJob, args).token; });
        const auto reply = Call(JobService::FinishJob, finish);
        check(reply.result_user, paid, what);
        EXPECT_EQ(reply.reward_live_ticket, paid) << what;
    };
    double affection = 0;
    // Each course must bring more affection per point than the one before, so their order in this
    // list matters.
    for (const LiveCourse course : {LiveCourse::TwoMixHorizontal, LiveCourse::FourMix, LiveCourse::SixMix}) {
        const std::string what = Format("course {0}", int(course));
        const double more = live({.mst_song_id = 1, .course = course}, what);
        EXPECT_GT(more, affection) << what;
        affection = more;
        for (const bool isJob : {false, true}) {
            // The tour is prepared anew before each start; its first entry is used as the job and
            // its second as the song.
            const auto cards = Call(EventService::PrepareEventTour, PrepareEventTourArgs{int(course)}).event_tour.event_tour_item_list;
            if (isJob) job({cards[0].job_status.mst_job_id, true, 3}, what + ", tour's job");
            else live({.mst_song_id = cards[1].song_status.mst_song_id, .course = course, .tour_count = 3, .is_event_tour = true}, what + ", tour");
        }
    }
    for (const JobStatus& one : Call(JobService::GetJobList).job_list) job({one.mst_job_id}, Format("job {0}", one.mst_job_id));
}

}  // namespace
