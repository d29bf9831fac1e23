// The presentation of a draw: an opening whose colours hint at the best card, then the cards, one by one.
//
// A touch ends the current step. The skip button skips all but the SSR cards, which are always shown in full. The effect of the
// bundle sse_gasha2 has the opening and the list of cards in "main", and an animation for each kind of card.
#pragma once
#include "screens/gasha/GashaEffectCard.h"
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

namespace Lumeth::Gasha {
class GashaCharacter;
class GashaLotteryView;
}  // namespace Lumeth::Gasha

class GashaEffect : public FlipstageEffectBase {
public:
    static constexpr float WaitTimeBeforeOpenFirst = 2, WaitTimeBeforeOpenRepeat = 1.2f;  // seconds; a touch ends them
    static constexpr float DisableTouchSecond = 0.5f, DisableTouchSecondSSR = 1;          // after a touch that has ended a step

    // ---- set before it runs ----
    std::shared_ptr<GashaEffectCard> GashaCard;
    Ref<Lumeth::Gasha::GashaCharacter> GashaCharacter;  // may be missing: SSR cards come without their idols
    Ref<Lumeth::Gasha::GashaLotteryView> GashaLotteryView;
    Ref<SceneObject> SkipButtonObject;

    bool IsSkipMode() const { return isSkipMode_; }
    int GetPlayCardIndex() const { return playCardIndex_; }  // the card that is being shown

    // The rarity that decides the opening: SR and SSR count, costumes don't.
    static Connection::Rarity BestRarity(const GashaEffectCard& cards);

protected:
    Routine OnRun() override;
    void OnTerminate() override;

private:
    using Instance = std::shared_ptr<FlipstageInstance>;
    enum class Group { Idle, Main, Dress, R, SR, SSR };  // animations that are shown together

    // GashaEffect.cpp: the sequence.
    Routine Step1();
    Routine Step2();
    Routine Step3();
    Routine Step4();
    Routine ShowIntro(int number);
    Routine PutAway(int index);  // moves the opened card into the list
    Routine WaitBeforeOpen(float seconds);
    void SetCardAnimation();
    void SetGroupActive(Group group, bool isActive) const;
    void OffCardBackAnimation(int cardIndex) const;
    void SetSkipMode();
    void SetEnableSkipButton(bool isEnabled);
    GashaEffectCardInfo& Card(int index) const { return GashaCard->CardInfoArray[size_t(index)]; }

    void StartTouchAction();
    void FinishTouchAction();
    // Waits until isOver or a touch; true after a touch.
    RoutineOf<bool> TouchOr(std::function<bool()> isOver);

    // GashaEffectCards.cpp: one card.
    Routine PlayOpenCardAny(int cardIndex);
    Routine PlayOpenCardSSR(int cardIndex);
    Routine LoadCardAny(int cardIndex);
    Routine LoadCardSSR(int cardIndex);
    void FillCard(const GashaEffectCardInfo& card);
    Routine ShowIdol();
    Routine RunReleaseOpenCardResource();
    void ReleaseAllCardResource() const;
    void SetCardInstanceIdolType(const GashaEffectCardInfo& card, std::initializer_list<std::string_view> children) const;
    void ReceiveMessage(const std::vector<std::string>& arguments);
    static void ShowLoading();
    static void HideLoading();
    static Routine WaitLoading();

    Instance rootInstance_, mainInstance_, cardInstance_;
    bool isEnableSkipCard_ = false, isStartGashaCharacter_ = false, isSSRSkip2_ = false;  // set by events of the card's animation
    bool isSkipMode_ = false, isSkipEnabled_ = false;
    bool isSkipBeforeOpen_ = false;  // the next card comes without its intro
    bool isTouchAction_ = false;
    Listener effectListener_;
    int loadCardIndex_ = -1, playCardIndex_ = 0;
    Group activeCardGroup_ = Group::Idle;
};

}  // namespace Ovra
