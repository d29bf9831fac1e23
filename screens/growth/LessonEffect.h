// The animation of a lesson: the idol practises, the result appears, and then a new skill level, if there is one.
#pragma once
#include <functional>

#include "screens/growth/TouchedEffect.h"

namespace Ovra {

class LessonEffect : public TouchedEffect {
public:
    enum enSTEP { NONE, LESSON_START, LESSON_START_END, RESULT, RESULT_TOUCH_WAIT, RESULT_END, SKILL_LV_UP, SKILL_LV_UP_TOUCH_WAIT, END };
    struct TParameter {
        bool bGreatSuccess = false, bSkillLvUp = false;
        Asset<Texture> textureCard1;
        std::function<void()> onResult;  // called when the result is visible
    };

    static std::string GetBlueprintPathName() { return "lesson2/root_Control"; }  // in the bundle sse_lesson2

    void SetParameter(TParameter in_tagParameter) { tagParameter_ = std::move(in_tagParameter); }
    enSTEP GetStep() const { return enStep_; }
    bool GoNext();
    bool IsEnd() const { return enStep_ == END; }

protected:
    Routine OnRun() override;
    void OnTerminate() override;

private:
    void ShowResult() const;  // shows the end of the result's animation at once

    TParameter tagParameter_;
    enSTEP enStep_ = NONE;
    std::shared_ptr<FlipstageInstance> instanceMain_, instanceBg_;
};

// The animation of a master lesson: adds a star for each new rank, up to four stars.
class MasterLessonEffect : public TouchedEffect {
public:
    static std::string GetBlueprintPathName() { return "master_lesson/root_Control"; }  // in the bundle sse_master_lesson

    int CurrentMasterRank = 0, UpRankVal = 0;  // CurrentMasterRank: the rank before the lesson; UpRankVal: how many ranks the lesson adds
    Asset<Texture> CardTexture;

protected:
    Routine OnRun() override;
    void OnTerminate() override;

private:
    Routine PlayStars(std::shared_ptr<FlipstageInstance> main);

    int starCount_ = 0;
    bool isAnimeSkip_ = false;
};

}  // namespace Ovra
