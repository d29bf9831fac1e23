// Draws a tree of elements: over all cameras, as a sheet before one camera, or where it stands in the world.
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
    int sortingOrder = 0;  // larger ones lie over smaller ones

    // Only a root's mode counts; nested canvases are drawn at their place in it. Each setter fits the rectangle at once.
    CanvasMode Mode() const { return mode_; }
    void SetMode(CanvasMode mode);
    // The one before which a sheet stands, or through which a canvas of the world is touched (none: the main camera).
    // A sheet without camera is drawn as if its mode were Screen.
    ::Camera* Camera() const;
    void SetCamera(::Camera* camera);
    void SetPlaneDistance(float distance);

    bool IsOverCameras() const;  // mode Screen, or as if it were
    bool IsRoot() const;
    Canvas& Root();
    static Canvas* Of(const SceneObject& object);  // the nearest one upwards, itself included

    // What a screen point is seen through: none when points of the screen and of the world are the same.
    ::Camera* TouchCamera() const;

    // Takes size and place from what it covers. Done by itself on waking, on each change, and before each drawing.
    void Fit();

    // For Canvases: on a root, brings all that it draws up to date; adds what takes touches at a point, front first.
    void Update();
    void ElementsAt(Vector2 screenPoint, std::vector<Element*>& hit);

    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    CanvasMode mode_ = CanvasMode::Screen;
    Ref<::Camera> camera_;
    float planeDistance_ = 100;
    std::unique_ptr<CanvasTree> tree_;  // of a root
};

// For components that may let touches through: asked for their object and all below it.
class TouchFilter {
public:
    virtual ~TouchFilter() = default;
    virtual bool TakesPoint(Vector2 screenPoint, Camera* camera) = 0;
};

namespace Canvases {

// The elements that take touches at a point of the screen, front first, into a list that is emptied before.
void ElementsAt(Vector2 screenPoint, std::vector<Element*>& hit);

// Where a screen point meets an object's plane, in the object's own units. Without camera, points of the screen are
// points of the world. None when the plane is seen from its edge.
std::optional<Vector2> ToLocal(const SceneObject& object, Vector2 screenPoint, Camera* camera);
std::optional<Vector2> ToLocal(const SceneObject& object, Vector2 screenPoint);  // through its canvas's camera
// The rectangle's edges included, as seen through the camera.
bool Covers(const SceneObject& object, Vector2 screenPoint, Camera* camera);
Vector2 ToScreen(Vector3 world, Camera* camera);

// Lays out, fits all canvases and builds what has changed. Drawing does so by itself.
void Prepare();

}  // namespace Canvases
