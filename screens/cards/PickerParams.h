// The parameters and results of the screens on which the player chooses a card or a costume for another screen, the caller.
//
// On the way back, the caller is created again, and restores its state from SaveObject.
#pragma once
#include <any>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Routine.h"

namespace Ovra::Lumeth {

struct CardSelectSendParam {
    std::string SelectCardID;                       // the card to be replaced; empty: none
    std::vector<std::string> UnitSelectCardIDList;  // cards in use, which are marked in the list
    std::string PopupTitleTextKey, PopupMessageTextKey;
    std::any SaveObject;
    // Called with SaveObject if the player opens another screen instead of going back. Must not use the screen that opened the list.
    std::function<Routine(std::any)> FooterJumpFunc;
    std::string IdolSettingFilterPrefsKey, IdolSettingSortPrefsKey;
};
struct CardSelectReceiveParam {
    std::string SelectCardID;  // empty when nothing was chosen
    std::any SaveObject;
};

struct CostumeSelectSendParam {
    int SelectCostumeID = 0;  // the costume to be replaced; the list has the player's costumes for the same idol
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
    bool IsAwakening = false;  // whether the card shows its awakened picture
    std::string PopupTitleTextKey, PopupMessageTextKey;
    std::any SaveObject;
};
struct FavoriteCardSelectReceiveParam {
    std::string SelectCardID;
    bool IsAwakening = false;
    std::any SaveObject;
};

}  // namespace Ovra::Lumeth
