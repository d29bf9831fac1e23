// Lists the stories that the content server has, to watch them: ./play --View.Initialize=Trials/Stories/Stories
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra {

class StoryTrial : public ViewBase {
    COMPONENT(StoryTrial, ViewBase)
public:
    Ref<SceneObject> row, list;  // the row is copied into the list for each story

    static bool Exists(const std::string& story);  // true if the catalogue lists its bundle
    static void Watch(const std::string& story);

protected:
    Routine OnInitialize() override;
};

}  // namespace Ovra
