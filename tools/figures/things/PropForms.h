// What things in pictures are made of: forms in usual paints or in the idol's own colour.
#pragma once
#include <functional>

#include "tools/figures/form/Model.h"
#include "tools/figures/things/Forms.h"

namespace tools::figures {

class PropForms : protected Forms {
public:
    static void AddTo(Model& model, Solid thing) {
        model.parts.emplace_back(Part{"prop", std::move(thing), {"figures/mat_cloth", "figures/mat_cloth_gloss"}}).FindNormals();
    }

protected:
    explicit PropForms(const Color& own) : own_(own), light_(Maths::Lerp(own, White, 0.6f)) {}

    static constexpr Color Gold{0.98f, 0.82f, 0.42f}, Brown{0.62f, 0.40f, 0.28f}, Green{0.42f, 0.72f, 0.40f}, Red{0.92f, 0.32f, 0.38f},
        Yellow{1, 0.86f, 0.34f};

    // A cloth of so many squares, which is seen from both sides. `at`: the place of a corner; both shares go from 0 to 1.
    void Sheet(int columns, int rows, const std::function<Vector3(float, float)>& at, const std::function<Color(int, int)>& colorOf) {
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column)
                for (const bool isBack : {false, true}) {
                    const float left = float(column) / columns, low = float(row) / rows, step = 0.5f / columns;
                    const Vector3 out = Maths::Normalize(Maths::Cross(at(left + step, low) - at(left, low), at(left, low + step) - at(left, low)) * 1e4f);
                    Solid square;
                    for (const auto& [x, y] : {std::pair{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
                        Vertex vertex(at(float(column + x) / columns, float(row + y) / rows) + out * (isBack ? -0.0015f : 0.0015f));
                        vertex.color = colorOf(column, row);
                        square.Add(vertex);
                    }
                    if (isBack) square.Quad(0, 3, 2, 1);
                    else square.Quad(0, 1, 2, 3);
                    Append(square);
                }
    }
    // Turns what was made since then, and moves it.
    void Move(size_t firstVertex, const Quaternion& turn, Vector3 to) {
        for (size_t i = firstVertex; i < solid_.vertices.size(); ++i) solid_.vertices[i].at = turn * solid_.vertices[i].at + to;
    }
    size_t Now() const { return solid_.vertices.size(); }

    const Color own_, light_;
};

}  // namespace tools::figures
