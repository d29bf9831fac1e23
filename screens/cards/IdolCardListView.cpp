/*
 * Loads the album with one server request and switches between its cards and its costumes. Both
 * groups are filled at the start, so switching just changes which one is active and needs no
 * further request.
 */
#include "screens/cards/IdolCardListView.h"

#include "frame/data/TextManager.h"
#include "net/ConnectionManager.h"
#include "screens/cards/IdolCardListCardGroup.h"
#include "screens/cards/IdolCardListCostumeGroup.h"
#include "shell/views/UIHeader.h"
#include "shell/views/UIManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/core/Extensions.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth {

Routine IdolCardListView::OnInitialize() {
    FitScreen(*body);
    const auto album = co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetAlbumList);
    // The groups receive views into album, which stays alive in this coroutine until both have
    // copied what they need.
    CardGroup->Initialize(album->album_list);
    CostumeGroup->Initialize(album->costume_list);
    _RefreshCategory();
}

void IdolCardListView::_RefreshCategory() {
    const bool isCostumes = ChangeCategoryToggle->IsOn;
    UIManager::Instance()->Header->SetTitleText(TextOf(isCostumes ? "idol_card_list_costume_title" : "idol_card_list_title"));
    CardGroup->Host()->SetActive(!isCostumes);
    CostumeGroup->Host()->SetActive(isCostumes);
}

void IdolCardListView::OnClickSwitchCategory() {
    _RefreshCategory();
    // New costumes count as seen once the player switches to them. If the player leaves without
    // doing so, they are still new next time.
    if (ChangeCategoryToggle->IsOn) CostumeGroup->SavePlayerPrefs();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolCardListView, FIELDS(body, CardGroup, CostumeGroup, ChangeCategoryToggle), HANDLERS(OnClickSwitchCategory))
