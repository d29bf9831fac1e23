// Shows what a draw has brought, card by card. The sequence is that of GashaEffect; this screen holds the cards, and fetches
// the pictures that each needs shortly before.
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

    // Whether bundles may be fetched ahead; else only those of the card that is about to be opened.
    bool IsCacheFree = true;
    Routine WaitCacheCardResources(int iCardIndex, bool isEnableSkip);

    // Each fills its textures of the card; what can't be had is blank.
    Routine SetCardTexture(GashaEffectCardInfo& iCard, int iSlot, float iScale);
    Routine SetCardListTexture(GashaEffectCardInfo& iCard);
    Routine SetCardBgTextures(GashaEffectCardInfo& iCard);
    Routine SetCardSilhouetteTexture(GashaEffectCardInfo& iCard);
    Routine SetCardCutTextures(GashaEffectCardInfo& iCard);
    Routine SetIdolNameTexture(GashaEffectCardInfo& iCard, std::string iIdol);
    Routine SetIdolAutographTexture(GashaEffectCardInfo& iCard, std::string iIdol, bool isSSR);
    Routine SetCostumeNameTexture(GashaEffectCardInfo& iCard);
    Routine SetCostumeCardTexture(GashaEffectCardInfo& iCard);
    // All but the small one of the list, unless that goes, too.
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
