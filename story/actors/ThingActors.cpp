/*
 * Makes idols nod or shake their heads, hands them things, switches their shadows and shows a
 * job's title card. The actors do their work in onEnter and look the idol up at that moment, so a
 * row for an idol who isn't there has no effect. An item put in her hand is found again by its id
 * when a later row takes it away.
 */
#include "story/actors/ThingActors.h"

#include <stdexcept>

#include "chara/actors/CharacterActorCommu.h"
#include "chara/runtime/CharItemManager.h"
#include "chara/runtime/Character.h"
#include "engine/core/Log.h"
#include "engine/draw/Layers.h"
#include "engine/motion/Tween.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "story/actors/ADVCharaManager.h"
#include "story/flow/ADVManager.h"
#include "story/flow/ADVUIResourceManager.h"

namespace Ovra {

static const CutRow yesNo({"actor_yes_no"}, AddActor<YesNoActor>);
static const CutRow visibleItem({"actor_visible_item"}, AddActor<VisibleItemActor>);
static const CutRow visibleShadow({"actor_visible_shadow"}, AddActor<VisibleShadowActor>);
static const CutRow showJobTitle({"actor_show_job_title"}, AddActor<ShowJobTitleActor>);

void YesNoActor::onEnter() {
    auto* actor = ADVCharaManager::GetCurrentActor(sceneObjectName_);
    if (!actor) return;
    if (yesOrNo_ == "yes") actor->PlayYes();
    else if (yesOrNo_ == "no") actor->PlayNo();
}

void VisibleItemActor::onEnter() {
    // Comes before the lookup of the current character, because taking away has to search all of
    // the idol's models.
    if (visible_ == "off") return TakeAway();
    Character* character = ADVCharaManager::GetCurrentCharacter(idle6id_);
    auto* actor = character ? character->GetActor<CharacterActorCommu>() : nullptr;
    if (!actor) return;
    if (visible_ == "on") {
        // Puts the item on the idol's render layer, so that the same camera draws both.
        if (const auto thing = CharItemManager::GetCharItem(itemId_)) {
            if (SceneObject* copy = thing->AttachToActor(*actor)) {
                Layers::Set(*copy, character->Host()->Layer(), Layers::Reach::WithChildren);
                // The copy takes over her visibility, so that it doesn't float in the picture
                // while she is hidden.
                copy->SetActive(character->IsVisible());
            }
        } else {
            // A missing item only leaves a warning, and the story goes on without it.
            Log::Warning("The thing \"" + itemId_ + "\" wasn't loaded");
        }
    }
}

// She may have changed her costume since she took it. Each costume is a model of its own.
void VisibleItemActor::TakeAway() const {
    for (const ADVCharacter* one : ADVCharaManager::GetCharacters(idle6id_)) {
        auto* actor = one->Character->GetActor<CharacterActorCommu>();
        SceneObject* thing = actor ? actor->GetItem(itemId_) : nullptr;
        if (!thing) continue;
        // Detached before it is destroyed, so that the actor doesn't hold on to an object that is
        // gone.
        actor->DetachItem(thing);
        Destroy(thing);
    }
}

void VisibleShadowActor::onEnter() {
    // Checked before the idol is looked up, so a misspelt option throws even if she isn't there.
    if (visible_ != "on" && visible_ != "off") throw std::invalid_argument("unknown option");
    if (Character* character = ADVCharaManager::GetCurrentCharacter(sceneObjectName_)) character->SetDrawShadow(visible_ == "on");
}

void ShowJobTitleActor::onEnter() {
    constexpr float seconds = 3;
    // The card and its parts "TitleImage", "Place" and "Situation" have to exist, as they are used
    // without a check.
    SceneObject* card = ADVManager::Instance()->Find("JobTitle");
    card->SetActive(true);
    Image* base = card->Find("TitleImage")->Get<Image>();
    base->sprite = ADVUIResourceManager::Instance()->GetADVUISprite("job_scene_titlebase");
    // Returns the text element, so that the loop below can fade it together with the image.
    const auto write = [&](const char* part, const std::string& key) {
        Text* text = card->Find(part)->Get<Text>();
        text->text = TextOf(key);
        return text;
    };
    for (Element* element : std::initializer_list<Element*>{base, write("Place", placeKey_), write("Situation", situationKey_)}) {
        element->color.a = 0;
        // Three seconds of fading in, then three of fading out, which OnEnd starts. That happens
        // after onEnter has returned, so the lambda captures by copy; a reference to the loop's
        // variable would no longer be valid.
        Tween::Alpha(element, 1, seconds, EaseType::OutExpo).OnEnd([=] { Tween::Alpha(element, 0, seconds, EaseType::InCubic); });
    }
}

}  // namespace Ovra
