// Lists the stories that the content server has, those for developers last, to watch them: ./play --View.Initialize=Trials/Stories/Stories
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra {

class StoryTrial : public ViewBase {
    COMPONENT(StoryTrial, ViewBase)
public:
    Ref<SceneObject> row, list;  // copied for each line, into the list

    static bool Exists(const std::string& story);  // the catalogue knows it
    static void Watch(const std::string& story);

protected:
    Routine OnInitialize() override;
};

}  // namespace Ovra
