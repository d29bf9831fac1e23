/*
 * Draws what one camera sees, in a fixed chain of steps that Run starts. Hooks come first, since
 * they may still change the scene; then Aim picks the surface and the view, ClearPicture empties
 * it, and Collect sorts the visible shapes and groups into an opaque and a transparent list.
 * Attached commands run before each list is drawn, and HandOver passes the picture on if it went
 * to a temporary target. Passes can nest: `current` is the innermost running one, and each pass
 * remembers the one around it.
 */
#include "engine/draw/CameraPass.h"

#include "engine/core/Event.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Commands.h"
#include "engine/draw/Copy.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shapes.h"

namespace {

// Queue 2500 still goes to the opaque list, 2501 to the transparent one.
constexpr int LastOpaqueQueue = 2500;

CameraPass* current = nullptr;

}  // namespace

const CameraPass* CameraPass::Current() { return current; }

// Run, not the constructor, makes this pass the current one. The surface and view are saved here,
// so that the destructor can give them back to the outer pass.
CameraPass::CameraPass(Camera& camera) : camera_(camera), outer_(current) {
    // One pair of lists for each level of nesting: a camera's hook may draw another camera.
    static std::vector<std::unique_ptr<std::pair<std::vector<Item>, std::vector<Item>>>> lists;
    // The outermost pass gets pair 0, a pass inside one of its hooks pair 1. One new pair is
    // enough, since the outer pass has already made its own. The unique_ptr keeps pairs in place
    // when `lists` grows, as outer passes still hold pointers into them.
    size_t depth = 0;
    for (CameraPass* pass = outer_; pass; pass = pass->outer_) ++depth;
    if (lists.size() <= depth) lists.push_back(std::make_unique<std::pair<std::vector<Item>, std::vector<Item>>>());
    opaque_ = &lists[depth]->first;
    transparent_ = &lists[depth]->second;
    size_ = camera.PictureSize();
    surfaceBefore_ = Graphics::CurrentSurface();
    viewBefore_ = Graphics::CurrentView();
}

CameraPass::~CameraPass() {
    if (!outer_) return;
    Graphics::SetSurface(surfaceBefore_.color, surfaceBefore_.depth);
    Graphics::SetView(viewBefore_);
}

void CameraPass::CallHooks(void (CameraHooks::*hook)(Camera&)) {
    for (size_t i = 0; i < camera_.Host()->Components().size(); ++i) {  // a hook may add or remove components
        SceneBehaviour* component = camera_.Host()->Components()[i];
        auto* hooks = dynamic_cast<CameraHooks*>(component);
        if (!hooks || !component->IsRunning() || component->IsDoomed()) continue;
        try {
            (hooks->*hook)(camera_);
        } catch (...) {
            LogFailure("camera", component);
        }
    }
}

void CameraPass::Run() {
    if (camera_.HasLostTarget()) return;
    // A BeforeCamera hook may destroy the camera; this handle shows it afterwards.
    const Ref<Camera> camera = &camera_;
    current = this;
    struct Leave {
        CameraPass* outer;
        ~Leave() { current = outer; }
    } leave{outer_};

    CallHooks(&CameraHooks::BeforeCamera);
    if (!camera || camera_.HasLostTarget()) return;
    for (size_t i = 0; i < DrawnHook::All().size(); ++i) {
        DrawnHook* hook = DrawnHook::All()[i];
        auto* component = dynamic_cast<SceneBehaviour*>(hook);
        if (!component || !component->IsRunning() || component->IsDoomed() || !(camera_.layers >> component->Host()->Layer() & 1)) continue;
        try {
            hook->BeforeDrawnBy(camera_);
        } catch (...) {
            LogFailure("drawing", component);
        }
    }

    Aim();
    ClearPicture();
    Collect();
    RunCommands(CameraMoment::BeforeOpaque);
    DrawItems(*opaque_);
    RunCommands(CameraMoment::BeforeTransparent);
    DrawItems(*transparent_);
    Drawing::DrawWarmUps(&camera_, view_);
    CallHooks(&CameraHooks::AfterCamera);
    HandOver();
}

// Whether any camera draws to the screen without clearing it, and so needs the depth values of earlier cameras.
bool CameraPass::SharesDepth() const {
    static std::vector<Camera*> cameras;
    Camera::ListAll(cameras);
    return std::ranges::any_of(cameras, [](const Camera* other) { return !other->Target() && other->clear == CameraClear::Nothing; });
}

void CameraPass::Aim() {
    color_ = camera_.target_;
    depth_ = camera_.depthTarget_;
    // If several components take the picture, the last one in the list gets it.
    for (SceneBehaviour* component : camera_.Host()->Components())
        if (auto* hooks = dynamic_cast<CameraHooks*>(component); hooks && component->IsRunning() && hooks->TakesPicture()) taker_ = hooks;
    if (taker_) {
        TargetSpec spec{.width = int(size_.x), .height = int(size_.y), .samples = color_ ? color_->Spec().samples : 1};
        temporary_ = Target::Borrow(spec);
        Graphics::SetSurface(temporary_, depth_);
    } else if (!color_ && !depth_ && !camera_.isOrthographic && camera_.allowsSamples && camera_.clear != CameraClear::Nothing &&
               Screen::Samples() > 1 && !SharesDepth()) {
        // The multisampled target has its own depth, and HandOver copies only colour. That is why
        // a camera that needs the screen's depth rules this branch out.
        const IntVector2 pixels = Screen::Pixels();
        temporary_ = Target::Borrow({.width = pixels.x, .height = pixels.y, .samples = 4});
        Graphics::SetSurface(temporary_);
    } else Graphics::SetSurface(color_, depth_);
    // MakeView uses size_, even if a hook has changed the target.
    view_ = camera_.MakeView();
    Graphics::SetView(view_);
}

void CameraPass::ClearPicture() {
    // A temporary target is cleared even with CameraClear::Nothing, as it doesn't hold what the
    // screen shows.
    if (camera_.clear == CameraClear::Nothing && !temporary_) return;
    // Colour is stored multiplied by its alpha: background (1, 0.5, 0) with alpha 0.5 becomes
    // (0.5, 0.25, 0). DepthOnly leaves the colour alone when drawing directly, but makes a
    // temporary target transparent, so that LayPicture keeps the screen visible there.
    const Color b = camera_.clear == CameraClear::DepthOnly ? Color(0, 0, 0, 0) : camera_.background;
    const Color multiplied(b.r * b.a, b.g * b.a, b.b * b.a, b.a);
    Graphics::Clear(camera_.clear == CameraClear::Color || temporary_ ? &multiplied : nullptr, true);
}

// Null tells Add to skip the material: a replacement shader draws only materials whose shader has
// the same, non-empty value for the chosen tag.
Material* CameraPass::Replaced(Material& material) {
    Shader* shader = camera_.replacement_;
    if (!shader) return &material;
    const std::string& wanted = shader->Tag(camera_.replacementTag_);
    if (wanted.empty() || material.DrawingShader().Tag(camera_.replacementTag_) != wanted) return nullptr;
    return material.Replaced(*shader);
}

void CameraPass::Add(Shape& shape, const Frustum& frustum) {
    if (shape.IsDoomed() || !(camera_.layers >> shape.Host()->Layer() & 1) || !frustum.Meets(Shapes::Bounds(shape))) return;
    // Shapes of a group become items of their own only with a sorting layer other than 0. Those in
    // groups over all cameras are left to DrawOverAll.
    if (DrawGroup* group = shape.InDrawGroup()) {
        if (shape.sortingLayer == 0 || group->IsOverAll() || !group->IsSeenBy(camera_)) return;
    }
    // Measured along the view direction, not straight to the centre: from the origin looking along
    // z, a centre at (3, 0, 10) has distance 10.
    const float distance = Maths::Dot(Shapes::Bounds(shape).centre - view_.position, view_.ahead);
    shape.EachPart([&](int part, Material& material) {
        Material* used = Replaced(material);
        if (!used) return;
        // The shape's own material decides the list and the order, even when a replacement is
        // drawn.
        const int queue = material.Queue();
        auto& items = queue <= LastOpaqueQueue ? *opaque_ : *transparent_;
        items.push_back({&shape, nullptr, used, part, queue, shape.sortingLayer, shape.sortingOrder, distance, Shapes::ActivationOrder(shape)});
    });
}

void CameraPass::Collect() {
    opaque_->clear();
    transparent_->clear();
    const Frustum frustum(view_);
    for (Shape* shape : Shapes::All()) Add(*shape, frustum);
    if (!camera_.replacement_)
        for (DrawGroup* group : DrawGroup::All()) {
            if (group->IsOverAll() || !group->IsSeenBy(camera_)) continue;
            const float distance = Maths::Dot(group->Middle() - view_.position, view_.ahead);
            // Within one layer and order, queue 3000 puts a group after shapes of queue 2900 and
            // before those of queue 3100.
            transparent_->push_back({nullptr, group, nullptr, 0, 3000, group->SortingLayer(), group->SortingOrder(), distance, 0});
        }
    // Near shapes come first, so that the depth test can reject hidden pixels behind them. The
    // sort isn't stable; the last keys keep shapes at equal distance from changing places between
    // frames.
    std::ranges::sort(*opaque_, [](const Item& a, const Item& b) {
        if (a.queue != b.queue) return a.queue < b.queue;
        if (a.distance != b.distance) return a.distance < b.distance;
        return a.activationOrder != b.activationOrder ? a.activationOrder < b.activationOrder : a.part < b.part;
    });
    // Far items come first, because blending needs what lies behind to be there already. Layer,
    // order and queue outrank distance: layer 0 at distance 2 is drawn before layer 1 at distance
    // 50.
    std::ranges::sort(*transparent_, [](const Item& a, const Item& b) {
        if (a.layer != b.layer) return a.layer < b.layer;
        if (a.order != b.order) return a.order < b.order;
        if (a.queue != b.queue) return a.queue < b.queue;
        if (a.distance != b.distance) return a.distance > b.distance;
        return a.activationOrder != b.activationOrder ? a.activationOrder < b.activationOrder : a.part < b.part;
    });
}

void CameraPass::RunCommands(CameraMoment moment) {
    for (size_t i = 0; i < camera_.attached_.size(); ++i)
        if (camera_.attached_[i].moment == moment && camera_.attached_[i].commands) camera_.attached_[i].commands->Run();
}

void CameraPass::DrawItems(const std::vector<Item>& items) {
    for (const Item& item : items) {
        if (item.group) {
            item.group->Draw(&camera_, view_);
            // The group may have set a view of its own; the next items need the camera's.
            Graphics::SetView(view_);
            continue;
        }
        Graphics::SetTint(item.shape->tint);
        item.shape->DrawPart(item.part, *item.material);
    }
    Graphics::SetTint({1, 1, 1, 1});
}

// Without a taker, only the multisampled picture gets here. A failing taker is logged, and the
// target is still returned.
void CameraPass::HandOver() {
    if (!temporary_) return;
    if (!taker_) camera_.clear == CameraClear::DepthOnly ? LayPicture(*temporary_) : CopyPicture(temporary_, nullptr);
    else try {
            taker_->OnPicture(camera_, *temporary_, color_);
        } catch (...) {
            LogFailure("camera", &camera_);
        }
    Target::Return(temporary_);
}
