// Shows one of several contents. The button of each tab must call OnClickTab with the index of its content.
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

// Unlike the other Tab classes, starts with the content that its template has activated, not with the first one.
class AwakeningTab : public Tab {
    COMPONENT(AwakeningTab, Tab)
public:
    void OnStart() override {}
};

}  // namespace Ovra::Lumeth::Gasha
