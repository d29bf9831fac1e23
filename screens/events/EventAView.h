// The top screen of an event whose days have themes. A board shows the theme of one day at a time.
#pragma once
#include "assets/BindingAssetBundleUI.h"
#include "shell/views/ViewBase.h"
#include "wire/Events.h"

class Image;
class Text;

namespace Ovra {
class OvraButton;
}

namespace Ovra::Lumeth {

class EventAView : public ViewBase {
    COMPONENT(EventAView, ViewBase)
public:
    enum class ImageId { Schedule, ScheduleDay };
    enum class TextId { Duration, ScheduleDate };
    enum class ButtonId { ScheduleLeft, ScheduleRight, Schedule, Job, Live, Mission, Reward, Rule, Help };

    std::vector<Ref<Image>> irImages;        // indexed by ImageId
    std::vector<Ref<Text>> irTexts;          // indexed by TextId
    std::vector<Ref<OvraButton>> irButtons;  // indexed by ButtonId
    Ref<SceneObject> goEventEnd, goMissionNewBadge, goJobButtonInvalid;
    Ref<BindingAssetBundleUI> bindingUI;

    // ---- buttons ----
    void OnScheduleCursorButton(int direction);  // 0: shows the previous day, else the next one
    void OnScheduleButton();
    void OnJobButton();
    void OnLiveButton();
    void OnMissionButton();
    void OnRewardButton();
    void OnRuleButton();
    void OnHelpButton();
    void OnDebugButtonClick(int buttonIdx);  // for developers: button 2 shows the day's presents again

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

    // ---- overridden by EventBView ----
    virtual Connection::EventType Kind() const { return Connection::EventType::ShowTime; }
    virtual const char* Music() const { return "alacarte_top"; }
    virtual const char* RewardPicture() const { return "eventpic_btn_reward"; }
    virtual Routine FetchState() { co_return; }  // fetches data that the day's presents may change; runs after they were granted
    virtual std::string DurationText(bool isHeld) const;
    virtual void ShowState(bool isHeld);
    virtual void ShowRewards();

    std::string EventText(std::string_view name) const;                                 // the text for this kind of event
    std::string EventText(std::string_view name, const std::string& serverTime) const;  // the same, with a time; see TextOfTime
    Ref<OvraButton> Button(ButtonId id) const { return irButtons[size_t(id)]; }

    std::optional<Connection::EventStatus> eventStatus_;

private:
    Routine FetchEvent();
    void ShowPictures();
    void ShowSchedule();
    void SetSprite(ImageId image, const std::string& name);

    std::vector<Connection::EventScheduleStatus> eventScheduleStatusList_;
    int currentDayNo_ = 0;
    bool isShowRulePopup_ = false;
};

}  // namespace Ovra::Lumeth
