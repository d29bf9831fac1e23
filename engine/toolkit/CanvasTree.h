// What a root canvas draws, in order: its elements and shapes as a flat list that follows the tree.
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

// The plane that elements are drawn in, and how fine its picture is. A canvas that moves with its camera keeps its
// elements in their places.
struct Element::Sight {
    int frame;
    float pixels = 1;        // real pixels in a unit of the plane
    bool isFixed = true;     // it always covers the same pixels: texts can stand on whole ones
    Vector2 grid;            // of these in a unit across and upwards: screens are a whole number of units wide
    Vector2 corner;          // where they begin
    bool isWorld = true;     // its space is the world's
    Matrix fromWorld;
};

// All elements that are drawn together: those of the canvas, or those below a camera in its tree, which that camera
// alone draws.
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

    // Brings all meshes up to date.
    void Update();

    // Elements that take touches at a point, front first.
    void ElementsAt(Vector2 screenPoint, std::vector<Element*>& hit) const;

    Camera* OwnCamera() const { return camera_; }

private:
    friend class CanvasTree;
    struct Node {
        SceneObject* object;
        uint64_t serial;       // of the object
        Element* element;
        Group* group;
        Mask* mask;
        ClipBox* clip;
        Ref<Shape> shape;
        int parent;            // the nearest node above, or -1
        int end;               // behind its last descendant
        bool filtersTouches;

        // As last seen; not part of the comparison.
        int layer = -1;
        float alpha = -1;
        uint32_t version = 0;  // of a cutting node's place
        bool isSeen = false;   // its element
        bool isInPlace = true; // its shape names no sorting layer of its own

        bool IsSame(const Node& other) const {
            return serial == other.serial && element == other.element && group == other.group && mask == other.mask &&
                   clip == other.clip && shape == other.shape && parent == other.parent && end == other.end;
        }
    };
    struct Variant {           // what cameras with the same layers see
        uint32_t layers;
        uint32_t content = 0;
        std::unique_ptr<Batch> batch;
    };

    void TakeNodes();          // those just collected
    void ReleaseShapes();
    Element::Sight MakeSight();
    void Fill(Batch& batch, uint32_t layers);
    void PushCut(Batch& batch, const Node& node, bool isMask);

    Canvas& canvas_;
    Ref<Camera> camera_;
    std::vector<Node> nodes_, next_;
    std::vector<Variant> variants_;
    uint32_t content_ = 1;     // grows when something looks different
    uint32_t layers_ = 0;      // all that occur
    Matrix toWorld_;           // from the plane that elements are drawn in
    Element::Sight sight_;
    struct Cut {
        int end;
        bool isMask;
        Vector2 lowest, highest;  // nothing outside can be seen
    };
    std::vector<Cut> cuts_;
    std::vector<BatchVertex> maskVertices_;
};

class CanvasTree {
public:
    explicit CanvasTree(Canvas& canvas) : canvas_(canvas) {}

    void Follow();  // takes in what has changed in the tree
    const std::vector<std::unique_ptr<CanvasPart>>& Parts() const { return parts_; }

private:
    CanvasPart& PartOf(Camera* camera);
    void Collect(SceneObject& object, CanvasPart& part, int parent);

    Canvas& canvas_;
    std::vector<std::unique_ptr<CanvasPart>> parts_;  // the canvas's own first
    uint32_t seen_ = 0;
    size_t used_ = 0;
};
