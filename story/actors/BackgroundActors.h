// The pictures behind the idols. They are in three groups: "BG" shows one picture, "PBG" two side by side, "VPBG" an upper and a lower one.
#pragma once
#include "engine/core/Vector.h"
#include "story/actors/TweenActor.h"

class Image;

namespace Ovra {

void FitBackgrounds();  // call it after the screen has changed its shape

// ---- which picture, with the light, music and ambience that belong to it ----

class BackgroundActor : public ICutActorInterface {
public:
    void onSkip() override { onEnter(); }

protected:
    BackgroundActor(const Sequences& row, int firstSwitch);
    void ApplyAll(const std::string& bgid) const;

private:
    bool isBGM_, isAmbient_, isLight_;
};

class Set2dBGActor : public BackgroundActor {
public:
    explicit Set2dBGActor(const Sequences& row) : BackgroundActor(row, 6), bgid_(row.arg5) {}
    void onEnter() override;

private:
    std::string bgid_;
};

class TwoBackgrounds : public BackgroundActor {
public:
    void onEnter() override;

protected:
    TwoBackgrounds(const Sequences& row, const char* group) : BackgroundActor(row, 7), group_(group), bgid1_(row.arg5), bgid2_(row.arg6) {}

private:
    const char* group_;
    std::string bgid1_, bgid2_;
};
struct SetPanorama2dBGActor : TwoBackgrounds {
    explicit SetPanorama2dBGActor(const Sequences& row) : TwoBackgrounds(row, "PBG") {}
};
struct SetVertiaclPanorama2DActor : TwoBackgrounds {
    explicit SetVertiaclPanorama2DActor(const Sequences& row) : TwoBackgrounds(row, "VPBG") {}
};

struct Job2DBGActor : ICutActorInterface {  // shows the background that was loaded first
    using ICutActorInterface::ICutActorInterface;
    void onEnter() override;
    void onBreak() override { onEnter(); }
    void onSkip() override { onEnter(); }
};

// ---- visibility ----

class GroupVisible : public ICutActorInterface {
public:
    void onEnter() override;
    void onSkip() override { onEnter(); }

protected:
    GroupVisible(const Sequences& row, const char* group) : ICutActorInterface(row), group_(group), visible_(row.arg5) {}

private:
    const char* group_;
    std::string visible_;  // "on" or "off"
};
struct Visible2DBGActor : GroupVisible {
    explicit Visible2DBGActor(const Sequences& row) : GroupVisible(row, "BG") {}
};
struct VisiblePanorama2DBGActor : GroupVisible {
    explicit VisiblePanorama2DBGActor(const Sequences& row) : GroupVisible(row, "PBG") {}
};
struct VisibleVerticalPanorama2DBGActor : GroupVisible {
    explicit VisibleVerticalPanorama2DBGActor(const Sequences& row) : GroupVisible(row, "VPBG") {}
};

// ---- moving and scaling ----

class GroupMove : public TweenActor<> {
public:
    void onEnter() override;

protected:
    GroupMove(const Sequences& row, const char* group, bool scales)
        : TweenActor(row), group_(group), scales_(scales), end_{row.Float(5), row.Float(6)}, easingType_(row.arg7) {}

private:
    const char* group_;
    bool scales_;  // true: scales the group; false: moves it
    Vector2 end_;
    std::string easingType_;
};
struct DoMove2DBGActor : GroupMove {
    explicit DoMove2DBGActor(const Sequences& row) : GroupMove(row, "BG", false) {}
};
struct DoMovePanorama2DBGActor : GroupMove {
    explicit DoMovePanorama2DBGActor(const Sequences& row) : GroupMove(row, "PBG", false) {}
};
struct DoMoveVerticalPanorama2DBGActor : GroupMove {
    explicit DoMoveVerticalPanorama2DBGActor(const Sequences& row) : GroupMove(row, "VPBG", false) {}
};
struct DoScale2DBGActor : GroupMove {
    explicit DoScale2DBGActor(const Sequences& row) : GroupMove(row, "BG", true) {}
};
struct DoScalePanorama2DBGActor : GroupMove {
    explicit DoScalePanorama2DBGActor(const Sequences& row) : GroupMove(row, "PBG", true) {}
};
struct DoScaleVerticalPanorama2DBGActor : GroupMove {
    explicit DoScaleVerticalPanorama2DBGActor(const Sequences& row) : GroupMove(row, "VPBG", true) {}
};

// ---- the canvas of the backgrounds ----

class Distance2DBGActor : public ICutActorInterface {  // sets the canvas's distance from the camera
public:
    explicit Distance2DBGActor(const Sequences& row) : ICutActorInterface(row), distance_(row.Float(5)) {}
    void onEnter() override;
    void onBreak() override { onEnter(); }
    void onSkip() override { onEnter(); }

private:
    float distance_;
};

class Chmode2DBGActor : public ICutActorInterface {
public:
    explicit Chmode2DBGActor(const Sequences& row) : ICutActorInterface(row), mode_(row.arg5) {}
    void onEnter() override;
    void onBreak() override { onEnter(); }
    void onSkip() override { onEnter(); }

private:
    std::string mode_;  // "world": the canvas stays in place; "camera": it stays in front of the camera
};

class TwoDBGActor : public ICutActorInterface {  // puts "BG" on another render layer
public:
    explicit TwoDBGActor(const Sequences& row) : ICutActorInterface(row), layerName_(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string layerName_;
};

}  // namespace Ovra
