// Controls for developers' panels, built in code. Anchors are fractions of the parent's rectangle, from its lower left corner.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/toolkit/ScrollBar.h"
#include "live/core/SceneTervel.h"

class InputField;
class ScrollView;
class Slider;
class Toggle;
class ToggleGroup;

namespace Ovra::Live::UtilTervel {

// A button that opens a list of choices.
class Dropdown2 : public SceneBehaviour {
    COMPONENT(Dropdown2, SceneBehaviour)
public:
    std::vector<std::string> textList;
    Event<int> onValueChanged;

    int value() const { return valueInst; }
    void SetValue(int value);  // an invalid index selects the first entry and raises onValueChanged; a valid one doesn't raise it
    void OnDoropdownButtonClicked();
    void OnBlockerAreaClicked();
    void OnSelect(int index);

    void OnWake() override;

private:
    void ShowText();

    int valueInst = 0;
    Ref<SceneObject> blocker_, dropdownList_;
};

// A whole number with two buttons that change it by one. Shown as a text or by a slider.
class UpdownBase : public SceneBehaviour {
    COMPONENT(UpdownBase, SceneBehaviour)
public:
    Event<int> onValueChanged;

    int value() const { return valueInst; }
    int maxValue() const { return max; }
    int minValue() const { return min; }
    void SetValue(int value);
    void SetMaxValue(int value);

    void OnWake() override;

protected:
    UpdownBase() = default;
    virtual void Show() = 0;

private:
    void Change(int value);

    int valueInst = 0, max = INT32_MAX, min = 0;
};

class Updown : public UpdownBase {
    COMPONENT(Updown, UpdownBase)
protected:
    void Show() override;
};

class UpdownSlider : public UpdownBase {
    COMPONENT(UpdownSlider, UpdownBase)
public:
    void OnWake() override;

protected:
    void Show() override;
};

Toggle& CreateToggle(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::string text,
                     std::function<void(bool)> callback = {});
ToggleGroup& CreateToggleGroup(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, const std::vector<std::string>& texts,
                               std::function<void(int)> callback = {});
ScrollBar& CreateScrollbar(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, SlideDirection direction,
                           std::function<void(float)> callback = {});
Slider& CreateSlider(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::function<void(float)> callback = {});
ScrollView& CreateScrollRect(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax);
// Shows the last `lineLimit` lines of a text; 0: all lines.
ScrollView& CreateScrolledText(SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::string_view text, int lineLimit);
InputField& CreateInputField(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::function<void(std::string)> callback);
Dropdown2& CreateDropdown(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::vector<std::string> texts,
                          std::function<void(int)> callback);
Updown& CreateUpdown(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::function<void(int)> callback = {});
UpdownSlider& CreateUpdownSlider(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::function<void(int)> callback = {});

}  // namespace Ovra::Live::UtilTervel
