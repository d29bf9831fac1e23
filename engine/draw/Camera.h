// Draws what its layers hold into the screen or a target.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Target.h"
#include "engine/draw/View.h"

class Camera;
class Commands;
class Shader;

enum class CameraClear : uint8_t { Color, DepthOnly, Nothing };  // colour with depth; depth always with stencil
ENUM_NAMES(CameraClear)
enum class CameraMoment : uint8_t { BeforeOpaque, BeforeTransparent };

// For components on a camera's object: told of its drawing while enabled.
class CameraHooks {
public:
    virtual ~CameraHooks() = default;
    virtual void BeforeCamera(Camera& camera) {}
    virtual void AfterCamera(Camera& camera) {}
    // The finished picture is handed over, for components that ask for it. Without destination it goes to the
    // screen. Writing nothing leaves the destination as it was.
    virtual bool TakesPicture() const { return false; }
    virtual void OnPicture(Camera& camera, Target& source, Target* destination) {}
};

// For components of any object in the scene: told before each camera that sees the object's layer draws.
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

    float order = 0;                    // smaller ones draw first; equal ones in scene order
    uint32_t layers = ~0u;              // a bit for each render layer it sees
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 0};       // written multiplied by its alpha
    float fieldOfView = 60;             // vertical, in degrees
    bool isOrthographic = false;
    float halfHeight = 0;               // orthographic; 0 is half its picture's, so a world unit is a UI unit
    float nearDistance = 0.3f, farDistance = 1000;
    bool allowsHdr = false, allowsSamples = true, usesOcclusion = false;  // only stored

    // None is the screen. Depth and stencil may come from another target; a depth target alone takes depth alone.
    ::Target* Target() const { return target_.Get(); }
    void SetTarget(::Target* target) { SetTargets(target, nullptr); }
    void SetTargets(::Target* color, ::Target* depth);

    // Size of its picture: logical units on the screen, the target's measure otherwise.
    Vector2 PictureSize() const;
    View MakeView() const;

    // Screen points are in its picture's measure, z is the distance ahead.
    Vector3 WorldToScreen(Vector3 world) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    Vector3 WorldToView(Vector3 world) const;  // 0..1, with distance
    Ray RayThrough(Vector2 screenPoint) const;

    // The whole sequence now, laid out first, also while disabled.
    void Render();

    // Draws only shapes whose own shader has the same value for the tag, with their materials' values. None ends it.
    void SetReplacement(Shader* shader, std::string tag);

    void Attach(Commands& commands, CameraMoment moment);
    void Detach(Commands& commands);

    int Identity() const { return identity_; }  // stable for its life, never reused

    static Camera* Main();                  // the first enabled one tagged "MainCamera"
    static Camera* Current();               // the one drawing now
    static std::vector<Camera*> All();      // enabled ones, in order of drawing
    static void ListAll(std::vector<Camera*>& into);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CameraPass;
    struct Attached {
        Ref<Commands> commands;
        CameraMoment moment;
    };
    bool HasLostTarget() const;  // what was to hold its picture has ended: it draws nothing
    static bool IsEarlier(const Camera& a, const Camera& b);

    Ref<::Target> target_, depthTarget_;
    Ref<Shader> replacement_;
    std::string replacementTag_;
    std::vector<Attached> attached_;
    int identity_;
};
