// A plain list of the player's songs, from which lives start.
#pragma once
#include "frame/views/ViewBase.h"
#include "net/wire/Lives.h"

class Image;

namespace Vyxo::CustomGUI {
class VyxoScroll;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

namespace Live {
class LiveSceneParameter;
}
class OvraButton;

class SongListView : public ViewBase {
    COMPONENT(SongListView, ViewBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> songs;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> courses;  // its ids are those of the courses
    Ref<SceneObject> details;                       // of the chosen song
    std::vector<Ref<Image>> unit;
    Ref<OvraButton> start;

    // What a live of that course is started with: the unit's cards, and all that the player has set.
    static void Fill(Live::LiveSceneParameter& live, const Connection::SongStatus& song, Connection::LiveCourse course,
                     const Connection::UnitStatus& unit);

protected:
    Routine OnInitialize() override;

private:
    void ShowRow(int item, SceneObject* row);
    void ShowUnit();
    void Select(int song);
    void SelectCourse(int course);
    Routine Start();

    int song_ = 0;  // in the list
    int course_ = int(Connection::LiveCourse::TwoMixHorizontal);
};

}  // namespace Ovra
