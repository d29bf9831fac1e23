// Shows what a draw has brought, card by card. GashaEffect runs the sequence; this screen holds the cards, and loads each one's
// pictures shortly before they are needed.
#pragma once
#include "screens/gasha/GashaEffectCard.h"
#include "screens/gasha/GashaUtility.h"
#include "shell/views/ViewBase.h"

namespace Ovra {

class FlipstageEffectLayer;
class GashaEffect;

namespace Lumeth::Gasha {

class GashaCharacter;
class GashaTextWindow;

class GashaLotteryView : public ViewBase {
    COMPONENT(GashaLotteryView, ViewBase)
public:
    Ref<SceneObject> EffectLayerObject_, SkipButtonObject_, goTextWindow_;

    // ---- for the sequence ----

    // Whether bundles may be downloaded in advance; otherwise only those of the next card.
    bool IsCacheFree = true;
    Routine WaitCacheCardResources(int iCardIndex, bool isEnableSkip);

    // Each of these sets textures of the card; those that can't be loaded are blank.
    Routine SetCardTexture(GashaEffectCardInfo& iCard, int iSlot, float iScale);
    Routine SetCardListTexture(GashaEffectCardInfo& iCard);
    Routine SetCardBgTextures(GashaEffectCardInfo& iCard);
    Routine SetCardSilhouetteTexture(GashaEffectCardInfo& iCard);
    Routine SetCardCutTextures(GashaEffectCardInfo& iCard);
    Routine SetIdolNameTexture(GashaEffectCardInfo& iCard, std::string iIdol);
    Routine SetIdolAutographTexture(GashaEffectCardInfo& iCard, std::string iIdol, bool isSSR);
    Routine SetCostumeNameTexture(GashaEffectCardInfo& iCard);
    Routine SetCostumeCardTexture(GashaEffectCardInfo& iCard);
    // Releases all textures but the small one for the list; with isAllClear that, too.
    void ReleaseCardTextureReference(int iCardIndex, bool isAllClear);

    static std::vector<std::string> BundlesOf(const GashaEffectCardInfo& card);  // without their endings

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    void OnUpdate() override;
    Routine OnTerminate() override;

private:
    Routine _InitializeEffectResource();
    Routine CacheCardResources(int iCardIndex);
    Routine RunCacheCardResources();
    Routine RunEffect();
    // The bundle's textures, by name; empty without it.
    RoutineOf<std::vector<Asset<Texture>>> _LoadTextureAsset(std::string iName);
    RoutineOf<Asset<Texture>> LoadFirst(std::string iName, Vector2 iBlankSize);

    GashaUtility::Sequence sequenceArgs_;
    std::shared_ptr<FlipstageEffectLayer> effectLayer_;
    Asset<SceneObject> effectBlueprint_;
    std::shared_ptr<GashaEffect> gashaEffect_;
    Ref<GashaCharacter> gashaCharacter_;
    std::shared_ptr<GashaTextWindow> textWindow_;
    std::shared_ptr<GashaEffectCard> gashaEffectCard_;
    bool isFinish_ = false;
    RoutineHandle caching_, presenting_;
};

}  // namespace Lumeth::Gasha
}  // namespace Ovra
