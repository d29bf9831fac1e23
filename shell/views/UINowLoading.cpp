/*
 * Controls the loading screen and, apart from it, a character that appears when the player would
 * otherwise look at an empty page. Show fades the screen in, lets RefreshLoading choose and fill
 * one panel, and turns sleep off; Hidden fades it out and restores the sleep setting.
 * DisplayLoadingType and TutorialType are requests for one showing: they must be set before Show
 * and are cleared afterwards. OnStep measures how long the page has been empty and shows or hides
 * WaitingCharacter accordingly.
 */
#include "shell/views/UINowLoading.h"

#include <algorithm>
#include <map>

#include "assets/AssetBundleDownloader.h"
#include "catalog/IdolUtility.h"
#include "catalog/StoryUtility.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Random.h"
#include "engine/data/Resources.h"
#include "engine/draw/Sprite.h"
#include "engine/toolkit/Text.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/LocalData.h"
#include "frame/data/SettingUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/Kept.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"
#include "wire/Stories.h"

namespace Ovra {
namespace {

using Vyxo::GetGUI;

using Connection::TopicsCategoryType;

constexpr float TitleMargin = 85;
constexpr int DefaultRumourCharacter = 908;
constexpr float LongestEmptyTime = 0.5f, WaitingFade = 0.2f;
constexpr float PanelDelay = 1, PanelFadeIn = 0.2f;

// The parent is made as wide as the text plus the margin: a text of width 200 gives 285. The text
// has to be set first, since its preferred width is read from it.
void ShowTitle(SceneObject* title, std::string_view text) {
    const auto gui = GetGUI(title);
    gui.SetText(text);
    gui.GetParentGUI().SetWidth(gui.Text->PreferredWidth() + TitleMargin);
}

// Returns null for an empty list, which callers take as the sign to use default content. The
// pointer leads into the list, so callers keep the list in a local variable.
template <class T>
const T* RandomOf(const std::vector<T>& list) {
    return list.empty() ? nullptr : &list[Random::Int(0, int(list.size()))];
}

}  // namespace

Ref<UINowLoading> UINowLoading::Create(SceneObject* iParentObject) {
    const auto blueprint = Resources::Get<SceneObject>("UI/Common/NowLoading");
    const Ref<UINowLoading> made = Clone(blueprint.Get(), iParentObject)->Get<UINowLoading>();
    made->LoadingCharacter->Initialize();
    made->WaitingCharacter->Initialize();
    return made;
}

void UINowLoading::Show(float iAnimationTime, bool) {
    // A second call while the screen is shown must not choose another panel or push the sleep
    // setting again.
    if (IsShow()) return;
    const auto gui = GetGUI(UIObject);
    gui.SetActive(true);
    gui.SetAlpha(0);
    gui.DestroyAllAnimationController();
    gui.AnimFade(0, 1, iAnimationTime);
    RefreshLoading();
    SettingUtility::PushSleepTimeoutSecond();
    SettingUtility::SetSleepEnable(false);
    // Marks that a sleep setting has been pushed and is still to be popped by LetSleep.
    loading_.emplace();
}

void UINowLoading::Hidden(float iAnimationTime, bool) {
    // Cleared even if the screen isn't shown, so that an unused request doesn't affect the next
    // Show.
    DisplayLoadingType = LoadingType::Default;
    if (!IsShow()) return;
    const auto gui = GetGUI(UIObject);
    gui.DestroyAllAnimationController();
    // Stopping the routines also ends a LoadIntoLumeth that is still waiting for its bundle.
    const auto leave = [this] {
        UIObject->SetActive(false);
        StopAllRoutines();
    };
    if (iAnimationTime > 0) gui.AnimFadeTo(0, iAnimationTime, 0, {}, leave);
    else leave();
    // Doesn't wait for the fade: the sleep setting returns as soon as hiding begins.
    LetSleep();
}

void UINowLoading::LetSleep() {
    // Keeps push and pop in pairs. Without a push from Show there is nothing to pop, and a second
    // call has no effect.
    if (!loading_) return;
    loading_.reset();
    SettingUtility::PopSleepTimeoutSecond();
}

Routine UINowLoading::WaitAnimation() {
    TutorialType = 0;  // a tip that wasn't shown isn't kept for the next time
    co_await GetGUI(UIObject).WaitAnimation();
}

// True only once the first picture is fully opaque. DisplayIntoLumeth sets its alpha to 0 and only
// a successful LoadIntoLumeth raises it, so this stays false if the bundle is missing.
bool UINowLoading::HidesAll() const {
    return IsShow() && IntoLumethSceneObjectList[0]->IsActive() && GetGUI(IntoLumethSceneObjectList[1]).GetAlpha() >= 1;
}

// ---- empty pages ----

bool UINowLoading::IsPageEmpty() const {
    const auto frame = UIManager::Instance();
    const auto views = ViewManager::Instance();
    // During an animation or while the loading screen is up, the player has something to look at,
    // so the page doesn't count as empty.
    if (!frame || !views || IsShow() || frame->IsAnimUI()) return false;
    const bool hasPopup = Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal() > 0;
    if (hasPopup) return false;
    const auto view = views->CurrentView();
    // Compares by order: the statuses from Appear to End must stay together in ViewStatusType.
    const bool isViewShown = view && view->ViewStatus() >= ViewStatusType::Appear && view->ViewStatus() <= ViewStatusType::End;
    // The filter alone makes the page empty, even if a view is shown beneath it.
    return frame->Filter->IsShow() || (views->IsChanging() && !isViewShown);
}

void UINowLoading::OnStep() {
    const bool wasWaiting = emptyTime_ > LongestEmptyTime;
    // A single filled step starts the count again: 0.3 seconds empty, one filled step and 0.3
    // seconds empty don't add up to more than 0.5. Unscaled time keeps the count independent of
    // the game's time scale.
    emptyTime_ = IsPageEmpty() ? emptyTime_ + FrameTime::UnscaledDelta() : 0;
    const bool isWaiting = emptyTime_ > LongestEmptyTime;
    // Acts only when the limit is crossed, so the icon is chosen once for each wait and the fade
    // isn't restarted on every step.
    if (isWaiting == wasWaiting) return;
    if (isWaiting) WaitingCharacter->ChangeIcon(-1);
    // WaitingCharacter disappears at once when a screen slides in or the loading screen shows its own character. Otherwise it fades.
    const bool isInTheWay = !isWaiting && (IsShow() ? LoadingCharacter->Host()->IsActive() : UIManager::Instance()->View->IsAnimation());
    ShowSoftly(WaitingCharacter->Host(), isWaiting, isInTheWay ? 0 : WaitingFade);
}

// ---- what it shows ----

void UINowLoading::RefreshLoading() {
    // The first object of each list is the panel itself. All are switched off first, because the
    // panel of the last showing may still be active.
    for (const auto* list :
         {&TipsSceneObjectList, &RumorSceneObjectList, &ComicSceneObjectList, &TutorialSceneObjectList, &IntoLumethSceneObjectList})
        list->at(0)->SetActive(false);
    const bool isBare = DisplayLoadingType == LoadingType::Gasha || DisplayLoadingType == LoadingType::IntoLumeth;
    NoneLoadingObject->SetActive(isBare);
    LoadingCharacter->Host()->SetActive(!isBare);
    if (!isBare) LoadingCharacter->ChangeIcon(-1);

    LoadingType type = DisplayLoadingType;
    // Tips and rumours are equally likely. The choice stays in the local variable, so
    // DisplayLoadingType remains Default.
    if (type == LoadingType::Default) type = Random::Int(0, 2) == 0 ? LoadingType::Tips : LoadingType::Rumor;
    switch (type) {
        case LoadingType::Tips: DisplayTips(); break;
        case LoadingType::Rumor: DisplayRumor(); break;
        case LoadingType::Comic: DisplayComic(); break;
        case LoadingType::Tutorial: DisplayTutorial(); break;
        case LoadingType::IntoLumeth: DisplayIntoLumeth(); break;
        // Gasha and None have no panel. They differ in the character, which None keeps.
        default: break;
    }
    // Tips and rumours appear after a delay: most screens load before one could read them.
    for (const auto* list : {&TipsSceneObjectList, &RumorSceneObjectList}) {
        const auto panel = GetGUI(list->at(0));
        if (!panel.Active()) continue;
        panel.DestroyAllAnimationController();
        // The fade begins only after PanelDelay, so the panel has to be made invisible now. It is
        // fully visible after 1.2 seconds.
        panel.SetAlpha(0);
        panel.AnimFade(0, 1, PanelFadeIn, PanelDelay);
    }
}

// The server's topics that haven't expired. The local data lists their end dates; topics without one are left out.
std::vector<Connection::TopicsStatus> UINowLoading::GetTopicsList(TopicsCategoryType category) const {
    // Without a reply the list is empty, and the panels fall back to their default content.
    const auto reply = Connection::Kept(&Connection::Cache::getTopicsListReply);
    if (!reply) return {};
    std::vector<Connection::TopicsStatus> current;
    const DateTime now = TimeUtility::GetNowTime().ToLocal();
    for (const auto& topic : reply->topics_status_list) {
        if (topic.topics_category != category) continue;
        const auto limit = LocalData::Instance()->GetString(Format("topics_limit_date_{0}", topic.mst_topics_id));
        const auto date = limit ? DateTime::Parse(*limit, DateTime::Kind::Local) : std::nullopt;
        // An end date that can't be parsed also leaves the topic out, as does one equal to the
        // current time. Both sides are local time.
        if (date && *date > now) current.push_back(topic);
    }
    return current;
}

void UINowLoading::DisplayTips() {
    const auto topics = GetTopicsList(TopicsCategoryType::Tips);
    const auto* topic = RandomOf(topics);
    TipsSceneObjectList[0]->SetActive(true);
    ShowTitle(TipsSceneObjectList[1], TextOf(topic ? Format("ld_topics_title_{0}", topic->mst_topics_id) : "common_topics_default_tip_title"));
    GetGUI(TipsSceneObjectList[2]).SetText(TextOf(topic ? Format("ld_topics_body_{0}", topic->mst_topics_id) : "common_topics_default_tip_msg"));
}

void UINowLoading::DisplayRumor() {
    const auto topics = GetTopicsList(TopicsCategoryType::Gossip);
    const auto* topic = RandomOf(topics);
    const int character = topic ? topic->mst_topics_icon_id : DefaultRumourCharacter;
    // A topic's icon id is tried as an idol's id first, and the idol's resource_id then selects
    // the icon. If there is no such idol, the id itself selects it, as it does for the default
    // character.
    const auto* idol = topic ? IdolUtility::GetStatus(character) : nullptr;
    RumorSceneObjectList[0]->SetActive(true);
    GetGUI(RumorSceneObjectList[1])
        .SetSprite(idol ? GeneralUtility::GetDefaultIconSprite(idol->resource_id) : GeneralUtility::GetDefaultIconSprite(character));
    ShowTitle(RumorSceneObjectList[2], TextOf(topic ? Format("ld_topics_title_{0}", topic->mst_topics_id) : "common_topics_default_rumor_title"));
    GetGUI(RumorSceneObjectList[3]).SetText(TextOf(topic ? Format("ld_topics_body_{0}", topic->mst_topics_id) : "common_topics_default_rumor_msg"));
}

void UINowLoading::DisplayComic() {
    const auto topics = GetTopicsList(TopicsCategoryType::OneShot);
    const auto* topic = RandomOf(topics);
    const auto picture = GetGUI(ComicSceneObjectList[2]);
    if (topic) StoryUtility::AttachHitokomaSprite(topic->mst_topics_id, picture.Image);
    else picture.SetSprite(ComicDefaultSprite);
    ComicSceneObjectList[0]->SetActive(true);
    GetGUI(ComicSceneObjectList[1])
        .SetText(TextOf(topic ? Format("ld_topics_title_{0}", topic->mst_topics_id) : "common_topics_default_comic_title"));
}

void UINowLoading::DisplayTutorial() {
    TutorialSceneObjectList[0]->SetActive(true);
    ShowTitle(TutorialSceneObjectList[1], TextOf("tutorial_tips_title"));
    // The number is padded to two digits: 3 reads the text "tutorial_tips_03".
    GetGUI(TutorialSceneObjectList[2]).SetText(TextOf(Format("tutorial_tips_{0:D2}", TutorialType)));
    TutorialType = 0;
}

void UINowLoading::DisplayIntoLumeth() {
    IntoLumethSceneObjectList[0]->SetActive(true);
    // Hides the pictures until the routine has loaded them, and makes HidesAll start from false.
    for (int i : {1, 2}) GetGUI(IntoLumethSceneObjectList[i]).SetAlpha(0);
    StartRoutine(LoadIntoLumeth());
}

// Shows the bundle's pictures "bg2d_t0001_0" and "bg2d_t0001_1". If one of them is missing, the panel stays empty.
Routine UINowLoading::LoadIntoLumeth() {
    using AssetBundles::AssetBundleTag;
    const std::string base = "bg2d_t0001";
    const Asset<Bundle> bundle = co_await AssetBundleDownloader::LoadOne(Wanted::Optional, base + ".png.engine3d", AssetBundleTag::Default);
    if (!bundle) co_return;
    std::map<std::string, Asset<Sprite>> sprites;
    for (const auto& sprite : bundle->GetAll<Sprite>()) sprites[sprite->Name()] = sprite;
    // Comes after the sprites are collected and before the check, so the early return below leaves
    // no bundle loaded.
    AssetBundles::AssetBundleManager::UnloadAssetBundle(bundle, AssetBundleTag::Default);
    if (!sprites.contains(base + "_0") || !sprites.contains(base + "_1")) co_return;
    for (int i : {1, 2}) {
        const auto picture = GetGUI(IntoLumethSceneObjectList[i]);
        picture.AnimFade(0, 1, PanelFadeIn);
        // Objects 1 and 2 of the list take the sprites with the endings 0 and 1.
        picture.SetSprite(sprites[base + "_" + std::to_string(i - 1)]);
    }
}

DESCRIBE_ENUM(LoadingType, Default, Tips, Rumor, Comic, Tutorial, Gasha, IntoLumeth, None)

}  // namespace Ovra

DESCRIBE(Ovra::UINowLoading, FIELDS(TipsSceneObjectList, RumorSceneObjectList, ComicSceneObjectList, TutorialSceneObjectList,
                                    IntoLumethSceneObjectList, ComicDefaultSprite, LoadingCharacter, NoneLoadingObject, WaitingCharacter))
