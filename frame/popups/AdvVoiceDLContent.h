// Asks whether to watch a story with voices, unless they are muted. Warns of a download, unless the player's settings agree to it.
//
//   if (const auto voices = co_await AdvVoiceDLContent::Ask()) co_await StoryUtility::PlayMainStory(chapter, *voices);
#pragma once
#include <optional>

#include "frame/popups/PopupManager.h"
#include "frame/popups/ViewPopupContentBase.h"

namespace Ovra {

class VyxoText;

class AdvVoiceDLContent : public ViewPopupContentBase {
    COMPONENT(AdvVoiceDLContent, ViewPopupContentBase)
public:
    Ref<VyxoText> question;

    static Ref<AdvVoiceDLContent> ShowPopup();
    static RoutineOf<std::optional<bool>> Ask();  // none if the player cancels
};

}  // namespace Ovra
