// The part of a list's settings that picks one idol. A tap on her is enough.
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
    int SelectIdolMstID = -1;  // -1: all

    void SetToCardParamList(CardIconParamList& list) const;
    void SetToCostumeParamList(CostumeIconParamList& list) const;
};

class CSFCIdol : public SceneBehaviour {
    COMPONENT(CSFCIdol, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> Scroll;
    std::function<void()> OnClickElementCallback;

    bool SetIdolInfo(IdolInfo* info);  // false if there are no idols to choose from
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    struct Idol {
        int id;
        std::string code;
        Asset<Sprite> face;
    };

    IdolInfo* idolInfo_ = nullptr;  // owned by the popup
    std::vector<Idol> idolStatusList_;
};

}  // namespace CardSortFilterContentDef
}  // namespace Ovra
