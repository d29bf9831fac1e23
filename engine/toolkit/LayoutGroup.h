// Places the active children of its object. Asked once when a child or the rectangle has changed.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"

class LayoutGroup : public SceneBehaviour {
    COMPONENT(LayoutGroup, SceneBehaviour)
public:
    // The four requests, in this order. Inner groups are measured first and placed last.
    virtual void MeasureWidth() {}
    virtual void PlaceAcross() {}
    virtual void MeasureHeight() {}
    virtual void PlaceDown() {}

    void Request() { seen_ = 0; }  // for the next pass, whatever has changed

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
void Run();                      // groups in which something is new; done before each drawing
void RunNow(SceneObject& tree);  // all groups in a tree
}  // namespace Layouts
