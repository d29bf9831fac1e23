// One camera's drawing, from the hook before to the picture handed over.
#pragma once
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/Graphics.h"

class CameraHooks;
class Frustum;
class Material;
class Shape;
class DrawGroup;

class CameraPass {
public:
    explicit CameraPass(Camera& camera);
    ~CameraPass();
    CameraPass(const CameraPass&) = delete;

    void Run();

    Camera& GetCamera() const { return camera_; }
    Vector2 Size() const { return size_; }  // stays, whatever the hooks do with the camera's target

    static const CameraPass* Current();

private:
    struct Item {
        Shape* shape;
        DrawGroup* group;
        Material* material;
        int part, queue, layer, order;
        float distance;
        uint64_t activationOrder;
    };

    void CallHooks(void (CameraHooks::*hook)(Camera&));
    bool SharesDepth() const;
    void Aim();
    void ClearPicture();
    void Collect();
    void Add(Shape& shape, const Frustum& frustum);
    void RunCommands(CameraMoment moment);
    void DrawItems(const std::vector<Item>& items);
    void HandOver();
    Material* Replaced(Material& material);

    Camera& camera_;
    CameraPass* outer_;  // a camera rendered inside another one's hook
    Vector2 size_;
    View view_;
    Ref<Target> color_, depth_;     // what it draws to
    Target* temporary_ = nullptr;   // when its picture is to be handed over
    CameraHooks* taker_ = nullptr;
    // Kept from pass to pass, so that drawing allocates nothing.
    std::vector<Item>* opaque_;
    std::vector<Item>* transparent_;
    Graphics::Surface surfaceBefore_;
    View viewBefore_;
};
