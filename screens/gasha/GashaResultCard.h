// A single drawn card, as large as the screen allows: SSR cards fill it, others and costumes are shown on the stage.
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
    Ref<SceneObject> words_;                  // name, title and rarity
    std::vector<Ref<SceneObject>> rarities_;  // R, SR, SSR
    Ref<SceneObject> new_;
    Ref<SceneObject> shine_, sparks_;         // behind SR cards; over SR and SSR cards

    Routine Show(Connection::GashaCardStatus card);  // ends when everything is loaded

private:
    Routine LoadPicture(std::string bundle, Ref<Picture> target) const;
};

}  // namespace Ovra::Lumeth::Gasha
