// The parameters and results of the screens that pick a card or a costume for another screen.
//
// The caller's screen is created anew on the way back. It gets its state back as SaveObject.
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
    // Called with SaveObject if the player opens some other screen instead of going back. It must not refer to the caller's screen.
    std::function<Routine(std::any)> FooterJumpFunc;
    std::string IdolSettingFilterPrefsKey, IdolSettingSortPrefsKey;
};
struct CardSelectReceiveParam {
    std::string SelectCardID;  // empty when nothing was chosen
    std::any SaveObject;
};

struct CostumeSelectSendParam {
    int SelectCostumeID = 0;  // the present one; the costumes of its idol are offered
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
