// Shows life, the idols of the unit, and whose skill is active.
#pragma once
#include <array>

#include "live/core/GameDisplays.h"
#include "live/hud/ClipPart.h"

class Image;
class Sprite;

namespace Ovra::Live {

class SpritePool;

class InformationDisp {
public:
    void Initialize(SceneObject& panel, SceneObject& skillPanel, const SpritePool& sprites);
    void SetIcon(int idol, const Asset<Sprite>& icon);

    void SetHP(float hp, bool instant);         // percent
    void SkillExec(int idol, SkillType skill);  // SkillType::None: the idol's skill has ended
    void Show(bool instant);
    void Hide(bool instant);
    void Update();

private:
    struct Idol {
        Ref<Image> icon, ring, flare;
        Ref<ClipPlayer> flareAnimation;
        SkillType skill = SkillType::None;
    };
    void DrawGauge(bool instant, bool forceAnimation);
    void ShowFlare(Idol& idol);
    void HideSkill();

    ClipPart fade_;
    Ref<SceneObject> gauge_;
    Ref<Image> gaugeImage_, heart_, heartGlow_;
    Ref<ClipPlayer> gaugeAnimation_;
    float hpTarget_ = 100, hpTmp_ = 100;  // in percent; hpTarget_: the player's life; hpTmp_: what the gauge shows while it moves there

    std::array<Idol, 5> idols_;  // by place in the unit

    Ref<SceneObject> skillPanel_;
    Ref<ClipPlayer> skillAnimation_;
    Ref<Image> skillPlate_, skillIcon_;
    std::array<Asset<Sprite>, 6> plates_;
    int shownSkill_ = -1;  // index of the idol whose skill the banner showed most recently; -1 after that skill has ended
};

}  // namespace Ovra::Live
