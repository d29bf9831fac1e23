// Shown at the first login of a day: idols greet the player in the entrance. If one or two have their birthday, they are in the middle.
#pragma once
#include <optional>
#include <vector>

#include "home/screen/GreetingTables.h"
#include "rooms/LumethLoadUtil.h"
#include "shell/views/ViewBase.h"

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra {

class Room;
namespace CharaLumethActScript {
struct Script;
}

namespace Lumeth::Greeting {

class GreetingCharacter;

class GreetingViewImpl : public SceneBehaviour {
    COMPONENT(GreetingViewImpl, SceneBehaviour)
public:
    struct TargetDate {
        int month = 0, day = 0, hour = 0;
    };
    struct InitParam {
        std::vector<int> birthdayIdolIds, centerIdolIds, otherIdolIds;
        int arrangement_id = 0;  // 0: random
        bool Contains(int idol) const;
    };

    Asset<SceneObject> lumethTextWindow;
    Ref<Vyxo::CustomGUI::VyxoButton> skipButton;

    GreetingViewImpl();
    ~GreetingViewImpl() override;

    void SetDate(TargetDate date) { targetDate_ = date; }                  // without this call: today
    void SetInitParam(InitParam param) { initParam_ = std::move(param); }  // without this call, idols are chosen by birthdays and at random
    void OnClickSkipButton();

    Routine InitializeImpl();
    Routine BeginViewImpl(std::any jumpParam);
    void EndViewImpl();
    Routine TerminateImpl();

    // ---- for the idols ----

    bool IsThere() const { return isThere_; }  // false: there is no idol in the middle, so no greeting
    Room* GetRoom() const { return room_; }
    SceneObject* GetRoomCamera() const { return roomCamera_; }
    Asset<GreetingMotionCategory> greetingMotionCategoryData;
    Asset<GreetingArrangement> arrangementData;
    Asset<GreetingPatternSetting> patternSettingData;
    Asset<GreetingMotionScript> motionScript;
    std::shared_ptr<const CharaLumethActScript::Script> actScript;
    bool readyToFinish = false;

private:
    Routine LoadActScript();
    template <class T> RoutineOf<Asset<T>> LoadTable(std::string name);
    Routine LoadRoom();
    Routine CreateCharacters();
    Routine CreateCharacter(int idol, int pattern, bool isCenter);
    void ChooseIdols();
    int LotCharacter(bool isCenter) const;  // 0 when nobody is left
    Routine SkipControl();
    Routine LeaveControl(std::any jumpParam);

    std::optional<TargetDate> targetDate_;
    std::optional<InitParam> initParam_;
    const int targetRoomId_ = 2;
    Ref<Room> room_;
    bool isThere_ = false;
    Ref<SceneObject> orgCamera_, roomCamera_;
    std::vector<Home::LumethLoadUtil::HandlePtr> handles_;
    std::vector<std::unique_ptr<GreetingCharacter>> characters_;
};

class GreetingView : public ViewBase {
    COMPONENT(GreetingView, ViewBase)
public:
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    void OnJumpViewing(Ovra::ViewType to) override;
    Routine OnEndView() override;
    Routine OnTerminate() override;

private:
    Ref<GreetingViewImpl> greetingViewImpl_;
};

}  // namespace Lumeth::Greeting
}  // namespace Ovra
