/*
 * Swaps the materials of active shapes below the host for copies, keeps the originals in
 * ia_materials, and then registers the host with GlobalColorCtrl if the scene has one.
 */
#include "chara/model/CharacterItemModel.h"

#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/SoftNormalGen.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Shape.h"

namespace Ovra::ModelLib {

void CharacterItemModel::OnWake() {
    Host()->GetOrAdd<SoftNormalGen>();
    for (Shape* shape : Host()->GetAllBelow<Shape>(Search::ActiveOnly)) {
        std::vector<Asset<Material>> own;
        for (const Asset<Material>& material : shape->Materials()) {
            ia_materials.push_back(material);
            // An empty slot stays null, so the copies keep the original indices.
            own.push_back(material ? material->Copy() : nullptr);
        }
        shape->SetMaterials(std::move(own));
    }
    if (Live::GlobalColorCtrl::gcol) Live::GlobalColorCtrl::gcol->SetupObj(Host(), -1, "", false);
}

}  // namespace Ovra::ModelLib

DESCRIBE(Ovra::ModelLib::CharacterItemModel)
