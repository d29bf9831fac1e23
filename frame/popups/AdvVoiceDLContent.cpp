#include "frame/popups/AdvVoiceDLContent.h"

#include "frame/data/UserSetting.h"

namespace Ovra {

Ref<AdvVoiceDLContent> AdvVoiceDLContent::ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<AdvVoiceDLContent>("Adv/AdvVoiceDLContent", std::move(iOnHiddenCallback),
                                                                                  std::move(iOnDestroyCallback));
    if (content && UserSetting::LoadSystemSetting().VoiceDownload)
        std::erase_if(content->ButtonInfoList, [](const PopupButtonInfo& button) { return button.ID == WithoutVoices; });
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::AdvVoiceDLContent)
