// What a root canvas draws: its elements and shapes, in flat lists that have the order of the tree.
#pragma once
#include <memory>
#include <vector>

#include "engine/draw/Batch.h"
#include "engine/draw/Drawing.h"
#include "engine/toolkit/Element.h"

class Camera;
class Canvas;
class ClipBox;
class Group;
class Mask;
class Shape;
class TouchFilter;

// The plane that elements are drawn in, and its resolution. When a canvas moves with its camera, the elements keep their
// places in this plane.
struct Element::Sight {
    int frame;
    float pixels = 1;     // real pixels per unit of the plane
    bool isFixed = true;  // the plane always covers the same pixels, so texts can be aligned to them
    Vector2 grid;         // real pixels per unit, horizontally and vertically: the two differ a little
    Vector2 corner;       // the canvas's lower left corner, in the plane's coordinates
    bool isWorld = true;  // the plane's coordinates are the world's
    Matrix fromWorld;
};

// Elements that are drawn together. Those below a camera in the canvas's tree form a part that only this camera draws; all
// others form the canvas's own part.
class CanvasPart final : public DrawGroup {
public:
    CanvasPart(Canvas& canvas, Camera* camera);
    ~CanvasPart() override;

    bool IsOverAll() const override;
    bool IsSeenBy(const Camera& camera) const override;
    int SortingLayer() const override;
    int SortingOrder() const override;
    Vector3 Middle() const override;
    void Draw(const Camera* camera, const View& view) override;

    // Updates the meshes that are needed for drawing.
    void Update();

    // Adds the elements that take touches at a point, front first.
    void ElementsAt(Vector2 screenPoint, std::vector<Element*>& hit) const;

    Camera* OwnCamera() const { return camera_; }

private:
    friend class CanvasTree;
    struct Node {
        SceneObject* object;
        uint64_t serial;  // the object's serial number
        Element* element;
        Group* group;
        Mask* mask;
        ClipBox* clip;
        Ref<Shape> shape;
        int parent;  // index of the nearest node above, or -1
        int end;     // index after its last descendant
        bool filtersTouches;

        // Update sets these values. IsSame ignores them.
        int layer = -1;
        float alpha = -1;
        uint32_t version = 0;   // version of the object's place; only used with a mask or clip box
        bool isSeen = false;    // whether its element is drawn
        bool isInPlace = true;  // its shape has sorting layer 0, so it is drawn among the elements

        bool IsSame(const Node& other) const {
            return serial == other.serial && element == other.element && group == other.group && mask == other.mask && clip == other.clip &&
                   shape == other.shape && parent == other.parent && end == other.end;
        }
    };
    struct Variant {  // what cameras with the same layers see
        uint32_t layers;
        uint32_t content = 0;
        std::unique_ptr<Batch> batch;
    };

    void TakeNodes();  // takes next_ over as nodes_
    void ReleaseShapes();
    Element::Sight MakeSight();
    void Fill(Batch& batch, uint32_t layers);
    void PushCut(Batch& batch, const Node& node, bool isMask);

    Canvas& canvas_;
    Ref<Camera> camera_;
    std::vector<Node> nodes_, next_;
    std::vector<Variant> variants_;
    uint32_t content_ = 1;  // grows when something looks different
    uint32_t layers_ = 0;   // a bit for each render layer of the nodes
    Matrix toWorld_;        // from the plane that elements are drawn in
    Element::Sight sight_;
    struct Cut {
        int end;
        bool isMask;
        Vector2 lowest, highest;  // corners of a rectangle; nothing outside it can be seen
    };
    std::vector<Cut> cuts_;
    std::vector<BatchVertex> maskVertices_;
};

class CanvasTree {
public:
    explicit CanvasTree(Canvas& canvas) : canvas_(canvas) {}

    void Follow();  // brings Parts up to date after changes in the tree
    const std::vector<std::unique_ptr<CanvasPart>>& Parts() const { return parts_; }

private:
    CanvasPart& PartOf(Camera* camera);
    void Collect(SceneObject& object, CanvasPart& part, int parent);

    Canvas& canvas_;
    std::vector<std::unique_ptr<CanvasPart>> parts_;  // first the canvas's own, then one for each camera in its tree
    uint32_t seen_ = 0;
    size_t used_ = 0;
};
