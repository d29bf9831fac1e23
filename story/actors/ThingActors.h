// Actors for nods, things in idols' hands, idols' shadows, and the title that tells where a job's story takes place.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class YesNoActor : public ICutActorInterface {
public:
    explicit YesNoActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), yesOrNo_(row.arg5) {}
    void onEnter() override;

private:
    std::string sceneObjectName_, yesOrNo_;
};

class VisibleItemActor : public ICutActorInterface {
public:
    explicit VisibleItemActor(const Sequences& row) : ICutActorInterface(row), idle6id_(row.arg4), itemId_(row.arg5), visible_(row.arg6) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    void TakeAway() const;

    std::string idle6id_, itemId_, visible_;  // visible_: "on" or "off"
};

class VisibleShadowActor : public ICutActorInterface {
public:
    explicit VisibleShadowActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), visible_(row.arg5) {}
    void onEnter() override;
    void onBreak() override { onEnter(); }
    void onSkip() override { onEnter(); }

private:
    std::string sceneObjectName_, visible_;  // visible_: "on" or "off"
};

// Shows place and situation for six seconds.
class ShowJobTitleActor : public ICutActorInterface {
public:
    explicit ShowJobTitleActor(const Sequences& row) : ICutActorInterface(row), situationKey_(row.arg5), placeKey_(row.arg6) {}
    void onEnter() override;

private:
    std::string situationKey_, placeKey_;
};

}  // namespace Ovra
