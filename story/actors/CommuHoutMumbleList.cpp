/*
 * Collects lip movements from JSON files and finds them by a voice's cue. ExtractAssetbundle first
 * gathers the files, from one local resource or from each path in the bundle, and then appends
 * their records to Body, which GetPhoneme searches.
 */
#include "story/actors/CommuHoutMumbleList.h"

#include <algorithm>
#include <iterator>

#include "engine/core/Log.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "session/CommuSettings.h"
#include "story/engine/CommuUtility.h"

namespace Ovra {

void CommuHoutMumbleList::ExtractAssetbundle(Bundle* bundle, const std::string& story) {
    std::vector<Asset<TextAsset>> files;
    // The local setting wins even if a bundle is given. With neither, the list of files stays
    // empty and Body is unchanged.
    if (CommuSettings::CVaultLoadLocal) files = {Resources::Get<TextAsset>(CommuUtility::GetScenarioInfoByInput(story).CVaultLocalResourcePath)};
    else if (bundle)
        for (const std::string& path : bundle->AssetPaths()) files.push_back(bundle->Get<TextAsset>(path));

    for (const auto& file : files) {
        if (!file) continue;
        try {
            auto read = Json::Read<SerializedCommuHoutMumbleList>(file->Text());
            Header = std::move(read.Header);
            // This runs after the whole file has been parsed, so a broken file adds no records.
            // Header is that of the last good file.
            Body.insert(Body.end(), std::make_move_iterator(read.Body.begin()), std::make_move_iterator(read.Body.end()));
        } catch (const JsonError& error) {
            Log::Error("Lip movements of " + story + ": " + error.what());
        }
    }
}

const CommuHoutMumbleRecord* CommuHoutMumbleList::GetPhoneme(std::string_view textId) const {
    // If a cue was loaded twice, the earlier record is found. The pointer is valid until Body
    // changes.
    const auto found = std::ranges::find(Body, textId, &CommuHoutMumbleRecord::TextId);
    return found == Body.end() ? nullptr : &*found;
}

}  // namespace Ovra

DESCRIBE(Ovra::CommuHoutRecord, FIELDS(t, v))
DESCRIBE(Ovra::CommuHoutMumbleRecord, FIELDS(TextId, List))
DESCRIBE(Ovra::SerializedCommuHoutMumbleList, FIELDS(Header, Body))
DESCRIBE(Ovra::CommuHoutMumbleList)
