/*
 * Loads the extra bundles of a costume's colour and puts their textures on a model. LoadAsync
 * fetches the bundles of head and body in one batch, shares them out to the two parts and notes
 * what each part contains. The two replacing functions then build a table from the texture names
 * used on the model to the new textures, and Replace walks through the materials with it. Names
 * are the only link between old and new textures, so a texture whose name does not fit is left out
 * without an error.
 */
#include "chara/runtime/ColorVariation.h"

#include <algorithm>

#include "chara/model/CharacterMaterials.h"
#include "chara/runtime/BundleBatch.h"
#include "chara/runtime/CharacterDescriptor.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Strings.h"
#include "engine/draw/SkinnedShape.h"

namespace Ovra {

using CharaInternal::BundleBatch;

Routine ColorVariationAssets::LoadAsync() {
    // This is Success already while the bundles load, so read it only after the routine has ended.
    creation_result = CharacterResult::ID::Success;
    // The assignment also empties bundles and resets contain to Full. A part without extra bundles
    // keeps Full, so look at is_require first.
    head = {.is_require = !assemInfo_.head_additional_bundle_names.empty()};
    body = {.is_require = !assemInfo_.body_additional_bundle_names.empty()};
    std::vector<std::string> names = assemInfo_.head_additional_bundle_names;
    names.insert(names.end(), assemInfo_.body_additional_bundle_names.begin(), assemInfo_.body_additional_bundle_names.end());
    if (names.empty()) co_return;

    const auto downloader = BundleBatch::Make(names, tag_, isDispProgressBar_);
    co_await downloader->Run();
    // False if a bundle is missing.
    const auto take = [&](ColorVariationAsset& part, const std::vector<std::string>& bundleNames) {
        // A missing bundle is stored as null, so the lists may be used only if creation_result is
        // Success.
        for (const std::string& name : bundleNames) part.bundles.push_back(BundleBatch::Get(*downloader, name));
        if (!std::ranges::all_of(part.bundles, [](const Asset<Bundle>& bundle) { return bool(bundle); })) return false;
        if (part.is_require) {
            // A required part has at least one name, so front() exists. Only this first bundle
            // decides between Full and Additional.
            const bool hasModel =
                std::ranges::any_of(part.bundles.front()->AssetPaths(), [](const std::string& path) { return path.ends_with(".blueprint"); });
            part.contain = hasModel ? ColorVariationAsset::Contain::Full : ColorVariationAsset::Contain::Additional;
        }
        return true;
    };
    // If the head fails, the body is not looked at and its list stays empty.
    if (!take(head, assemInfo_.head_additional_bundle_names)) creation_result = CharacterResult::ID::Error_HeadModelBundleNotFound;
    else if (!take(body, assemInfo_.body_additional_bundle_names)) creation_result = CharacterResult::ID::Error_BodyModelBundleNotFound;
}

namespace ColorVariation {
namespace {

using Textures = std::map<std::string, Asset<Texture>, std::less<>>;

void Replace(const Textures& textures, SceneObject& model) {
    if (textures.empty()) return;
    // Shapes on inactive objects keep their textures.
    for (SkinnedShape* shape : model.GetAllBelow<SkinnedShape>(Search::ActiveOnly))
        for (const Asset<Material>& material : shape->OwnMaterials())
            for (const NameId property : ModelLib::CharacterMaterials::s_tex_prop_names) {
                const Texture* texture = material && material->Has(property) ? material->Texture(property) : nullptr;
                // An empty material, a missing property and an unset texture all end up as "not
                // found", so the slot stays as it is.
                if (const auto found = texture ? textures.find(texture->Name()) : textures.end(); found != textures.end())
                    material->SetTexture(property, found->second);
            }
}

std::string ReplaceAll(std::string text, std::string_view what, std::string_view with) {
    // The search continues behind the inserted text, so replacing "a" by "aa" in "ba" gives "baa"
    // and ends. An empty search text would match everywhere, so it changes nothing.
    for (size_t at = 0; !what.empty() && (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
    return text;
}

}  // namespace

bool IsColorVariCostume(std::string_view costume_name, int costume_number) {
    return (costume_name == "ss" || costume_name == "sr") && costume_number > 99;
}

std::string GetBaseTextureName(std::string_view costume_name, std::string_view name) {
    const auto isDigit = [&](size_t at) { return name[at] >= '0' && name[at] <= '9'; };
    for (size_t at = name.find(costume_name); at != name.npos; at = name.find(costume_name, at + 1)) {
        const size_t number = at + costume_name.size();
        // The "_" after the digits must still lie within the name: "cb_ss123" has 8 characters and
        // the "_" would be at 8, so it ends here. Later matches lie even further right.
        if (number + 3 >= name.size()) break;
        // The costume's letters can also occur elsewhere in the name, so the search goes on with
        // the next match.
        if (!isDigit(number) || !isDigit(number + 1) || !isDigit(number + 2) || name[number + 3] != '_') continue;
        std::string base(name);
        base[number] = '0';
        return base;
    }
    return {};
}

void ReplaceTextures(const CharacterDescriptor& desc, const std::vector<Asset<Bundle>>& additive_bundles, SceneObject& model) {
    Textures textures;
    for (const Asset<Bundle>& bundle : additive_bundles)
        for (const Asset<Texture>& texture : bundle->GetAll<Texture>()) {
            std::string name = texture->Name();
            // Must come before the colour is removed, since the table needs both changes: with id
            // "xyz" and variation "a", "cb_sr123_xyz" becomes "cb_sr123_a" and then "cb_sr023_a".
            if (desc.costumeName == "sr") name = ReplaceAll(std::move(name), desc.id, desc.costumeVariation);
            // If two textures lead to the same name, the first one stays.
            if (std::string base = GetBaseTextureName(desc.costumeName, name); !base.empty()) textures.try_emplace(std::move(base), texture);
        }
    Replace(textures, model);
}

void ReplaceCommonTextures(const CharacterDescriptor& desc, const Asset<Bundle>& bundle, SceneObject& model) {
    Textures textures;
    for (const Asset<Texture>& texture : bundle->GetAll<Texture>())
        if (texture->Name().find(desc.id) != std::string::npos)
            textures.try_emplace(ReplaceAll(texture->Name(), desc.id, desc.costumeVariation), texture);
    Replace(textures, model);
}

}  // namespace ColorVariation
}  // namespace Ovra
