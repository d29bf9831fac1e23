// A developer's switch for the outlines of figures.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"

class Shape;

namespace Ovra {

class OutlineCtrl : public SceneBehaviour {
    COMPONENT(OutlineCtrl, SceneBehaviour)
public:
    static inline Ref<OutlineCtrl> octrl;

    void Setup(std::span<Shape* const> rens);  // registers the materials of these shapes for SetOutlines
    void SetOutlines(bool on);

    void OnWake() override;
    void OnStart() override;  // waits for the toggle "OutlineTgl" among the developers' controls

private:
    Routine FollowToggle();

    struct Outlined {
        Ref<Material> material;
        std::string shader;
    };
    std::vector<Outlined> materials_;
};

}  // namespace Ovra
