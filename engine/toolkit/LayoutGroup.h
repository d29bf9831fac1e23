// Base class of components that place the active children of their object, and place them again when a child or a size changes.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"

class LayoutGroup : public SceneBehaviour {
    COMPONENT(LayoutGroup, SceneBehaviour)
public:
    // The four steps of a layout, in this order. Inner groups are measured first and placed last.
    virtual void MeasureWidth() {}
    virtual void PlaceAcross() {}
    virtual void MeasureHeight() {}
    virtual void PlaceDown() {}

    void Request() { seen_ = 0; }  // lays it out in the next pass, even if nothing has changed

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    LayoutGroup() = default;
    std::vector<SceneObject*> ActiveChildren() const;  // those with a rectangle

private:
    friend class LayoutPass;
    uint64_t Signature() const;
    uint64_t seen_ = 0;
};

namespace Layouts {
void Run();                      // lays out the groups that have changed; done before each drawing
void RunNow(SceneObject& tree);  // lays out all active groups in a tree
}  // namespace Layouts
