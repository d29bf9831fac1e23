// The map that shows the theatre's fame. If the map has grown since the player last saw it, this screen opens before the home.
#pragma once
#include "assets/FlipstageEffectUtility.h"
#include "shell/views/ViewBase.h"
#include "wire/Stories.h"

namespace Ovra {

class OfferEffect;
class TouchHint;

namespace Lumeth {

class OfferView : public ViewBase {
    COMPONENT(OfferView, ViewBase)
public:
    enum class enSTEP {
        NONE,
        INITIALIZE,
        BEGIN_VIEW,
        START,
        MAP_LEVEL_UP,
        MAP_LEVEL_UP_END,
        RECOGNITION_MISSION_POPUP,
        RECOGNITION_MISSION_POPUP_END,
        END
    };

    Ref<SceneObject> m_objFlipstageEffectLayer;
    Ref<TouchHint> m_objHint;

    void OnClick() { bTouch_ = true; }
    enSTEP GetStep() const { return enStep_; }

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    void OnUpdate() override;
    Routine OnEndView() override;
    Routine OnTerminate() override;

private:
    Routine PlayEffect();
    Routine StepTouch();
    Routine ShowMissions();

    FlipstageLayer layerEffect_;
    Asset<SceneObject> objEffectBlueprint_;
    std::shared_ptr<OfferEffect> instanceEffect_;
    std::shared_ptr<Connection::UpdateMapLevelReply> replyMapLevel_;
    enSTEP enStep_ = enSTEP::NONE;
    bool bTouch_ = false;
};

}  // namespace Lumeth
}  // namespace Ovra
