// A row of buttons over contents of which one is shown. The buttons call OnClickTab with its number.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth::Gasha {

class Tab : public SceneBehaviour {
    COMPONENT(Tab, SceneBehaviour)
public:
    std::vector<Ref<SceneObject>> contents;

    void OnClickTab(int enableIndex) {
        for (size_t i = 0; i < contents.size(); ++i) contents[i]->SetActive(int(i) == enableIndex);
    }
    void OnStart() override { OnClickTab(0); }
};

class LimitAndRatioTab : public Tab {
    COMPONENT(LimitAndRatioTab, Tab)
};

class RatioInnerTab : public Tab {
    COMPONENT(RatioInnerTab, Tab)
public:
    void ApplyData() {}
};

// Begins as its template says.
class AwakeningTab : public Tab {
    COMPONENT(AwakeningTab, Tab)
public:
    void OnStart() override {}
};

}  // namespace Ovra::Lumeth::Gasha
