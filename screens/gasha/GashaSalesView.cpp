/*
 * Prepares a sales screen, keeps its counts current and makes the draw. InitializeGashaStatus must
 * run first: it creates sequenceArgs_, which the draw later fills and GoToLottery hands to the
 * next view, and it sorts the available draws by category. Status looks them up there for the web
 * pages. The map holds only addresses, so the statuses must live as long as it is used.
 */
#include "screens/gasha/GashaSalesView.h"

#include "catalog/ItemUtility.h"
#include "catalog/SoundUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/SequenceManager.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "net/Connection.h"
#include "net/UserData.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "screens/gasha/GashaBanners.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "shell/views/UIManager.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "wire/Items.h"

namespace Ovra::Lumeth {

using Connection::GashaStatus;

void GashaSalesView::PlayMusic() {
    constexpr const char *Sheet = "bgm_system", *Cue = "gacha_in";
    // GashaResultView starts the same cue, so the music runs on without a break when the player
    // comes back from a result.
    if (SoundUtility::IsPlaying(Sheet, Cue, Sonex::SoundManager::BGM)) return;
    if (const auto home = LumethBGMPlayer::Instance()) {
        home->StopMainBGM();
        home->StopSoundPlayerBGM();
    }
    Sonex::SoundManager::Instance()->playDirectBGM(Sheet, Cue, 0, true);
}

RoutineOf<bool> GashaSalesView::InitializeGashaStatus() {
    PlayMusic();
    sequenceArgs_ = std::make_shared<GashaUtility::SequenceArgs>();
    co_await GashaUtility::ExecuteGetGashaList(sequenceArgs_);
    // try_emplace keeps the first status of a category: if two with the same category pass
    // CheckDate, the second is ignored.
    for (const GashaStatus& status : GashaUtility::GetStatusList(*sequenceArgs_))
        if (GashaUtility::CheckDate(&status, true, true)) displayCategory2GashaStatus_.try_emplace(Category(status.display_category), &status);
    isMaintenance_ = sequenceArgs_->list->isMaintenance;
    // A pending update of assets, master data or date leads away through SceneTransition, and the
    // false result tells the caller that this view won't open.
    const bool canOpen = !connection_->updateAssetFlag && !connection_->updateMasterDataFlag && !connection_->changeDateFlag;
    if (!canOpen) JumpView(Ovra::ViewType::SceneTransition);
    co_return canOpen;
}

Routine GashaSalesView::OnBeginView() {
    SequenceManager::Instance()->OnViewStart(SequenceManager::Mode::Gasha);
    // During maintenance the counts aren't tied to changes of the user data.
    if (isMaintenance_) co_return;
    UserData::Instance()->onChanged.Add(this, [this] {
        RefreshJewelCount();
        RefreshMedalCount();
    });
}

void GashaSalesView::OnJumpViewing(Ovra::ViewType to) {
    if (to == Ovra::ViewType::GashaLottery) UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
}

const GashaStatus* GashaSalesView::Status(Category category) const {
    const auto found = displayCategory2GashaStatus_.find(category);
    // A null result means that the category has no available draw; the click handlers then do
    // nothing.
    return found == displayCategory2GashaStatus_.end() ? nullptr : found->second;
}

Routine GashaSalesView::InitializeGashaImage(Ref<Image> logo, int gashaId) {
    // D5 pads the id to five digits: 42 makes "gasha_00042" for the sprite and "gasha00042" for
    // the call of Load.
    const std::string name = Format("gasha_{0:D5}", gashaId);
    co_await banners_->Load(gashaId, Format("gasha{0:D5}", gashaId), "gasha_bg_*****_*_*");
    // Tested only after loading, so the banners are there even for a screen without a logo.
    if (!logo) co_return;
    logo->sprite = banners_->Find(gashaId, name);
    // Alpha 0 hides the logo if no sprite was found, and a later call that finds one makes it
    // visible again.
    logo->color = logo->sprite ? Color(1, 1, 1, 1) : Color(1, 1, 1, 0);
}

void GashaSalesView::ShowEndDate(const Vyxo::VyxoGUI& text, const GashaStatus& status) const {
    const DateTime end = GashaUtility::GetLocalEndTime(&status);
    text.SetText(TextOfTime("gasha_14", end));
}

// ---- the draw ----

Routine GashaSalesView::RunExecuteCastGasha(int gashaId, int count) {
    // Held until the reply is there, so a second tap can't start another draw. After a failure it
    // ends with the routine, and the player stays here.
    const TouchLock lock;
    co_await GashaUtility::UpdateCastGasha(sequenceArgs_, gashaId, count);
    if (sequenceArgs_->IsSuccess()) GoToLottery();
}

void GashaSalesView::GoToLottery() { JumpView(GashaUtility::GetGashaLotteryViewType(), sequenceArgs_); }

void GashaSalesView::RefreshJewelCount() const {
    irPlatinumJewelPayment_->text = TextOf("common_unit_005", ItemUtility::GetPaymentQuilvarJewelAmount());
    irPlatinumJewelFree_->text = TextOf("common_unit_005", ItemUtility::GetFreeQuilvarJewelAmount());
}

// ---- web pages ----

void GashaSalesView::OnClickGashaDetail(Category category) {
    const GashaStatus* status = Status(category);
    if (!status) return;
    const int id = status->mst_gasha_id;
    WebViewContent::ShowPopup("gasha_03", {{"gasha_17", WebviewUrl::GetGashaNotice(id)}, {"gasha_16", WebviewUrl::GetGashaDetail(id)}}, 1);
}

void GashaSalesView::OnClickCardDetail(Category category) {
    const GashaStatus* status = Status(category);
    if (!status) return;
    const int id = status->mst_gasha_id;
    std::vector<WebViewContent::TabInfo> tabs{{"gasha_20", WebviewUrl::GetGashaIdolRatio(id)}};
    if (status->has_new_idol) tabs.push_back({"gasha_19", WebviewUrl::GetGashaIdolNew(id, false)});
    if (status->has_limited) tabs.push_back({"gasha_18", WebviewUrl::GetGashaIdolLimited(id, false)});
    // The index of the tab added last: 0 with the ratios alone, 1 with either new or limited
    // cards, 2 with both.
    const int last = int(tabs.size()) - 1;
    WebViewContent::ShowPopup("gasha_04", std::move(tabs), last);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::GashaSalesView, FIELDS(irMaintenance_, irPlatinumJewelFree_, irPlatinumJewelPayment_, mainPanelObjects_, banners_))
