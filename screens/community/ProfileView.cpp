/*
 * Works out whose profile to open, then leaves fetching and display to ProfileViewImpl.
 * OnInitialize tells the cases apart by the type of the argument. A card that the player has just
 * chosen goes to ChangeSelfProfile first, and that call is awaited, so the profile is fetched
 * after the change.
 */
#include "screens/community/ProfileView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/ProfileUtility.h"
#include "net/ConnectionManager.h"
#include "screens/cards/PickerParams.h"
#include "screens/community/ProfileViewImpl.h"
#include "shell/popups/PopupUtility.h"
#include "ui/controls/FitWidth.h"

namespace Ovra::Lumeth {

using Connection::IdolType;
using Connection::SetSelfProfileArgs;

namespace {

// Favorite isn't a lent card, so it gives None, as do No and Num.
IdolType TypeOf(ProfileView::ChangeIdolEnum changed) {
    using enum ProfileView::ChangeIdolEnum;
    switch (changed) {
        case GuestAll: return IdolType::All;
        case GuestPrincess: return IdolType::Princess;
        case GuestFariy: return IdolType::Fairy;
        case GuestAngel: return IdolType::Angel;
        default: return IdolType::None;
    }
}

}  // namespace

Routine ProfileView::OnInitialize() {
    FitScreen(*Host()->Find("Body"));
    profileViewImpl_ = Host()->Get<ProfileViewImpl>();
    const auto self = ProfileUtility::GetSelf();
    ProfileDefaultArg arg{self->user_id, ProfileViewMode::Favorite};
    if (const auto* lent = Given<CardSelectReceiveParam>()) {
        // Set before the card is checked: the page with the lent cards opens even if there is
        // nothing to change.
        arg.Mode = ProfileViewMode::Guest;
        const auto* card = CardUtility::GetStatusFromResourceID(lent->SelectCardID);
        // Null if SaveObject has another type; the change is then skipped.
        const auto* changed = std::any_cast<ChangeIdolEnum>(&lent->SaveObject);
        if (card && changed)
            co_await ProfileUtility::ChangeSelfProfile([id = card->card_id, type = TypeOf(*changed)](SetSelfProfileArgs& profile) {
                // Replaces the card in the entry of this type; the other entries keep theirs.
                for (auto& helper : profile.helper_card_id_list)
                    if (helper.idol_type == type) helper.card_id = id;
            });
    } else if (const auto* favourite = Given<FavoriteCardSelectReceiveParam>()) {
        if (const auto* card = CardUtility::GetStatusFromResourceID(favourite->SelectCardID))
            co_await ProfileUtility::ChangeSelfProfile(
                [id = card->card_id, isAwakened = card->is_awakened, showsAwakened = favourite->IsAwakening](SetSelfProfileArgs& profile) {
                    profile.favorite_card_id = id;
                    // True only for an awakened card that is to be shown in its earlier form. A
                    // card that isn't awakened gives false, whatever was chosen.
                    profile.favorite_card_before_awake = isAwakened && !showsAwakened;
                });
    } else if (const auto* lounge = Given<LoungeParameter>()) {
        loungeParam_ = *lounge;
        arg.UserId = lounge->profileUserId;
    } else if (const auto* given = Given<ProfileDefaultArg>()) {
        arg = *given;
    } else if (const auto* id = Given<std::string>()) {
        arg.UserId = *id;
    }
    // Compares the IDs, not the kind of argument, so players who reach themselves from another
    // screen still get their own profile.
    const bool isOwn = arg.UserId == self->user_id;
    if (!isOwn) HeaderExplanationKey = "profile_desc_b";
    profileViewImpl_->SetParam(isOwn ? ProfileType::User : ProfileType::Guest, arg);
    co_await profileViewImpl_->InitializeImpl();
}

Routine ProfileView::OnUpdateCoroutine() {
    if (profileViewImpl_->IsOwn()) co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Profile, {});
}

void ProfileView::OnClickViewReturn() {
    if (profileViewImpl_->lookReturnKey) return;
    ReturnView(loungeParam_ ? std::any(*loungeParam_) : std::any());
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::ProfileView, HANDLERS(ClickAchievementyChangeButton, ClickPRankDetailButton))
