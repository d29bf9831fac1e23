// The profile of the player, or of another producer.
//
// It opens on the producer whose user id it is handed, as text, in a ProfileDefaultArg or in a LoungeParameter; without one on the
// player. The screens in which cards are chosen come back to it.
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
    enum class ProfileType { No = -1, User, Guest, Num };                                         // the player's own, or another one's
    enum class ChangeIdolEnum { No = -1, Favorite, GuestAll, GuestPrincess, GuestFariy, GuestAngel, Num };  // the card to be changed

    void ClickAchievementyChangeButton() { JumpView(Ovra::ViewType::Achievement); }
    void ClickPRankDetailButton() { JumpView(Ovra::ViewType::ProducerRank); }
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    Ref<ProfileViewImpl> profileViewImpl_;
    std::optional<LoungeParameter> loungeParam_;  // handed back on the way out
};

}  // namespace Ovra::Lumeth
