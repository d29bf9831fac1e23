// The wipe that covers the screen while what lies beneath is swapped.
//
//   effect->SetParameter({.bReverse = false});
//   StartRoutine(effect->Run());
//   ... at HIDE the screen is covered; at END, or when it no longer plays, it is open again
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

    // For FlipstageEffectUtility::GetRootControl; empty for any other type.
    static std::string GetBlueprintPathName(enTYPE in_enType);

    void SetParameter(TParameter in_tagParameter) { tagParameter_ = in_tagParameter; }
    enSTEP GetStep() const { return enStep_; }
    bool GoNext() { return false; }
    bool Skip();  // on to the next step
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
