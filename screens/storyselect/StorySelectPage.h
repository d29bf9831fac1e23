// Base of the archive's categories. They are components of the object that also holds StorySelectView. All but the topics share one
// list. While it shows the stories of one idol, event or special, an idol can replace the navigator next to it.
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
    Ref<SceneObject> irOption_;           // the buttons above the list; while they are hidden, the list is taller
    Ref<SceneObject> irNoListText_;       // shown if the list is empty

    static void Open(bool isWayBack) { isGoingBack_ = isWayBack; }  // call it when the archive opens; true: restores the scroll position

    void PostPlayOutStory();    // removes the idol and shows the navigator again
    void CancelPlayOutStory();  // does the same, and stops this category's routines

protected:
    using Line = SoundUtility::NaviVoice;
    using ShowRow = std::function<void(int item, const Vyxo::VyxoGUI& row)>;

    StorySelectView& View() const;
    static void SetHeader(std::string_view title, std::string_view explanation, bool hasBack);
    void SetBack(std::function<void()> action);
    void LeadHome();                                          // makes the back key lead to the home
    void SetList(SceneObject* row, int count, ShowRow show);  // restores the scroll position on the way back

    // ---- who stands beside the list ----
    void SetNaviLine(Line line) const;  // shows the navigator's line, which she says when touched
    Routine CreateIdol(int idol);       // shows an idol in the navigator's place
    void TouchIdol(bool isForced);      // the idol says a random line; isForced: even while a voice is playing

    static void ShowStoryTexts(const Vyxo::VyxoGUI& face, const std::string& story);  // shows the story's title and summary
    static Routine LoadTitles(std::vector<std::string> stories);                      // loads missing titles and summaries
    static std::string DateText(std::string_view begin, std::string_view end);        // both dates in local time
    static bool TakeTap();  // plays the tap sound and returns true; false while pages change: the caller must then ignore the tap
    // Asks whether to play the story with voices. Then calls play, unless the player cancels.
    void AskAndPlay(std::function<Routine(bool voice)> play);

private:
    Routine Ask(std::function<Routine(bool voice)> play);
    void NotePlace() const;
    Routine LoadVoice(int idol);
    void Say() const;

    Ref<UICharacter2d> uiIdol_;
    int idol_ = 0;
    std::string line_;  // cue label of the line that the idol says
    ShowRow showRow_;

    static inline std::map<std::string, float> places_;  // scroll positions by row template; static, to be kept while a story plays
    static inline bool isGoingBack_ = false;
};

}  // namespace Lumeth
}  // namespace Ovra
