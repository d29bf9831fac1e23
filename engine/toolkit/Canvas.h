// Draws a tree of elements: in front of all cameras, on a plane in front of one camera, or at its place in the world.
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/SceneBehaviour.h"

class Camera;
class CanvasTree;
class Element;

enum class CanvasMode : uint8_t { Screen, Camera, World };
ENUM_NAMES(CanvasMode)

class Canvas : public SceneBehaviour {
    COMPONENT(Canvas, SceneBehaviour)
public:
    Canvas();
    ~Canvas() override;

    int sortingLayer = 0;
    int sortingOrder = 0;  // among canvases with the same camera and sortingLayer, those with a larger value are drawn in front

    // Only the mode of a root canvas counts: a canvas inside another one is drawn as a part of the outer one. All setters call Fit.
    CanvasMode Mode() const { return mode_; }
    void SetMode(CanvasMode mode);
    // Mode Camera: the canvas is drawn in front of this camera; if there is none, the mode counts as Screen.
    // Mode World: touches are projected by this camera; if there is none, by the main camera.
    ::Camera* Camera() const;
    void SetCamera(::Camera* camera);
    void SetPlaneDistance(float distance);

    bool IsOverCameras() const;  // mode Screen, or mode Camera without a camera
    bool IsRoot() const;
    Canvas& Root();
    static Canvas* Of(const SceneObject& object);  // the canvas of the object or of its nearest ancestor that has one

    // The camera that projects touches onto the canvas. Null for a canvas in front of all cameras: there, screen points are world points.
    ::Camera* TouchCamera() const;

    // Fits a root canvas to the screen or its camera's view; not in mode World. Also called when the screen changes and before each drawing.
    void Fit();

    // Only Canvases calls these. Update rebuilds what has changed. ElementsAt adds the elements that take touches at a point, front first.
    void Update();
    void ElementsAt(Vector2 screenPoint, std::vector<Element*>& hit);

    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    CanvasMode mode_ = CanvasMode::Screen;
    Ref<::Camera> camera_;
    float planeDistance_ = 100;
    std::unique_ptr<CanvasTree> tree_;  // only root canvases have one
};

// An interface for components that can let touches pass through their object and its descendants: TakesPoint then returns false.
class TouchFilter {
public:
    virtual ~TouchFilter() = default;
    virtual bool TakesPoint(Vector2 screenPoint, Camera* camera) = 0;
};

namespace Canvases {

// Fills the list with the elements that take touches at a point of the screen, front first.
void ElementsAt(Vector2 screenPoint, std::vector<Element*>& hit);

// Where a screen point meets an object's plane, in the object's own units. Without camera, points of the screen are
// points of the world. None if the plane is seen from its edge or lies behind the camera.
std::optional<Vector2> ToLocal(const SceneObject& object, Vector2 screenPoint, Camera* camera);
std::optional<Vector2> ToLocal(const SceneObject& object, Vector2 screenPoint);  // through its canvas's camera
// Whether a screen point lies in the object's rectangle or on its edge.
bool Covers(const SceneObject& object, Vector2 screenPoint, Camera* camera);
Vector2 ToScreen(Vector3 world, Camera* camera);

// Fits and lays out all canvases, and rebuilds what has changed. Done before each drawing.
void Prepare();

}  // namespace Canvases
