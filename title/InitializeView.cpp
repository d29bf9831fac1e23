#include "title/InitializeView.h"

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
}

// Waits five seconds at most for the server's answer, which isn't needed.
Routine InitializeView::VarniskAppBoot() {
    co_await ConnectionManager::Instance()->Try(&Connection::ServerCalls::AppBoot);
    co_await NextFrame();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::InitializeView)
