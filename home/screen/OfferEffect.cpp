#include "home/screen/OfferEffect.h"

namespace Ovra {

Routine OfferEffect::OnRun() {
    RootInstance_ = GetRootInstance(0);
    MainInstance_ = GetChild("main");
    MapInstance_ = MainInstance_ ? MainInstance_->Item("map") : nullptr;
    if (!MapInstance_) {
        m_enStep = enSTEP::END;
        co_return;
    }
    co_await RootInstance_->Prepare(MainInstance_, 0);
    MainInstance_->ReceiveMessageEvent = [this](const std::vector<std::string>& arguments) { ReceiveMessage(arguments); };
    const Labels labels = LabelsOf(m_tagParameter.nAfterMapLevel);
    ShowMap(m_tagParameter.nBeforeMapLevel);
    m_enStep = enSTEP::APPEAR_MAP_START;

    while (m_enStep != enSTEP::END) {
        switch (m_enStep) {
            case enSTEP::APPEAR_MAP_START:
                MainInstance_->Play("start1");
                m_enStep = enSTEP::APPEAR_MAP;
                co_await NextFrame();
                break;
            case enSTEP::APPEAR_MAP:
                if (m_bSkip || !MainInstance_->IsPlay()) m_enStep = enSTEP::CHANGE_MAP_START;
                else co_await NextFrame();
                break;
            case enSTEP::CHANGE_MAP_START:
                ShowMap(m_tagParameter.nAfterMapLevel);
                m_enStep = enSTEP::CHANGE_MAP;
                break;
            case enSTEP::CHANGE_MAP:
                co_await MainInstance_->WaitAnimation(true);
                m_enStep = enSTEP::RECOGNITION_START;
                break;
            case enSTEP::RECOGNITION_START:
                MainInstance_->Play(labels.recognition);
                m_enStep = enSTEP::RECOGNITION;
                break;
            case enSTEP::RECOGNITION:
                if (m_bSkip) {
                    MainInstance_->Play(labels.skip);
                    m_enStep = enSTEP::RECOGNITION_SKIP;
                    if (const auto extra = RootInstance_->Item(labels.extra)) extra->Play("start");
                } else if (!MainInstance_->IsPlay()) m_enStep = enSTEP::TOUCH_WAIT;
                else co_await NextFrame();
                break;
            case enSTEP::RECOGNITION_SKIP:
                if (!MainInstance_->IsPlay()) m_enStep = enSTEP::TOUCH_WAIT;
                else co_await NextFrame();
                break;
            case enSTEP::FADE_OUT:
                MainInstance_->SetWaitSkip(false, true);
                MainInstance_->Play(labels.fadeOut);
                co_await MainInstance_->WaitAnimation(true);
                m_enStep = enSTEP::END;
                break;
            default: co_await NextFrame();  // for a touch
        }
    }
}

void OfferEffect::ShowMap(int level) const { MapInstance_->Stop("lv" + std::to_string(level)); }

void OfferEffect::ReceiveMessage(const std::vector<std::string>& iArgs) {
    if (iArgs.empty()) return;
    if (iArgs[0] == "new_map" && m_enStep == enSTEP::APPEAR_MAP) m_enStep = enSTEP::CHANGE_MAP_START;
    if (iArgs[0] == "skip_ok") m_bEnableSkip = true;
    if (iArgs[0] == "touch_send" && (m_enStep == enSTEP::RECOGNITION || m_enStep == enSTEP::RECOGNITION_SKIP)) m_enStep = enSTEP::TOUCH_WAIT;
}

bool OfferEffect::GoNext() {
    if (m_enStep == enSTEP::TOUCH_WAIT) {
        m_enStep = enSTEP::FADE_OUT;
        return true;
    }
    if (m_enStep == enSTEP::RECOGNITION && !m_bEnableSkip) m_enStep = enSTEP::FADE_OUT;
    return false;
}

bool OfferEffect::Skip() {
    if (!m_bEnableSkip) return false;
    m_bSkip = true;
    MainInstance_->SetWaitSkip(true, true);
    return true;
}

}  // namespace Ovra
