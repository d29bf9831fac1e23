// Draws the objects on its layers to the screen or a target.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Target.h"
#include "engine/draw/View.h"

class Camera;
class Commands;
class Shader;

enum class CameraClear : uint8_t { Color, DepthOnly, Nothing };  // Color clears depth, too; depth includes the stencil
ENUM_NAMES(CameraClear)
enum class CameraMoment : uint8_t { BeforeOpaque, BeforeTransparent };

// For components on a camera's object. The camera calls them only while they are enabled.
class CameraHooks {
public:
    virtual ~CameraHooks() = default;
    virtual void BeforeCamera(Camera& camera) {}
    virtual void AfterCamera(Camera& camera) {}
    // If TakesPicture() is true, OnPicture gets the finished picture and must write it to the destination (null: the screen).
    // If it writes nothing, the destination stays as it was.
    virtual bool TakesPicture() const { return false; }
    virtual void OnPicture(Camera& camera, Target& source, Target* destination) {}
};

// For components of any object. Each camera that sees the object's layer calls BeforeDrawnBy before it draws.
class DrawnHook {
public:
    DrawnHook();
    DrawnHook(const DrawnHook&) : DrawnHook() {}
    virtual ~DrawnHook();
    virtual void BeforeDrawnBy(Camera& camera) = 0;

    static const std::vector<DrawnHook*>& All();
};

struct Ray {
    Vector3 origin, direction;
};

class Camera : public SceneBehaviour {
    COMPONENT(Camera, SceneBehaviour)
public:
    Camera();

    float order = 0;        // cameras with a lower order draw first; if it is the same, the scene's tree decides
    uint32_t layers = ~0u;  // a bit for each render layer it sees
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 0};  // multiplied by its alpha when the picture is cleared to it
    float fieldOfView = 60;        // vertical, in degrees
    bool isOrthographic = false;
    float halfHeight = 0;  // of an orthographic view; 0: half of PictureSize().y, so world and picture have the same units
    float nearDistance = 0.3f, farDistance = 1000;
    bool allowsSamples = true;  // antialiasing

    // Null is the screen. Depth and stencil can have a target of their own; if only that one is set, only depth is drawn.
    ::Target* Target() const { return target_.Get(); }
    void SetTarget(::Target* target) { SetTargets(target, nullptr); }
    void SetTargets(::Target* color, ::Target* depth);

    // Size of its picture: on the screen in logical units, otherwise the target's Size().
    Vector2 PictureSize() const;
    View MakeView() const;

    // Screen points are in the units of PictureSize(), with the distance ahead of the camera as z.
    Vector3 WorldToScreen(Vector3 world) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    Vector3 WorldToView(Vector3 world) const;  // x and y from 0 to 1 across the picture; z as above
    Ray RayThrough(Vector2 screenPoint) const;

    // Updates all layouts, then draws at once, even if the camera is disabled.
    void Render();

    // From now on, draws with this shader, and only shapes whose own shader has the same value for `tag`. A null shader ends this.
    void SetReplacement(Shader* shader, std::string tag);

    void Attach(Commands& commands, CameraMoment moment);
    void Detach(Commands& commands);

    static Camera* Main();              // the first enabled one tagged "MainCamera"
    static Camera* Current();           // the one that draws now; null if none does
    static std::vector<Camera*> All();  // enabled ones, in order of drawing
    static void ListAll(std::vector<Camera*>& into);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CameraPass;
    struct Attached {
        Ref<Commands> commands;
        CameraMoment moment;
    };
    bool HasLostTarget() const;  // true if a target was destroyed: then the camera draws nothing
    static bool IsEarlier(const Camera& a, const Camera& b);

    Ref<::Target> target_, depthTarget_;
    Ref<Shader> replacement_;
    std::string replacementTag_;
    std::vector<Attached> attached_;
    int identity_;  // a number that no other camera ever has
};
