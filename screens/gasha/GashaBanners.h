// Shows the banners of an offer in turn: another one follows after some seconds or a swipe.
//
// Each banner has two sprites in the bundle, whose names differ in the last digit: "gasha_bg_00001_2_0" is the picture,
// "gasha_bg_00001_2_1" the text on it.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Sprite.h"
#include "ui/controls/VyxoSwipe.h"

class Image;

namespace Ovra::Lumeth {

class GashaBanners : public SceneBehaviour {
    COMPONENT(GashaBanners, SceneBehaviour)
public:
    std::vector<Ref<SceneObject>> irBgPanels_;  // two panels; each has the children "Parts0" and "Parts1"
    float irAutoShiftTimeThr = 6;               // seconds until the next banner

    // Replaces the id's sprites with those of the bundle. Sprites whose names are as long as nameLike are banners.
    Routine Load(int id, std::string bundle, std::string_view nameLike);
    Asset<Sprite> Find(int id, const std::string& name) const;  // any sprite of the id's bundle; null if it is missing

    void Select(int id);    // shows the banners loaded for this id; hides the panels if there are none, for example for 0
    void Shift(int force);  // below 1: the next banner, else the previous one
    void OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection direction);

    int Count() const { return int(Now().keys.size()); }
    int Current() const { return Now().current; }

    void OnWake() override;
    void OnStep() override;

private:
    struct Pictures {
        std::map<std::string, Asset<Sprite>> sprites;
        std::vector<std::string> keys;  // names of the banners without their last "_0" or "_1", sorted
        int current = 0;
    };
    const Pictures& Now() const;
    void Show();  // puts the current banner on the front panel

    std::map<int, Pictures> pictures_;
    int id_ = 0, front_ = 0;
    float time_ = 0;
    Vector3 places_[2];
    RoutineHandle shift_;
};

}  // namespace Ovra::Lumeth
