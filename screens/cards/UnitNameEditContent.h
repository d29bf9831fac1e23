// The popup in which the player enters a unit's name.
#pragma once
#include "screens/community/NameSettingContent.h"

namespace Ovra {

class UnitNameEditContent : public Lumeth::TextSettingContent {
    COMPONENT(UnitNameEditContent, TextSettingContent)
public:
    Ref<Lumeth::InputFieldWrap> NameInputField;
    std::string UnitName;  // the name before the change

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;

protected:
    Lumeth::InputFieldWrap& Field() const override;
};

}  // namespace Ovra
