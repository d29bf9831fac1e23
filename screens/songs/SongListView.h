// A plain list of the player's songs, from which lives start.
#pragma once
#include "frame/views/ViewBase.h"
#include "net/wire/Enums.h"

class Image;

namespace Vyxo::CustomGUI {
class VyxoScroll;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

class OvraButton;

class SongListView : public ViewBase {
    COMPONENT(SongListView, ViewBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> songs;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> courses;  // its ids are those of the courses
    Ref<SceneObject> details;                       // of the chosen song
    Ref<SceneObject> body;                          // all but the header and the footer
    std::vector<Ref<Image>> unit;
    Ref<OvraButton> start, shop, listen;

protected:
    Routine OnInitialize() override;

private:
    void ShowRow(int item, SceneObject* row);
    void ShowUnit();
    void Select(int song);
    void SelectCourse(int course);
    Routine Start();
    Routine Buy();

    int song_ = 0;  // in the list
    int course_ = int(Connection::LiveCourse::TwoMixHorizontal);
};

}  // namespace Ovra
