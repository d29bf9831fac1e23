// A talk with one idol. Behind a wipe she is moved in front of the camera, and after the talk back to her place.
#include "frame/data/GeneralUtility.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "home/scene/LumethBgMask.h"
#include "home/scene/LumethCamera.h"
#include "home/scene/LumethCharacterStates.h"
#include "home/scene/LumethHomeSkipButton.h"
#include "home/scene/LumethManager.h"
#include "home/scene/LumethRoom.h"
#include "home/scene/LumethTextWindow.h"
#include "net/Connection.h"
#include "session/GameData.h"
#include "sound/SoundManager.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth::Home {
namespace {

constexpr float FirstWaitTime = 0.1f, SkipWaitTime = 1, SilenceTime = 10, FadeTime = 3;  // seconds

// Runs the talk as a chain of phases, of which Update handles one per call. Start closes the wipe,
// Init moves the idol behind it, ActStart plays her reaction, and the voice tells when it is over.
// Then Finish reports the talk, a second wipe hides her return, and EndContact goes on to sitting
// or standing. A skip jumps straight to StartConnection, so a skipped talk is reported like one
// heard to its end.
struct Contact : LumethCharacterState {
    using LumethCharacterState::LumethCharacterState;

    void Start() override {
        Enter(Phase::SceneChangeForInit);
        // Left true from an earlier talk, finishConnection_ would end this one before its report
        // is answered.
        finishConnection_ = isTold_ = false;
        LumethManager& manager = *LumethManager::Instance();
        manager.ChangeModeRequest(LumethManager::Mode::Contact);
        manager.StopAllCharacterVoice();
        chr.StopVoice();  // otherwise a line that she still waited to say would begin now
        if (const auto sounds = Sonex::SoundManager::Instance()) sounds->stopSE();
        Cover();
    }

    void Update() override {
        elapsedTime_ += FrameTime::Delta();
        LumethManager& manager = *LumethManager::Instance();
        LumethCamera* camera = Room()->GetLumethCamera();
        const bool speaks = Has(EventID::NowVoicePlaying);
        switch (phase_) {
            case Phase::SceneChangeForInit:
                // Moving her before the wipe has closed would be visible.
                if (isCovered_) Enter(Phase::Init);
                break;
            case Phase::Init:
                manager.SetOthersAside();
                chr.SetPosition(AttractPoint());
                chr.DetachCharItemAll();
                if (camera) {
                    camera->SetTracking(chr.GetPositionTrans(), 0);
                    camera->ResetZoom();
                }
                Enter(Phase::FirstWait);
                break;
            case Phase::FirstWait:
                if (elapsedTime_ <= FirstWaitTime) break;
                // Stopped again, because a voice may have begun since Start.
                manager.StopAllCharacterVoice();
                manager.StopAllCharacterSE();
                LumethTextWindow::Cancel();  // a line that began while the curtain closed
                Enter(Phase::ActStart);
                break;
            case Phase::ActStart:
                chr.ForceIdlePose();
                chr.PlayActSequence(Data().reactionActId, ReactionSequence());
                // OfferSkip waits on its own, and the handle lets HideSkip stop it if the talk is
                // over first.
                skipButton_ = chr.StartRoutine(OfferSkip(this));
                Enter(Phase::WaitVoiceStart);
                break;
            case Phase::WaitVoiceStart:
                // An act whose voice doesn't start would otherwise hold the talk here; after 10
                // seconds it goes on to the report.
                if (elapsedTime_ > SilenceTime) Enter(Phase::StartConnection);
                else if (speaks) Enter(Phase::WaitVoiceEnd);
                break;
            case Phase::WaitVoiceEnd:
                if (!speaks) Enter(Phase::StartConnection);
                break;
            case Phase::StartConnection:
                // Hidden before the report starts: a press after this would enter StartConnection
                // again and send a second report.
                HideSkip();
                chr.StartRoutine(Finish(this));
                Enter(Phase::WaitConnection);
                break;
            case Phase::WaitConnection:
                // Finish leaves this false when the date has changed, so the talk waits here while
                // the game goes to the title.
                if (!finishConnection_) break;
                // After a skip she may still be speaking.
                chr.StopVoice();
                Cover();
                Enter(Phase::SceneChangeForReturn);
                break;
            case Phase::SceneChangeForReturn:
                if (!isCovered_) break;
                chr.ForceIdlePose();
                chr.SetPosition(Data().targetActPoint);
                chr.PlayRoomInTrack(Data().targetActId);
                manager.OnResumeSub();
                Enter(Phase::EndContact);
                break;
            case Phase::EndContact: {
                if (isTold_) {  // otherwise the server has refused the report, and the talk stays available
                    // Cleared in both the character's arrangement and the player's data, and only
                    // after Finish has read the type for its report.
                    chr.Arrangement().contactCategoryType = Connection::LumethContactCategoryType::None;
                    if (const auto plan = GameData::Instance()->idolArrangement.GetData(chr.mstIdolId))
                        plan->contactCategoryType = Connection::LumethContactCategoryType::None;
                }
                // If the point can't be found, she stands.
                const LumethActPointData* point = Room()->GetActPoint(Data().targetActPoint);
                Go(point && point->GetPointType() == LumethActPointData::PointType::Sit ? StateID::BasicSit : StateID::BasicStand);
                break;
            }
        }
    }

    void End() override {
        // Needed here too, for a talk that is left before StartConnection.
        HideSkip();
        if (LumethCamera* camera = Room() ? Room()->GetLumethCamera() : nullptr) {
            camera->SetPan(0);
            camera->enableControl = true;
        }
        LumethManager::Instance()->ChangeModeRequest(LumethManager::Mode::Lumeth);
        if (const auto mask = LumethBgMask::Instance()) mask->FadeIn(FadeTime);
    }

private:
    enum class Phase {
        SceneChangeForInit,
        Init,
        FirstWait,
        ActStart,
        WaitVoiceStart,
        WaitVoiceEnd,
        StartConnection,
        WaitConnection,
        SceneChangeForReturn,
        EndContact,
    };

    // Restarts the clock, so the time limits count from the start of the current phase.
    void Enter(Phase next) {
        phase_ = next;
        elapsedTime_ = 0;
    }

    void Cover() {
        LumethTextWindow::Cancel();              // fades out before the curtain is closed
        isCovered_ = !LumethBgMask::Instance();  // without LumethBgMask there is no wipe to wait for
        // A long frame may skip the step HIDE, so later steps count, too. Calls from an earlier wipe are ignored.
        LumethBgMask::StartSceneChange([self = Ref(&chr), this, wipe = ++wipes_](SceneChangeEffect::enSTEP step) {
            // self is tested first, so nothing is read through this once the character is gone.
            // The wipe for the return has a higher number, so a late step of the first can't pass
            // for it.
            if (self && wipe == wipes_ && step >= SceneChangeEffect::HIDE) isCovered_ = true;
        });
    }

    static Routine OfferSkip(Contact* talk) {
        co_await Seconds(SkipWaitTime);
        const auto button = LumethHomeSkipButton::Instance();
        if (!button) co_return;
        button->SetListener([self = Ref(&talk->chr), talk] {
            SystemSounds::Play(SEType::Decide);
            // Only the phase is changed here; the next Update hides the button and starts the
            // report.
            if (self) talk->Enter(Phase::StartConnection);
        });
        button->SetButtonActive(true);
    }
    // May be called twice in one talk. The routine is stopped first, or it could show the button
    // again later; the listener is emptied because it holds a pointer to this talk.
    void HideSkip() {
        skipButton_.Stop();
        if (const auto button = LumethHomeSkipButton::Instance()) {
            button->SetListener({});
            button->SetButtonActive(false);
        }
    }

    static Routine Finish(Contact* talk) {
        const ArrangementData& data = talk->chr.Arrangement();
        const auto game = GameData::Instance();
        game->apiRequest.finishContactArgs = Connection::FinishContactArgs{
            .lumeth_contact_category_type = data.contactCategoryType,
            .mst_lumeth_contact_schedule_id = data.mstLumethContactScheduleId,
            .mst_lumeth_contact_id = data.mstLumethContactId,
        };
        // Stored before finishConnection_ is set, as EndContact reads it once the wait is over.
        talk->isTold_ = co_await game->ReportEnds();

        // Reads the flag and clears it in one step, so the same change of date is announced once.
        if (!std::exchange(Connection::Connection::Instance()->changeDateFlag, false)) {
            talk->finishConnection_ = true;
            co_return;
        }
        co_await AnswerTo(KeyPopup::Show("common_popup_change_date_title", "common_popup_change_date_msg", MessagePopupButtonType::Ok));
        GeneralUtility::JumpTitle();
    }

    Phase phase_ = Phase::SceneChangeForInit;
    bool finishConnection_ = false, isTold_ = false, isCovered_ = false;
    // Not reset by Start, so a late step from an earlier talk can't match either.
    int wipes_ = 0;
    float elapsedTime_ = 0;
    RoutineHandle skipButton_;
};

}  // namespace

std::unique_ptr<StateBase> MakeContactState(LumethCharacter& character) { return std::make_unique<Contact>(character); }

}  // namespace Ovra::Lumeth::Home
