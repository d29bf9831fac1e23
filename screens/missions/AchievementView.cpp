/*
 * Lists the achievements by tab and lets the player wear an earned one. OnInitialize sorts them
 * into achievementParameters_, one list for each tab; currentType_ picks the list that Shown
 * returns, and selectIndex_ is a position in that list. Selected combines the two for the panel
 * and the buttons. A change goes to the server first, and only then are setAchievementId_ and the
 * parts of the screen that depend on it updated.
 */
#include "screens/missions/AchievementView.h"

#include "catalog/ProfileUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/missions/Achievement.h"
#include "screens/missions/AchivementContent.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Account.h"
#include "wire/Missions.h"

namespace Ovra::Lumeth {

using Vyxo::GetGUI;

Routine AchievementView::OnInitialize() {
    FitScreen(*Host()->Find("Body"));
    const auto manager = ConnectionManager::Instance();
    const auto titles = co_await manager->Require(&Connection::ServerCalls::GetAchievementList);
    // Each title goes into All and into either Get or Unknown. Three titles with one released give
    // 3, 1 and 2 entries.
    for (const Connection::AchievementStatus& title : titles->achievement_list)
        for (const Type type : {Type::All, title.is_released ? Type::Get : Type::Unknown})
            achievementParameters_[size_t(type)].push_back({title.mst_achievement_id, title.is_released});
    // Starts loading the badges.
    for (const AchievementParameter& title : achievementParameters_[size_t(Type::All)]) ProfileUtility::GetAchivementSpriteData(title.id);
    // Needed before OnClickTab, because the panel and the list compare titles with it to mark the
    // one being worn.
    setAchievementId_ = (co_await manager->Require(&Connection::ServerCalls::GetSelfProfile))->mst_achievement_id;
    OnClickTab(int(Type::Get), 0);
    SetNowAchievement();
    // Padded to three digits: 7 becomes "007".
    const auto count = [this](Type type) { return Format("{0:D3}", int(achievementParameters_[size_t(type)].size())); };
    GetGUI(goAchivementNum).SetText(TextOf("profile_achievement_pri_01", count(Type::Get), count(Type::All)));
}

// ---- the list ----

void AchievementView::OnClickTab(int iTab, int) {
    currentType_ = Type(iTab);
    // The index belongs to the previous tab's list, so the selection starts again at the first
    // entry. On an empty tab, Selected then returns null.
    selectIndex_ = 0;
    SetSelectAchievement();
    goNothing->SetActive(Shown().empty());
    // The scroll gets the new number of entries before it redraws, or it would work with the count
    // of the previous tab.
    scroll_->SetScrollItemVal(int(Shown().size()));
    scroll_->ResetDisplay();
    scroll_->SetScrollPosition(0);
}

void AchievementView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // The cast turns a negative index into a huge one, so this one test covers both ends.
    if (size_t(iElementIndex) >= Shown().size()) return;
    const AchievementParameter& title = Shown()[size_t(iElementIndex)];
    const auto element = GetGUI(iElementObject);
    element.GetGUI("Achievement").GetComponent<Achievement>()->SetAchievementID(title.id, title.unLock);
    element.GetGUI("Select").SetActive(iElementIndex == selectIndex_);
    element.GetGUI("Set").SetActive(title.id == setAchievementId_);
    // Set again at each refresh, so that a click reports the index that the element shows now.
    element.VyxoButton->SetOnClickEvent([this, iElementIndex] { OnClickSelect(iElementIndex); });
}

const AchievementView::AchievementParameter* AchievementView::Selected() const {
    // The pointer leads into the list of the current tab and is null if the index lies outside it.
    return size_t(selectIndex_) < Shown().size() ? &Shown()[size_t(selectIndex_)] : nullptr;
}

void AchievementView::OnClickSelect(int index) {
    selectIndex_ = index;
    // Redraws the list, so that the Select mark moves from the old element to the new one.
    scroll_->ResetDisplay();
    SetSelectAchievement();
}

void AchievementView::SetSelectAchievement() const {
    const AchievementParameter* title = Selected();
    for (SceneObject* part : {goSelectAchivement->Host(), goSelectAchivementText.Get()}) part->SetActive(title);
    // The worn title shows goWorn in place of the button. A title not yet earned keeps the button,
    // but disabled.
    const bool isWorn = title && title->id == setAchievementId_;
    goWorn->SetActive(isWorn);
    goChangeButton->Host()->SetActive(!isWorn);
    // Leaves here because the lines below read the title.
    if (!title) {
        goSelectUnknownImage->SetActive(false);
        goChangeButton->SetEnable(false);
        goChangeButton->Refresh();
        return;
    }
    goSelectUnknownImage->SetActive(!title->unLock);
    goSelectAchivement->SetAchievementID(title->id, title->unLock);
    goChangeButton->SetEnable(title->unLock);
    goChangeButton->Refresh();
    GetGUI(goSelectAchivementText).SetText(ProfileUtility::GetAchivementNameText(title->id));
}

void AchievementView::SetNowAchievement() const {
    GetGUI(goNowAchivementText).SetText(ProfileUtility::GetAchivementNameText(setAchievementId_));
    goNowAchivement->SetAchievementID(setAchievementId_);
}

// ---- buttons ----

void AchievementView::OnClickGet() {
    const AchievementParameter* title = Selected();
    if (!title) return;
    const auto content = PopupManager::Instance()->ShowContent<AchivementContent>("Navi/Profile/AchivementContent");
    if (content) content->SetInfo(title->id, title->unLock);
}

void AchievementView::OnClickChange() {
    // A locked title is turned down here as well, not just by the disabled button.
    if (const AchievementParameter* title = Selected(); title && title->unLock) StartRoutine(AchievementChange(title->id));
}

// Takes the id by value, so a later change of the selection can't alter what is saved.
Routine AchievementView::AchievementChange(int id) {
    const TouchLock lock;
    // If the change fails, the routine ends here and the screen goes on showing the old title as
    // worn.
    if (!co_await ProfileUtility::ChangeSelfProfile([id](auto& profile) { profile.mst_achievement_id = id; })) co_return;
    setAchievementId_ = id;
    // The new id shows in three places: the current badge, the panel of the selected title and the
    // Set marks in the list. Each needs its own refresh.
    SetNowAchievement();
    SetSelectAchievement();
    scroll_->ResetDisplay();
    KeyPopup::Show("", "profile_achievement_popup_msg_00", MessagePopupButtonType::Close);
}

// Hands the player's own user id to the screen it returns to.
void AchievementView::OnClickViewReturn() { ReturnView(ProfileUtility::GetSelf()->user_id); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::AchievementView,
         FIELDS(scroll_, goNowAchivementText, goSelectAchivementText, goSelectUnknownImage, goAchivementNum, goNothing, goWorn, goNowAchivement,
                goSelectAchivement, goChangeButton),
         HANDLERS(OnClickTab, RefreshElement, OnClickGet, OnClickChange))
