#include "title/InitializeView.h"

#include "engine/core/Stopwatch.h"
#include "frame/data/SettingUtility.h"
#include "net/ConnectionManager.h"
#include "shell/boot/PluginLogConfig.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

Routine InitializeView::OnInitialize() {
    PluginLogConfig::SetLog();
    co_await NextFrame();
    SettingUtility::SetScreenResolution(720);
    co_await VarniskAppBoot();
    JumpView(Ovra::ViewType::Title);
    co_await NextFrame();
}

// The title opens whether the server has heard it or not, and soon.
Routine InitializeView::VarniskAppBoot() {
    constexpr double Patience = 5;  // seconds
    RoutineHandle notice = StartRoutine(ConnectionManager::Instance()->Request<Connection::AppBootReply>(
        [](auto& connection) { return connection.AppBoot(); }, 0, {}, [](int) { return false; }));
    Stopwatch waited;
    waited.Start();
    while (notice.IsRunning() && waited.ElapsedSeconds() < Patience) co_await NextFrame();
    notice.Stop();
    co_await NextFrame();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::InitializeView)
