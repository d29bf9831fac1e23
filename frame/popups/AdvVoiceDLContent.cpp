#include "frame/popups/AdvVoiceDLContent.h"

#include "frame/data/UserSetting.h"
#include "frame/popups/AnswerTo.h"
#include "ui/core/VyxoText.h"

namespace Ovra {

static constexpr PopupAnswer WithoutVoices{1}, WithVoices{2};  // as in the template

Ref<AdvVoiceDLContent> AdvVoiceDLContent::ShowPopup() {
    const auto content = PopupManager::Instance()->ShowContent<AdvVoiceDLContent>("Adv/AdvVoiceDLContent");
    if (content && UserSetting::LoadSystemSetting().VoiceDownload) content->question->TextKey = "adv_voice_question_short";
    return content;
}

RoutineOf<std::optional<bool>> AdvVoiceDLContent::Ask() {
    if (!UserSetting::LoadSystemSetting().HearsVoices()) {
        co_await NextFrame();  // at home, an idol's code asks; it must end before the story removes her
        co_return false;
    }
    const PopupAnswer answer = co_await AnswerTo(ShowPopup());
    if (answer != WithoutVoices && answer != WithVoices) co_return std::nullopt;
    co_return answer == WithVoices;
}

}  // namespace Ovra

DESCRIBE(Ovra::AdvVoiceDLContent, FIELDS(question))
