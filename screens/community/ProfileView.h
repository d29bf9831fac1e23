// The profile of the player, or of another producer.
//
// The argument of JumpView contains the producer's user id: as text, in a ProfileDefaultArg or in a LoungeParameter. Without an
// argument, the screen shows the player's own profile. The screens for choosing a card return to this one with the choice.
#pragma once
#include "screens/community/ProfileDefaultArg.h"
#include "screens/lounges/LoungeParameter.h"
#include "shell/views/ViewBase.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {

class ProfileViewImpl;

class ProfileView : public ViewBase {
    COMPONENT(ProfileView, ViewBase)
public:
    enum class ProfileType { No = -1, User, Guest, Num };  // User: the player's own profile; Guest: another producer's
    enum class ChangeIdolEnum { No = -1, Favorite, GuestAll, GuestPrincess, GuestFariy, GuestAngel, Num };  // the card to be changed

    void ClickAchievementyChangeButton() { JumpView(Ovra::ViewType::Achievement); }
    void ClickPRankDetailButton() { JumpView(Ovra::ViewType::ProducerRank); }
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    Ref<ProfileViewImpl> profileViewImpl_;
    std::optional<LoungeParameter> loungeParam_;  // passed back to the previous screen
};

}  // namespace Ovra::Lumeth
