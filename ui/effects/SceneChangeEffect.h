// The wipe that covers the screen while the scene behind it changes.
//
//   effect->SetParameter({.bReverse = false});
//   StartRoutine(effect->Run());
//   ... the screen is covered at HIDE, and open again at END or when the effect no longer plays
#pragma once
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

class SceneChangeEffect : public FlipstageEffectBase {
public:
    enum enTYPE { CHANGE_1, CHANGE_2 };
    enum enSTEP { NONE, CHANGE, HIDE, HIDE_END, END };
    struct TParameter {
        bool bReverse = false;
    };

    // The path for FlipstageEffectUtility::GetRootControl; empty if the type is unknown.
    static std::string GetBlueprintPathName(enTYPE in_enType);

    void SetParameter(TParameter in_tagParameter) { tagParameter_ = in_tagParameter; }
    enSTEP GetStep() const { return enStep_; }
    bool GoNext() { return false; }
    bool Skip();  // jumps from CHANGE to HIDE or from HIDE to HIDE_END; false in other steps
    bool IsEnd() const { return enStep_ == END; }

protected:
    Routine OnRun() override;

private:
    void ReceiveMessage(const std::vector<std::string>& iArgs);
    std::string Label(const char* name) const { return name + std::string(tagParameter_.bReverse ? "2" : "1"); }

    TParameter tagParameter_;
    enSTEP enStep_ = NONE;
    std::shared_ptr<FlipstageInstance> instanceMain_;
};

}  // namespace Ovra
