// Nods, things in hands, shadows, and where a job's story takes place.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class YesNoActor : public ICutActorInterface {
public:
    explicit YesNoActor(const Sequences& row) : ICutActorInterface(row), mSceneObjectName(row.arg4), yes_or_no(row.arg5) {}
    void onEnter() override;

private:
    std::string mSceneObjectName, yes_or_no;
};

class VisibleItemActor : public ICutActorInterface {
public:
    explicit VisibleItemActor(const Sequences& row) : ICutActorInterface(row), idle6id(row.arg4), itemid(row.arg5), visible(row.arg6) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string idle6id, itemid, visible;  // "on" or "off"
};

class VisibleShadowActor : public ICutActorInterface {
public:
    explicit VisibleShadowActor(const Sequences& row) : ICutActorInterface(row), mSceneObjectName(row.arg4), visible(row.arg5) {}
    void onEnter() override;
    void onBreak() override { onEnter(); }
    void onSkip() override { onEnter(); }

private:
    std::string mSceneObjectName, visible;  // "on" or "off"
};

// Place and situation come and go within six seconds, by themselves.
class ShowJobTitleActor : public ICutActorInterface {
public:
    explicit ShowJobTitleActor(const Sequences& row) : ICutActorInterface(row), SituationKey(row.arg5), PlaceKey(row.arg6) {}
    void onEnter() override;

private:
    std::string SituationKey, PlaceKey;
};

}  // namespace Ovra
