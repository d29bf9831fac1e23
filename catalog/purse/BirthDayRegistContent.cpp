/*
 * Checks the eight digits that the player typed, has the player confirm the date, and closes with
 * Ok only after that. OnClickButton validates the text and fills the birth fields, then Confirm
 * shows two messages in turn. Whoever opened the popup reads the fields once it has closed with
 * Ok.
 */
#include "catalog/purse/BirthDayRegistContent.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/toolkit/InputField.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "net/web/WebViewContent.h"

namespace Ovra {

namespace {

constexpr int OldestAge = 120;

struct Date {
    int year, month, day;
};
// "19990807" gives 1999, 8 and 7. A part that can't be parsed becomes 0.
Date ReadDate(std::string_view digits) {
    const auto part = [&](size_t from, size_t count) { return Numbers::ParseInt(digits.substr(from, count)).value_or(0); };
    return {part(0, 4), part(4, 2), part(6, 2)};
}

MessagePopupParam Message(MessagePopupButtonType buttons, std::string_view title, std::string_view message, std::string_view warning,
                          const Date& date) {
    MessagePopupParam param{.ButtonType = buttons};
    param.Title = TextOf(title);
    param.Message = TextOf(message) + "\n\n" + TextOf("navi_buy_jewel_birthday_format", date.year, date.month, date.day);
    param.MessageTextAnchor = TextAnchor::MiddleCentre;
    param.WarningMessage = TextOf(warning);
    return param;
}

}  // namespace

void BirthDayRegistContent::Initialize() {
    BirthDayInputField->content = InputContent::Digits;
    ViewPopupContentBase::Initialize();
}

bool BirthDayRegistContent::_CheckInputText(std::string_view iText, const DateTime& today) {
    // The length and the digits are checked first, so ReadDate gets three complete parts.
    if (iText.size() != 8 || !std::ranges::all_of(iText, [](char c) { return c >= '0' && c <= '9'; })) return false;
    const Date birth = ReadDate(iText);
    if (!DateTime::IsDate(birth.year, birth.month, birth.day)) return false;
    // Before this year's birthday one year is taken off: 24 calendar years apart, but a day early,
    // gives 24 - 1 = 23. A birthday later this year gives -1 and is refused.
    const bool isBefore = today.Month() < birth.month || (today.Month() == birth.month && today.Day() < birth.day);
    const int age = today.Year() - birth.year - isBefore;
    return age >= 0 && age <= OldestAge;
}

void BirthDayRegistContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Cancel) return Hidden(answer);
    const std::string text = BirthDayInputField->Text();
    // The popup stays open after the error, so the player can correct the text.
    if (!_CheckInputText(text, DateTime::Now())) {
        PopupManager::Instance()->ShowCommonPopup("Common/BuyJewel/BirthDayErrorRegistContent");
        return;
    }
    const Date birth = ReadDate(text);
    BirthYear = birth.year;
    BirthMonth = birth.month;
    BirthDay = birth.day;
    StartRoutine(Confirm());
}

Routine BirthDayRegistContent::Confirm() {
    const Date birth{BirthYear, BirthMonth, BirthDay};
    const PopupAnswer isRight = co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(Message(
        MessagePopupButtonType::OkCancel, "navi_buy_jewel_rgstbd_title_01", "navi_buy_jewel_rgstbd_msg_01", "navi_buy_jewel_rgstbd_msg_02", birth)));
    // Without Ok, this popup stays open for another try; the fields keep the rejected date until
    // the next valid input replaces it.
    if (isRight != PopupAnswer::Ok) co_return;
    co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(Message(MessagePopupButtonType::Close, "navi_buy_jewel_rgstbd_title_03",
                                                                         "navi_buy_jewel_rgstbd_msg_06", "navi_buy_jewel_rgstbd_msg_07", birth)));
    // Comes last because closing with Ok tells the opener that the fields are final.
    Hidden(PopupAnswer::Ok);
}

void BirthDayRegistContent::OnClickTermsOfService() { WebViewContent::ShowTermsOfService(); }

}  // namespace Ovra

DESCRIBE(Ovra::BirthDayRegistContent, FIELDS(BirthDayInputField), HANDLERS(OnClickTermsOfService))
DESCRIBE(Ovra::BirthDayRegistErrorContent)
