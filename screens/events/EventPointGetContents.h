// Shows what a live or a job has gained in an event: the points, the next reward, and each reward that was reached.
#pragma once
#include <optional>
#include <span>

#include "assets/SpritePack.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/events/EventPointCount.h"
#include "screens/events/EventRewards.h"
#include "sound/RepeatingSound.h"
#include "wire/Lives.h"

namespace Ovra {

// Base of the popups that count up points. A derived class supplies the letter for the text keys,
// the popup for a reached reward and, if it counts more than points, the texts for that.
class EventPointGetContentBase : public ViewPopupContentBase {
    COMPONENT(EventPointGetContentBase, ViewPopupContentBase)
public:
    Ref<Text> m_textPointNumBefore, m_textPointNum, m_textPointAddNum, m_textNextRewardPoint, m_textNextRewardName, m_textNextRewardComplete;
    Ref<Image> m_imageNextRewardIcon;
    Ref<CardIconM> m_imageNextRewardIconCard;

    // Nothing sets the flag back, so one press speeds up the whole rest of the count. It still
    // halts at each reward.
    void OnSkipFlag() { bSkip_ = true; }
    bool _IsCountEnd() const { return count_.IsEnd(); }

    void Initialize() override;
    // Advances the count by the time of the current frame while the step is COUNT; the other steps
    // only wait or move on.
    void OnStep() override;
    void OnClickButton(PopupAnswer answer) override;
    void Terminate() override;

protected:
    using PointReward = Connection::MstEventRankingPointRewardStatus;

    virtual std::string_view Letter() const { return "c"; }  // the letter of the event's kind in text keys
    // Opens the popup for a reached reward. The count stays halted while the returned reference is
    // set; null means that there is nothing to wait for.
    virtual Ref<CommonPopupWindow> ShowReward(const Connection::EventRewardItemStatus& reward) { return nullptr; }
    // Runs during Initialize() and again while the popup steps, so it must cope with a reward list
    // that hasn't arrived. An override has to call this one, or the points stay unchanged.
    virtual void _UpdateDisplay();
    // Expects the signed difference between after and before, and gives gains and losses different
    // colors.
    static std::string _ChangeAddNumberToString(int number);

    // Filled by the derived classes' ShowPopup() and only read afterwards.
    Connection::ResultEventPoint replyResultEventPoint_;
    Connection::ResultMacaroon replyResultMacaroon_;
    EventPointCount count_;

private:
    // The order matters: _UpdateDisplay() takes each value after SETTING to mean that the reward
    // list is there.
    enum class enSTEP { NONE, INITIALIZE, SETTING, START_WAIT, COUNT, REWARD_POPUP, COUNT_END, END };

    Routine LoadRewards();
    void _ChangeStep(enSTEP step);
    void _UpdateStepCount();
    void ShowNextReward();

    // Empty until the server has answered. It owns the rewards that count_.rewards and
    // shownReward_ point into, so it mustn't be changed or cleared once the count has been set up.
    std::optional<std::vector<PointReward>> replyMstEventRankingPointRewardStatus_;
    const PointReward* shownReward_ = nullptr;  // the reward whose picture is shown
    Ref<CommonPopupWindow> popupReward_;
    // Holds a value only while the count is running; resetting it ends the sound.
    std::optional<Sonex::RepeatingSound> countUpSE_;
    enSTEP enStep_ = enSTEP::NONE;
    bool bSkip_ = false, hasShown_ = false;
};

// Counts items together with the points. Both advance one by one in the same steps, so the smaller
// amount is finished first.
class EventCKakeraAndPointGetContent : public EventPointGetContentBase {
    COMPONENT(EventCKakeraAndPointGetContent, EventPointGetContentBase)
public:
    Ref<Text> m_textKakeraNumBefore, m_textKakeraNum, m_textKakeraAddNum;

    // Requests the list of all rewards. iRewardList isn't used, since it has only the rewards that were reached.
    static Ref<EventCKakeraAndPointGetContent> ShowPopup(std::span<const PointReward> iRewardList, const Connection::ResultMacaroon& iMacaroon,
                                                         const Connection::ResultEventPoint& iPoint, HiddenCallback iOnHiddenCallback = {},
                                                         DestroyCallback iOnDestroyCallback = {});

protected:
    Ref<CommonPopupWindow> ShowReward(const Connection::EventRewardItemStatus& reward) override;
    void _UpdateDisplay() override;
};

// Counts points only, so the base's display is enough.
class EventDPointGetContent : public EventPointGetContentBase {
    COMPONENT(EventDPointGetContent, EventPointGetContentBase)
public:
    // iRewardList isn't used here either; the base requests the full list, which it needs to show
    // the next reward.
    static Ref<EventDPointGetContent> ShowPopup(std::span<const PointReward> iRewardList, const Connection::ResultEventPoint& iPoint,
                                                HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

protected:
    std::string_view Letter() const override { return "d"; }
    Ref<CommonPopupWindow> ShowReward(const Connection::EventRewardItemStatus& reward) override;
};

// ---- a reward that has been reached ----

class EventGetPointRewardContentBase : public ViewPopupContentBase {
    COMPONENT(EventGetPointRewardContentBase, ViewPopupContentBase)
public:
    Ref<Image> m_imageIcon;
    Ref<CardIconM> m_imageCardIcon;
    Ref<Text> m_textRewardName, m_textMasterRank, m_textWarning;
    std::vector<Ref<SceneObject>> m_objIdolTypeIconList, m_objRarityList;

protected:
    // Opens the popup at path and fills in the reward's name, picture and warning. The letter
    // selects the event's texts. Returns null if no window opens.
    static Ref<CommonPopupWindow> Open(std::string_view path, std::string_view letter, const Connection::EventRewardItemStatus& reward,
                                       HiddenCallback onHidden, DestroyCallback onDestroyed);
};

// Differs from its sibling only in the path and the letter that it passes to Open().
class EventCGetPointRewardContent : public EventGetPointRewardContentBase {
    COMPONENT(EventCGetPointRewardContent, EventGetPointRewardContentBase)
public:
    static Ref<CommonPopupWindow> ShowPopup(const Connection::EventRewardItemStatus& iReward, HiddenCallback iOnHiddenCallback = {},
                                            DestroyCallback iOnDestroyCallback = {});
};
class EventDGetPointRewardContent : public EventGetPointRewardContentBase {
    COMPONENT(EventDGetPointRewardContent, EventGetPointRewardContentBase)
public:
    static Ref<CommonPopupWindow> ShowPopup(const Connection::EventRewardItemStatus& iReward, HiddenCallback iOnHiddenCallback = {},
                                            DestroyCallback iOnDestroyCallback = {});
};

}  // namespace Ovra
