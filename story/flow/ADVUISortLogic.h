// Sets in which order the parts of the story's screen are drawn, for each phase of the story.
#pragma once
#include <initializer_list>
#include <string_view>

#include "engine/core/SceneObject.h"

namespace Ovra {

class ADVUISortLogic {
public:
    explicit ADVUISortLogic(SceneObject* canvas) : canvas_(canvas) {}
    void SetUIAtLoading() const;
    void SetUIAtStart() const;
    void SetUIAtEnd() const;
    void SetUIAsIncludeMessageFade() const;  // fades cover the message window
    void SetUIAsExcludeMessageFade() const;

private:
    void Order(std::initializer_list<std::string_view> names) const;  // the last one in front
    void Show(std::string_view name, bool shown) const;
    Ref<SceneObject> canvas_;
};

}  // namespace Ovra
