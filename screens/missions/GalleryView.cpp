/*
 * Shows either a menu or a list of records, and switches between the two without leaving the view.
 * Initialisation fetches the gallery's status and the number of albums, and both tabs of the list
 * draw on that copy. InitScroll chooses the tab's row template and row count, and RefreshElement
 * then fills a row, from GalleryHistory for the first tab or from the event list for the second.
 * The rows' click handlers hold copies of what their popups show.
 */
#include "screens/missions/GalleryView.h"

#include "catalog/StoryUtility.h"
#include "engine/draw/Afterimage.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/items/Navigator.h"
#include "screens/missions/GalleryHistory.h"
#include "screens/missions/OfferContent.h"
#include "shell/views/UIHeader.h"
#include "shell/views/UIManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth {

namespace {

void Tell(const std::string& title, const std::string& message) {
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Close, title, message);
}

}  // namespace

Routine GalleryView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    co_await UICharacter2d::CreateNavi(irNaviT_);
    const auto manager = ConnectionManager::Instance();
    galleryStatus_ = (co_await manager->Require(&Connection::ServerCalls::GetGallery))->gallery;
    // The album count is optional: without a reply it stays 0, GetHistoryDetailText then returns
    // an empty text for the album row, and that row's button is hidden.
    if (const auto album = co_await manager->Try(&Connection::ServerCalls::GetAlbumList)) albumNum_ = int(album->album_list.size());
}

Routine GalleryView::OnUpdateCoroutine() {
    Navigator::Speak(irNaviT_, SoundUtility::NaviVoice::GalleryHistory1);
    // Makes the function a coroutine; without it the body would have to return a Routine itself.
    co_return;
}

// ---- menu and records ----

void GalleryView::OnMenuBtn(int aMenuId) {
    switch (aMenuId) {
        case 0: StartRoutine(_OnPublicity()); break;
        case 1: return JumpView(Ovra::ViewType::Achievement);
        case 2:
            ShowHistory(true);
            tabs_->Select(int(HistoryCategory::Default));
            // Called directly as well, so that filling the list doesn't depend on whether Select
            // reports a change.
            return InitScroll(HistoryCategory::Default);
        default: return;
    }
}

Routine GalleryView::_OnPublicity() {
    // Lives in the coroutine's frame and so lasts until the popup's routine has ended.
    const TouchLock lock;
    co_await OfferContent::ShowPopupRoutine();
}

void GalleryView::ShowHistory(bool isHistory) {
    Afterimage::Keep(0, 0.2f);
    // One panel is shown at a time; OnClickViewReturn reads menuPanel_ to tell whether to go home
    // or back to the menu.
    menuPanel_->SetActive(!isHistory);
    historyPanel_->SetActive(isHistory);
    const auto header = UIManager::Instance()->Header;
    header->SetTitleText(TextOf(isHistory ? "gallery_history_title" : "gallery_top_title"));
    header->SetTitleExplanationText(TextOf(isHistory ? "gallery_history_desc" : "gallery_top_desc"));
}

void GalleryView::OnClickViewReturn() {
    if (menuPanel_->IsActive()) JumpView(Ovra::ViewType::Home);
    else ShowHistory(false);
}

void GalleryView::OnChangeHistoryToggle(int iSelectToggleId, int) { InitScroll(HistoryCategory(iSelectToggleId)); }

void GalleryView::InitScroll(HistoryCategory category) {
    // Set before the scroll is touched, because RefreshElement uses it to decide which kind of row
    // it fills.
    currentType_ = category;
    const bool isEvent = category == HistoryCategory::Event;
    const int events = int(galleryStatus_.event_rank_list.size());
    notFoundText_->SetActive(isEvent && events == 0);
    // The template and the count have to change together with the category: the child names that
    // RefreshElement looks up differ between the two kinds of row.
    scroll_->ScrollElementObject = goHistoryElement_.at(size_t(category));
    scroll_->ScrollItemVal = isEvent ? events : GalleryHistory::RowCount;
    if (!scroll_->IsInitialized) return;  // its initialisation shows the rows
    scroll_->ResetScroll();
    scroll_->SetScrollPosition(0);
}

// ---- rows ----

void GalleryView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    const auto row = Vyxo::GetGUI(iElementObject);
    if (currentType_ == HistoryCategory::Event) {
        if (size_t(iElementIndex) < galleryStatus_.event_rank_list.size()) ShowEvent(row, galleryStatus_.event_rank_list[size_t(iElementIndex)]);
        return;
    }
    const std::string title = GalleryHistory::GetHistoryTitleText(iElementIndex);
    row.GetGUI("Title").SetText(title);
    row.GetGUI("Value").SetText(GalleryHistory::GetHistoryValueText(iElementIndex, galleryStatus_));
    const std::string detail = GalleryHistory::GetHistoryDetailText(iElementIndex, galleryStatus_, albumNum_);
    const auto button = row.GetGUI("DetailBtn");
    // Set both ways, so a row object that is filled again for another index gets the right state.
    button.SetActive(!detail.empty());
    button.VyxoButton->SetOnClickEvent([title, detail] { Tell(title, detail); });
}

void GalleryView::ShowEvent(const Vyxo::VyxoGUI& row, const Connection::GalleryEventStatus& event) const {
    const auto texts = TextManager::Instance();
    const DateTime begin = TimeUtility::LocalTime(event.begin_date), end = TimeUtility::LocalTime(event.end_date);
    row.GetGUI("Title").SetText(texts->GetText(Format("ld_event_name_{0}", event.mst_event_id)));
    StoryUtility::AttachEventStoryTitleThumbSprite(event.mst_event_id, row.GetGUI("Thumb").Image);
    row.GetGUI("Date").SetText(texts->GetText("gallery_history_10", begin.Year(), begin.Month(), begin.Day(), end.Year(), end.Month(), end.Day()));
    row.GetGUI("Rank").SetText(texts->GetText("gallery_history_05", event.point_ranking));
    // Holds its own copy of the event, so the click doesn't rely on the caller's reference.
    row.VyxoButton->SetOnClickEvent([event, texts] {
        // 0: no rank, for example if the player never played the event's song
        const auto place = [](int rank) { return rank ? Vyxo::NumberFormat(rank) : "----"; };
        Tell(texts->GetText("gallery_history_12"),
             texts->GetText("gallery_history_11", event.point, place(event.point_ranking), event.high_score, place(event.high_score_ranking)));
    });
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::GalleryView, FIELDS(menuPanel_, historyPanel_, notFoundText_, scroll_, tabs_, goHistoryElement_, irNaviT_),
         HANDLERS(OnMenuBtn, OnChangeHistoryToggle, RefreshElement))
