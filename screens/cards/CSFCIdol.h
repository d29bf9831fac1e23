// The part of a list's sort and filter popup that limits the list to one idol. A tap on an idol confirms the choice and closes the popup.
#pragma once
#include <functional>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Sprite.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class CardIconParamList;
class CostumeIconParamList;

namespace CardSortFilterContentDef {

struct IdolInfo {
    int SelectIdolMstID = -1;  // -1: all idols

    void SetToCardParamList(CardIconParamList& list) const;
    void SetToCostumeParamList(CostumeIconParamList& list) const;
};

class CSFCIdol : public SceneBehaviour {
    COMPONENT(CSFCIdol, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> Scroll;
    std::function<void()> OnClickElementCallback;

    bool SetIdolInfo(IdolInfo* info);  // without info or without idols: hides this part and returns false
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    struct Idol {
        int id;
        std::string code;
        Asset<Sprite> face;
    };

    IdolInfo* idolInfo_ = nullptr;  // kept alive by the popup
    std::vector<Idol> idolStatusList_;
};

}  // namespace CardSortFilterContentDef
}  // namespace Ovra
