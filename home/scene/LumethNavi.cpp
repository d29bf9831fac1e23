/*
 * Picks the next notice from the server's news or missions, keeps it in noticeData_ and fetches
 * its picture for the popup. UpdateNoticeData must run first: DownloadImage reads the notice it
 * stored, and OpenPopup needs the texture that DownloadImage left there. SaveNoticeHistory records
 * the telling in the preferences, where the next UpdateNoticeData finds it. DownloadImage and
 * OpenPopup do nothing when their input is missing.
 */
#include "home/scene/LumethNavi.h"

#include <algorithm>

#include "engine/data/Json.h"
#include "engine/data/Preferences.h"
#include "engine/toolkit/Image.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TimeUtility.h"
#include "home/screen/LumethUI.h"
#include "net/ConnectionManager.h"
#include "rooms/LumethLoadUtil.h"
#include "wire/Missions.h"

namespace Ovra::Lumeth::Home {

using Connection::NaviStatus;

namespace {

constexpr TimeSpan TalkPause = TimeSpan::Of(0, 0, 30);

// Choose never sees this notice, so its two equal dates are not tested against the present time.
// It sets no resource_id either, and DownloadImage returns early when that is empty.
NaviStatus PanelNews() {
    const std::string never = TimeUtility::GetJsonTime(DateTime());
    return {.voice = "1", .text_label = "lumeth_panel_001", .begin_date = never, .end_date = never};
}

// One finished panel mission on any sheet is enough; without sheets the answer is false.
bool IsPanelDone(const Connection::GetMissionListReply& reply) {
    return std::ranges::any_of(reply.panel_mission_sheet_list, [](const auto& sheet) {
        return std::ranges::any_of(sheet.mission_list, [](const Connection::MissionStatus& mission) {
            return mission.mission_type == Connection::MissionType::Panel && mission.mission_state == Connection::MissionState::Goal;
        });
    });
}

}  // namespace

DESCRIBE_ENUM(LumethNavi::NoticeType, None, NaviInfo, PanelMission, Offer)

// ---- what was told ----

void LumethNavi::NoticeHistory::Load() {
    // ReadOver writes into this object, so it has to start empty, and a failed read may leave it
    // half filled, hence the second Reset. Only an empty or unreadable text leads on to Save,
    // which replaces it with an empty history.
    Reset();
    const std::string text = Preferences::GetString(PlayerPrefsKey::LumethNoticeInfo);
    try {
        if (!text.empty()) return Json::ReadOver(text, *this);
    } catch (const JsonError&) {
        Reset();
    }
    Save();
}

void LumethNavi::NoticeHistory::Save() {
    const DateTime now = TimeUtility::GetNowTime();
    // Entries without naviStatus go too, such as the one SaveNoticeHistory adds when there was no
    // notice. An expired item need not be remembered, since Choose passes over it by its dates.
    std::erase_if(noticeDataList,
                  [&](const NoticeData& data) { return !data.naviStatus || TimeUtility::GetDateTime(data.naviStatus->end_date) < now; });
    Preferences::SetString(PlayerPrefsKey::LumethNoticeInfo, Json::Write(*this));
    Preferences::Save();
}

bool LumethNavi::NoticeHistory::Contains(NoticeType type, int id) const {
    return std::ranges::any_of(noticeDataList,
                               [&](const NoticeData& data) { return data.type == type && data.naviStatus && data.naviStatus->mst_navi_id == id; });
}

// ---- what comes next ----

const NaviStatus* LumethNavi::Choose(const std::vector<NaviStatus>& list, const NoticeHistory& history, DateTime now) {
    // The result points into `list`, so it must be copied before the list goes, as
    // UpdateNoticeData does.
    const NaviStatus* best = nullptr;
    for (const NaviStatus& status : list) {
        if (!TimeUtility::BetweenA2B(now, status.begin_date, status.end_date) || history.Contains(NoticeType::NaviInfo, status.mst_navi_id)) continue;
        // The lower id decides between equal begin dates: of items 7 and 5 that both begin at
        // 10:00, 5 is told first.
        const auto order = [](const NaviStatus& one) { return std::pair(TimeUtility::GetDateTime(one.begin_date), one.mst_navi_id); };
        if (!best || order(status) <= order(*best)) best = &status;
    }
    return best;
}

Routine LumethNavi::UpdateNoticeData() {
    noticeData_ = {};
    noticeHistory_.Load();
    // Both sides are local time, because SaveNoticeHistory stores it so. An early return leaves
    // noticeData_ empty and spares the server calls.
    if (noticeHistory_.lastNoticeTime.GetDateTime() + TalkPause > TimeUtility::GetNowTime().ToLocal()) co_return;
    const DateTime now = TimeUtility::GetNowTime();

    const auto server = ConnectionManager::Instance();
    const auto news = co_await server->Try(&Connection::ServerCalls::GetNaviList);
    // A failed request counts as no news, so the missions are still asked for.
    if (const NaviStatus* status = news ? Choose(news->navi_list, noticeHistory_, now) : nullptr) {
        noticeData_ = {.type = NoticeType::NaviInfo, .naviStatus = *status};
        co_return;
    }
    const auto missions = co_await server->Try(&Connection::ServerCalls::GetMissionList);
    if (missions && IsPanelDone(*missions)) noticeData_ = {.type = NoticeType::PanelMission, .naviStatus = PanelNews()};
    else co_await NextFrame();
}

void LumethNavi::SaveNoticeHistory() {
    noticeHistory_.lastNoticeTime.Set(TimeUtility::GetNowTime().ToLocal());
    // A panel notice starts the pause but is not remembered, so it can come again while its
    // mission stays in the state Goal.
    if (noticeData_.type != NoticeType::PanelMission) noticeHistory_.noticeDataList.push_back(noticeData_);
    noticeHistory_.Save();
}

// ---- its picture ----

Routine LumethNavi::DownloadImage() {
    if (!noticeData_.naviStatus || noticeData_.naviStatus->resource_id.empty()) co_return;
    const std::string name = noticeData_.naviStatus->resource_id;
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, name + ".engine3d");
    co_await handle->LoadAssetAsync("Lumeth/NaviImage/" + name);
    noticeData_.texture = handle->Get<Texture>();
}

SceneObject* LumethNavi::Window() const {
    const auto screen = LumethUI::Instance();
    return screen ? screen->Host()->Find("VelisaNaviWindowLayer/VelisaNaviWindow") : nullptr;
}

void LumethNavi::OpenPopup() {
    SceneObject* window = noticeData_.texture ? Window() : nullptr;
    SceneObject* image = window ? window->Find("Image") : nullptr;
    if (!image) return;
    image->Get<Image>()->sprite = Sprite::Make("notice", noticeData_.texture, Vector2());
    window->SetActive(true);
}

void LumethNavi::ClosePopup() {
    if (SceneObject* window = Window()) window->SetActive(false);
    // Without the texture, OpenPopup has no effect until DownloadImage has run again.
    noticeData_.texture = nullptr;
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethNavi::NoticeData, FIELDS(type, naviStatus))
DESCRIBE(Ovra::Lumeth::Home::LumethNavi::NoticeHistory, FIELDS(lastNoticeTime, noticeDataList))
DESCRIBE(Ovra::Lumeth::Home::LumethNavi)
