// A reusable list of what to draw: parts of shapes, each with a material.
#pragma once
#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/Shape.h"

class Commands : public Object {
    OBJECT(Commands, void)
public:
    static Asset<Commands> Make(std::string name = {});

    void Clear() { items_.clear(); }
    void Draw(Shape* shape, Material* material, int part = 0, int pass = -1);
    size_t Count() const { return items_.size(); }

    // Draws the list with the current view. Skips inactive and destroyed shapes, and destroyed materials.
    void Run() const;

protected:
    Commands() = default;

private:
    struct Item {
        Ref<Shape> shape;
        Ref<Material> material;
        int part, pass;
    };
    std::vector<Item> items_;
};
