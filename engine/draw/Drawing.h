// The order in which a frame is drawn: layout, cameras, what lies over all cameras, then the picture goes to
// the window.
#pragma once
#include <functional>
#include <span>
#include <vector>

#include "engine/core/Vector.h"

class Camera;
class SceneObject;
struct View;

// A tree that draws as one thing at one place in the order, such as a canvas. It counts while it exists.
class DrawGroup {
public:
    DrawGroup();
    virtual ~DrawGroup();
    DrawGroup(const DrawGroup&) = delete;
    DrawGroup& operator=(const DrawGroup&) = delete;

    // Over all cameras, or seen by cameras among their transparent things.
    virtual bool IsOverAll() const = 0;
    virtual bool IsSeenBy(const Camera& camera) const { return true; }
    virtual int SortingLayer() const { return 0; }
    virtual int SortingOrder() const { return 0; }
    virtual Vector3 Middle() const { return {}; }  // for the distance among equals
    // Without camera: the screen's own view is set.
    virtual void Draw(const Camera* camera, const View& view) = 0;

    static const std::vector<DrawGroup*>& All();
};

namespace Drawing {

// Called before anything is drawn, and before a camera renders out of turn: lay out, rebuild what has changed.
void BeforeAll(std::function<void()> call);
void Prepare();

void Look(std::span<Camera* const> cameras);  // finds what they see, before their hooks run
void Frame();  // all cameras, what lies over them, and the window; the frame loop calls it
// For some frames all shapes below it are drawn, hidden ones too, too small to be seen: drawing anything for the first
// time takes long.
void WarmUp(SceneObject& top);
void DrawWarmUps(const Camera* camera, const View& view);  // those that this camera would draw, or none
inline bool isOnDemand = false;  // the frame loop doesn't: whoever wants a picture draws one first
inline bool (*isCovered)() = nullptr;  // tells whether an opaque picture hides the world: what looks at it rests
uint64_t FrameNumber();

}  // namespace Drawing
