#include "story/actors/CommuHoutMumbleList.h"

#include <algorithm>
#include <iterator>

#include "assets/AssetBundleDownloader.h"
#include "engine/core/Log.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "session/CommuSettings.h"
#include "story/engine/CommuUtility.h"

namespace Ovra {

void CommuHoutMumbleList::Clear() {
    Body.clear();
    Error.clear();
    ScriptName.clear();
}

Routine CommuHoutMumbleList::Load() {
    Error.clear();
    if (CommuSettings::CVaultLoadLocal) {
        const auto text = Resources::Get<TextAsset>(CommuUtility::GetScenarioInfoByInput(ScriptName).CVaultLocalResourcePath);
        if (!text) Error = "cannnot resources load";
        else Read(text->Text());
        co_return;
    }
    const Asset<Bundle> bundle = co_await AssetBundleDownloader::LoadOne(Wanted::Optional, "cvault_" + ScriptName + ".json.engine3d",
                                                                         AssetBundles::AssetBundleTag::Default);
    ExtractAssetbundle(bundle);
}

void CommuHoutMumbleList::ExtractAssetbundle(Bundle* bundle) {
    if (!bundle) return void(Error = "assetbundle not found");
    bool isRead = false;
    for (const std::string& path : bundle->AssetPaths())
        if (const auto text = bundle->Get<TextAsset>(path)) isRead |= Read(text->Text());
    if (!isRead) Error = "Cannot Load Header";
}

bool CommuHoutMumbleList::Read(std::string_view json) {
    try {
        auto read = Json::Read<SerializedCommuHoutMumbleList>(json);
        Header = std::move(read.Header);
        Body.insert(Body.end(), std::make_move_iterator(read.Body.begin()), std::make_move_iterator(read.Body.end()));
        return true;
    } catch (const JsonError& error) {
        Log::Error("Lip movements of " + ScriptName + ": " + error.what());
        return false;
    }
}

const CommuHoutMumbleRecord* CommuHoutMumbleList::GetPhoneme(std::string_view textId) const {
    const auto found = std::ranges::find(Body, textId, &CommuHoutMumbleRecord::TextId);
    return found == Body.end() ? nullptr : &*found;
}

}  // namespace Ovra

DESCRIBE(Ovra::CommuHoutRecord, FIELDS(t, v))
DESCRIBE(Ovra::CommuHoutMumbleRecord, FIELDS(TextId, List))
DESCRIBE(Ovra::SerializedCommuHoutMumbleList, FIELDS(Header, Body))
DESCRIBE(Ovra::CommuHoutMumbleList)
