// Base of the medium and the large card icon: the frame, the marks (CardIconOption), and a long press that opens the card's details.
#pragma once
#include "screens/cards/CardParam.h"
#include "ui/core/NestBlueprint.h"

class Image;

namespace Ovra {

// The marks that an icon may show.
struct CardIconOption {
    bool IdolType = true, Awakening = true, MasterRankIcon = true, SpecialType = true;
};

class CardIconBase : public NestBlueprintSceneBehaviour {
    COMPONENT(CardIconBase, NestBlueprintSceneBehaviour)
public:
    using DisplayOptionBase = CardIconOption;

    // ---- set in the template ----
    Ref<Image> IconImage;
    std::vector<Ref<SceneObject>> IdolTypeList;     // the marks' parent, then Princess, Fairy, Angel
    std::vector<Ref<SceneObject>> RarityFrameList;  // three for N cards (Princess, Fairy, Angel), then R, SR, SSR
    Ref<SceneObject> AwakeningIcon;
    std::vector<Ref<SceneObject>> MasterRankList;   // the badge and its number
    std::vector<Ref<SceneObject>> SpecialTypeList;  // the marks' parent, then the marks of special types 1, 2, 3

    bool ValidLongPress = true;

    void OnLongPress();
    const CardParam& Param() const { return cardParam_; }  // the card that is shown

protected:
    CardIconBase() = default;
    virtual void _Refresh(const CardParam& iCardParam, const DisplayOptionBase& iOption);
    // Shows only marks[which]; 0: none. marks[0] is the marks' parent, and stays as it is.
    static void ShowOnly(const std::vector<Ref<SceneObject>>& marks, int which);

private:
    CardParam cardParam_;
};

}  // namespace Ovra
