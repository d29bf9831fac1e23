// A text component that shows the text of its key when it starts.
#pragma once
#include "engine/toolkit/Text.h"
#include "ui/core/TextSource.h"

namespace Ovra {

//   "VyxoText": { "TextKey": "common_popup_btn_ok", "size": 28 }
class VyxoText : public Text {
    COMPONENT(VyxoText, Text)
public:
    std::string TextKey;            // "key" or "key(a,b)"
    bool UsebleNormalText = false;  // OnStart keeps the template's text

    void SetText(std::string_view textKey);
    template <class... Arguments>
        requires(sizeof...(Arguments) > 0)
    void SetText(std::string_view textKey, const Arguments&... arguments) {
        const std::initializer_list<FormatValue> values{FormatValue(arguments)...};
        SetFormatted(textKey, {values.begin(), values.size()});
    }

    virtual void ShowKey();                          // call it again when the text tables have changed
    static void ShowKeysBelow(SceneObject& object);  // calls ShowKey for all VyxoTexts in and below the object
    void OnStart() override {
        if (!UsebleNormalText) ShowKey();
    }

private:
    void SetFormatted(std::string_view textKey, std::span<const FormatValue> arguments);
};

}  // namespace Ovra
