/*
 * Builds the popup that asks whether to skip. The public functions differ only in their text keys
 * and buttons, which they pack into a Texts; Show creates the popup and fills it from there.
 * Initialize then makes the popup taller to fit the message, so it relies on the message being set
 * by that time.
 */
#include "story/flow/AdvSkipContent.h"

#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"

namespace Ovra {

// Holds only views of the caller's strings, so it must not outlive the call for which it is built.
struct AdvSkipContent::Texts {
    std::string_view title, message, warning;
    const char *warningKey, *titleKey;
    PopupButtonInfo white, red;
};

Ref<AdvSkipContent> AdvSkipContent::Show(const Texts& texts, HiddenCallback onHidden, DestroyCallback onDestroyed) {
    const auto content = PopupManager::Instance()->ShowContent<AdvSkipContent>("Adv/AdvSkipContent", std::move(onHidden), std::move(onDestroyed));
    if (!content) return nullptr;
    content->TitleTextKey = texts.titleKey;
    content->ButtonInfoList = {texts.white, texts.red};
    content->irTitle->text = texts.title;
    content->irMessage->text = texts.message;
    // An empty warning selects the standard text, so callers can't pass one to hide the warning.
    content->irWarning->text = texts.warning.empty() ? TextOf(texts.warningKey) : texts.warning;
    return content;
}

static constexpr auto cancelSound = PopupButtonClickSE::Cancel;
static const PopupButtonInfo cancel{.ID = PopupAnswer::Cancel, .ClickSE = cancelSound, .TextKey = "common_popup_btn_cancel"};
static const PopupButtonInfo skip{.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "common_popup_btn_skip"};

Ref<AdvSkipContent> AdvSkipContent::ShowPopup(std::string_view title, std::string_view message, HiddenCallback onHidden, DestroyCallback onDestroyed,
                                              std::string_view warning) {
    return Show({title, message, warning, "adv_skip_00", "common_popup_btn_skip", cancel, skip}, std::move(onHidden), std::move(onDestroyed));
}
Ref<AdvSkipContent> AdvSkipContent::ShowPopupTutorial(std::string_view title, std::string_view message, HiddenCallback onHidden,
                                                      DestroyCallback onDestroyed, std::string_view warning) {
    return Show({title, message, warning, "tutorial_pu_text_1001", "common_popup_btn_skip", cancel, skip}, std::move(onHidden),
                std::move(onDestroyed));
}
Ref<AdvSkipContent> AdvSkipContent::ShowPopupLive(std::string_view title, std::string_view message, HiddenCallback onHidden,
                                                  DestroyCallback onDestroyed, std::string_view warning) {
    // The answers are the other way round here: the button labelled "common_popup_btn_skip" gives
    // Cancel, while in the other two popups the same label gives Ok. A handler written for those
    // would do the opposite with this one.
    return Show({title,
                 message,
                 warning,
                 "adv_skip_00",
                 "adv_skip_title_02",
                 {.ID = PopupAnswer::Cancel, .TextKey = "common_popup_btn_skip"},
                 {.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "adv_skip_title_02"}},
                std::move(onHidden), std::move(onDestroyed));
}

void AdvSkipContent::Initialize() {
    Rectangle& area = *Place().Rect();
    // Adds to the present height: 400 with a message of 120 becomes 520. A second call would add
    // the message's height again. The base class is initialized afterwards, when the size is
    // final.
    area.SetHeight(area.Height() + irMessage->PreferredHeight());
    ViewPopupContentBase::Initialize();
}

}  // namespace Ovra

DESCRIBE(Ovra::AdvSkipContent, FIELDS(irTitle, irMessage, irWarning))
