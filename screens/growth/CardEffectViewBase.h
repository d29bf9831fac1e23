// Base of the screens that only show a 2D effect with a card. They open the next screen by themselves.
#pragma once
#include "assets/FlipstageEffectUtility.h"
#include "shell/views/ViewBase.h"
#include "wire/Common.h"

namespace Ovra::Lumeth {

class CardEffectViewBase : public ViewBase {
    COMPONENT(CardEffectViewBase, ViewBase)
public:
    void OnClickViewReturn() override {}  // the player can't go back

protected:
    CardEffectViewBase() = default;
    virtual std::string BundleName() const = 0;
    virtual Ovra::ViewType Next() const = 0;
    virtual std::any NextParam() const { return Given(); }
    virtual std::vector<Connection::CardStatus> Cards() const = 0;  // the cards whose art is needed
    virtual Routine RunEffect() = 0;

    // Creates the effect on the layer above the screen; null if its bundle couldn't be loaded.
    template <class Effect>
    std::shared_ptr<Effect> Create() {
        const auto effect = FlipstageEffectUtility::CreateEffect<Effect>(effectBlueprint_.Get(), FlipstageEffectUtility::OverView, false);
        effect_ = effect;
        return effect;
    }
    static Asset<Texture> TextureOf(const Connection::CardStatus& card);

    Routine OnInitialize() override;
    Routine OnBeginView() override;
    void OnUpdate() override;
    Routine OnTerminate() override;

private:
    Routine Run();

    std::shared_ptr<FlipstageEffectBase> effect_;
    Asset<SceneObject> effectBlueprint_;
    bool isEffectFinished_ = false;
};

}  // namespace Ovra::Lumeth
