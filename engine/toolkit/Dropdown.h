// Shows one of several options, and all of them in a list when clicked.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/toolkit/Control.h"

class Text;

class Dropdown : public Control, public IPointerClick {
    COMPONENT(Dropdown, Control)
public:
    Ref<Text> caption;
    // An inactive child, which Open copies: a scroll view whose content holds one toggle with a text. The toggle is copied for each option.
    Ref<SceneObject> list;
    Event<int> onChanged;  // only for changes by the player

    const std::vector<std::string>& Options() const { return options; }
    void AddOptions(const std::vector<std::string>& more);
    void ReplaceOptions(std::vector<std::string> all);  // keeps the index
    void ClearOptions();                                // the index becomes 0

    int Index() const { return index; }
    void SetIndex(int index);  // the option may be added later
    void Refresh();            // shows the option at the index

    bool IsOpen() const { return open_ != nullptr; }
    void Open();
    void Close();

    void OnPointerClick(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Choose(int index);

    std::vector<std::string> options;
    int index = 0;
    Ref<SceneObject> open_, blocker_;
};
