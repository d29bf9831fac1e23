// Asks the player what to do after a failed download. AssetBundleDownloader calls this as its DefaultErrorProc.
#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

using AssetBundles::AssetBundleErrorCode;

// A retry is only offered if the network may be the cause.
static RoutineOf<bool> AskAfterFailure(const AssetBundleDownloader& batch) {
    const auto popups = PopupManager::Instance();
    if (!popups) co_return false;
    const auto fatal = std::ranges::find_if(batch.Result.DownloadList, [&](const AssetBundleDownloader::DownloadAsset& asset) {
        const bool isPassedOver = batch.NotFoundContinue && asset.ErrorCode == int(AssetBundleErrorCode::NotFoundError);
        return asset.ErrorCode != 0 && asset.ErrorCode != int(AssetBundleErrorCode::HTTPError) && !isPassedOver;
    });
    const bool canStay = batch.What == Wanted::OrBack;
    MessagePopupParam param;
    param.ButtonType = MessagePopupButtonType::Custom;
    param.Title = TextOf("common_popup_ab_error_title");
    param.CustomButtonList = {{.ID = PopupAnswer::Cancel, .TextKey = canStay ? batch.CancelTextKey : "common_popup_btn_title"}};
    if (fatal == batch.Result.DownloadList.end()) {
        param.Message = TextOf("common_popup_ab_error_msg_00");
        param.CustomButtonList.push_back({.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "common_popup_error_btn_0"});
    } else if (fatal->ErrorCode == int(AssetBundleErrorCode::StorageError)) param.Message = TextOf("ld_connection_error_message_server_full");
    else if (canStay) param.Message = TextOf("common_popup_ab_error_msg_04");
    else if (batch.ErrorDisplayID != 0) param.Message = TextOf("common_popup_ab_error_msg_02", batch.ErrorDisplayID, fatal->ErrorCode);
    else param.Message = TextOf("common_popup_ab_error_msg_01");

    // A change of screens closes the popup without an answer. Then the download is tried again, too.
    const bool isAgain = co_await AnswerTo(popups->ShowMessagePopup(std::move(param))) != PopupAnswer::Cancel;
    if (!isAgain && !canStay) GeneralUtility::JumpTitle();
    co_return isAgain;
}

static const bool isKnown = (AssetBundleDownloader::DefaultErrorProc = AskAfterFailure, true);

}  // namespace Ovra
