// The banners of what a screen sells. They rotate by themselves, or by a swipe.
//
// A bundle names them by their numbers, such as "gasha_bg_00001_2": two sprites each, the picture ("..._0") and what is
// written on it ("..._1").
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
    std::vector<Ref<SceneObject>> irBgPanels_;  // two, with "Parts0" and "Parts1" each
    float irAutoShiftTimeThr = 6;               // seconds

    // Sprites whose names are as long as this one are banners. A later load replaces earlier ones of the same number.
    Routine Load(int id, std::string bundle, std::string_view nameLike);
    Asset<Sprite> Find(int id, const std::string& name) const;  // any sprite of the bundle

    void Select(int id);  // shows its banners, starting at the last one shown; for 0 or without banners nothing
    void Shift(int force);  // below 1 to the next one, else back
    void OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection direction);

    int Count() const { return int(Now().keys.size()); }
    int Current() const { return Now().current; }

    void OnWake() override;
    void OnStep() override;

private:
    struct Pictures {
        std::map<std::string, Asset<Sprite>> sprites;
        std::vector<std::string> keys;  // sorted
        int current = 0;
    };
    const Pictures& Now() const;
    void Show();  // on the panel in front

    std::map<int, Pictures> pictures_;
    int id_ = 0, front_ = 0;
    float time_ = 0;
    Vector3 places_[2];
    RoutineHandle shift_;
};

}  // namespace Ovra::Lumeth
