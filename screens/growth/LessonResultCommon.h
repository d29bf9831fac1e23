// The card on the left of the result screens of lessons and awakenings: its art, name, type, rarity and master rank. A tap opens its details.
#pragma once
#include "ui/core/NestBlueprint.h"
#include "wire/Common.h"

class Text;

namespace Ovra::Lumeth {

class LessonResultCommon : public NestBlueprintSceneBehaviour {
    COMPONENT(LessonResultCommon, NestBlueprintSceneBehaviour)
public:
    std::vector<Ref<SceneObject>> IdolTypeIconList;  // Princess, Fairy, Angel
    std::vector<Ref<SceneObject>> RarityList;        // two each for N, R, SR, SSR: plain and awakened
    std::vector<Ref<SceneObject>> MasterRankList;    // the badge and its number
    Ref<Text> CardNameText;
    Ref<SceneObject> CardObject;    // its children Parts0 to Parts5 show the art
    bool EnableShowDetail = false;  // whether a tap opens the details; false while the values count up

    void Initialize(const Connection::CardStatus& iCardStatus);
    void OnClickCard();

private:
    Connection::CardStatus cardStatus_;
};

}  // namespace Ovra::Lumeth
