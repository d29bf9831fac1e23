// Animates the panel of a week's presents: it slides in, today gets a stamp, then tomorrow's present or the next panel is shown.
#pragma once
#include <array>

#include "engine/draw/Texture.h"
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

class LoginBonusEffect : public FlipstageEffectBase {
public:
    enum class enTYPE { NORMAL, SPECIAL };
    enum class enDAY { ONE, TWO, THREE, FOUR, FIVE, SIX, SEVEN, MAX };
    // In the steps whose names end with _END, the effect waits for GoNext.
    enum class enSTEP { NONE, APPEAR_PANEL, APPEAR_PANEL_END, PRESS_STAMP, PRESS_STAMP_END, NEXT_DAY, NEXT_DAY_END, APPEAR_NEXT_PANEL, END };

    // Where a texture is null, the previous picture stays.
    struct TPanelParameter {
        Asset<Texture> texturePanel;
        std::array<Asset<Texture>, 7> textureIcon;  // by day
    };
    struct TParameter {
        enDAY enDay = enDAY::ONE;  // today
        TPanelParameter tagPanel, tagPanelNext;
    };

    static std::string GetBlueprintPathName(enTYPE in_enType);

    void SetParameter(TParameter in_tagParameter) { tagParameter_ = std::move(in_tagParameter); }
    enSTEP GetStep() const { return enStep_; }
    bool GoNext();  // starts the next step; false if the effect isn't waiting for that
    bool Skip();    // ends the wait for the running animation
    bool IsEnd() const { return enStep_ == enSTEP::END; }

protected:
    Routine OnRun() override;

private:
    Routine Play(std::string label);
    void ReplaceImage(const TPanelParameter& panel);

    TParameter tagParameter_;
    enSTEP enStep_ = enSTEP::NONE;
    std::shared_ptr<FlipstageInstance> instanceMain_, instanceGetLay_;  // instanceGetLay_ holds the panel, icons and stamps
};

}  // namespace Ovra
