/*
 * Carries one screen through its life: each stage sets the status, then runs the hook that the
 * screen overrides. The first two stages turn GiveUp into a jump home, while other exceptions
 * reach the caller. OnUpdate runs only between StartUpdate and WaitEnd; viewStatus_ and CancelView
 * record how far the screen came.
 */
#include "shell/views/ViewBase.h"

#include "net/Connection.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "ui/core/Extensions.h"

namespace Ovra {

DESCRIBE_ENUM(HeaderGroupType, None, Global, Title, Event)
DESCRIBE_ENUM(ViewStatusType, WaitInit, Init, Appear, Begin, Idol, WaitEnd, End, Term, WaitDelete, Cancel)

static void GoHome() {
    UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
    ViewManager::Instance()->JumpView(ViewType::SceneTransition);
}

// GoHome leads to WaitEnd on the current screen while it is still in Init or Begin, so that screen
// is also marked as cancelled.
Routine ViewBase::OrHome(Routine stage) {
    try {
        co_await std::move(stage);
    } catch (const GiveUp&) {
        GoHome();
    }
}

Routine ViewBase::Initialize() {
    viewStatus_ = ViewStatusType::Init;
    connection_ = Connection::Connection::Instance();
    Vyxo::GetGUI(this).SetEnableCollision(false);
    co_await OrHome(OnInitialize());
}

Routine ViewBase::BeginView() {
    viewStatus_ = ViewStatusType::Begin;
    co_await OrHome(OnBeginView());
}

// If the jump brought an int and the screen asked only for Given<std::string>(), nothing was taken
// and this throws. An empty argument passes.
void ViewBase::CheckTaken() const {
    if (JumpParam.has_value() && !isTaken_) throw std::logic_error(std::string("it doesn't know what the jump brought: ") + JumpParam.type().name());
}

void ViewBase::StartUpdate() {
    Vyxo::GetGUI(this).SetEnableCollision(true);
    viewStatus_ = ViewStatusType::Idol;
    process_ = true;
    StartRoutine(OnUpdateCoroutine());
}

void ViewBase::WaitEnd() {
    // Statuses are compared by their order: Begin is 3 and Idol is 4, so a request during Begin
    // cancels the screen. A second call finds WaitEnd, 5, and |= keeps the earlier result.
    CancelView |= viewStatus_ < ViewStatusType::Idol;
    process_ = false;
    viewStatus_ = ViewStatusType::WaitEnd;
}

void ViewBase::JumpViewing(Ovra::ViewType to) {
    Vyxo::GetGUI(this).SetEnableCollision(false);
    OnJumpViewing(to);
}

Routine ViewBase::EndView() {
    viewStatus_ = ViewStatusType::End;
    co_await OnEndView();
}

Routine ViewBase::Terminate() {
    viewStatus_ = ViewStatusType::Term;
    co_await OnTerminate();
    viewStatus_ = ViewStatusType::WaitDelete;
}

void ViewBase::OnStep() {
    if (process_) OnUpdate();
}

void ViewBase::OnClickViewReturn() {
    if (EnableBack && HeaderGroup == HeaderGroupType::Title) return ReturnView();
    if (!IgnoreJumpHome) GoHome();
}

void ViewBase::JumpView(Ovra::ViewType type, std::any parameter) { ViewManager::Instance()->JumpView(type, std::move(parameter)); }

// If the view stack is empty, the home opens.
void ViewBase::ReturnView(std::any parameter) {
    const auto views = ViewManager::Instance();
    // While a change is running, JumpViewReturn ignores the request, so an empty stack doesn't
    // lead home then.
    if (views->GetViewStack().empty() && !views->IsChanging()) GoHome();
    else views->JumpViewReturn(std::move(parameter));
}

Routine ViewBase::ShowFilter(float fadeTime) {
    const auto filter = UIManager::Instance()->Filter;
    filter->Show(fadeTime);
    co_await filter->WaitAnimation();
}

Routine ViewBase::HiddenFilter(float fadeTime) {
    const auto filter = UIManager::Instance()->Filter;
    filter->Hidden(fadeTime);
    co_await filter->WaitAnimation();
}

}  // namespace Ovra

DESCRIBE(Ovra::ViewBase, FIELDS(HeaderGroup, HeaderTitleKey, HeaderExplanationKey, EnableBack, DisplayFooter, DisplayDefaultBackground, Place,
                                ShowsPlace, Fades, BeginsWay, DisplayLoading, IgnoreJumpTitle, IgnoreJumpHome))
