// The menu of a paused live: shows the song, and lets the player continue, or leave after a confirmation.
#pragma once
#include <optional>

#include "engine/core/Event.h"
#include "live/hud/LivePopups.h"
#include "wire/Enums.h"

class Image;
class Text;

namespace Ovra::Live {

class PausePopup {
public:
    struct Song {
        std::string name;
        Connection::IdolType type = Connection::IdolType::None;
        Connection::LiveCourse course = Connection::LiveCourse::None;
        std::optional<ScreenMode> video;  // its orientation, if the song is only watched
    };

    PausePopup(Song song, DialogCallback callback);
    ~PausePopup() { Close(); }
    PausePopup(const PausePopup&) = delete;

    bool IsClosing() const { return !popup_ && !confirm_; }
    void Close();
    // The first hides the menu so that the player can see the stage, the second shows it again.
    void OnHideButtonClicked();
    void OnShowButtonClicked();

private:
    void Open();
    void Confirm();
    void Report(DialogResult result);

    Song song_;
    DialogCallback callback_;
    Ref<CommonPopupWindow> popup_, confirm_;
};

class PauseContent : public ViewPopupContentBase {
    COMPONENT(PauseContent, ViewPopupContentBase)
public:
    Ref<SceneObject> sprites;  // a sprite pool with the pictures for songType and badge
    Ref<Image> songType, badge;
    Ref<Text> songName;
    Event<> onAside;

    void Show(const PausePopup::Song& song);
    static std::string_view TypeIcon(Connection::IdolType type);
    static std::string_view Badge(const PausePopup::Song& song);
    void PutAside() { onAside(); }
};

}  // namespace Ovra::Live
