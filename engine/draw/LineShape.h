// A thin strip through points. It always faces the camera.
#pragma once
#include "engine/draw/Shape.h"

class LineShape : public Shape {
    COMPONENT(LineShape, Shape)
public:
    std::vector<Vector3> points;
    bool isInWorld = true;  // the points are in world space, else in the object's
    float startWidth = 0.01f, endWidth = 0.01f;
    Color startColor{1, 1, 1, 1}, endColor{1, 1, 1, 1};

    void SetPoints(std::vector<Vector3> value) { points = std::move(value); }
    void SetWidth(float start, float end) { startWidth = start, endWidth = end; }
    void SetColors(Color start, Color end) { startColor = start, endColor = end; }

    Box WorldBounds() const override;
    void DrawPart(int part, Material& material, int pass) override;
    Material* PlainMaterial() const override;
};
