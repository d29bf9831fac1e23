// The game's texts, by their keys.
#pragma once
#include "assets/Wanted.h"
#include "engine/core/Format.h"
#include "frame/data/TextTable.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "ui/core/TextSource.h"

class TextAsset;

namespace Ovra {

//   TextOf("mobile_list_04", 5)                                      "5 h ago"
//   TextManager::Instance()->GetGUIText("mobile_list_04(5)")         the same, as templates write it
class TextManager : public Vyxo::SceneBehaviourSingleton<TextManager>, public Vyxo::TextSource {
    COMPONENT(TextManager, SceneBehaviour)
public:
    bool IsError = false;  // whether the last load failed; what it had read until then can be used

    void OnWake() override { Vyxo::TextSource::current = this; }  // labels may ask for texts before Initialize
    void Initialize();                                            // loads the built-in texts once; removes those of LoadAssetBundleText
    Routine LoadSystemText();
    // Loads the text tables of a screen or story, by name. Their texts take priority until the next Initialize or ClearTemporaryText.
    Routine LoadAssetBundleText(Wanted wanted, std::vector<std::string> iFileNames);
    void ClearTemporaryText() { temporaryTextList_.Clear(); }

    static constexpr std::string_view GetLanguageName() { return "jp"; }

    bool IsRegistTextKey(std::string_view iTextKey) const;
    // Empty for an unknown key.
    std::string GetText(std::string_view iTextKey) const;
    std::string GetText(std::string_view iTextKey, std::span<const FormatValue> iParam) override;
    template <class... Values>
        requires(sizeof...(Values) > 0 && (std::is_constructible_v<FormatValue, const Values&> && ...))
    std::string GetText(std::string_view iTextKey, const Values&... values) {
        const std::initializer_list<FormatValue> list{FormatValue(values)...};
        return GetText(iTextKey, std::span(list.begin(), list.size()));
    }
    std::string GetGUIText(std::string_view iTextKey) override;

private:
    std::string_view Find(std::string_view key) const;
    using TableFiles = std::vector<Asset<TextAsset>>;                               // null for a bundle without a table
    RoutineOf<TableFiles> Download(Wanted wanted, std::vector<std::string> names);  // empty after an error
    void LoadFiles(TextTable& table, const TableFiles& files);
    bool LoadFile(TextTable& table, const Asset<TextAsset>& file);

    TextTable textList_;           // the built-in texts, and those that LoadSystemText has loaded
    TextTable temporaryTextList_;  // the texts that LoadAssetBundleText has loaded
    size_t systemChecksum_ = 0;    // of the files that LoadSystemText has loaded
};

template <class... Values>
std::string TextOf(std::string_view key, const Values&... values) {
    return TextManager::Instance()->GetText(key, values...);
}

}  // namespace Ovra
