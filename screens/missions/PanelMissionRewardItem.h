// One row of PanelMissionRewardGetContent.
#pragma once
#include "engine/core/SceneBehaviour.h"

// Holds the parts of a reward row, which PanelMissionRewardGetContent::RefreshElementEvent looks
// up and fills in by index.
class Image;

namespace Ovra {

class VyxoText;

class PanelMissionRewardItem : public SceneBehaviour {
    COMPONENT(PanelMissionRewardItem, SceneBehaviour)
public:
    Ref<Image> icon;
    Ref<VyxoText> itemName, quantity;
};

}  // namespace Ovra
