// Shows the result of a draw, card by card. GashaEffect runs the sequence; this screen holds the cards, and loads each one's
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

    // ---- for GashaEffect ----

    // True: the bundles of all cards may be downloaded ahead. False: only those of the card at GashaEffect::GetPlayCardIndex.
    bool IsCacheFree = true;
    Routine WaitCacheCardResources(int iCardIndex, bool isEnableSkip);

    // Each of these functions loads textures into iCard. Textures that can't be loaded are blank.
    Routine SetCardTexture(GashaEffectCardInfo& iCard, int iSlot, float iScale);
    Routine SetCardListTexture(GashaEffectCardInfo& iCard);
    Routine SetCardBgTextures(GashaEffectCardInfo& iCard);
    Routine SetCardSilhouetteTexture(GashaEffectCardInfo& iCard);
    Routine SetCardCutTextures(GashaEffectCardInfo& iCard);
    Routine SetIdolNameTexture(GashaEffectCardInfo& iCard, std::string iIdol);
    Routine SetIdolAutographTexture(GashaEffectCardInfo& iCard, std::string iIdol, bool isSSR);
    Routine SetCostumeNameTexture(GashaEffectCardInfo& iCard);
    Routine SetCostumeCardTexture(GashaEffectCardInfo& iCard);
    // Releases the card's textures. The one for the list stays, unless isAllClear.
    void ReleaseCardTextureReference(int iCardIndex, bool isAllClear);

    static std::vector<std::string> BundlesOf(const GashaEffectCardInfo& card);  // names without the extension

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
    // The bundle's textures; empty if it can't be loaded.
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
