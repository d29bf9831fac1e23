/*
 * Leads the player from a finished draw to the next screen. OnInitialize turns the reply into
 * resultList_, fills a slot for each entry and, if there are few, loads larger pictures. If
 * duplicates became items, OnClickFirstNext plays that change and then brings up the second
 * buttons and the popups; otherwise OnUpdateCoroutine goes to the popups itself. The second
 * buttons leave the screen or draw again. An index means the same card in resultList_, in the
 * slots and in the reply's card_list, so their order must stay equal.
 */
#include "screens/gasha/GashaResultView.h"

#include <algorithm>
#include <map>

#include "assets/AssetBundleDownloader.h"
#include "assets/FlipstageEffectUtility.h"
#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "catalog/ItemUtility.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Grid.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "net/Connection.h"
#include "screens/cards/CardIconL.h"
#include "screens/cards/CostumeIconL.h"
#include "screens/gasha/GashaBonusContent.h"
#include "screens/gasha/GashaResult2TimesEffect.h"
#include "screens/gasha/GashaResultCard.h"
#include "screens/gasha/GashaSalesView.h"
#include "screens/results/ResultNotices.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "shell/views/Effect2dGenerator.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/TouchLock.h"

namespace Ovra::Lumeth::Gasha {

using GashaUtility::GashaType;

namespace {

// IconSwitchSeconds is a part of ChangeSeconds: the icons switch about 0.67 s into the change, and
// the other 0.58 s follow.
constexpr float ChangeSeconds = 1.25f, IconSwitchSeconds = 0.6666667f, ButtonsFade = 0.2f, ItemsFade = 0.15f;
constexpr size_t MostPictures = 5;     // more cards are shown as icons
constexpr double PicturesSeconds = 1;  // the screen waits so long for them; later ones replace their icons
// All three count from the start of the doubling: the marks reach full height at 0.25 s, the
// effect is told to go on from 1.25 s, and the whole lasts at least 1.5 s.
constexpr float DoubleSeconds = 1.5f, DoubleHoldSeconds = 1.25f, DoubleGrowSeconds = 0.25f;

}  // namespace

std::vector<GashaResultView::GashaResultInformation> GashaResultView::CreateResultList(const Connection::CastGashaReply& reply) {
    std::vector<GashaResultInformation> list;
    for (const auto& card : reply.card_list) {
        if (GashaUtility::IsCostumeGashaCard(card)) {
            list.push_back({.mstId = card.costume.mst_costume_id, .isCostume = true});
            continue;
        }
        auto& made = list.emplace_back(GashaResultInformation{.mstId = card.mst_card_id, .isNew = card.is_new, .rarity = card.rarity});
        for (const auto& item : card.item_list) made.changeItem.push_back(item.mst_item_id);
        // Doubling counts only if there are items, so isNeedDoubleItem_ implies isNeedChangeItem_,
        // and the doubling can run as a part of RunChangeItem.
        made.isChangeDouble = card.is_double && !made.changeItem.empty();
    }
    // The panel has slots 0 to 9, so of twelve cards the last two would be dropped here.
    if (list.size() > resultCountMax_) list.resize(resultCountMax_);
    return list;
}

Routine GashaResultView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    if (const auto home = LumethBGMPlayer::Instance()) {
        home->StopMainBGM();
        home->StopSoundPlayerBGM();
    }
    Sonex::SoundManager::Instance()->playDirectBGM("bgm_system", "gacha_in", 0, true);
    const auto* given = Given<GashaUtility::Sequence>();
    // From here on sequenceArgsInput_ is never null. What can be missing is its reply or its
    // argument, and these are tested where they are used.
    sequenceArgsInput_ = given && *given ? *given : std::make_shared<GashaUtility::SequenceArgs>();
    // The next draw gets a sequence of its own that takes over only the list, so drawing again
    // doesn't overwrite the reply that is still on show.
    sequenceArgsOutput_ = std::make_shared<GashaUtility::SequenceArgs>();
    sequenceArgsOutput_->list = sequenceArgsInput_->list;

    co_await LoadIcons();
    if (const auto* reply = sequenceArgsInput_->Reply()) resultList_ = CreateResultList(*reply);
    isNeedChangeItem_ = std::ranges::any_of(resultList_, [](const auto& result) { return !result.changeItem.empty(); });
    isNeedDoubleItem_ = std::ranges::any_of(resultList_, &GashaResultInformation::isChangeDouble);
    InitializePanel();
    if (resultList_.size() == 1) co_await ShowSingle();
    else if (!resultList_.empty() && resultList_.size() <= MostPictures) {
        // Started instead of awaited, so that slow loading can't hold up the screen. The lambda
        // below may refer to local variables, because they live in this routine's frame until the
        // wait ends.
        const RoutineHandle pictures = StartRoutine(ShowPictures());
        const double late = FrameTime::RealTime() + PicturesSeconds;
        co_await Until([&] { return !pictures.IsRunning() || FrameTime::RealTime() > late; });
    }
    // RunDoubleItemAnimation runs under the same flag, so the blueprint is loaded only if it can
    // be used.
    if (isNeedDoubleItem_)
        co_await FlipstageEffectUtility::LoadRootControl("sse_gasha_result_2times",
                                                         [this](const Asset<SceneObject>& control) { effectBlueprint_ = control; });
}

Routine GashaResultView::LoadIcons() const {
    const auto* reply = sequenceArgsInput_->Reply();
    if (!reply) co_return;
    std::vector<std::string> names;
    for (const auto& card : reply->card_list)
        names.push_back(GashaUtility::IsCostumeGashaCard(card) ? "costume_icon_" + card.costume.resource_id : "icon_" + card.resource_id);
    // Only gets the downloads done before InitializePanel sets up the icons: the result isn't
    // checked, and each bundle is unloaded at once.
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.AddFile(names);
    co_await downloader.Run();
    for (const auto& loaded : downloader.Result.DownloadList) loaded.Unload();
}

Vyxo::VyxoGUI GashaResultView::Slot(int index) const { return Vyxo::GetGUI(resultPanelObject_.Get(), "GridLayout/Element{0}", index); }

void GashaResultView::InitializePanel() {
    // Goes over all ten slots, not just the filled ones, since the unused ones must be hidden:
    // three cards switch off slots 3 to 9.
    for (int i = 0; i < resultCountMax_; ++i) {
        const auto slot = Slot(i);
        slot.SetActive(i < int(resultList_.size()));
        if (i >= int(resultList_.size())) continue;
        const GashaResultInformation& result = resultList_[size_t(i)];
        slot.GetGUI("Icon/CostumeIconL").SetActive(result.isCostume);
        slot.GetGUI("Icon/CardIconL").SetActive(!result.isCostume);
        if (!result.isCostume) ShowCard(i, false);
        else if (const auto icon = slot.GetGUI("Icon/CostumeIconL").GetComponent<CostumeIconL>()) {
            icon->Initialize();
            icon->Option->DisplayTargetName = false;
            // An id without a costume status leaves the icon initialized but without a costume.
            if (const auto* costume = CostumeUtility::GetStatus(result.mstId)) icon->SetCostumeParam(CostumeParam(*costume));
        }
        slot.GetGUI("NewIcon").SetActive(result.isNew);
        slot.GetGUI("Shine/SR").SetActive(result.rarity == Connection::Rarity::SR);
        slot.GetGUI("Shine/SSR").SetActive(result.rarity == Connection::Rarity::SSR);
        // Only attaches the sprites in advance; RunChangeItemAnimation fades the pictures in. A
        // slot without a place for an item skips it.
        for (size_t item = 0; item < result.changeItem.size(); ++item)
            if (const auto picture = slot.GetGUI("Item{0}", item)) ItemUtility::AttachIconSprite(result.changeItem[item], picture.Image);
    }
    // Exactly one of the two button groups is active at the start. RunChangeItem later replaces
    // the first with the second.
    underPanelObjects_[0]->SetActive(isNeedChangeItem_);
    underPanelObjects_[1]->SetActive(!isNeedChangeItem_);
    noticeObject_->SetActive(isNeedChangeItem_);
    Vyxo::GetGUI(noticeObject_, "Text").SetText(TextOf("gasha_result_notice", ChangedItems()));
    // Has to be false without an argument, because RunExecuteCastGasha dereferences it untested.
    const bool again = sequenceArgsInput_->argument && CanDrawAgain(*sequenceArgsInput_->argument, ItemUtility::GetGashaTicketAmount());
    const auto panel = Vyxo::GetGUI(underPanelObjects_[1]);
    panel.GetGUI("Again-OK").SetActive(again);
    panel.GetGUI("OK").SetActive(!again);
}

std::string GashaResultView::ChangedItems() const {
    std::map<int, int> amounts;
    // Sums up by item over all cards: two duplicates that give 5 each of the same item, one of
    // them doubled, make 5 + 10 = 15. The map puts the items in the order of their ids.
    if (const auto* reply = sequenceArgsInput_->Reply())
        for (const auto& card : reply->card_list)
            for (const auto& item : card.item_list) amounts[item.mst_item_id] += item.amount * (card.is_double ? 2 : 1);
    std::string all;
    for (const auto& [item, amount] : amounts) all += Format("{0}{1:#,0} × {2}", all.empty() ? "" : ", ", amount, ItemUtility::GetName(item));
    return all;
}

// Shows the large picture of a single card. The icon beside it appears only for a duplicate, and shows the items that replace the card.
Routine GashaResultView::ShowSingle() {
    constexpr Vector2 BesidePicture{300, -60}, BesideHer{520, 40};  // the picture of an SSR card fills the screen
    constexpr float NoticeWidth = 600;
    titleObject_->SetActive(false);
    const auto icon = Vyxo::GetGUI(resultPanelObject_);
    // A costume has the rarity None and so takes BesidePicture, which agrees with
    // GashaResultCard::Show: only SSR cards get the wide picture.
    icon.SetPosition(resultList_[0].rarity == Connection::Rarity::SSR ? BesideHer : BesidePicture);
    icon.SetActive(isNeedChangeItem_);
    for (const auto& panel : underPanelObjects_) Vyxo::GetGUI(panel).SetPositionX(BesidePicture.x);
    const auto notice = Vyxo::GetGUI(noticeObject_);
    notice.SetPositionX(BesidePicture.x);
    notice.SetWidth(NoticeWidth);
    Vyxo::GetGUI(singleCard_).SetActive(true);
    // Reply() can't be null here, since resultList_ gets its entries only from a reply.
    co_await singleCard_->Show(sequenceArgsInput_->Reply()->card_list.front());
}

// Shows pictures in place of the icons, as large as the panel allows. The icon of a card whose picture can't be loaded stays.
Routine GashaResultView::ShowPictures() {
    constexpr float WidthByHeight = 0.8f, Highest = 430, Gap = 26, Enlarged = 1.5f, ShineSize = 160;
    const auto panel = Vyxo::GetGUI(resultPanelObject_);
    // Solves count * width + (count - 1) * Gap = panel width. A panel 1000 wide with five cards
    // gives 1026 / 5 - 26 = 179.2. With two cards it would be 487, so the limit of 430 * 0.8 = 344
    // applies.
    const float count = float(resultList_.size()), width = std::min(Highest * WidthByHeight, (panel.GetWidth() + Gap) / count - Gap);
    const auto grid = panel.GetGUI("GridLayout").GetComponent<Grid>();
    grid->cellSize = {width, width / WidthByHeight};
    grid->spacing = {Gap, 0};
    for (int i = 0; i < int(resultList_.size()); ++i) {
        const auto slot = Slot(i);
        for (const char* mark : {"Item0", "NewIcon", "Double"}) slot.GetGUI(mark).SetScale({Enlarged, Enlarged});
        const auto shine = slot.GetGUI("Shine");
        shine.GetGUI("SSR/Rays").SetActive(false);  // too coarse at this size
        shine.SetScale(grid->cellSize / ShineSize);
        // After this the shine can't be reached through its slot any more, so InitializePanel must
        // have chosen between SR and SSR before.
        shine.SetParent(panel, false);
        shine.SetAsFirstSibling();  // behind all pictures, as it reaches over those beside it
        // Puts the shine where the grid has its picture, counted from the middle of the row: three
        // cards 344 wide give -370, 0 and 370.
        shine.SetPosition({(float(i) - (count - 1) / 2) * (width + Gap), 0});
    }
    // A copy, because this routine can still be loading long after OnInitialize has gone on.
    const auto cards = sequenceArgsInput_->Reply()->card_list;
    for (int i = 0; i < int(resultList_.size()); ++i) {
        const auto slot = Slot(i);
        const auto picture = slot.GetGUI("Picture").GetComponent<Picture>();
        co_await GashaResultCard::LoadUpright(cards[size_t(i)], picture);
        // An empty texture is the only sign of a failed load, so Picture must start without one.
        const bool isLoaded = bool(picture->texture);
        slot.GetGUI("Picture").SetActive(isLoaded);
        slot.GetGUI("Icon").SetActive(!isLoaded);
    }
}

// Runs once for each card from InitializePanel, and a second time with the rank for duplicates
// when they change. An id without a card status leaves the icon without a card.
void GashaResultView::ShowCard(int index, bool withRank) const {
    const auto icon = Slot(index).GetGUI("Icon/CardIconL").GetComponent<CardIconL>();
    icon->Initialize();
    CardIconL::DisplayOption option;
    option.MasterRankIcon = withRank;
    icon->Option = option;
    const auto* card = CardUtility::GetStatus(resultList_[size_t(index)].mstId);
    if (!card) return;
    CardParam param(*card, false);
    param.Awakening = false;  // cards come out of a draw unawakened
    icon->SetCardParam(param);
}

Routine GashaResultView::OnUpdateCoroutine() {
    {
        // The block ends the lock before ShowExtras, whose popups need the player's touch.
        const TouchLock lock;
        co_await RealSeconds(1);  // so that a late tap doesn't hit a button
    }
    // With duplicates the popups have to wait until RunChangeItem has shown the items.
    if (!isNeedChangeItem_) co_await ShowExtras();
}

// ---- duplicates ----

void GashaResultView::OnClickFirstNext() {
    PlaySystemSE(SEType::Decide);
    StartRoutine(RunChangeItem());
}

Routine GashaResultView::RunChangeItem() {
    ShowSoftly(underPanelObjects_[0], false, ButtonsFade);
    {
        // Covers both animations and the arrival of the second buttons, so none of them can be
        // pressed halfway; the popups come after the lock.
        const TouchLock lock;
        co_await RunChangeItemAnimation();
        if (isNeedDoubleItem_) co_await RunDoubleItemAnimation();
        ShowSoftly(underPanelObjects_[1], true, ButtonsFade);
        co_await RealSeconds(1);  // so that a late tap doesn't hit a button
    }
    co_await ShowExtras();
}

Routine GashaResultView::RunChangeItemAnimation() {
    std::vector<int> changed;
    for (int i = 0; i < int(resultList_.size()); ++i)
        if (!resultList_[size_t(i)].changeItem.empty()) changed.push_back(i);
    // Without a generator or a blueprint only the effects are left out; sound, timing and the
    // switch to items stay the same.
    if (const auto effects = Effect2dGenerator::Instance(); effects && itemChangeEffectObject_)
        for (const int slot : changed) effects->Play(itemChangeEffectObject_.Get(), Slot(slot).TF().Position());
    SystemSounds::Play("gacha_w_ticket");
    co_await Seconds(IconSwitchSeconds);
    for (const int slot : changed) {
        // Costumes never have a changeItem, so ShowCard gets only slots whose mstId is a card id.
        ShowCard(slot, true);
        for (size_t item = 0; item < resultList_[size_t(slot)].changeItem.size(); ++item)
            if (const auto picture = Slot(slot).GetGUI("Item{0}", item)) ShowSoftly(picture.GO, true, ItemsFade);
    }
    co_await Seconds(ChangeSeconds - IconSwitchSeconds);
}

Routine GashaResultView::RunDoubleItemAnimation() {
    FlipstageEffectUtility::SetLayerActive(FlipstageEffectUtility::OverView, true);
    co_await NextFrame();
    SystemSounds::Play("gacha_2bai");
    const auto effect =
        FlipstageEffectUtility::CreateEffect<GashaResult2TimesEffect>(effectBlueprint_.Get(), FlipstageEffectUtility::OverView, false);
    if (effect) StartRoutine(effect->Run());
    // Runs until both the minimum time is over and the effect has ended. If no effect could be
    // created, the time alone decides, and the marks still grow.
    for (float time = 0; time < DoubleSeconds || (effect && !effect->IsEnd()); time += FrameTime::Delta()) {
        for (int i = 0; i < int(resultList_.size()); ++i) {
            if (!resultList_[size_t(i)].isChangeDouble) continue;
            const auto mark = Slot(i).GetGUI("Double");
            mark.SetActive(true);
            // The X scale is the goal for Y, since ShowPictures may have enlarged the mark to 1.5:
            // after 0.125 s Y is 0.75, and from 0.25 s on it is 1.5.
            mark.SetScaleY(mark.GetScaleX() * std::min(time / DoubleGrowSeconds, 1.0f));
        }
        // The effect ignores this call unless it is waiting.
        if (effect && time >= DoubleHoldSeconds) effect->GoNext();
        co_await NextFrame();
        if (effect && !effect->IsPlaying && time >= DoubleSeconds) break;  // the effect couldn't start: its IsEnd() would never return true
    }
    FlipstageEffectUtility::SetLayerActive(FlipstageEffectUtility::OverView, false);
    FlipstageEffectUtility::DestroyEffect(effect);
}

Routine GashaResultView::ShowExtras() {
    const auto* reply = sequenceArgsInput_->Reply();
    if (!reply) co_return;
    if (!reply->gasha_bonus_present_list.empty()) {
        // Awaited, so that the missions don't start while the presents are still on show.
        co_await AnswerTo(GashaBonusContent::ShowPopup("gasha_popup_bonus_title", reply->gasha_bonus_present_list, TextOf("gasha_popup_bonus_msg")));
    }
    co_await ResultNotices::PlayMission(reply->mission_list);
}

// ---- where to go from here ----

bool GashaResultView::CanDrawAgain(const GashaUtility::ExecuteArgument& argument, int tickets) {
    if (argument.gashaType == GashaType::Medal) return tickets > 0;
    // A PlatinumTen drawn with a ticket has a useTicketItemId other than 0 and can't be repeated;
    // types not named here can't either.
    return (argument.gashaType == GashaType::PlatinumOne || argument.gashaType == GashaType::PlatinumTen) && argument.useTicketItemId == 0;
}

int GashaResultView::CountAgain(const GashaUtility::ExecuteArgument& argument, int tickets) {
    // Only a Medal draw of two or more adapts to the tickets left: after a draw of 10, 4 tickets
    // give 4, and 12 give 10. Smaller counts return early, also because std::clamp needs an upper
    // bound of at least 1.
    if (argument.gashaType != GashaType::Medal || argument.count < 2) return argument.count;
    return std::clamp(tickets, 1, argument.count);
}

Ovra::ViewType GashaResultView::ViewAfter(GashaType type) {
    switch (type) {
        case GashaType::Selection: return Ovra::ViewType::SelectionTicket;
        case GashaType::Campaign: return Ovra::ViewType::SceneTransition;
        case GashaType::Wrapup1st:
        case GashaType::Wrapup: return Ovra::ViewType::WrapupGasha;
        // Also takes Invalid, which OnClickSecondOK passes when there is no argument.
        default: return Ovra::ViewType::Gasha;
    }
}

void GashaResultView::OnClickSecondOK() {
    PlaySystemSE(SEType::Decide);
    const auto argument = sequenceArgsInput_->argument;
    const Ovra::ViewType next = ViewAfter(argument ? argument->gashaType : GashaType::Invalid);
    // These two views come only from the type in an argument, so it can be dereferenced in this
    // branch.
    if (next == Ovra::ViewType::SelectionTicket || next == Ovra::ViewType::WrapupGasha) {  // back to the screen where the draw was made
        ViewManager::Instance()->ClearViewStack(Ovra::ViewType::GashaLottery);
        return ReturnView(argument->gashaMstId);
    }
    if (next == Ovra::ViewType::SceneTransition) ViewManager::Instance()->ClearViewStack();
    if (next == Ovra::ViewType::Gasha && argument) JumpView(next, LobbyTabOf(argument->displayCategory));
    else JumpView(next);
}

void GashaResultView::OnClickSecondAgain() {
    PlaySystemSE(SEType::Decide);
    // If assets, master data or the date have changed, no draw is made; the player goes through
    // SceneTransition with an empty view stack instead.
    if (!connection_->updateAssetFlag && !connection_->updateMasterDataFlag && !connection_->changeDateFlag) {
        StartRoutine(RunExecuteCastGasha());
        return;
    }
    ViewManager::Instance()->ClearViewStack();
    JumpView(Ovra::ViewType::SceneTransition);
}

Routine GashaResultView::RunExecuteCastGasha() {
    const TouchLock lock;
    const auto argument = sequenceArgsInput_->argument;
    // Counts the tickets anew, as the draw on show may have used some up.
    const int count = CountAgain(*argument, ItemUtility::GetGashaTicketAmount());
    co_await GashaUtility::UpdateCastGasha(sequenceArgsOutput_, argument->gashaMstId, count);
    // After a failure the player stays on this result, and the lock ends with the routine, so the
    // buttons work again.
    if (!sequenceArgsOutput_->IsSuccess()) co_return;
    UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
    // The output sequence travels on as the argument of the next view, while the input one still
    // belongs to this result.
    JumpView(GashaUtility::GetGashaLotteryViewType(), sequenceArgsOutput_);
}

}  // namespace Ovra::Lumeth::Gasha

// effectBlueprint_ isn't listed, since OnInitialize loads it in code.
DESCRIBE(Ovra::Lumeth::Gasha::GashaResultView,
         FIELDS(resultPanelObject_, underPanelObjects_, noticeObject_, itemChangeEffectObject_, singleCard_, titleObject_),
         HANDLERS(OnClickFirstNext, OnClickSecondOK, OnClickSecondAgain))
