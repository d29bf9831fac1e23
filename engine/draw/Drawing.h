// The steps of drawing a frame: layout, the cameras' pictures, the canvases in front of them, output to the window.
#pragma once
#include <functional>
#include <span>
#include <vector>

#include "engine/core/Vector.h"

class Camera;
class SceneObject;
struct View;

// Something that is drawn as one item, such as a canvas with its elements. It is in All() while it exists.
class DrawGroup {
public:
    DrawGroup();
    virtual ~DrawGroup();
    DrawGroup(const DrawGroup&) = delete;
    DrawGroup& operator=(const DrawGroup&) = delete;

    // True: it is drawn in front of all cameras' pictures. False: cameras draw it among their transparent shapes.
    virtual bool IsOverAll() const = 0;
    virtual bool IsSeenBy(const Camera& camera) const { return true; }
    virtual int SortingLayer() const { return 0; }
    virtual int SortingOrder() const { return 0; }
    virtual Vector3 Middle() const { return {}; }  // the centre; if layer and order are equal, a camera draws the farthest group first
    // Null camera: the group is in front of all cameras' pictures, and `view` is the screen's own.
    virtual void Draw(const Camera* camera, const View& view) = 0;

    static const std::vector<DrawGroup*>& All();
};

namespace Drawing {

// Adds a function that Prepare calls, to compute layouts or rebuild what has changed. Prepare runs in the phase Layout and in Camera::Render.
void BeforeAll(std::function<void()> call);
void Prepare();

void Look(std::span<Camera* const> cameras);  // finds the shapes that these cameras see, and skins them; runs before the cameras' hooks
void Frame();  // draws the cameras' pictures and what is in front of them, and shows the result; the frame loop calls it
// Draws the shapes below `top` in the next frames, even hidden ones, but too small to be seen. The first drawing of a shape
// takes long; this way it doesn't delay a later frame.
void WarmUp(SceneObject& top);
void DrawWarmUps(const Camera* camera, const View& view);  // draws WarmUp's shapes that this camera sees; null: those in front of all cameras
inline bool isOnDemand = false;                            // if set, the frame loop draws nothing: code that needs a picture calls Frame first
inline bool (*isCovered)() = nullptr;  // whether an opaque picture hides the 3D world; then the world's cameras draw only during a WarmUp
uint64_t FrameNumber();

}  // namespace Drawing
