// Lessons, awakening, master ranks and jobs.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/Goods.h"

namespace StandIn {
namespace {

using namespace Method;

CardStatus& CardOf(Player& player, const std::string& card_id) {
    const auto card = std::ranges::find(player.card_list, card_id, &CardStatus::card_id);
    if (card == player.card_list.end()) throw CallError{Error::Card};
    return *card;
}

NormalLessonReply NormalLesson(Session& session, const NormalLessonArgs& args) {
    Player& player = session.You();
    const GameSetting& rule = session.world.game_setting;
    CardStatus& card = CardOf(player, args.card_id);
    if (card.level >= card.level_max) throw CallError{Error::CardLevelSkillLevelMax};
    NormalLessonReply reply{.before_card_status = card};

    const std::pair<Rarity, int> tickets[] = {
        {Rarity::SSR, args.s_s_r_ticket}, {Rarity::SR, args.s_r_ticket}, {Rarity::R, args.r_ticket}, {Rarity::N, args.n_ticket}};
    int gain = 0, skillChance = 0;
    for (const auto& [rarity, count] : tickets) {
        const auto config = std::ranges::find(rule.lesson_money_config_list, rarity, &LessonMoneyConfig::rarity);
        if (count <= 0 || config == rule.lesson_money_config_list.end()) continue;
        Take(player, config->mst_item_id, count);
        TakeMoney(player, config->money * count);
        gain += 100 * count << (2 * (int(rarity) - 1));
        skillChance += 2 * count * int(rarity);
    }

    const int luck = ++player.last_id;
    const bool isGreat = luck % 5 == 0;
    reply.lesson_result = isGreat ? 2 : 1;
    card.exp += isGreat ? gain * 3 / 2 : gain;
    while (card.level < card.level_max && card.exp >= TotalExp(session.world, card.level + 1)) ++card.level;
    if (card.skill_level > 0 && card.skill_level < card.skill_level_max && luck * 37 % 100 < skillChance) ++card.skill_level;
    Grow(session.world, card);
    reply.after_card_status = card;
    reply.level_up = card.level > reply.before_card_status.level;
    reply.skill_level_up = card.skill_level > reply.before_card_status.skill_level;
    return reply;
}

AwakeLessonReply AwakeLesson(Session& session, const AwakeLessonArgs& args) {
    Player& player = session.You();
    CardStatus& card = CardOf(player, args.card_id);
    if (card.is_awakened) throw CallError{Error::LessonAlreadyAwakened};
    if (card.awakening_gauge < card.awakening_gauge_max) throw CallError{Error::LessonNotEnoughAwakeningGauge};
    AwakeLessonReply reply{.before_card = card, .mst_idol_id = card.mst_idol_id};
    for (const AwakeningConfig& config : session.world.game_setting.awakening_config_list)
        if (config.rarity == card.rarity && config.idol_type == card.idol_type) Take(player, config.required_item_list);
    card.is_awakened = true;
    Grow(session.world, card);
    reply.after_card = card;
    return reply;
}

MasterLessonReply MasterLesson(Session& session, const MasterLessonArgs& args) {
    Player& player = session.You();
    CardStatus& card = CardOf(player, args.card_id);
    if (card.master_rank >= card.master_rank_max) throw CallError{Error::LessonAlreadyReachedLimitOfMasterRank};
    MasterLessonReply reply{.before_card = card};
    Take(player, args.ticket_list);
    ++card.master_rank;
    Grow(session.world, card);
    reply.after_card = card;
    return reply;
}

StartJobReply StartJob(Session& session, const StartJobArgs& args) {
    Player& player = session.You();
    const auto job = std::ranges::find(session.world.job_list, args.mst_job_id, &JobStatus::mst_job_id);
    if (job == session.world.job_list.end()) throw CallError{Error::Job};
    const int vitality = VitalityNow(player, session.now);
    if (vitality < job->vitality_cost) throw CallError{Error::VitalityNotEnough};
    SetVitality(player, session.now, vitality - job->vitality_cost);
    player.running_job = job->mst_job_id;
    const auto& idol = player.idol_list[size_t(++player.last_id) % player.idol_list.size()];
    return {.token = Format("job-{0}", player.last_id), .mst_job_id = job->mst_job_id, .mst_idol_id = idol.mst_idol_id,
            .text_scenario_id = Format("job_text_{0}", idol.resource_id)};
}

FinishJobReply FinishJob(Session& session, const FinishJobArgs& args) {
    Player& player = session.You();
    const auto job = std::ranges::find(session.world.job_list, player.running_job, &JobStatus::mst_job_id);
    if (job == session.world.job_list.end()) throw CallError{Error::JobAlreadyFinished};
    player.running_job = 0;
    FinishJobReply reply;
    reply.result_user = Earn(session, job->reward_exp, job->reward_money, job->reward_fan);
    reply.reward_money = job->reward_money;
    reply.reward_live_ticket = job->reward_live_ticket;
    player.self.live_ticket = std::min(player.self.live_ticket + job->reward_live_ticket, player.self.max_live_ticket);
    reply.result_user.after_live_ticket = player.self.live_ticket;
    return reply;
}

}  // namespace

void AddGrowthCalls(Calls& calls) {
    calls.On(LessonService::NormalLesson, NormalLesson);
    calls.On(LessonService::AwakeLesson, AwakeLesson);
    calls.On(LessonService::MasterLesson, MasterLesson);
    calls.On(JobService::GetJobList, +[](Session& session, const GetJobListArgs&) { return GetJobListReply{session.world.job_list, {}}; });
    calls.On(JobService::StartJob, StartJob);
    calls.On(JobService::FinishJob, FinishJob);
    calls.On(JobService::CancelJob, +[](Session& session, const CancelJobArgs&) {
        session.You().running_job = 0;
        return CancelJobReply{};
    });
}

}  // namespace StandIn
