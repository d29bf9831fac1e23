#include "screens/gasha/GashaTicketGaugeContent.h"

#include <algorithm>
#include <cmath>

#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/Connection.h"
#include "net/wire/Items.h"
#include "sound/SoundManager.h"
#include "ui/core/Extensions.h"

namespace Ovra {

namespace {

constexpr int CountSteps = 30;

}  // namespace

Ref<GashaTicketGaugeContent> GashaTicketGaugeContent::ShowPopup(const Connection::ResultGashaMedal& iResult, HiddenCallback iOnHiddenCallback,
                                                                DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<GashaTicketGaugeContent>(BlueprintPath, std::move(iOnHiddenCallback),
                                                                                        std::move(iOnDestroyCallback));
    if (content) content->resutlGahsaTicket_ = iResult;
    return content;
}

void GashaTicketGaugeContent::Initialize() {
    ViewPopupContentBase::Initialize();
    barMax_ = std::max(LocalData::Instance()->GetInt("param_gasha_ticket_pt2point", 100), 1);
    if (const auto medal = Connection::Connection::Instance()->GetGashaMedalFromCache()) ticketMax_ = medal->gasha_medal_max;
    nowPt_ = float(resutlGahsaTicket_.before_gauge);
    afterPt_ = nowPt_ + float(resutlGahsaTicket_.after_gauge);
    isNewTicket = int(nowPt_) / barMax_ < int(afterPt_) / barMax_;
    ShowPoints(nowPt_);
    StartRoutine(Play());
}

void GashaTicketGaugeContent::ShowPoints(float points) const {
    const auto window = Vyxo::GetGUI(goWindow_.Get());
    const auto texts = TextManager::Instance();
    const float rest = std::fmod(points, float(barMax_));
    window.GetGUI("Next/Gauge/Bar").TF().SetLocalScale({rest / float(barMax_), 1, 1});
    window.GetGUI("Next/Gauge/Value").SetText(texts->GetText("common_value_0s1", int(rest), barMax_));
    window.GetGUI("Next/NextPt").SetText(texts->GetText("gasha_ticket_02", barMax_ - int(rest)));
}

Routine GashaTicketGaugeContent::Play() {
    const auto sounds = Sonex::SoundManager::Instance();
    const float step = (afterPt_ - nowPt_) / CountSteps;
    if (resutlGahsaTicket_.is_over) {
        const auto warning = Vyxo::GetGUI(this, "Warning");
        warning.SetActive(true);
        warning.SetText(TextManager::Instance()->GetText(
            resutlGahsaTicket_.before_gauge == resutlGahsaTicket_.after_gauge ? "gasha_ticket_pop_msg_6" : "gasha_ticket_pop_msg_8"));
    }
    sounds->playDirectSE("se_result", "ticket_gauge_count");
    while (nowPt_ < afterPt_) {
        const int full = int(nowPt_) / barMax_;
        nowPt_ = std::min(nowPt_ + step, afterPt_);
        ShowPoints(nowPt_);
        if (int(nowPt_) / barMax_ > full) {
            sounds->playDirectSE("se_result", "ticket_gauge_max");
            co_await RealSeconds(1);
        }
        co_await NextFrame();
    }
    sounds->stopSE();
    if (isNewTicket) {
        isClose = false;
        sounds->playDirectSE("se_result", "ticket_get");
        goTimelimit_->SetActive(true);
        co_await Until([this] { return isClose; });
        goTimelimit_->SetActive(false);
    }
    co_await RealSeconds(0.7);
    Hidden(0);
}

}  // namespace Ovra

DESCRIBE(Ovra::GashaTicketGaugeContent, FIELDS(goWindow_, goTimelimit_), HANDLERS(onClickOkButton))
