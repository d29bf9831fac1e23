// Answers the calls for jobs, from start to end.
#include <algorithm>
#include <utility>

#include "engine/core/Format.h"
#include "standin/EventRules.h"
#include "standin/LiveRules.h"
#include "standin/TourRules.h"

namespace StandIn {
namespace {

using namespace Method;

// Searches the normal jobs first, then the special ones. The pointer leads into the world's own
// lists and must not outlive a change to them; it is null for an unknown id.
const JobStatus* JobOf(const World& world, int mst_job_id) {
    for (const auto* list : {&world.job_list, &world.job_special_list}) {
        const auto job = std::ranges::find(*list, mst_job_id, &JobStatus::mst_job_id);
        if (job != list->end()) return &*job;
    }
    return nullptr;
}

// Chooses one of the job's texts at random; if there are several, not the previous one again. Sometimes the text is followed by its story.
JobStory Choose(Session& session, int mst_job_id) {
    constexpr int ChancePercent = 40;
    std::vector<JobStory> stories;
    std::ranges::copy_if(session.world.job_story_list, std::back_inserter(stories),
                         [&](const JobStory& story) { return story.mst_job_id == mst_job_id; });
    if (stories.empty()) throw CallError{Error::InvalidMasterdata};
    // This refers to the story of the previous job. StartJob overwrites it only after this
    // function has returned.
    const std::string& last = session.You().running_job_story.text_scenario_id;
    if (stories.size() > 1) std::erase_if(stories, [&](const JobStory& story) { return story.text_scenario_id == last; });
    JobStory story = stories[std::uniform_int_distribution<size_t>(0, stories.size() - 1)(session.chance)];
    // The roll is from 1 to 100, so 40 of 100 results keep the story. An empty adv_scenario_id
    // means that the job has none.
    if (std::uniform_int_distribution(1, 100)(session.chance) > ChancePercent) story.adv_scenario_id.clear();
    return story;
}

// How many players chose each answer in the story that follows the job.
std::vector<JobAnswerStatus> AnswersOf(const Session& session, const JobStory& story) {
    // Each count starts with the number given in the story's list, and the answers of the accounts
    // here are added. With 5 in the list and two players who gave the answer once each, the result
    // is 7. A player who gave it twice counts twice.
    std::vector<JobAnswerStatus> answers;
    for (const auto& [name, elsewhere] : story.answer_count_list) {
        // Without a story there are no questions, so the list stays empty.
        if (story.adv_scenario_id.empty()) break;
        JobAnswerStatus& answer = answers.emplace_back(JobAnswerStatus{story.adv_scenario_id, story.adv_scenario_id + "_" + name, elsewhere});
        for (const auto& [id, player] : session.accounts.All()) answer.count += int(std::ranges::count(player.job_answer_list, answer.answer_key));
    }
    return answers;
}

StartJobReply StartJob(Session& session, const StartJobArgs& args) {
    Player& player = session.You();
    const JobStatus* job = JobOf(session.world, args.mst_job_id);
    // A tour keeps its job even after the offer has ended.
    if (!job || (!args.is_event_tour && !IsOffered(session, *job))) throw CallError{Error::Job};
    // The payment is kept in the player's data, because FinishJob computes the rewards from it and
    // CancelJob gives it back.
    Pay(session, player.job_payment,
        args.is_event_tour ? PriceOfTour(session, {.mst_job_id = job->mst_job_id}, args.tour_count)
                           : Payment{.price = job->vitality_cost, .stamina = job->vitality_cost});
    // A new start replaces the token, so a job that was started earlier can't be finished any
    // more.
    player.job_token = Format("job-{0}", ++player.last_id);
    // The choice is stored, since FinishJob takes the job and the idol from here and not from the
    // client.
    const JobStory& story = player.running_job_story = Choose(session, job->mst_job_id);
    return {player.job_token,       !story.adv_scenario_id.empty(), job->mst_job_id,          story.mst_idol_id,
            story.text_scenario_id, story.adv_scenario_id,          AnswersOf(session, story)};
}

void DropCrystals(Session& session, const Payment& paid, IdolType type, int amount, LiveResultDropReward& drop) {
    constexpr int FirstCrystal = 31;
    // The day of the payment counts, so a job that runs past midnight is judged by the day on
    // which it was begun.
    if (type != TypeOfDay(Calendar{paid.Date(session.now)})) return;
    // The crystals' ids follow the order of IdolType, starting with 31 for Princess. The type
    // after Princess thus gets 32.
    const int crystal = FirstCrystal + int(type) - int(IdolType::Princess);
    Give(session.world, session.You(), crystal, amount);
    drop.drop_reward_box_list.push_back({{.reward_type = RewardType::Item, .mst_item_id = crystal, .item_type = ItemType::Awaking, .amount = amount},
                                         {},
                                         DropRewardGroupType::Normal});
}

// A good result earns up to twice the money and fans.
FinishJobReply FinishJob(Session& session, const FinishJobArgs& args) {
    constexpr int Drops = 3;
    Player& player = session.You();
    // The exchange clears the stored token, so sending the same result twice can't earn twice. The
    // test for an empty token has to be there, because an empty one would equal the cleared one.
    if (args.token.empty() || args.token != std::exchange(player.job_token, "")) throw CallError{Error::JobAlreadyFinished};
    const JobStatus* job = JobOf(session.world, player.running_job_story.mst_job_id);
    if (!job) throw CallError{Error::Job};
    // AnswersOf counts these keys when a job with the same story starts later.
    player.job_answer_list.insert(player.job_answer_list.end(), args.answer_key_list.begin(), args.answer_key_list.end());
    ++player.progress.counters[Format("job/{0}", int(job->idol_type))];
    // Takes the payment out of the player's data, so that it can't be used a second time.
    const Payment payment = std::exchange(player.job_payment, {});
    const Gain gain = GainOf(payment.price, payment.times);
    // Scales a reward from the job's normal cost to the stamina that was really paid for. With a
    // reward of 300, a cost of 20 and a gain of 40 stamina, it is 300 * 40 / 20 = 600. Multiplying
    // first, in 64 bits, keeps the precision.
    const auto paid = [&](int64_t reward) { return int(reward * gain.stamina / job->vitality_cost); };  // tours have prices of their own
    // Counts in quarters to stay with integers: evaluation 0 gives 4/4, 2 gives 6/4 and 4 gives
    // 8/4. A reward of 1000 thus becomes 1000, 1500 or 2000. The clamp keeps odd values from the
    // client within this range.
    const int quarters = 4 + std::clamp(int(args.evaluation), 0, 4);
    const auto times = [&](int64_t amount) { return amount * quarters / 4; };
    const DayBonus bonus = BonusOf(session, payment, job->idol_type);
    const int money = int(times(paid(job->reward_money))) * bonus.money;
    const int64_t fans = times(paid(job->reward_fan)) * bonus.fans;

    FinishJobReply reply;
    reply.result_user = Earn(session, paid(job->reward_exp), money, fans);
    reply.reward_money = money;
    if ((reply.release_mst_main_story_id = ReleaseMainStory(player, session.now))) reply.mst_room_id = FirstRoom;
    // When a new level refills the stamina, what was left becomes live tickets. Those beyond the limit are reported, too.
    reply.substitute_live_ticket = reply.result_user.level_up ? reply.result_user.before_vitality : 0;
    reply.reward_live_ticket = paid(job->reward_live_ticket);
    // This has to be computed before the tickets are cut to their limit in the next statement;
    // afterwards, nothing would exceed it. For money, reaching the maximum exactly counts, too.
    reply.over_capacity_info = {player.self.money == player.self.max_money,
                                player.self.live_ticket + reply.reward_live_ticket > player.self.max_live_ticket};
    player.self.live_ticket = std::min(player.self.live_ticket + reply.reward_live_ticket, player.self.max_live_ticket);

    const auto idol = std::ranges::find(player.idol_list, player.running_job_story.mst_idol_id, &IdolStatus::mst_idol_id);
    // The job still pays if the player doesn't have the idol; then result_idol stays empty.
    if (idol != player.idol_list.end()) {
        reply.result_idol = {.mst_idol_id = idol->mst_idol_id, .before_fan = idol->fan, .before_affection = idol->affection};
        idol->fan += fans;
        // Affection grows with the stamina paid, but unlike the fans, it depends neither on the
        // evaluation nor on the day's bonus.
        idol->affection += paid(job->reward_affection);
        reply.result_idol.after_fan = idol->fan;
        reply.result_idol.after_affection = idol->affection;
        // Comes after fans and affection have been raised, so that the memorial is decided by the
        // new numbers.
        reply.result_idol.mst_memorial_id = ReleaseMemorial(player, *idol, session.now);
        reply.updated_idol_list = {*idol};
    }
    reply.result_drop_reward = Drop(session, {player.running_job_story.mst_idol_id}, Drops, gain.stamina);
    // A third of the stamina, rounded down: 20 stamina give 6 crystals.
    DropCrystals(session, payment, job->idol_type, gain.stamina / 3, reply.result_drop_reward);
    DropForEvent(session, payment, bonus, gain, reply.result_drop_reward);
    reply.result_gasha_medal = RewardMedal(session, gain.stamina / 2 * bonus.medals);
    // Evaluations begin with 0, hence the 1 added for the tour. A job has no score, so 0 is
    // passed.
    if (payment.is_tour) CountForTour(session, {.mst_job_id = job->mst_job_id}, payment, int(args.evaluation) + 1, 0).Tell(reply);
    reply.result_user.after_money = player.self.money;  // including money from the drops
    // Earn filled in result_user before the job's tickets were added, so the number is read again.
    reply.result_user.after_live_ticket = player.self.live_ticket;
    AddNews(player, reply.result_drop_reward, reply.card_status_list, reply.updated_idol_list);
    // The list is made last, when the drops have already been given.
    reply.updated_item_list = ListItems(session);
    return reply;
}

}  // namespace

void AddJobCalls(Calls& calls) {
    calls.On(JobService::GetJobList, [](Session& session, const GetJobListArgs&) {
        // The reply holds copies of the lists, so the erasing below leaves the world's jobs as
        // they are.
        GetJobListReply reply{session.world.job_list, session.world.job_special_list};
        for (auto* list : {&reply.job_list, &reply.job_special_list})
            std::erase_if(*list, [&](const JobStatus& job) { return !IsOffered(session, job); });
        return reply;
    });
    calls.On(JobService::StartJob, StartJob);
    calls.On(JobService::FinishJob, FinishJob);
    calls.On(JobService::CancelJob, [](Session& session, const CancelJobArgs&) {
        GiveBack(session, session.You().job_payment);
        // Without a token, FinishJob refuses the cancelled job.
        session.You().job_token.clear();
        return CancelJobReply{};
    });
}

}  // namespace StandIn
