// The animation that presents a draw: an opening whose colours hint at the best card, then the cards, one by one.
//
// After the opening, a touch shortens most animations and pauses. The skip button leaves out all cards but the SSR ones. The effect
// of the bundle sse_gasha2 has the opening and the list of cards in "main", and an animation for each kind of card.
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
    static constexpr float WaitTimeBeforeOpenFirst = 2, WaitTimeBeforeOpenRepeat = 1.2f;  // pauses in seconds; a touch ends them
    static constexpr float DisableTouchSecond = 0.5f, DisableTouchSecondSSR = 1;          // seconds without touch input after a skipped animation

    // ---- set before it runs ----
    std::shared_ptr<GashaEffectCard> GashaCard;
    Ref<Lumeth::Gasha::GashaCharacter> GashaCharacter;  // if null, SSR cards are shown without their idols
    Ref<Lumeth::Gasha::GashaLotteryView> GashaLotteryView;
    Ref<SceneObject> SkipButtonObject;

    bool IsSkipMode() const { return isSkipMode_; }
    int GetPlayCardIndex() const { return playCardIndex_; }  // the card that is being shown; in the pause after it, the next one

    // The highest rarity among the cards, which decides the opening. Costumes don't count.
    static Connection::Rarity BestRarity(const GashaEffectCard& cards);

protected:
    Routine OnRun() override;
    void OnTerminate() override;

private:
    using Instance = std::shared_ptr<FlipstageInstance>;
    enum class Group { Idle, Main, Dress, R, SR, SSR };  // animations that are shown together

    // The sequence, in GashaEffect.cpp.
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
    // Waits for a touch or until isOver returns true. Returns whether there was a touch.
    RoutineOf<bool> TouchOr(std::function<bool()> isOver);

    // How one card is opened, in GashaEffectCards.cpp.
    Routine PlayOpenCardAny(int cardIndex);
    Routine PlayOpenCardSSR(int cardIndex);
    void BeginLoading(int cardIndex);
    Routine LoadCard(int cardIndex);
    Routine WaitForCard();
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
    bool isEnableSkipCard_ = false, isStartGashaCharacter_ = false, isSSRSkip2_ = false;  // set by ReceiveMessage
    bool isSkipMode_ = false, isSkipEnabled_ = false;
    bool isSkipBeforeOpen_ = false;  // the next card is shown without its intro
    bool isTouchAction_ = false;
    Listener effectListener_;
    RoutineHandle loading_;
    int loadCardIndex_ = -1, playCardIndex_ = 0;
    Group activeCardGroup_ = Group::Idle;
};

}  // namespace Ovra
