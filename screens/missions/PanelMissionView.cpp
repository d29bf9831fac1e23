/*
 * Runs the panel missions: panels of pieces, one mission per piece, opened one after another. Load
 * fetches the sheets and sprites, claims finished missions into replyFinishPanelMissionList_ and
 * selects a tab. OnUpdateCoroutine then presents those replies piece by piece, and the navigator
 * speaks once that is over. nPanelIndex_ is the panel on show and nChallengePanelIndex_ the one
 * being worked on: panels before it are done, panels after it are closed. If isReady_ is false,
 * the later steps do nothing.
 */
#include "screens/missions/PanelMissionView.h"

#include <algorithm>
#include <optional>

#include "assets/SpriteAssetManager.h"
#include "catalog/CardUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "engine/draw/Afterimage.h"
#include "engine/motion/StateController.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionManager.h"
#include "screens/items/Navigator.h"
#include "screens/missions/PanelMissionRewardGetContent.h"
#include "shell/popups/PopupUtility.h"
#include "shell/views/Effect2dGenerator.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using Connection::FinishPanelMissionReply;
using Connection::MissionRewardStatus;
using Connection::MissionState;
using Connection::MissionStatus;
using SoundUtility::NaviVoice;
using Vyxo::GetGUI;

namespace {

constexpr const char* BundleName = "panel_mission";
// Indexed by panel, like m_strPieceSpriteName. The first two panels share a picture.
constexpr const char* m_strPanelSpriteName[] = {"panel_comp_Jewel", "panel_comp_Jewel", "panel_comp_jacket"};
constexpr const char* m_strPieceSpriteName[] = {"panel_000", "panel_001", "panel_002"};
constexpr double PanelSeconds = 1;  // pause before the completed pieces are removed, and after a panel is complete

using Link = PanelMission::PanelPiece::TLinkButtonData;
// Indexed by panel, then by piece, with a text key and the view that the piece's button opens. The
// order must match that of the sorted sheets and of their mission lists.
constexpr Link m_tagLinkButtonData[PanelMissionView::m_c_nPanelNumMax][PanelMissionView::PieceCount] = {
    {{"panelmission_01_01", ViewType::SongSelect},
     {"panelmission_01_02", ViewType::IdolNormalLessonCardSelect},
     {"panelmission_01_03", ViewType::IdolUnitSetting},
     {"panelmission_01_04", ViewType::StorySelect},
     {"panelmission_01_05", ViewType::StorySelect},
     {"panelmission_01_06", ViewType::Gasha},
     {"panelmission_01_07", ViewType::ProducerSearch},
     {"panelmission_01_08", ViewType::Profile},
     {"panelmission_01_09", ViewType::SceneTransition}},
    {{"panelmission_02_01", ViewType::BrevantLessonCardSelect},
     {"panelmission_02_02", ViewType::JobSelect},
     {"panelmission_02_03", ViewType::ProducerSearch},
     {"panelmission_02_04", ViewType::FriendList},
     {"panelmission_02_05", ViewType::IdolNormalLessonCardSelect},
     {"panelmission_02_06", ViewType::SongSelect},
     {"panelmission_02_07", ViewType::StorySelect},
     {"panelmission_02_08", ViewType::SongSelect},
     {"panelmission_02_09", ViewType::SceneTransition}},
    {{"panelmission_03_01", ViewType::IdolUnitSetting},
     {"panelmission_03_02", ViewType::IdolAwakening},
     {"panelmission_03_03", ViewType::Profile},
     {"panelmission_03_04", ViewType::SceneTransition},
     {"panelmission_03_05", ViewType::IdolNormalLessonCardSelect},
     {"panelmission_03_06", ViewType::SongSelect},
     {"panelmission_03_07", ViewType::SceneTransition},
     {"panelmission_03_08", ViewType::StorySelect},
     {"panelmission_03_09", ViewType::SceneTransition}}};

// Id 0 means that the reward isn't of this kind, so it is skipped. Ids already in the list aren't
// added twice.
void AddNew(std::vector<int>& list, int id) {
    if (id != 0 && !std::ranges::count(list, id)) list.push_back(id);
}
// Doesn't filter empty ids, so LoadRewardIcons checks the card or song id before calling it.
void AddNew(std::vector<std::string>& list, const std::string& id) {
    if (!std::ranges::count(list, id)) list.push_back(id);
}

}  // namespace

// ---- loading ----

Routine PanelMissionView::OnInitialize() {
    FitScreen(*Host()->Find("Body"));
    isReady_ = co_await Load();
    // The error is shown here, and isReady_ stays false for OnBeginView and OnUpdateCoroutine.
    if (!isReady_) co_await _Error();
}

RoutineOf<bool> PanelMissionView::Load() {
    statusPanelMissionSheetList_ =
        (co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetMissionList))->panel_mission_sheet_list;
    // Sorting by id makes the position in this list the panel index that sprites, links and tabs
    // use.
    std::ranges::sort(statusPanelMissionSheetList_, {}, &Sheet::mst_panel_mission_sheet_id);
    const auto isWhole = [](const Sheet& sheet) { return sheet.mission_list.size() >= PieceCount; };
    // The tables above have a fixed size, so the number of sheets must match exactly. A sheet may
    // have more missions than pieces, and the surplus isn't shown.
    if (statusPanelMissionSheetList_.size() != m_c_nPanelNumMax || !std::ranges::all_of(statusPanelMissionSheetList_, isWhole)) co_return false;
    co_await SpriteAssetManager::Instance()->LoadAndCacheAllSpriteAsset(BundleName, true);
    if (!FindSprites()) co_return false;
    co_await ClaimRewards();  // after the loading, since the server reports completed missions only once
    co_await UICharacter2d::CreateNavi(m_objNavigatorRoot);
    co_await NextFrame();
    const int current = ProfileUtility::GetSelf()->mission_summary.current_mst_panel_mission_sheet_id;
    // Id 0 leaves nChallengePanelIndex_ as it was.
    if (current != 0) nChallengePanelIndex_ = _GetPanelIndexFromPanelSheetId(current);
    // The index can lie one past the last panel, which means that the panels are all done. The
    // last one is shown then: with three panels, min(3, 2) selects index 2.
    co_return _ChangeTab(std::min(nChallengePanelIndex_, m_c_nPanelNumMax - 1));
}

// Each call rewards the missions of one panel at most, and the next panel may have completed missions, too. If a later call fails,
// the rewards of the earlier ones are still shown.
Routine PanelMissionView::ClaimRewards() {
    const auto server = ConnectionManager::Instance();
    const auto call = &Connection::ServerCalls::FinishPanelMission;
    // Fills the replies in place, so the size of the list limits the number of calls. Entries not
    // reached after a failure hold no sheets, and Present passes over them.
    for (FinishPanelMissionReply& claimed : replyFinishPanelMissionList_) {
        const bool isFirst = &claimed == &replyFinishPanelMissionList_.front();
        // The first call uses Require, the later ones Request, whose reply may be null and ends
        // the claiming quietly.
        const auto reply = isFirst ? co_await server->Require(call) : co_await server->Request(call);
        if (!reply) co_return;
        claimed = *reply;
        Connection::Connection::Instance()->UpdateSongListCache(claimed.new_song_list);
        // Loaded now, so that the icons are in the cache when the reward popups open.
        co_await LoadRewardIcons(claimed);
    }
}

// Gathers the ids from both the panel rewards and the mission rewards, so that each kind of icon
// takes one load at most.
Routine PanelMissionView::LoadRewardIcons(const FinishPanelMissionReply& reply) {
    std::vector<int> items, titles;
    std::vector<std::string> cards, songs;
    const auto note = [&](const Rewards& rewards) {
        for (const MissionRewardStatus& reward : rewards) {
            AddNew(items, reward.mst_item_id);
            AddNew(titles, reward.mst_achievement_id);
            // Card and song pictures are loaded by resource id, while items and achievements go by
            // their own id.
            if (reward.mst_card_id != 0) AddNew(cards, reward.resource_id);
            if (reward.mst_song_id != 0) AddNew(songs, reward.resource_id);
        }
    };
    for (const Sheet& sheet : reply.panel_mission_sheet_list) {
        note(sheet.sheet_reward_list);
        for (const MissionStatus& mission : sheet.mission_list) note(mission.mission_reward_list);
    }
    if (!items.empty()) co_await ItemUtility::LoadIconSprite(items);
    if (!cards.empty()) co_await CardUtility::LoadCardIconSprite(cards, "m");
    if (!titles.empty()) co_await ProfileUtility::LoadAchivementSprite(titles);
    if (!songs.empty()) co_await SongUtility::LoadJacketSprite(songs);
}

// Reads from the cache, so the bundle must have been loaded before. A single missing sprite makes
// Load fail before any rewards are claimed.
bool PanelMissionView::FindSprites() {
    const auto cache = SpriteAssetManager::Instance();
    for (size_t i = 0; i < m_c_nPanelNumMax; ++i) {
        spritePanels_[i] = cache->GetSpriteFromCache(m_strPanelSpriteName[i]);
        spritePieces_[i] = cache->GetSpriteFromCache(m_strPieceSpriteName[i]);
        if (!spritePanels_[i] || !spritePieces_[i]) return false;
    }
    spriteLinkButton_ = cache->GetSpriteFromCache("panel_btn");
    return bool(spriteLinkButton_);
}

Routine PanelMissionView::_Error() {
    // Waits for the player's answer, so the message can be read before the view changes.
    co_await AnswerTo(KeyPopup::Show("common_popup_error_title", "panelmission_20", MessagePopupButtonType::Ok));
    JumpView(Ovra::ViewType::SceneTransition);
}

Routine PanelMissionView::OnBeginView() {
    // After a failed load there is nothing to refresh, as _Error has already asked for another
    // view.
    if (isReady_) co_await ConnectionManager::Instance()->Refresh(Connection::Connection::MakeCacheFlag::Self);
}

// ---- panels ----

int PanelMissionView::_GetPanelIndexFromPanelSheetId(int in_nSheetID) const {
    return int(std::ranges::find(statusPanelMissionSheetList_, in_nSheetID, &Sheet::mst_panel_mission_sheet_id) -
               statusPanelMissionSheetList_.begin());
}

// Stops at the first piece that can't be set. The picture and the earlier pieces have changed by
// then, so the caller has to select another panel or give up.
bool PanelMissionView::_SetPanel(int in_nTabIndex) {
    m_imagePanel->sprite = spritePanels_.at(size_t(in_nTabIndex));
    for (int i = 0; i < PieceCount; ++i)
        if (!_SetPanelPiece(in_nTabIndex, i)) return false;
    return true;
}

// Draws the piece from statusPanelMissionSheetList_, so a change of state must be written there
// first. The mission's first reward stands for all of them, and if it is absent or has no name,
// the result is false.
bool PanelMissionView::_SetPanelPiece(int in_nTabIndex, int in_nPieceIndex) {
    const MissionStatus& mission = statusPanelMissionSheetList_.at(size_t(in_nTabIndex)).mission_list.at(size_t(in_nPieceIndex));
    const std::string reward = mission.mission_reward_list.empty() ? "" : PanelMissionRewardGetContent::NameOf(mission.mission_reward_list[0], true);
    if (reward.empty()) return false;
    m_scriptPieces.at(size_t(in_nPieceIndex))
        ->SetMissionData({mission.mst_panel_mission_id, reward, mission.mission_reward_list[0], m_tagLinkButtonData[in_nTabIndex][in_nPieceIndex],
                          mission.mission_state == MissionState::Completed},
                         spritePieces_[size_t(in_nTabIndex)], spriteLinkButton_);
    return true;
}

bool PanelMissionView::_ChangeTab(int in_nIndex) {
    // Set before the panel is drawn, so after a failure nPanelIndex_ already names the new tab.
    nPanelIndex_ = in_nIndex;
    m_controllerTab->Select(in_nIndex);
    if (!_SetPanel(in_nIndex)) return false;
    // Panels after the current one can be looked at but are covered. With nChallengePanelIndex_ 0,
    // tab 1 is closed and shows "panelmission_attention_02".
    const bool isClosed = nChallengePanelIndex_ < nPanelIndex_;
    m_objUnRelease->SetActive(isClosed);
    if (isClosed) GetGUI(m_textUnReleaseDescription).SetText(TextOf(Format("panelmission_attention_0{0}", in_nIndex + 1)));
    return true;
}

void PanelMissionView::OnChangeToggle(int iSelectToggleId, int) {
    const int before = nPanelIndex_;
    // A failed change leaves a half-drawn panel, so the previous one is drawn again in full.
    if (!_ChangeTab(iSelectToggleId)) _ChangeTab(before);
    // While rewards are being presented, a change of tab brings no speech.
    if (isAtRest_) _SetNaviSpeech();
}

void PanelMissionView::_SetNaviSpeech() const {
    const bool isDone = nPanelIndex_ < nChallengePanelIndex_;
    // Adds the panel index to Panel1, so the voices of the panels must follow each other in the
    // enum. With nChallengePanelIndex_ 1, tab 0 gets PanelClear1 and tab 1 the voice after Panel1.
    Navigator::Speak(m_objNavigatorRoot, isDone ? NaviVoice::PanelClear1 : NaviVoice(int(NaviVoice::Panel1) + nPanelIndex_));
}

void PanelMissionView::OnAttentionBtn() { KeyPopup::Show("panelmission_attention_00", "panelmission_attention_01", MessagePopupButtonType::Close); }

// ---- rewards for completed missions ----

Routine PanelMissionView::OnUpdateCoroutine() {
    if (!isReady_) co_return;
    // Declared out here so that a lock, once taken, lasts until the coroutine ends.
    std::optional<TouchLock> lock;
    // The player can't leave until all rewards have been shown.
    if (!replyFinishPanelMissionList_.front().panel_mission_sheet_list.empty()) lock.emplace();
    co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::PanelMission, {});
    for (const FinishPanelMissionReply& claimed : replyFinishPanelMissionList_) {
        // After a failure isAtRest_ stays false, and the remaining replies are dropped because the
        // view is being left.
        if (co_await Present(claimed)) continue;
        co_await _Error();
        co_return;
    }
    isAtRest_ = true;
    _SetNaviSpeech();
}

// For each sheet it shows the finished pieces first, then the completion of the panel if the reply
// names that sheet as its goal. Returns false if the reply doesn't fit the loaded sheets.
RoutineOf<bool> PanelMissionView::Present(const FinishPanelMissionReply& reply) {
    for (const Sheet& sheet : reply.panel_mission_sheet_list) {
        const int panel = _GetPanelIndexFromPanelSheetId(sheet.mst_panel_mission_sheet_id);
        // A sheet can come without missions and still be the goal, so the check for the goal
        // stands outside this block.
        if (!sheet.mission_list.empty()) {
            // The maximum keeps a reply about an earlier panel from closing later ones again.
            nChallengePanelIndex_ = std::max(nChallengePanelIndex_, panel);
            if (panel >= m_c_nPanelNumMax || !_ChangeTab(panel)) co_return false;
            co_await Seconds(PanelSeconds);
            if (!co_await PresentPieces(panel, sheet)) co_return false;
        }
        if (sheet.mst_panel_mission_sheet_id != reply.goal_mst_panel_mission_sheet_id) continue;
        SystemSounds::Play("panel_mission_comp");
        co_await PlayEffect(m_objPanelCompleteEffectBlueprint, Effect2dGenerator::MiddleOf(*m_imagePanel->Host()));
        co_await ShowRewards(sheet.sheet_reward_list, "panelmission_reward_01");
        co_await Seconds(PanelSeconds);
        // Moves on only after the reward popup is closed. Finishing panel 0 opens panel 1, and
        // finishing the last one gives an index past the end, so that no panel is the current one.
        nChallengePanelIndex_ = panel + 1;
    }
    co_return true;
}

RoutineOf<bool> PanelMissionView::PresentPieces(int panel, const Sheet& finished) {
    Rewards rewards;
    auto& missions = statusPanelMissionSheetList_[size_t(panel)].mission_list;
    for (const MissionStatus& mission : finished.mission_list) {
        // The reply may hold just some of the panel's missions, so the piece's position is looked
        // up by id in the full list.
        const auto found = std::ranges::find(missions, mission.mst_panel_mission_id, &MissionStatus::mst_panel_mission_id);
        const int piece = int(found - missions.begin());
        if (found == missions.end() || piece >= PieceCount) co_return false;
        // Kept in the loaded list, so that the piece also shows as completed when its tab is
        // selected again.
        found->mission_state = MissionState::Completed;
        Afterimage::Keep(0, 0.3f);  // the piece fades out
        // Comes after Afterimage::Keep, so that the image kept is that of the piece before the
        // change.
        _SetPanelPiece(panel, piece);
        SystemSounds::Play("panel_mission_clear");
        co_await PlayEffect(m_objMissionCompleteEffectBlueprint, Effect2dGenerator::MiddleOf(*m_scriptPieces[size_t(piece)]->Host()));
        // Collected over the loop, so that the player gets one popup for the pieces of this sheet
        // and not one for each.
        rewards.insert(rewards.end(), mission.mission_reward_list.begin(), mission.mission_reward_list.end());
    }
    // The empty key leaves the popup's own title in place.
    co_await ShowRewards(std::move(rewards), "");
    co_return true;
}

Routine PanelMissionView::PlayEffect(const Asset<SceneObject>& effect, Vector3 place) {
    const Ref played = Effect2dGenerator::Instance()->PlayNoDelete(effect.Get(), place);
    // Ends after one full pass of the animation. It also ends if the effect is gone or has no
    // StateController, since the wait would otherwise have no end.
    co_await Until([played] {
        const auto motion = played ? played->Get<StateController>() : nullptr;
        return !motion || motion->Current().Passes() >= 1;
    });
    // PlayNoDelete leaves the removal to the caller.
    Destroy(played.Get());
}

Routine PanelMissionView::ShowRewards(Rewards rewards, std::string titleKey) {
    // Without rewards there is neither a sound nor a popup.
    if (rewards.empty()) co_return;
    SystemSounds::Play("get_item");
    const auto popup = PanelMissionRewardGetContent::ShowPopup(std::move(rewards));
    if (popup && !titleKey.empty()) popup->TitleTextKey = titleKey;
    // Waits for the popup to be answered, so that the next effect or popup doesn't start on top of
    // it.
    co_await AnswerTo(popup);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::PanelMissionView,
         FIELDS(m_scriptPieces, m_imagePanel, m_controllerTab, m_objUnRelease, m_textUnReleaseDescription, m_objNavigatorRoot,
                m_objMissionCompleteEffectBlueprint, m_objPanelCompleteEffectBlueprint),
         HANDLERS(OnChangeToggle, OnAttentionBtn))
