// The screen on which a card awakens and its idol says a few words.
#pragma once
#include "screens/growth/CardEffectViewBase.h"
#include "wire/Cards.h"

namespace Ovra {
class ADVMessage;
}

namespace Ovra::Lumeth {

class IdolAwakeningEffectView : public CardEffectViewBase {
    COMPONENT(IdolAwakeningEffectView, CardEffectViewBase)
public:
    struct ParamInfo {
        std::vector<int> UseItemIDList;
        Connection::AwakeLessonReply Reply;
    };
    // What the idol says, with the name that she uses for the producer; empty if the card has no such text.
    static std::string LineOf(const Connection::CardStatus& card);

protected:
    std::string BundleName() const override { return "sse_awakening"; }
    Ovra::ViewType Next() const override { return Ovra::ViewType::IdolAwakeningResult; }
    std::any NextParam() const override { return Param().Reply; }
    std::vector<Connection::CardStatus> Cards() const override { return {Param().Reply.before_card, Card()}; }
    Routine RunEffect() override;

    Routine OnInitialize() override;
    void OnUpdate() override;
    Routine OnTerminate() override;

private:
    const ParamInfo& Param() const { return Needed<ParamInfo>(); }
    const Connection::CardStatus& Card() const { return Param().Reply.after_card; }
    void _ShowMessageWindow();

    Ref<ADVMessage> message_;
    std::string name_, text_;
    bool isTyping_ = false, isTouch_ = false;
};

}  // namespace Ovra::Lumeth
