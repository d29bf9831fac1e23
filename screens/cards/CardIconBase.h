// What small and large card icons share: the frame by rarity and the marks. A long press opens the card's details.
#pragma once
#include "screens/cards/CardParam.h"
#include "ui/core/NestBlueprint.h"

class Image;

namespace Ovra {

// Which marks may show.
struct CardIconOption {
    bool IdolType = true, Awakening = true, MasterRankIcon = true, SpecialType = true;
};

class CardIconBase : public NestBlueprintSceneBehaviour {
    COMPONENT(CardIconBase, NestBlueprintSceneBehaviour)
public:
    using DisplayOptionBase = CardIconOption;

    // ---- set in the template ----
    Ref<Image> IconImage;
    std::vector<Ref<SceneObject>> IdolTypeList;     // the parent of the others; then Princess, Fairy, Angel
    std::vector<Ref<SceneObject>> RarityFrameList;  // N for Princess, Fairy, Angel; then R, SR, SSR
    Ref<SceneObject> AwakeningIcon;
    std::vector<Ref<SceneObject>> MasterRankList;   // the badge and its number
    std::vector<Ref<SceneObject>> SpecialTypeList;  // the parent of the others; then kinds 1, 2, 3

    bool ValidLongPress = true;

    void OnLongPress();
    const CardParam& Param() const { return cardParam_; }  // what it shows

protected:
    CardIconBase() = default;
    virtual void _Refresh(const CardParam& iCardParam, const DisplayOptionBase& iOption);
    static void ShowOnly(const std::vector<Ref<SceneObject>>& marks, int which);  // shows marks[which]; the first is their parent

private:
    CardParam cardParam_;
};

}  // namespace Ovra
