/*
 * Opens the guest selection on a test server, then makes each further request for guests fail. The
 * rows from the first answer must stay usable: a click on one has to store a guest and lead on to
 * the unit selection.
 */
#include "catalog/SongUtility.h"
#include "engine/data/Resources.h"
#include "screens/units/GuestSelectView.h"
#include "session/GameData.h"
#include "tests/scenes/ServerScene.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

using namespace Ovra;

namespace {

struct GuestSelect : ServerScene {};

TEST_F(GuestSelect, ThoseWhoAreThereStayUntilOthersCome) {
    assets->blueprints[ViewType::GuestSelect] = Resources::Get<SceneObject>("Views/GuestSelect");
    LoadContent();
    Finish(ConnectionUtility::MakeCache(Connection::Connection::MakeCacheFlag::All, true, true, 1));
    GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
    last.songId = 1;
    last.guestList.clear();
    ViewManager::Instance()->JumpView(ViewType::GuestSelect);
    Settle();
    auto* view = Cast<Lumeth::GuestSelectView>(ViewManager::Instance()->CurrentView().Get());
    ASSERT_TRUE(view);
    EXPECT_EQ(UIManager::Instance()->Place->sprite, UIManager::PictureOf(SongUtility::GetStageName(1), false));  // though no song list came before

    // Given only after the screen has settled, so the opening has its guests and only the update
    // fails.
    ASSERT_TRUE(server->Order("fail LiveService.GetRandomGuestList drop always"));
    view->OnUpdateBtn();
    for (int i = 0; i < 2000; ++i) {
        Frames(1);
        AnswerPopups();
    }
    const auto row = view->irScroll_->GetManagedElementList().at(0);
    Vyxo::GetGUI(row).VyxoButton->OnClick();
    // The row was not just left on the screen: its click still puts a real guest into the
    // settings.
    EXPECT_NE(last.guest.user_id, "");
    Settle();
    EXPECT_EQ(Current(), ViewType::UnitSelect);
}

}  // namespace
