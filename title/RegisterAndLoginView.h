// Logs in: checks version, account and catalogue, fetches server data and files, then opens the first screen. It is visible only
// when a check fails: a popup tells why, then leads to the title or, once the player has accepted new terms, starts the login again.
#pragma once
#include <functional>
#include <vector>

#include "shell/views/ViewBase.h"
#include "wire/Account.h"
#include "wire/Events.h"

namespace Ovra::Lumeth {

class RegisterAndLoginView : public ViewBase {
    COMPONENT(RegisterAndLoginView, ViewBase)
public:
    static constexpr int64_t StorageNeeded = 209'715'201;  // bytes, free or used by the cache

    // Versions have three parts; any other form is not supported.
    static bool IsSupported(std::string_view appVersion, std::string_view supportedVersion);

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    Routine Enter();
    [[noreturn]] void Refuse(std::function<void()> tell);
    [[noreturn]] void RefuseForTitle(std::string_view titleKey, std::string_view messageKey);

    Routine CheckVersion();
    void TakeAddresses();
    Routine RegisterAndLogin();
    void CheckStored(bool isStored);
    void SetDefaults(const Connection::GetSelfReply& self);
    void SetExtraVisualModes(const Connection::GetSelfReply& self);
    void StorePlayer();
    Routine CheckAsset();
    Routine InitAssetBundleInfo();
    Routine PreLoadAsset();
    void CheckOldAssets();
    void CheckToS();
    Routine ExecuteLoginBonus();

    std::function<void()> tell_;  // tells the player why the login has failed; empty if there is nothing to tell
    Connection::GetVersionReply version_;
    std::vector<Connection::LoginBonusStatus> loginBonusList_;
};

}  // namespace Ovra::Lumeth
