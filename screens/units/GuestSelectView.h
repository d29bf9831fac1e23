// Lets the player choose a guest: another producer, who lends a card for one live.
#pragma once
#include "assets/SpritePack.h"
#include "screens/cards/SortType.h"
#include "screens/units/GuestSortContent.h"
#include "screens/units/UnitUtility.h"
#include "shell/views/ViewBase.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra::Lumeth {

class GuestSelectView : public ViewBase {
    COMPONENT(GuestSelectView, ViewBase)
public:
    using TypeSort = GuestSortContent::TypeSort;
    using ParamterSort = GuestSortContent::ParamterSort;

    Ref<SceneObject> body;  // all but the header
    Ref<SceneObject> empty;
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;

    void OnSortButton();
    void OnUpdateBtn();  // fetches other guests
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

    std::string PlaceFor(const std::any& jumpParam) const override;  // the stage of the chosen song
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;

private:
    using UserSummary = Connection::UserSummary;

    Routine ShowGuests(bool areOthers);  // areOthers: true fetches new guests, false shows the previous ones again
    Routine ChangeStatus();              // alternates the values in the rows every few seconds
    void Sort();
    void ShowList();
    int SortedValue(const Connection::CardStatus& card) const;                                      // the value by which the player sorts
    Connection::IdolType TargetType() const { return Connection::IdolType(int(typeSort_) + 1); }    // the idol type whose lent cards are listed
    const Connection::HelperCardStatus* GetTargetHelperCardStatus(const UserSummary& guest) const;  // the guest's card for the chosen type, or null
    UnitUtility::UnitParameter ParameterOf(const Connection::CardStatus& card) const;
    void Choose(const UserSummary& guest);

    std::vector<UserSummary> list_;
    TypeSort typeSort_ = TypeSort::None;
    ParamterSort parameterSort_ = ParamterSort::Total;
    Connection::SongStatus liveSong_;
    float typeBonus_ = 0.3f;
    Asset<SpritePack> prankIconSpritePack_;
};

}  // namespace Ovra::Lumeth
