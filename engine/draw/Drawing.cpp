/*
 * Hooks two steps into the frame loop: Prepare computes layouts and measures shapes, and Frame
 * later makes the picture. Frame lists the cameras, lets Look mark and skin what they see, runs a
 * CameraPass for each, then draws the groups in front of all and presents the result. If no camera
 * draws, a dry run may show that the window's picture can stay. Warm-ups ride along in both the
 * camera passes and DrawOverAll.
 */
#include "engine/draw/Drawing.h"

#include "engine/core/Application.h"
#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/CameraPass.h"
#include "engine/draw/DryRun.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/Skinning.h"
#include "engine/draw/Target.h"
#include "engine/draw/Window.h"

namespace {

// A static inside a function exists from its first use, so static objects in other source files
// can register before this file's own are set up.
std::vector<DrawGroup*>& DrawGroups() {
    static std::vector<DrawGroup*> groups;
    return groups;
}
std::vector<std::function<void()>>& Preparations() {
    static std::vector<std::function<void()>> calls;
    return calls;
}

uint64_t frame = 1;

constexpr int WarmUpFrames = 3;
constexpr float WarmUpScale = 0.001f;
struct WarmUpTree {
    Ref<SceneObject> top;
    int end;  // number of the last frame that draws the tree, by FrameTime::Count(), which also counts frames without a picture
};
std::vector<WarmUpTree> warmUps;

// Draws the groups in front of all cameras, such as canvases, and the shapes in them whose sorting layer isn't the default.
void DrawOverAll() {
    // Either `group` or `shape` is set. `turn` is the place in the list before sorting; at equal
    // layer and order it keeps groups ahead of shapes.
    struct Item {
        DrawGroup* group;
        Shape* shape;
        int layer, order;
        size_t turn;
    };
    static std::vector<Item> items;
    items.clear();
    for (DrawGroup* group : DrawGroups())
        if (group->IsOverAll()) items.push_back({group, nullptr, group->SortingLayer(), group->SortingOrder(), items.size()});
    if (items.empty()) return;
    for (Shape* shape : Shapes::All())
        if (shape->InDrawGroup() && shape->InDrawGroup()->IsOverAll() && shape->sortingLayer != 0 && !shape->IsDoomed())
            items.push_back({nullptr, shape, shape->sortingLayer, shape->sortingOrder, items.size()});
    std::ranges::sort(items, [](const Item& a, const Item& b) {
        if (a.layer != b.layer) return a.layer < b.layer;
        return a.order != b.order ? a.order < b.order : a.turn < b.turn;
    });

    Graphics::SetSurface(nullptr);
    const View view = View::OfScreen();
    Graphics::SetView(view);
    Graphics::Clear(nullptr, true);  // removes the cameras' depth and stencil
    for (const Item& item : items) {
        if (item.shape) item.shape->DrawAll();
        else item.group->Draw(nullptr, view);
    }
    Drawing::DrawWarmUps(nullptr, view);
}

// Initializing this constant registers both steps, before the frame loop runs.
const bool isRegistered = [] {
    FrameLoop::Add(FrameLoop::Phase::Layout, [] {
        if (Window::IsOpen()) Drawing::Prepare();
    });
    FrameLoop::Add(FrameLoop::Phase::Drawing, [] {
        if (!Window::IsOpen()) return;
        // At 60 frames per second and a target of 30, this is 2, and every second frame makes a
        // picture. A target above the rate gives 0, which max raises to 1. Warm-ups need each
        // frame, as their end is counted in frames.
        const int framesAPicture = warmUps.empty() ? std::max(1, Application::FrameRate() / Application::TargetFrameRate()) : 1;
        if (Drawing::isOnDemand || Application::IsPaused() || FrameTime::Count() % framesAPicture) Graphics::EmptyBin();  // Frame does this, too
        else Drawing::Frame();
    });
    return true;
}();

}  // namespace

DrawGroup::DrawGroup() { DrawGroups().push_back(this); }
DrawGroup::~DrawGroup() { std::erase(DrawGroups(), this); }
const std::vector<DrawGroup*>& DrawGroup::All() { return DrawGroups(); }

namespace Drawing {

void BeforeAll(std::function<void()> call) { Preparations().push_back(std::move(call)); }

void Prepare() {
    // A failing call is logged and the others still run. Measuring comes last, so that it sees
    // what they changed.
    for (const auto& call : Preparations()) {
        try {
            call();
        } catch (...) {
            LogFailure("layout", nullptr);
        }
    }
    Shapes::Measure();
    Skinning::Begin();
}

// All cameras mark their shapes first, so that one skinning call serves them all.
void Look(std::span<Camera* const> cameras) {
    static std::vector<View> views;
    views.clear();
    for (Camera* camera : cameras) Shapes::MarkSeen(views.emplace_back(camera->MakeView()), frame);
    Skinning::SkinSeen(frame, views);
}

void Frame() {
    // The new number tells this frame's marks from those of earlier frames.
    ++frame;
    Graphics::counts = {};
    Graphics::EmptyBin();

    static std::vector<Camera*> cameras;
    Camera::ListAll(cameras);
    // Only cameras that draw the layer "Default" are dropped; one with other layers alone still
    // draws.
    if (isCovered && isCovered() && warmUps.empty())
        std::erase_if(cameras, [world = Layers::Mask("Default")](const Camera* camera) { return camera->layers & world; });
    Look(cameras);
    const bool isFlat = cameras.empty();
    // Returns before anything is cleared or presented, so the window keeps its picture.
    if (isFlat && DryRun::IsSame(DrawOverAll)) return;
    Target::FreeUnused();

    Graphics::SetSurface(nullptr);
    const Color black(0, 0, 0, 1);
    Graphics::Clear(&black, true);
    static std::vector<Ref<Camera>> turns;  // a hook may destroy a camera
    turns.assign(cameras.begin(), cameras.end());
    for (const Ref<Camera>& turn : turns)
        if (Camera* camera = turn.Get(); camera && camera->IsRunning() && !camera->IsDoomed()) CameraPass(*camera).Run();
    DrawOverAll();
    Window::Present();
    // Accept must follow Present, and only a frame that began with a dry run has fresh records to
    // accept.
    if (isFlat) DryRun::Accept();
}

// A call in frame 10 sets the end to 13; DrawWarmUps drops the tree in frame 14.
void WarmUp(SceneObject& top) { warmUps.push_back({&top, FrameTime::Count() + WarmUpFrames}); }

void DrawWarmUps(const Camera* camera, const View& view) {
    std::erase_if(warmUps, [](const WarmUpTree& tree) { return !tree.top || tree.end < FrameTime::Count(); });
    if (warmUps.empty()) return;
    View tiny = view;
    // Scaling after the projection shrinks everything towards the centre of the picture and leaves
    // depth alone: what spans 1920 pixels then covers about 2.
    tiny.projection = Maths::Scaling({WarmUpScale, WarmUpScale, 1}) * view.projection;
    Graphics::SetView(tiny);
    for (const WarmUpTree& tree : warmUps)
        for (Shape* shape : tree.top->GetAllBelow<Shape>()) {
            const bool isOverAll = shape->InDrawGroup() && shape->InDrawGroup()->IsOverAll();
            // With a camera, skips shapes in groups over all cameras and on layers it doesn't
            // draw; without one, takes only shapes in such groups.
            if (shape->IsDoomed() || (camera ? isOverAll || !(camera->layers >> shape->Host()->Layer() & 1) : !isOverAll)) continue;
            shape->EachPart([&](int part, Material& material) {
                for (int pass = 0; pass < int(material.DrawingShader().Passes().size()); ++pass) shape->WarmUpPart(part, material, pass);
            });
        }
    // The caller goes on with its own view.
    Graphics::SetView(view);
}

uint64_t FrameNumber() { return frame; }

}  // namespace Drawing
