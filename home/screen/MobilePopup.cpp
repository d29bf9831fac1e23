/*
 * Shows the phone popup's two lists, mails and blog entries, and holds the helpers that the mail
 * and blog screens share. Open prepares the assets and hands over to OpenList, which clears the
 * view through ShowList, waits for the first page and then fills the rows and the note for an
 * empty list. Scrolling to the end leads through OnLastRow to FetchMore, which goes on from the
 * cursor kept in the list. Tabs and the sort popup come back to OpenList, with the stored or the
 * newly chosen settings. The same template code serves both lists, with isMail selecting the
 * scroll, texts and buttons.
 */
#include "home/screen/MobilePopup.h"

#include "assets/SpriteAssetManager.h"
#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "engine/data/Resources.h"
#include "engine/draw/Afterimage.h"
#include "engine/toolkit/Image.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "home/screen/MobileSortCContent.h"
#include "home/screen/PictgraphText.h"
#include "net/ConnectionWrap.h"
#include "screens/cards/CardIconM.h"
#include "session/GameData.h"
#include "shell/popups/PopupUtility.h"
#include "shell/views/BlueprintRefresher.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Account.h"

namespace Ovra {

using Lumeth::ConnectionWrap;

namespace {

constexpr int RowTextSize = 20;
// 0x28 is 40, so each channel is 40 / 255, about 0.16: a dark grey, fully opaque.
constexpr Color RowTextColor{0x28 / 255.0f, 0x28 / 255.0f, 0x28 / 255.0f, 1};

}  // namespace

// ---- life ----

Ref<MobilePopup> MobilePopup::Show(Mode iMode) {
    const auto popup = PopupManager::Instance()->ShowPopup(Resources::Get<SceneObject>("Popup/Home/MobilePopup").Get());
    if (!popup) return nullptr;
    auto& phone = static_cast<MobilePopup&>(*popup);
    // Open picks the first list by this mode, so it has to be stored before that routine reaches
    // its choice.
    phone.startMode_ = iMode;
    SystemSounds::Play(SEType::Decide);
    return &phone;
}

void MobilePopup::Initialize() {
    PopupBase::Initialize();
    StartRoutine(Open());
}

Routine MobilePopup::Open() {
    defaultIconSpritePack_ = SpritePack::Load("DefaultIconSpritePack", true);
    pictgraphTextBlueprint_ = Resources::Get<SceneObject>("UI/PictgraphText/PictgraphText");
    Place().Rect()->SetAnchoredPosition({});
    Place().SetLocalPosition({});
    // Hides every screen first; ShowList then activates the list, so nothing of the reading
    // screens shows until an entry is opened.
    for (const auto& screen : {goList_, goMail_, goBlog_}) screen->SetActive(false);
    // The handler redraws the marks when news comes. The direct call after it shows what is
    // already known, without waiting for news.
    GameData::Instance()->onNews.Add(this, [this] { ShowNewMarks(); });
    ShowNewMarks();
    for (const auto& screen : {goMail_, goBlog_}) screen->Find("CenterGroup")->Get<BlueprintRefresher>()->RefreshBlueprint();
    if (startMode_ == Mode::MailList) co_await OpenList(mails_, mails_.filter, mails_.isAscending);
    else co_await OpenList(blogs_, blogs_.filter, blogs_.isAscending);
    // Runs only after the first list has been fetched and shown, or its fetch has failed.
    co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Mobile);
}

Routine MobilePopup::Disappear() {
    // The base finishes first, so the sprites leave the cache only once the popup has gone through
    // its disappearance.
    co_await PopupBase::Disappear();
    SpriteAssetManager::RemoveFromCacheAll();
}

void MobilePopup::OnActiveStep() {
    PopupBase::OnActiveStep();
    // The back key counts only while touches are allowed here and this popup is the foreground
    // dialog, so one press isn't also taken by the popup under another dialog.
    if (!Group::LetsTouch(*Host()) || !GeneralUtility::IsPressBackKey() || Vyxo::Dialog::VyxoDialogSystem::Instance()->GetForegroundDialog() != this)
        return;
    // The reply group lies inside the mail screen, which is active at the same time, so it must be
    // tested before the screen itself. From there the key leaves the reply without an answer;
    // otherwise it goes back one level, and from the list it closes the popup.
    if (goMail_->IsActive() && goMail_->Find("MailReplyGroup")->IsActive()) OnMailReplyDecideBtn(-1);
    else if (goList_->IsActive()) OnCloseBtn();
    else if (goMail_->IsActive()) OnMailBackBtn();
    else OnBlogBackBtn();
    SystemSounds::Play(SEType::Cancel);
}

void MobilePopup::OnCloseBtn() { Hidden(); }

void MobilePopup::SetRaycastBlock(bool iValid) const {
    if (goRaycastBlock_) goRaycastBlock_->SetActive(iValid);
}

// ---- the lists ----

// Keeps the present picture for a few frames, then fades it out, to cover the change of lists or screens.
void MobilePopup::KeepLastList() { Afterimage::Keep(4, 0.1f); }

void MobilePopup::OnMailBtn() {
    // Must come before OpenList, whose ShowList empties the view at once; later there would be no
    // old picture left to keep.
    KeepLastList();
    StartRoutine(OpenList(mails_, mails_.filter, mails_.isAscending));
}
void MobilePopup::OnBlogBtn() {
    KeepLastList();
    StartRoutine(OpenList(blogs_, blogs_.filter, blogs_.isAscending));
}

void MobilePopup::ShowList(bool isMail) {
    using namespace Vyxo::CustomGUI;
    goList_->SetActive(true);
    mailScroll_->Host()->SetActive(isMail);
    blogScroll_->Host()->SetActive(!isMail);
    goMail_->SetActive(false);
    goBlog_->SetActive(false);
    const auto header = Vyxo::GetGUI(goHeadarGroup_);
    header.GetGUI("Title").SetText(TextOf(isMail ? "mobile_header_00" : "mobile_header_01"));
    // The button of the shown list is disabled, as pressing it would only load the same list
    // again. ShowNote enables it after a failed fetch.
    header.GetGUI("MailBtn").VyxoButton->SetStatus(isMail ? STATUS_INVALID : STATUS_NONE);
    header.GetGUI("BlogBtn").VyxoButton->SetStatus(isMail ? STATUS_NONE : STATUS_INVALID);
    const auto& scroll = ScrollOf(isMail);
    // Empties the scroll and returns it to the top, so that rows of the previous filter or order
    // aren't seen while the new page is on its way.
    scroll->SetScrollItemVal(0);
    scroll->ResetScroll();
    scroll->SetScrollPosition(0);
}

// Restores the list with its pages and scroll position.
void MobilePopup::ReturnToList(Vyxo::CustomGUI::VyxoScroll& list) const {
    KeepLastList();
    goMail_->SetActive(false);
    goBlog_->SetActive(false);
    goList_->SetActive(true);
    list.ResetDisplay();
}

static Connection::MobileUnreadStatus Unread() {
    const auto& dates = GameData::Instance()->lastUpdateDateListReply;
    // Before any dates have arrived there is no object to read, so a default status stands in for
    // it.
    return dates ? dates->mobile_unread_status : Connection::MobileUnreadStatus();
}

bool MobilePopup::GetFlagExistNewMail() { return Unread().is_new_mail; }
bool MobilePopup::GetFlagExistNewBlog() { return Unread().is_new_blog; }

void MobilePopup::ShowNewMarks() const {
    const auto header = Vyxo::GetGUI(goHeadarGroup_);
    header.GetGUI("MailBtn/NewImage").SetActive(GetFlagExistNewMail());
    header.GetGUI("BlogBtn/NewImage").SetActive(GetFlagExistNewBlog());
}

// Says why the list is empty. After a failure, the button that opens this list is enabled, to retry.
void MobilePopup::ShowNote(bool isMail, bool isEmpty, bool hasCome) const {
    const auto list = Vyxo::GetGUI(goList_), note = list.GetGUI(isMail ? "NoMail" : "NoBlog");
    list.GetGUI(isMail ? "NoBlog" : "NoMail").SetActive(false);
    note.SetActive(isEmpty);
    // A failed fetch takes precedence over the empty texts: without an answer, nobody can say that
    // there are no mails.
    note.GetGUI("Text").SetText(TextOf(!hasCome ? "common_not_loaded" : isMail ? "mobile_no_mail" : "mobile_no_blog"));
    if (!hasCome) Vyxo::GetGUI(goHeadarGroup_, isMail ? "MailBtn" : "BlogBtn").VyxoButton->SetStatus(Vyxo::CustomGUI::STATUS_NONE);
}

// The two overloads let OpenList and FetchMore be written once: the type of rows selects the
// request for mails or for blog entries. The fetched rows arrive in the caller's vector, and the
// result carries the next cursor, or no value after a failure.
static RoutineOf<ConnectionWrap::NextPage> FetchPage(std::vector<Lumeth::MailData>& rows, Connection::MailState filter, bool isAscending,
                                                     std::string cursor) {
    return ConnectionWrap::Instance()->GetMailList(rows, filter, 0, isAscending, std::move(cursor));
}
static RoutineOf<ConnectionWrap::NextPage> FetchPage(std::vector<Lumeth::BlogData>& rows, Connection::BlogState filter, bool isAscending,
                                                     std::string cursor) {
    return ConnectionWrap::Instance()->GetBlogList(rows, filter, 0, isAscending, std::move(cursor));
}

template <class List>
Routine MobilePopup::OpenList(List& list, decltype(List::filter) filter, bool isAscending) {
    // Both locks live in the routine and so last across the co_await. Neither a tab nor the sort
    // button can start a second OpenList while this one waits.
    const AreaLock tabs(goHeadarGroup_), order(goList_->Find("Bar/SortBtn"));  // locks only these, so that the popup can be closed
    ShowList(List::isMail);
    const auto cursor = co_await FetchPage(list.rows, filter, isAscending, "");
    // Filter and order are stored only after success. If switching from filter 0 to 2 fails, the
    // list still holds 0, and the tab button retries with 0.
    if (cursor) {
        list.cursor = *cursor;
        list.filter = filter;
        list.isAscending = isAscending;
        GameData::Instance()->AskForNews();
    }
    // Also runs after a failure, because ShowList has set the item count to 0 and the scroll must
    // match list.rows again. ShowNote has to follow ShowList too, since it may enable the button
    // that ShowList disabled.
    ShowRows(list);
    ShowNote(List::isMail, list.rows.empty(), bool(cursor));
}

// Fetches the next page. Its cursor is removed first, so that rows shown meanwhile don't request the page twice. After a failure,
// the page is requested again when the last row becomes visible.
template <class List>
Routine MobilePopup::FetchMore(List& list) {
    const std::string cursor = std::exchange(list.cursor, "");
    // After a failure value_or puts the old cursor back, so the comparison below finds no change
    // and the rows aren't shown again.
    list.cursor = (co_await FetchPage(list.rows, list.filter, list.isAscending, cursor)).value_or(cursor);
    if (list.cursor != cursor) ShowRows(list);
}

template <class List>
void MobilePopup::ShowRows(const List& list) const {
    const auto& scroll = ScrollOf(List::isMail);
    // Sets the new count without calling SetScrollPosition, unlike ShowList, so adding a page
    // doesn't ask for a jump to the top.
    scroll->SetScrollItemVal(int(list.rows.size()));
    scroll->ResetScroll();
}

void MobilePopup::OnLastRow(bool isMail) {
    // An empty cursor means that no page is left or that one is already being fetched; either way
    // nothing is started.
    if (isMail && !mails_.cursor.empty()) StartRoutine(FetchMore(mails_));
    if (!isMail && !blogs_.cursor.empty()) StartRoutine(FetchMore(blogs_));
}

// ---- order and filter ----

void MobilePopup::OnSortBtn() {
    // Remembered for the callback, so that the answer goes to the list for which the popup was
    // opened.
    const bool isMail = mailScroll_->Host()->IsActive();
    mobileSortPopup_ =
        isMail ? MobileSortCContent::Show(mails_.filter, mails_.isAscending) : MobileSortCContent::Show(blogs_.filter, blogs_.isAscending);
    if (!mobileSortPopup_) return;
    // The popup may be gone when the answer comes, hence the test of self. The choice is read
    // through mobileSortPopup_, so that reference may be dropped only after OnSorted.
    mobileSortPopup_->OnHiddenCallback = [self = Ref(this), isMail](PopupAnswer answer) {
        if (!self) return true;
        if (answer == PopupAnswer::Ok) self->OnSorted(static_cast<MobileSortCContent&>(*self->mobileSortPopup_->Content), isMail);
        self->mobileSortPopup_ = nullptr;
        return true;
    };
}

void MobilePopup::OnSorted(const MobileSortCContent& content, bool isMail) {
    // The filter's toggle IDs have the same numbers as the states, and the order's ID is 0 or 1.
    // IDs 2 and 1 therefore ask for the read entries, oldest first.
    const int state = content.filterToggleGroup->SelectToggleID;
    const bool isAscending = content.sequenceSortToggleGroup->SelectToggleID != 0;
    if (isMail) StartRoutine(OpenList(mails_, MailState(state), isAscending));
    else StartRoutine(OpenList(blogs_, BlogState(state), isAscending));
}

// ---- parts of rows and screens ----

void MobilePopup::SetIcon(const Vyxo::VyxoGUI& iIconImage, CardIconM* iCardIconM, int mst_character_id, int mst_card_id, int mst_idol_id) const {
    // Tries the character's icon, then the card, then the idol's icon. Both views are hidden first
    // because only one of them may show in the end.
    iIconImage.SetActive(false);
    iCardIconM->Host()->SetActive(false);
    if (mst_character_id != 0) {
        defaultIconSpritePack_->Paste(Format("icon_{0}", mst_character_id), iIconImage.Image);
        // An image still fully transparent after pasting counts as no icon, and the choice goes on
        // to the card. An ID of 0 or a card without status leads on to the idol.
        if (iIconImage.GetImageColor().a > 0) return iIconImage.SetActive(true);
    }
    if (const auto* card = mst_card_id != 0 ? CardUtility::GetStatus(mst_card_id) : nullptr) {
        iCardIconM->Initialize();
        iCardIconM->ValidLongPress = false;
        iCardIconM->Option->IdolType = iCardIconM->Option->MasterRankIcon = iCardIconM->Option->SpecialType = false;
        CardParam param(*card, false);
        param.Awakening = false;
        iCardIconM->SetCardParam(param);
        return iCardIconM->Host()->SetActive(true);
    }
    defaultIconSpritePack_->Paste(Format("icon_{0}", IdolUtility::GetResourceId(mst_idol_id)), iIconImage.Image);
    iIconImage.SetActive(true);
}

// Texts with pictures are expensive: each is created once, and kept in the cache while its row isn't visible.
void MobilePopup::ShowRowText(const Vyxo::VyxoGUI& anchor, const std::string& name, const std::string& text) const {
    while (!anchor.GO->Children().empty()) anchor.GO->Children().front()->SetParent(goCache_, false);
    // The row's own text was moved to the cache just above, so refreshing a row finds it here
    // again. The name alone is the key: on a hit the text argument isn't looked at, so different
    // texts need different names.
    SceneObject* object = goCache_->Find(name);
    if (object) object->SetParent(anchor.GO, false);
    else {
        object = Clone(pictgraphTextBlueprint_.Get(), anchor.GO);
        object->SetName(name);
        auto& label = *object->Get<PictgraphText>();
        label.FontSize = RowTextSize;
        label.LineSpacing = 1;
        label.Text = text;
        label.Color = RowTextColor;
        label.Refresh();
        // Cuts a long text at the end of a word.
        std::string words = text;
        // Each pass drops the last word and measures again. "See you tomorrow" becomes "See you",
        // then "See", each put into the template for shortened texts. Words holds the bare text,
        // so that template is never applied twice. A single word that is too wide stays as it is.
        for (size_t end; label.FirstWidth() > anchor.GetWidth() && (end = words.rfind(' ')) != words.npos;) {
            words.resize(end);
            label.Text = TextOf("common_string_size_over", words);
            label.Refresh();
        }
    }
    object->place.Rect()->SetAnchoredPosition({});
}

PictgraphText* MobilePopup::AddText(MultiLineScrollView& view, const std::string& text, int size, float lineSpacing) const {
    constexpr float width = 623;
    SceneObject* object = Clone(pictgraphTextBlueprint_.Get(), view.contentGO());
    // The width is set before Refresh, so that the text is laid out for it. The label is returned
    // for callers that want to adjust it further.
    object->place.Rect()->SetWidth(width);
    const auto label = object->Get<PictgraphText>();
    label->FontSize = size;
    label->LineSpacing = lineSpacing;
    label->Text = text;
    label->Refresh();
    return label;
}

void MobilePopup::AddSpacer(MultiLineScrollView& view, float height) {
    SceneObject* spacer = SceneObject::Create("Spacer");
    // Only the height matters for the gap between the contents; the width can be 0.
    spacer->place.MakeRect().SetSize({0, height});
    view.AddContent(spacer);
}

}  // namespace Ovra

// The fields listed are those that the header marks as set in the template, so a new one of that
// kind belongs here too.
DESCRIBE(Ovra::MobilePopup, FIELDS(goHeadarGroup_, goList_, mailScroll_, blogScroll_, goMail_, goBlog_, goCache_, goRaycastBlock_),
         HANDLERS(OnCloseBtn, OnMailBtn, OnBlogBtn, OnSortBtn, RefreshElementMail, OnMailReplyBtn, OnMailReplyDecideBtn, OnMailBackBtn,
                  RefreshElementBlog, OnBlogLikeBtn, OnBlogBackBtn))
