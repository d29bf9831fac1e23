/*
 * Reads the file on a worker into text, which all DataLoaders share: the latest Load decides what
 * GetConfig parses.
 */
#include "sound/DataLoader.h"

#include "engine/core/Workers.h"
#include "engine/data/Files.h"

namespace Sonex {

Routine DataLoader::Load() {
    // An unreadable file gives an empty text, and isLoad still becomes true.
    const auto file = Workers::Run([path = Files::Join(Files::BuiltInFolder(), path)] { return Files::Read(path).value_or(""); });
    co_await file;
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    text = file.Get();
    if (text.starts_with(byteOrderMark)) text.erase(0, byteOrderMark.size());
    isLoad = true;
}

}  // namespace Sonex

DESCRIBE(Sonex::DataLoader, FIELDS(path))
