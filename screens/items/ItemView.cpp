/*
 * Greets the player with the navigator's line and opens the item list that belongs to the pressed
 * menu button.
 */
#include "screens/items/ItemView.h"

#include "screens/items/ItemDetailView.h"
#include "screens/items/Navigator.h"
#include "ui/controls/FitWidth.h"

namespace Ovra::Lumeth {

Routine ItemView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    co_await UICharacter2d::CreateNavi(irNaviT_);
}

Routine ItemView::OnUpdateCoroutine() {
    Navigator::Speak(irNaviT_, SoundUtility::NaviVoice::NaviItem1);
    co_return;
}

// The cast needs Item and ItemState to keep the same order: 2 is TrainingTicket there and
// LessonTicket here.
void ItemView::OnMenuBtn(int iMenuId) { JumpView(Ovra::ViewType::ItemDetail, ItemDetailView::ItemState(iMenuId)); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::ItemView, FIELDS(irNaviT_), HANDLERS(OnMenuBtn))
