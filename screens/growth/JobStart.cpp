/*
 * Guards the start of a job and then hands it over to the story scene. The two checks show their
 * own popups and answer with a bool, so a caller needs only to stop on false. Playing the story
 * copies the reply to the start request into one scenario ticket, which is saved, then given to
 * the story settings, and only then is the scene loaded.
 */
#include "screens/growth/JobStart.h"

#include "catalog/ItemUtility.h"
#include "catalog/JobUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/Scenes.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/SimpleIconAndTextContent.h"
#include "session/CommuSettings.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"

namespace Ovra::Lumeth::JobUtility {

bool CheckOpen() {
    if (IsOpen()) return true;
    SimpleIconAndTextContent::ShowPopup("common_popup_title", nullptr, TextOf("panelmission_attention_04", FirstLevel()));
    return false;
}

RoutineOf<bool> CheckTickets(int brought) {
    constexpr PopupAnswer ToSongs{1}, GoOn{2};
    // Tickets that would not fit: with 8 held, 5 brought and room for 10, lost is 3. At 0 or less
    // there is nothing to ask.
    const int lost = ItemUtility::GetLiveTicketAmount() + brought - ItemUtility::GetLiveTicketMaxAmount();
    if (lost <= 0) co_return true;
    MessagePopupParam param{.ButtonType = MessagePopupButtonType::Custom,
                            .CustomButtonList = {KeyPopup::White(PopupAnswer::Cancel, "common_popup_btn_cancel"),
                                                 KeyPopup::Red(ToSongs, "jobv_popup_btn_00"), KeyPopup::Red(GoOn, "common_popup_btn_ok")}};
    param.Title = TextOf("jobv_popup_title_00");
    param.Message = TextOf("jobv_popup_msg_00");
    param.WarningMessage = TextOf("common_lost_tickets", lost);
    const PopupAnswer answer = co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(param));
    if (answer == ToSongs) ViewManager::Instance()->JumpView(ViewType::SongSelect);
    // Only GoOn counts as yes. ToSongs has already asked for the song screen, so the job must not
    // start as well.
    co_return answer == GoOn;
}

Routine PlayStory(Connection::StartJobReply begun) {
    constexpr float FadeTime = 0.4f;
    const auto ticket = std::make_shared<LumethADVScenario>();
    ticket->JobMstId = begun.mst_job_id;
    ticket->ScenarioType = CommuScenarioType::JobText;
    ticket->ProducerNameWithoutP = ProfileUtility::GetProducerName();
    ticket->scenarioFileName = begun.text_scenario_id;
    ticket->bJobChance = begun.is_chance;
    ticket->JobStoryScenarioID = begun.adv_scenario_id;
    ticket->token = begun.token;
    ticket->JobAnswerStatus = begun.answer_list;
    SetJobSetting(*ticket);  // stored first, since the job has been paid for
    const auto filter = UIManager::Instance()->Filter;
    filter->Show(FadeTime);
    co_await filter->WaitAnimation();
    // Must come before the load, which is given only the scene's name and not the story.
    CommuSettings::SetStory(ticket, CommuType::jobexec);
    co_await Scenes::LoadInBackground("LumethCommu");
}

}  // namespace Ovra::Lumeth::JobUtility
