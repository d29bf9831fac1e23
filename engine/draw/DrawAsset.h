// What textures, meshes, materials, shaders and sprites share: they can be loaded or made by code.
#pragma once
#include "engine/core/Fields.h"

class DrawAsset : public Object {
public:
    // Ends a thing that code made: every handle reads none. A loaded one lives on while anyone holds it.
    void Destroy() {
        if (!isLoaded_) End();
    }
    bool IsLoaded() const { return isLoaded_; }
    void SetLoaded() { isLoaded_ = true; }

private:
    bool isLoaded_ = false;
};
