/*
 * Loads tables of texts into two TextTables and looks texts up in them, formatted with values if
 * there are some. A table is downloaded or taken from the resources, decrypted by TableCipher and
 * then split into entries by TextTable. The temporary table is searched before the lasting one, so
 * a screen or story can override a text for a while. IsError is reset when a load begins and
 * collects the failures of its files.
 */
#include "frame/data/TextManager.h"

#include "assets/AssetBundleDownloader.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Resources.h"
#include "frame/data/TableCipher.h"

namespace Ovra {

void TextManager::Initialize() {
    IsError = false;
    temporaryTextList_.Clear();
    // Call Initialize before LoadSystemText: once textList_ has an entry, the built-in file isn't
    // read.
    if (!textList_.IsEmpty()) return;
    LoadFile(textList_, Resources::Get<TextAsset>(Format("TextAsset/{0}/BI_{0}.gtx", GetLanguageName())));
}

Routine TextManager::LoadSystemText() {
    const TableFiles files = co_await Download(Wanted::Needed, {"cm", "md", "mb", "cd"});
    size_t checksum = 0;
    // The checksum depends on the order of the files, and a missing one counts as 0.
    for (const auto& file : files) checksum = checksum * 31 + (file ? std::hash<std::string_view>()(file->Bytes()) : 0);
    if (IsError || checksum == systemChecksum_) co_return;  // stories request these texts again; usually they are already loaded
    LoadFiles(textList_, files);
    // After a failure 0 is stored, so that the next call loads the files again instead of taking
    // them for known.
    systemChecksum_ = IsError ? 0 : checksum;
}

Routine TextManager::LoadAssetBundleText(Wanted wanted, std::vector<std::string> iFileNames) {
    // After a failed download the list of files is empty, and the texts loaded before stay as they
    // are.
    LoadFiles(temporaryTextList_, co_await Download(wanted, std::move(iFileNames)));
}

RoutineOf<TextManager::TableFiles> TextManager::Download(Wanted wanted, std::vector<std::string> names) {
    IsError = false;
    // "cm" becomes "cm_jp.gtx".
    for (std::string& name : names) name += Format("_{0}.gtx", GetLanguageName());
    AssetBundleDownloader downloader(wanted);
    downloader.AddFile(names);
    co_await downloader.Run();
    IsError = downloader.Result.IsError();
    TableFiles files;
    if (!IsError)
        for (const auto& entry : downloader.Result.DownloadList) files.push_back(TableCipher::OnlyFileOf(*entry.Asset));
    co_return files;
}

void TextManager::LoadFiles(TextTable& table, const TableFiles& files) {
    for (const auto& file : files)
        if (!LoadFile(table, file) && file) break;  // a damaged table ends the loading, a bundle without a table is skipped
}

bool TextManager::LoadFile(TextTable& table, const Asset<TextAsset>& file) {
    std::optional<std::string> text = TableCipher::Decrypt(file);
    const bool isWhole = text && table.Load(std::move(*text));
    // Adds to the error instead of setting it, so that a good file doesn't hide an earlier bad
    // one. A null file counts as an error too, but isn't logged here.
    IsError |= !isWhole;
    if (file && !isWhole) Log::Error("a table of texts is damaged, or was made with another TablePassword or TableSalt");
    return isWhole;
}

// The result points into the table's memory, so it must not be kept beyond a Clear. GetText copies
// it for that reason.
std::string_view TextManager::Find(std::string_view key) const {
    if (const auto text = temporaryTextList_.Find(key)) return *text;
    return textList_.Find(key).value_or("");
}

bool TextManager::IsRegistTextKey(std::string_view iTextKey) const { return temporaryTextList_.Contains(iTextKey) || textList_.Contains(iTextKey); }

std::string TextManager::GetText(std::string_view iTextKey) const { return std::string(Find(iTextKey)); }

std::string TextManager::GetText(std::string_view iTextKey, std::span<const FormatValue> iParam) { return FormatList(Find(iTextKey), iParam); }

std::string TextManager::GetGUIText(std::string_view iTextKey) {
    Vyxo::KeyWithArguments split;
    // A text that can't be split, or whose key isn't in textList_, is looked up as a whole.
    if (!Vyxo::KeyWithArguments::Split(iTextKey, split) || !textList_.Contains(split.key)) return GetText(iTextKey);
    std::vector<FormatValue> values;
    for (std::string& argument : split.arguments) {
        // For "mobile_list_04(5)" the argument is passed as the number 5. What isn't a whole
        // number stays text.
        if (const auto number = Numbers::ParseInt(argument)) values.emplace_back(*number);
        else values.emplace_back(std::move(argument));
    }
    return GetText(split.key, values);
}

}  // namespace Ovra

DESCRIBE(Ovra::TextManager)
