// The start of a live, from the tap on the button to the scene that loads it.
#include <algorithm>
#include <cmath>

#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "catalog/LumethSoundManager.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "engine/data/Resources.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/LocalData.h"
#include "frame/data/UserSetting.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "live/core/PlayLog.h"
#include "net/ConnectionManager.h"
#include "screens/units/UnitSelectView.h"
#include "session/GameData.h"
#include "session/LiveSceneParameter.h"
#include "session/LiveUserSetting.h"
#include "sound/SoundManager.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/TouchLock.h"
#include "wire/Lives.h"

namespace Ovra::Lumeth {
namespace {

using Server = Connection::Connection;
using Live::NoteDesignType;

// Returned by reference, so LiveStart's assignments to it change the shared settings and not a
// copy.
GameData::LastLiveSetting& LastSetting() { return GameData::Instance()->lastLiveSetting; }

// A design other than these two is sent as 0.
int NumberOf(NoteDesignType design) { return design == NoteDesignType::SongGroup ? 1 : design == NoteDesignType::GoodVisibility ? 2 : 0; }

// The arguments that StartSong and StartRehearsal have in common.
template <class Args>
Args CommonArgs(int unit, const Live::LiveSceneParameterData& live) {
    using UserSetting::LiveSetting;
    // What is played comes from the last settings; speed, note design and visual modes come from
    // the scene's parameters, so those must be filled in before this is called.
    const GameData::LastLiveSetting& last = LastSetting();
    const Live::RhythmGameParameterData& game = live.rhythmGameData;
    Args args;
    args.unit_num = unit;
    args.mst_song_id = last.songId;
    args.mode = last.screenMode == Live::ScreenMode::Landscape ? Connection::LiveMode::Horizontal : Connection::LiveMode::Vertical;
    args.course = last.course;
    // Rounds to a tenth and then scales, so the result is a multiple of 10: 1.26 becomes 12.6, 13
    // and finally 130. A speed held slightly below 2.3 still gives 230, where a bare cast would
    // give 229.
    args.speed = int(std::round(double(game.speedMul) * 10) * 10);
    // A stored timing outside the range is sent as the nearest limit.
    args.timing = std::clamp(int(UserSetting::LoadLiveSetting().timing), int(LiveSetting::timingMin), int(LiveSetting::timingMax));
    args.note_design = NumberOf(game.noteDesign);
    args.is_line_support = game.timingLine;
    args.user_live_quality = UserSetting::LiveDefC2S(live.liveVisualMode);
    args.user_mv_quality = Connection::MvQuality(UserSetting::LiveDefC2S(live.mvVisualMode));
    return args;
}

}  // namespace

void UnitSelectView::OnClickLiveStartButton() { StartRoutine(LiveStart()); }

// Each step may end the start: the save, a change of date, an unreported record or the request.
// The lock lives in the routine's frame, so an early co_return gives touch input back as well.
Routine UnitSelectView::LiveStart() {
    const TouchLock lock;
    auto& live = *Host()->Get<Live::LiveSceneParameter>();
    // The parameter object belongs to the host and outlasts one attempt, so values from an earlier
    // one are cleared before new ones are written.
    live.data->Reset();
    live.data->screenMode = LastSetting().screenMode;
    // Provisional: PrepareLive sets the mode again and tells rehearsals apart.
    live.data->playMode = Live::PlayMode::Normal;
    live.data->songId = LastSetting().songId;
    // Has to come before CreateLiveRequest, because CommonArgs reads the player's settings from
    // this data.
    UserSetting::CopyInLiveParam(live);

    // The start request names the unit only by its number, so the server needs the current cards
    // and costumes first.
    co_await SaveChangeUnit();
    // Tested before isStarted_, so that a change of date leads to the title even if the save
    // failed.
    if (connection_->changeDateFlag) {
        co_await AnswerTo(KeyPopup::Show("common_popup_change_date_title", "common_popup_change_date_msg", MessagePopupButtonType::Ok));
        GeneralUtility::JumpTitle();
        co_return;
    }
    if (!isStarted_) co_return;
    if (!isMV_ && Live::PlayLog::IsExist()) {  // this live would overwrite the record of another one that isn't reported yet
        JumpView(Ovra::ViewType::RestartCheck);
        co_return;
    }
    // The voice is loaded before the live is paid for, so that the player needn't wait for it afterwards.
    if (!isRehearsal_) co_await LumethSoundManager::Instance()->LoadIdolVoice(Centre(), IdolVoiceType::Live);
    co_await CreateLiveRequest(live);
    if (!isStarted_) co_return;

    // Cleared only once the start has succeeded; after a failure the choices remain for another
    // try. The request has already used the ticket and item numbers by now.
    LastSetting().guestList.clear();
    LastSetting().useLiveTicket = 0;
    LastSetting().kakeraMagnification = 0;
    Sonex::SoundManager::Instance()->stopBGM();
    SystemSounds::Play("decide_live");
    // Comes before the fade, since WaitStartVoice measures its limit from the time noted here.
    if (!isRehearsal_) PlayStartVoice();
    co_await Fade2Live();
}

// Passing true sends the request even if no unit has changed. Otherwise SaveUnits would return
// false for an unchanged unit, and LiveStart would take that for a failure and stop.
Routine UnitSelectView::SaveChangeUnit() {
    UnitUtility::SetCurrentUnit(currentUnitId_);
    isStarted_ = co_await SaveUnits(unitSettingInfo_, true);
}

// Tells the server that the live starts. Videos aren't reported, nor are lives without a course, unless they are rehearsals.
Routine UnitSelectView::CreateLiveRequest(Live::LiveSceneParameter& live) {
    const GameData::LastLiveSetting& last = LastSetting();
    // On this path isStarted_ keeps the true that SaveChangeUnit left, so LiveStart goes on
    // without a request.
    if (isMV_ || (!isRehearsal_ && last.course == Connection::LiveCourse::None)) {
        PrepareLive(live);
        co_return;
    }
    const auto manager = ConnectionManager::Instance();
    // Only the reply handlers below set this to true again, so a request without a successful
    // reply makes LiveStart stop.
    isStarted_ = false;
    if (isRehearsal_) {
        // The lambdas hold args by reference. That works because it stays in this routine's frame
        // until the awaited request is over.
        const auto args = CommonArgs<Connection::StartRehearsalArgs>(currentUnitId_, *live.data);
        co_await manager->Request([&](auto& server) { return server.StartRehearsal(args); }, {},
                                  [&](auto&) {
                                      isStarted_ = true;
                                      PrepareLive(live);
                                  });
        co_return;
    }
    const auto* guest = GuestCard();
    auto args = CommonArgs<Connection::StartSongArgs>(currentUnitId_, *live.data);
    args.live_ticket = last.useLiveTicket;
    // Turns the number of tickets into the number of times the cost is paid: 60 tickets at a cost
    // of 30 give 2. A course without a cost gives 0 instead of a division by zero.
    args.live_ticket_count = course_.cost > 0 ? last.useLiveTicket / course_.cost : 0;
    args.macaroon_count = last.kakeraMagnification;
    args.tour_count = last.tourMagnification;
    args.guest_user_id = guest ? guest_.user_id : "";
    // These sums were worked out by ShowAppeal when the unit was last shown; they aren't
    // calculated again here.
    args.appeal = appeal_.Total().GetTotalAppeal();
    args.unit_appeal = appeal_.unit.GetBaseAppeal();
    args.support_appeal = appeal_.support.GetBaseAppeal();
    args.guest_idol_type = Connection::IdolType(guest ? last.guestIdolType : 0);
    args.is_event_tour = last.isTourEvent;
    co_await manager->Request([&](auto& server) { return server.StartSong(args); }, {},
                              [&](auto& reply) {
                                  isStarted_ = true;
                                  // Stored before PrepareLive runs, because that copies the
                                  // thresholds into the scene's parameters.
                                  scoreThreshold_ = reply.threshold_list;
                                  PrepareLive(live);
                              });
}

// Unit ids count from 1 and the list from 0, hence the subtraction; slot 0 is the centre. A
// missing unit or slot makes at() throw.
int UnitSelectView::Centre() const { return unitSettingInfo_->UnitInfoList.at(size_t(currentUnitId_) - 1).SlotList.at(0).Card.mst_idol_id; }

// Silent if the centre's voice couldn't be loaded.
void UnitSelectView::PlayStartVoice() {
    LumethSoundManager::Instance()->PlayIdolVoice(Centre(), IdolVoiceType::Live, "start_center");
    centerVoicePrevTime_ = FrameTime::RealTime();
}

// The player's idols who aren't in the unit, in random order.
std::vector<int> UnitSelectView::ReplaceIdols(const UnitInfo& unit) const {
    // Collects each idol once, even if the player has several of her cards, then shuffles by
    // sorting on random keys. Equal keys keep their order: idols 7, 8, 9 with keys 2, 0, 2 come
    // out as 8, 7, 9.
    std::vector<int> idols;
    for (const auto& card : CardUtility::GetStatusList()) {
        const bool isInUnit = std::ranges::count(unit.SlotList, card.mst_idol_id, [](const UnitSlotInfo& slot) { return slot.Card.mst_idol_id; });
        if (!isInUnit && !std::ranges::count(idols, card.mst_idol_id)) idols.push_back(card.mst_idol_id);
    }
    std::vector<std::pair<int, int>> keyed;
    for (const int idol : idols) keyed.emplace_back(Random::Int(0, int(idols.size())), idol);
    std::ranges::stable_sort(keyed, {}, &std::pair<int, int>::first);
    std::ranges::transform(keyed, idols.begin(), &std::pair<int, int>::second);
    return idols;
}

// Fills in what the live scene needs. It runs only when the start is certain: after a successful
// reply, or directly where no request is made.
void UnitSelectView::PrepareLive(Live::LiveSceneParameter& live) {
    const GameData::LastLiveSetting& last = LastSetting();
    Live::LiveSceneParameterData& param = *live.data;
    param.gameMode = last.gameMode;
    param.playMode = isRehearsal_ ? Live::PlayMode::Rehearsal : Live::PlayMode::Normal;
    param.specialAppealTreatment = Live::SpecialAppealTreatment::Game;
    // Relies on the screenMode that LiveStart set after the reset.
    param.numIdol = param.screenMode == Live::ScreenMode::Landscape ? 5 : 1;

    Live::RhythmGameParameterData& game = param.rhythmGameData;
    game.lane = last.lane;
    game.difficulty = last.difficulty;
    game.course = last.course;
    // Emptied first, so that places without a threshold keep the default value; thresholds beyond
    // the array's size are dropped.
    game.rankThreshold = {};
    std::copy_n(scoreThreshold_.begin(), std::min(scoreThreshold_.size(), game.rankThreshold.size()), game.rankThreshold.begin());

    // If an idol is in two slots, her second slot gets a dancer who isn't in the unit.
    const UnitInfo& unit = unitSettingInfo_->UnitInfoList.at(size_t(currentUnitId_) - 1);
    const auto data = LocalData::Instance();
    const std::string lessonCostume = data->GetString("param_defalut_rehearsal_costume_name").value_or("");
    const std::vector<int> others = ReplaceIdols(unit);
    size_t nextOther = 0;
    for (size_t i = 0; i < std::min(unit.SlotList.size(), game.unitCardIds.size()); ++i) {
        const UnitSlotInfo& slot = unit.SlotList[i];
        game.unitCardIds[i] = slot.Card.mst_card_id;
        const auto placed = param.idolIds.begin() + ptrdiff_t(i);
        // Searches only the slots already filled, so the first of two keeps her place. With idols
        // 3, 8, 3, 8 and others 12, 15, the result is 3, 8, 12, 15. Once the others run out, the
        // idol stays twice. The card id above is the slot's own in either case.
        const bool isTwice = std::find(param.idolIds.begin(), placed, slot.Card.mst_idol_id) != placed && nextOther < others.size();
        *placed = isTwice ? others[nextOther++] : slot.Card.mst_idol_id;
        // A replacement doesn't wear the slot's costume, which was set for another idol; she gets
        // the same fallback as a slot whose costume isn't found, "ex" with number 1. Rehearsals
        // override both with the lesson costume.
        const auto* costume = isTwice ? nullptr : CostumeUtility::GetStatus(slot.Costume.mst_costume_id);
        param.costumeName[i] = isRehearsal_ ? (lessonCostume.empty() ? "tr" : lessonCostume) : costume ? costume->costume_name : "ex";
        param.costumeNumber[i] = isRehearsal_ ? data->GetInt("param_defalut_rehearsal_costume_number", 1) : costume ? costume->costume_number : 1;
    }

    const auto* guest = GuestCard();
    game.guestUserId = guest ? guest_.user_id : "";
    game.guestCardId = guest ? guest->mst_card_id : 0;
    game.guestCenterEffectAttribute = guest ? guest->center_effect.attribute : 0;
    game.guestCenterEffectIdolType = guest ? int(guest->center_effect.idol_type) : 0;
    game.guestCenterEffectValue = guest ? guest->center_effect.value : 0;
    game.appeal = appeal_.Total().GetTotalAppeal();
    game.life = appeal_.Total().life;
    param.use = true;
    // Comes last, so that the record holds the finished parameters. LiveStart looks for this
    // record before it starts another live.
    if (last.course != Connection::LiveCourse::None) Live::PlayLog::SaveSetting(param);
}

// The filter covers the screen before the wait, so the voice ends behind it, and the scene is
// loaded only afterwards.
Routine UnitSelectView::Fade2Live() {
    co_await ShowFilter(0.4f);
    co_await WaitStartVoice();
    Resources::FreeUnused();
    Scenes::Load("LiveLoader");
    co_await Frames(2);  // keeps touch input locked until the next scene has replaced this one
}

Routine UnitSelectView::WaitStartVoice() {
    if (isRehearsal_ || !UserSetting::LoadSystemSetting().HearsVoices()) co_return;
    const double limit = LocalData::Instance()->GetFloat("param_center_idol_voice_timelimit", 6);
    // Without a start time only the end of the voice ends the wait. Otherwise the limit counts
    // too: begun at 10 with a limit of 6, it ends once the clock is past 16.
    const double begin = centerVoicePrevTime_;
    co_await Until(
        [begin, limit] { return !Sonex::SoundManager::Instance()->isPlayVoice() || (begin > 0 && FrameTime::RealTime() - begin > limit); });
}

}  // namespace Ovra::Lumeth
