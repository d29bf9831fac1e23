// What screens hand to those that pick a card or a costume for them, and what comes back.
//
// The caller's screen is made anew on the way back. What it was doing travels along as SaveObject, untouched.
#pragma once
#include <any>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Routine.h"

namespace Ovra::Lumeth {

struct CardSelectSendParam {
    std::string SelectCardID;                       // the card to be changed
    std::vector<std::string> UnitSelectCardIDList;  // cards in use, which are marked
    std::string PopupTitleTextKey, PopupMessageTextKey;
    std::any SaveObject;
    // Run with SaveObject when the player goes somewhere else instead of back. It outlives the caller.
    std::function<Routine(std::any)> FooterJumpFunc;
    std::string IdolSettingFilterPrefsKey, IdolSettingSortPrefsKey;
};
struct CardSelectReceiveParam {
    std::string SelectCardID;  // empty when nothing was chosen
    std::any SaveObject;
};

struct CostumeSelectSendParam {
    int SelectCostumeID = 0;  // that is worn now; its idol's costumes are offered
    std::string PopupTitleTextKey, PopupMessageTextKey;
    std::any SaveObject;
    std::function<Routine(std::any)> FooterJumpFunc;
};
struct CostumeSelectReceiveParam {
    int SelectCostumeID = -1;  // -1 when nothing was chosen
    std::any SaveObject;
};

struct FavoriteCardSelectSendParam {
    std::string SelectCardID;
    bool IsAwakening = false;  // which of the card's pictures is shown
    std::string PopupTitleTextKey, PopupMessageTextKey;
    std::any SaveObject;
};
struct FavoriteCardSelectReceiveParam {
    std::string SelectCardID;
    bool IsAwakening = false;
    std::any SaveObject;
};

}  // namespace Ovra::Lumeth
