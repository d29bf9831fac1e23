// Draws one camera's picture, and calls the hooks before and after it.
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
    Vector2 Size() const { return size_; }  // fixed at the start, even if a hook changes the camera's target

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
    CameraPass* outer_;  // the pass in whose hook this pass runs, if any
    Vector2 size_;
    View view_;
    Ref<Target> color_, depth_;    // the camera's targets; both empty: the screen
    Target* temporary_ = nullptr;  // set if a hook takes the picture, or for several samples per pixel: then the camera draws to it first
    CameraHooks* taker_ = nullptr;
    // Later passes reuse these lists, to avoid new allocations.
    std::vector<Item>* opaque_;
    std::vector<Item>* transparent_;
    Graphics::Surface surfaceBefore_;
    View viewBefore_;
};
