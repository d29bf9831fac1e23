#include "shell/views/UIManager.h"

#include <utility>

#include "engine/data/Resources.h"
#include "engine/draw/Drawing.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TimeUtility.h"
#include "session/RoomTimes.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIHeader.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

static constexpr float BackgroundFade = 0.3f;

// While filter and loading screen are fully visible, the 3D world behind them needn't be drawn.
static const bool tellsWhatIsCovered = [] {
    Drawing::isCovered = [] {
        const auto frame = UIManager::Instance();
        return frame && frame->Filter->IsShow() && !frame->Filter->IsAnimation() && frame->NowLoading && frame->NowLoading->IsShow() &&
               !frame->NowLoading->IsAnimation();
    };
    return true;
}();

void UIManager::Initialize() {
    Header->Reset();
    Footer->Reset();
    NowLoading = UINowLoading::Create(Vyxo::FindObject(this, "LoadingGroup"));
    Touches::SetMultiTouch(false);
}

// ---- animation ----

Routine UIManager::WaitUIAnim() {
    co_await Header->WaitAnimation();
    co_await Footer->WaitAnimation();
    co_await View->WaitAnimation();
    co_await Filter->WaitAnimation();
}

bool UIManager::IsAnimUI() const {
    // Header, footer and view animate their own object, the filter its UIObject.
    for (const SceneBehaviour* group : std::initializer_list<const SceneBehaviour*>{&*Header, &*Footer, &*View})
        if (Vyxo::GetGUI(group).IsAnimation()) return true;
    return Filter->IsAnimation();
}

// The background fades, because a 3D room or stage may be visible behind it. Under the filter it changes at once, since the filter
// may be removed at any moment.
void UIManager::SetBackgroundActive(bool iActiveFlg) { ShowSoftly(BackgroundObject, iActiveFlg, Filter->IsShow() ? 0 : BackgroundFade); }

// Rooms have a picture for each time of day, stages a single one.
Asset<Sprite> UIManager::PictureOf(const std::string& place, bool isClear) {
    const std::string path = "UI/Places/" + place;
    if (!isClear) return Resources::Get<Sprite>(path + "_pale");
    if (auto picture = Resources::Get<Sprite>(path)) return picture;
    const TimeOfDay time = Hour2TimeOfDay(TimeUtility::GetNowTime().ToLocal().Hour());
    return Resources::Get<Sprite>(path + (time == TimeOfDay::Night ? "_night" : time == TimeOfDay::Evening ? "_evening" : "_day"));
}

void UIManager::SetPlace(const std::string& name, bool isClear) {
    if (!name.empty()) place_ = name;
    const auto picture = Place ? PictureOf(place_, isClear) : nullptr;
    if (!picture || picture == Place->sprite) return;
    const auto gui = Vyxo::GetGUI(Place);
    gui.DestroyAllOneshotAnimationController();
    LastPlace->sprite = std::exchange(Place->sprite, picture);
    gui.AnimFade(0, 1, BackgroundObject->IsActive() && !Filter->IsShow() ? BackgroundFade : 0, 0, {}, [this] { LastPlace->sprite = nullptr; });
}

// ---- back ----

void UIManager::OnStep() {
    if (GeneralUtility::IsPressBackKey()) OnClickBackButton();
}

void UIManager::OnClickBackButton() {
    if (IsAnimUI() || !IsEnableCollisionUIDisplay()) return;
    const auto views = ViewManager::Instance();
    const auto view = views ? views->CurrentView() : nullptr;
    if (!view || view->ViewStatus() != ViewStatusType::Idol || Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal() > 0) return;
    if (Footer->IsShow() && Footer->IsShowSubButton()) {
        Footer->Refresh();
        Footer->OnClickCloseSubButton();  // an open group would cover the next screen
    }
    // The back key sounds like the header's back button.
    if (view->EnableBack && view->HeaderGroup == HeaderGroupType::Title) SystemSounds::PlayOneShot(SEType::Cancel);
    view->OnClickViewReturn();
}

}  // namespace Ovra

DESCRIBE(Ovra::UIManager, FIELDS(BackgroundObject, Place, LastPlace, Header, Footer, View, Filter), HANDLERS(OnClickBackButton))
