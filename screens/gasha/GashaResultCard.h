// The large picture of a single card or costume that a draw gave. SSR cards fill the screen; the others are shown on a stage.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/toolkit/Picture.h"
#include "ui/controls/Label.h"
#include "wire/Items.h"

namespace Ovra::Lumeth::Gasha {

class GashaResultCard : public SceneBehaviour {
    COMPONENT(GashaResultCard, SceneBehaviour)
public:
    // ---- set in the template ----
    Ref<Picture> wide_, upright_, name_;
    Ref<Label> title_;
    Ref<SceneObject> words_;                  // the parent of name_, title_ and the rarities
    std::vector<Ref<SceneObject>> rarities_;  // the marks R, SR, SSR
    Ref<SceneObject> new_;
    Ref<SceneObject> shine_, sparks_;  // shine_ lies behind SR cards, sparks_ over SR and SSR cards

    Routine Show(Connection::GashaCardStatus card);  // ends when everything is loaded

    // Loads the upright picture of a card with its frame, or of a costume.
    static Routine LoadUpright(Connection::GashaCardStatus card, Ref<Picture> target);
};

}  // namespace Ovra::Lumeth::Gasha
