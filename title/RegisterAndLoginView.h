// From the title into the game: version, account, catalogue, kept replies, downloads; then whatever screen is first. It is
// seen only when a check fails: a popup then tells which, and leads to the title or, after new terms, to the begin.
#pragma once
#include <optional>
#include <vector>

#include "shell/views/ViewBase.h"
#include "wire/Account.h"
#include "wire/Events.h"

namespace Ovra::Lumeth {

class RegisterAndLoginView : public ViewBase {
    COMPONENT(RegisterAndLoginView, ViewBase)
public:
    static constexpr int64_t StorageNeeded = 209'715'201;  // bytes, with what the cache holds already

    // Versions have three parts; any other form is not supported.
    static bool IsSupported(std::string_view appVersion, std::string_view supportedVersion);

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    void Leave(Ovra::ViewType next, std::any parameter = {});
    Routine LeaveForTitle();  // doesn't end

    Routine GetVersion();
    void TakeAddresses();
    Routine RegisterAndLogin();
    void SetDefaults(const Connection::GetSelfReply& self);
    void SetExtraVisualModes(const Connection::GetSelfReply& self);
    void StorePlayer();
    Routine CheckAsset();
    Routine InitAssetBundleInfo();
    void CheckStorageFree();
    Routine PreLoadAsset();
    void CheckToS();
    Routine ExecuteLoginBonus();

    void ShowTitlePopup(std::string_view titleKey, std::string_view messageKey);
    void ShowAssetUpdatePopup();
    void ShowAppUpdatePopup();
    void ShowToSPopup();

    bool isEnableVersion_ = true;
    bool isNewToS_ = false;                // changed since the player accepted them
    bool isABInitComp_ = false;
    bool isStorageFree_ = true;
    bool isNewAsset_ = false;
    bool isShowAssetUpdatePopup_ = false;  // older assets are there
    bool isDayFristLogin_ = false;
    std::optional<Connection::GetVersionReply> getVersionReply_;
    std::vector<Connection::LoginBonusStatus> loginBonusList_;
};

}  // namespace Ovra::Lumeth
