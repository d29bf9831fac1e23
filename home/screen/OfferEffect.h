// The animation that OfferView shows when its map has grown: the old map, the new one, then how well known the theatre is.
#pragma once
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

class OfferEffect : public FlipstageEffectBase {
public:
    enum class enSTEP {
        NONE,
        APPEAR_MAP_START,
        APPEAR_MAP,
        CHANGE_MAP_START,
        CHANGE_MAP,
        RECOGNITION_START,
        RECOGNITION,
        RECOGNITION_SKIP,
        TOUCH_WAIT,
        FADE_OUT,
        END
    };
    struct TParameter {
        int nBeforeMapLevel = 0, nAfterMapLevel = 0;
    };
    // Small, medium and large maps have different animations.
    struct Labels {
        const char *recognition, *skip, *fadeOut, *extra;
    };
    static constexpr Labels LabelsOf(int map_level) {
        if (map_level <= 10) return {"start2", "skip2", "start3", "kami1"};
        if (map_level <= 15) return {"start4", "skip4", "start5", "kami2"};
        return {"start6", "skip6", "start7", "kami3"};
    }

    static std::string GetBlueprintPathName() { return "offer/root_Control"; }

    void SetParameter(TParameter in_tagParameter) { tagParameter_ = in_tagParameter; }
    enSTEP GetStep() const { return enStep_; }
    bool GoNext();
    bool Skip();
    bool IsEnd() const { return enStep_ == enSTEP::END; }

protected:
    Routine OnRun() override;

private:
    void ReceiveMessage(const std::vector<std::string>& iArgs);
    void ShowMap(int level) const;

    TParameter tagParameter_;
    enSTEP enStep_ = enSTEP::NONE;
    bool bEnableSkip_ = false, bSkip_ = false;  // bEnableSkip_: the player can skip the animation; bSkip_: the player has done so
    std::shared_ptr<FlipstageInstance> rootInstance_, mainInstance_, mapInstance_;
};

}  // namespace Ovra
