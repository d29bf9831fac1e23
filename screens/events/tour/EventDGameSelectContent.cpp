/*
 * Runs the popup that leads into a tour event's play, leaving what each choice means to its tab.
 * ShowPopup fills the content's fields, Initialize copies them into the remaining tabs, and
 * OnChangeContentTab fits the title and the OK button to the tab shown. OK opens no screen by
 * itself: when the popup ends, Terminate calls Decide of the selected tab.
 */
#include "screens/events/tour/EventDGameSelectContent.h"

#include <algorithm>

#include "catalog/SongUtility.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "shell/views/UIManager.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<EventDGameSelectContent> EventDGameSelectContent::ShowPopup(std::map<Connection::LiveCourse, int> costs, const Connection::SongStatus& song,
                                                                int playableCount) {
    const auto content = PopupManager::Instance()->ShowContent<EventDGameSelectContent>("Event/EventD/EventDGameSelectContent");
    if (!content) return nullptr;
    content->CourseCosts = std::move(costs);
    content->EventSongStatus = song;
    content->PlayableCount = playableCount;
    return content;
}

EventDGameSelectTabBase* EventDGameSelectContent::Tab(int index) const {
    return index >= 0 && size_t(index) < TabContentInfoList.size()
               ? TabContentInfoList[size_t(index)].TabContentObject->Get<EventDGameSelectTabBase>()
               : nullptr;
}

// Prepares the tabs. The first one, which is for MVs, is removed if the player hasn't unlocked an MV of the song.
void EventDGameSelectContent::Initialize() {
    if (!EventSongStatus.is_released_horizontal_mv && !EventSongStatus.is_released_vertical_mv) {
        TabContentInfoList.front().TabContentObject->SetActive(false);
        TabContentInfoList.erase(TabContentInfoList.begin());
        // The later tabs have moved down by one, so a preselected 2 becomes 1. A 0 stays 0 and now
        // means the tab that was second.
        SelectTabIndex = std::max(SelectTabIndex - 1, 0);
    }
    for (int i = 0; i < int(TabContentInfoList.size()); ++i) {
        EventDGameSelectTabBase& tab = *Tab(i);
        // Copied before the tab's Initialize and Refresh, which read them for the unlocked MVs and
        // the price.
        tab.CourseCosts = CourseCosts;
        tab.EventSongStatus = EventSongStatus;
        tab.PlayableCount = PlayableCount;
        tab.Initialize();
        tab.Content = this;
        tab.Refresh();
    }
    ViewPopupContentBase::Initialize();
}

void EventDGameSelectContent::OnChangeContentTab(int iTabIndex) {
    constexpr int Margin = 30, Step = 16;  // Step: the borders' total width is a multiple of it
    if (const auto* tab = Tab(iTabIndex)) {
        Window->SetButtonEnable(PopupAnswer::Ok, tab->IsEnableOK);
        TitleText->text = TextOf(tab->TitleTextKey(), SongUtility::GetName(EventSongStatus.mst_song_id));
        // The two borders share the space beside the title. With a group 800 wide and a title of
        // 433, left is 337, cut to 336, so each border gets 168. A title too long for the group
        // leaves them 0.
        const int left = std::max(int(Vyxo::GetGUI(TitleGroupObject.Get()).GetWidth()) - int(TitleText->PreferredWidth()) - Margin, 0);
        for (const auto& border : BorderSceneObjects) Vyxo::GetGUI(border.Get()).SetWidth(float(left - left % Step) * 0.5f);
    }
    ViewPopupContentBase::OnChangeContentTab(iTabIndex);
}

void EventDGameSelectContent::OnClickButton(PopupAnswer answer) {
    auto* live = dynamic_cast<EventDGameSelectLiveTab*>(Tab(SelectTabIndex));
    // The answer may come after this popup is gone, hence the check of self. It calls the base
    // class directly, so a yes doesn't lead to the same question again.
    const auto decide = [self = Ref<EventDGameSelectContent>(this)] {
        if (self) self->ViewPopupContentBase::OnClickButton(PopupAnswer::Ok);
    };
    // CheckDecide stands last because it may open a question, which only OK on the tour's tab
    // should cause.
    if (answer == PopupAnswer::Ok && live && !live->CheckDecide(decide)) return;
    ViewPopupContentBase::OnClickButton(answer);
}

void EventDGameSelectContent::Terminate() {
    ViewPopupContentBase::Terminate();
    if (ClickButtonID != PopupAnswer::Ok) return;
    UIManager::Instance()->Filter->Show(0.4f);
    Tab(SelectTabIndex)->Decide();
}

}  // namespace Ovra

DESCRIBE(Ovra::EventDGameSelectContent, FIELDS(TitleGroupObject, BorderSceneObjects, TitleText))
