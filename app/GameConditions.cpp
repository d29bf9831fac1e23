#include "app/GameConditions.h"

#include <algorithm>

#include "app/CacheCheck.h"
#include "app/Drive.h"
#include "engine/core/Numbers.h"
#include "engine/core/Scenes.h"
#include "engine/data/Settings.h"
#include "frame/popups/CommonPopupWindow.h"
#include "net/ConnectionManager.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "wire/Methods.h"

namespace GameConditions {
namespace {

using Ovra::ViewStatusType;
using Vyxo::Dialog::DialogStatus;

bool IsView(std::string_view name) {
    const auto views = Ovra::ViewManager::Instance();
    const auto view = views ? views->CurrentView() : nullptr;
    if (!view || views->IsChanging() || view->ViewStatus() != ViewStatusType::Idol) return false;
    return DescribeEnum(view->ViewType).NameOf(int(view->ViewType)) == name;
}

bool ArePopups(std::string_view count) {
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    if (!dialogs || dialogs->GetDialogVal() != Numbers::ParseInt(count)) return false;
    const auto front = dialogs->GetForegroundDialog();
    return !front || front->Status == DialogStatus::Active;
}

bool IsPopupComing() {
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    const auto front = dialogs ? dialogs->GetForegroundDialog() : nullptr;
    return front && front->Status == DialogStatus::Appear;
}

bool IsAtRest(std::string_view) {
    const auto frame = Ovra::UIManager::Instance();
    const auto views = Ovra::ViewManager::Instance();
    return frame && frame->IsEnableCollisionUIDisplay() && !views->IsChanging() && ArePopups("0") && Scenes::FindAll<Ovra::ViewBase>().size() == 1;
}

// Like IsAtRest, but also checks the game's copy of the server's data, except before the login, in trials and after commands to the server.
bool IsAtRestAndRight(std::string_view) {
    static const bool isTrial = !Settings::Text("View.Initialize").empty();
    static bool isAsked = false;
    if (!isAsked && !IsAtRest({})) return false;
    const bool isIn = Ovra::ViewManager::Instance()->CurrentView()->ViewType > Ovra::ViewType::RestartCheck;
    if (!isAsked && (!isIn || isTrial || Drive::HasSentCommands())) return true;
    isAsked = !CacheCheck::Passes();
    return !isAsked && IsAtRest({});
}

bool TakesTouches(std::string_view) {
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    if (const auto front = dialogs ? dialogs->GetForegroundDialog() : nullptr) {
        const auto* window = dynamic_cast<Ovra::CommonPopupWindow*>(front.Get());
        return front->Status == DialogStatus::Active && (window ? window->TakesTouches() : Group::LetsTouch(*front->Host()));
    }
    const auto frame = Ovra::UIManager::Instance();
    const auto views = Ovra::ViewManager::Instance();
    if (!frame || !views) return true;
    const auto view = views->CurrentView();
    return frame->IsEnableCollisionUIDisplay() && !views->IsChanging() && view && Group::LetsTouch(*view->Host());
}

// Touches may be on during these calls, since the game can send them by itself, or they only mark something as read or liked.
bool IsAside(std::string_view call) {
    using namespace Ovra::Connection::Method;
    static constexpr std::string_view all[] = {
        AuthService::Login,           BlogService::LikeBlog, BlogService::ReadBlog,       JobService::CancelJob, LoginBonusService::ExecuteLoginBonus,
        LumethService::FinishContact, MailService::ReadMail, OfferService::UpdateMapLevel};
    return std::ranges::find(all, call) != std::end(all);
}

// If touches are on, the player could repeat the action, or leave the screen before she sees the result.
void CheckTouches(std::string_view call) {
    if (!IsAside(call) && Ovra::ViewManager::Instance() && TakesTouches({}))
        Drive::Complain("touch input is on while the game waits for " + std::string(call));
}

}  // namespace

void Add() {
    Ovra::ConnectionManager::onAwaited = CheckTouches;
    Drive::HoldTapsWhile(IsPopupComing);  // a popup that is still opening takes no touches
    Drive::AddCondition("view", IsView);
    Drive::AddCondition("popups", ArePopups);
    Drive::AddCondition("rest", IsAtRestAndRight);
    Drive::AddCondition("touchable", TakesTouches);
    Drive::AddCondition("kept", [](std::string_view) { return CacheCheck::Passes(); });
    Drive::AddCondition("scene", [](std::string_view name) { return Scenes::IsLoaded(name); });
}

}  // namespace GameConditions
