// Asks for the player's birthday, as eight digits.
#pragma once
#include "engine/core/DateTime.h"
#include "frame/popups/ViewPopupContentBase.h"

class InputField;

namespace Ovra {

class BirthDayRegistContent : public ViewPopupContentBase {
    COMPONENT(BirthDayRegistContent, ViewPopupContentBase)
public:
    Ref<InputField> BirthDayInputField;
    int BirthYear = 0, BirthMonth = 0, BirthDay = 0;  // valid after Ok

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;
    void OnClickTermsOfService();

    // Whether the text is a possible birthday of a living person.
    static bool _CheckInputText(std::string_view iText, const DateTime& today);

private:
    Routine Confirm();
};

class BirthDayRegistErrorContent : public ViewPopupContentBase {
    COMPONENT(BirthDayRegistErrorContent, ViewPopupContentBase)
};

}  // namespace Ovra
