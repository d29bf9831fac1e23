#include "shell/views/UIManager.h"

#include "engine/draw/Drawing.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/GeneralUtility.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIHeader.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"

namespace Ovra {

static constexpr float BackgroundFade = 0.3f;

// The filter is still opaque when the loading screen goes: what is to be seen has been drawn by then.
static const bool tellsWhatIsCovered = [] {
    Drawing::isCovered = [] {
        const auto frame = UIManager::Instance();
        return frame && frame->Filter->IsShow() && !frame->Filter->IsAnimation() && frame->NowLoading && frame->NowLoading->IsShow() && !frame->NowLoading->IsAnimation();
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
    // Groups move their own object, the filter what it switches on and off.
    for (const SceneBehaviour* group : std::initializer_list<const SceneBehaviour*>{&*Header, &*Footer, &*View})
        if (Vyxo::GetGUI(group).IsAnimation()) return true;
    return Filter->IsAnimation();
}

// It comes over a room or a stage that is still there, and goes from one that is there already. Behind the
// filter it does so at once, since that may go in the next moment.
void UIManager::SetBackgroundActive(bool iActiveFlg) { ShowSoftly(BackgroundObject, iActiveFlg, Filter->IsShow() ? 0 : BackgroundFade); }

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
        Footer->OnClickCloseSubButton();  // it would hang over the next screen
    }
    view->OnClickViewReturn();
}

}  // namespace Ovra

DESCRIBE(Ovra::UIManager, FIELDS(BackgroundObject, Header, Footer, View, Filter), HANDLERS(OnClickBackButton))
