/*
 * Cycles through the banners of one id on two panels that take turns being in front. Load sorts a
 * bundle's sprites into pictures_, and Select makes one id the current one and puts both panels in
 * their places. From then on OnStep's timer and OnSwipe both end in Shift, which writes the new
 * banner to the hidden panel and slides the two. The current index is kept per id, so selecting an
 * id again returns to the banner it had reached.
 */
#include "screens/gasha/GashaBanners.h"

#include <algorithm>

#include "assets/SpriteAssetManager.h"
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Image.h"
#include "shell/views/UIManager.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

// Needs two panels. places_[0] is where the front panel stands, places_[1] where the other one
// waits; Select restores both after an interrupted slide.
void GashaBanners::OnWake() {
    for (int i = 0; i < 2; ++i) places_[i] = irBgPanels_[size_t(i)]->place.LocalPosition();
}

Routine GashaBanners::Load(int id, std::string bundle, std::string_view nameLike) {
    // Just the length of nameLike matters, not its characters. Taking it here means that the
    // callback doesn't hold the view while the bundle loads.
    const size_t length = nameLike.size();
    pictures_.erase(id);
    co_await SpriteAssetManager::LoadAllSpriteAsset(
        bundle,
        [this, id, length](const std::vector<Asset<Sprite>>& sprites) {
            Pictures& pictures = pictures_[id];
            for (const Asset<Sprite>& sprite : sprites) {
                pictures.sprites[sprite->Name()] = sprite;
                // Other sprites stay reachable through Find but aren't banners. With the 18
                // characters of "gasha_bg_00001_2_0", the key is the first 16, "gasha_bg_00001_2".
                if (sprite->Name().size() != length) continue;
                const std::string key = sprite->Name().substr(0, length - 2);
                // The "_0" and "_1" sprites give the same key, which may be listed only once.
                if (std::ranges::count(pictures.keys, key) == 0) pictures.keys.push_back(key);
            }
            std::ranges::sort(pictures.keys);
        },
        true);
}

Asset<Sprite> GashaBanners::Find(int id, const std::string& name) const {
    const auto pictures = pictures_.find(id);
    if (pictures == pictures_.end()) return nullptr;
    const auto sprite = pictures->second.sprites.find(name);
    return sprite == pictures->second.sprites.end() ? nullptr : sprite->second;
}

const GashaBanners::Pictures& GashaBanners::Now() const {
    // An id that isn't loaded reads as an empty entry, so Count() and Current() are 0 without a
    // check by the callers.
    static const Pictures none;
    const auto found = pictures_.find(id_);
    return found == pictures_.end() ? none : found->second;
}

void GashaBanners::Select(int id) {
    // A slide that is still running would go on moving the panels after they are placed below.
    shift_.Stop();
    id_ = id;
    time_ = 0;
    for (size_t i = 0; i < 2; ++i) {
        const auto& panel = irBgPanels_[i];
        panel->SetActive(Count() > 0);
        panel->place.SetLocalPosition(places_[int(i) == front_ ? 0 : 1]);
    }
    Show();
}

void GashaBanners::Show() {
    if (Current() >= Count()) return;
    const std::string& key = Now().keys[size_t(Current())];
    const Asset<Sprite> parts[] = {Find(id_, key + "_0"), Find(id_, key + "_1")};
    // If either sprite is missing, the panel keeps what it showed before.
    if (!parts[0] || !parts[1]) return;
    for (int i = 0; i < 2; ++i) {
        const auto part = Vyxo::GetGUI(irBgPanels_[size_t(front_)].Get(), "Parts{0}", i);
        part.SetSprite(parts[i]);
        part.SetImageColor({1, 1, 1, 1});
    }
}

// ---- changes of banners ----

void GashaBanners::OnStep() {
    const auto frame = UIManager::Instance();
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    const bool isCovered = (frame && frame->Filter->IsShow()) || (dialogs && dialogs->GetDialogVal() > 0);
    if (Count() < 2 || shift_.IsRunning() || isCovered) return;
    // The timer isn't reached while a filter or dialog covers the screen; it keeps its value and
    // goes on afterwards.
    time_ += FrameTime::Delta();
    if (time_ > irAutoShiftTimeThr) Shift(-1);
}

void GashaBanners::OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection direction) {
    using enum Vyxo::Components::VyxoSwipe::SwipeDirection;
    if (direction == Left) Shift(-1);
    else if (direction == Right) Shift(1);
}

void GashaBanners::Shift(int force) {
    if (Count() < 2 || shift_.IsRunning()) return;
    time_ = 0;
    int& current = pictures_[id_].current;
    // Adding Count() - 1 steps back without a negative remainder: with 3 banners, 0 becomes (0 +
    // 2) % 3 = 2, and forward 2 becomes 0.
    current = (current + (force < 1 ? 1 : Count() - 1)) % Count();
    // The swap comes before Show, which writes to the front panel; the old panel keeps its banner
    // while it slides out.
    front_ = 1 - front_;
    Show();
    shift_ = StartRoutine(Vyxo::Components::SlidePanels(*irBgPanels_[size_t(1 - front_)], *irBgPanels_[size_t(front_)], force < 1));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::GashaBanners, FIELDS(irBgPanels_, irAutoShiftTimeThr), HANDLERS(OnSwipe))
