// Lets the player choose a card for a unit, or one to lend to other producers. Returns it to the screen that opened this one.
#pragma once
#include "screens/cards/CardSelectViewBase.h"
#include "screens/cards/PickerParams.h"

namespace Ovra::Lumeth {

class IdolCardSelectView : public CardSelectViewBase {
    COMPONENT(IdolCardSelectView, CardSelectViewBase)
public:
    using SendParam = CardSelectSendParam;
    using ReceiveParam = CardSelectReceiveParam;

    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnTerminate() override;
    void _OnSelectCard(const std::string& iCardID) override;
    void _OnRefreshCard(CardIconM& iCardIcon, const std::string& iCardID) override;
    std::string_view SaveFilterKey() const override { return param_.IdolSettingFilterPrefsKey; }
    std::string_view SaveSortKey() const override { return param_.IdolSettingSortPrefsKey; }
    SortType DefaultSortType() const override { return SortType::TotalAppeal; }
    bool DefaultSortDesc() const override { return true; }

private:
    bool IsInOtherSlot(const std::string& cardId) const;
    void Return(const std::string& cardId);

    SendParam param_;
    bool footerJump_ = true;  // false once this screen returns to the one that opened it
};

}  // namespace Ovra::Lumeth
