// Base of the archive's categories. They are components of the view's own object and share its list. Some show an idol who greets
// the player beside the stories of one idol or event.
#pragma once
#include <functional>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "catalog/SoundUtility.h"
#include "engine/core/SceneObject.h"

class Image;

namespace Vyxo {
class VyxoGUI;
namespace CustomGUI {
class VyxoScroll;
}
}  // namespace Vyxo

namespace Ovra {

class UICharacter2d;

namespace Lumeth {

class StorySelectView;

class StorySelectPage : public SceneBehaviour {
    COMPONENT(StorySelectPage, SceneBehaviour)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irNaviT_, irIdolT_;  // the places of the navigator and of the idol who replaces her
    Ref<SceneObject> irOption_;           // buttons above the list; without them the list is taller
    Ref<SceneObject> irNoListText_;       // for an empty list

    static void Open(bool isWayBack) { isGoingBack_ = isWayBack; }  // call it when the archive opens; true: after a story

    void PostPlayOutStory();    // hides the idol
    void CancelPlayOutStory();  // at once; also cancels what is still running

protected:
    using Line = SoundUtility::NaviVoice;
    using ShowRow = std::function<void(int item, const Vyxo::VyxoGUI& row)>;

    StorySelectView& View() const;
    static void SetHeader(std::string_view title, std::string_view explanation, bool hasBack);
    void SetBack(std::function<void()> action);
    void LeadHome();  // makes back leave the archive
    void SetList(SceneObject* row, int count, ShowRow show);  // restores the scroll position on the way back

    // ---- who stands beside it ----
    void SetNaviLine(Line line) const;                                   // shows the navigator's line, which she says when touched
    Routine CreateIdol(int idol);                                        // in the navigator's place
    void TouchIdol(bool isForced);                                       // her line; unless forced, it interrupts nobody

    static void ShowStoryTexts(const Vyxo::VyxoGUI& face, const std::string& story);  // its title and what it tells of
    static Routine LoadTitles(std::vector<std::string> stories);  // loads those that are missing
    static std::string DateText(std::string_view begin, std::string_view end);  // local days
    static bool TakeTap();  // plays the sound of a tap; false between two pages, when taps on rows must be ignored
    // Asks whether to download the voices, then calls play.
    void AskAndPlay(std::function<Routine(bool voice)> play);

private:
    void NotePlace() const;
    Routine LoadVoice(int idol);
    void Say() const;

    Ref<UICharacter2d> uiIdol_;
    int idol_ = 0;
    std::string line_;  // what she said last, as a label of her voice
    ShowRow showRow_;

    static inline std::map<std::string, float> places_;  // scroll positions by row template; static, since stories change scenes
    static inline bool isGoingBack_ = false;
};

}  // namespace Lumeth
}  // namespace Ovra
