// Base of the archive's categories. They stand on the view's own object and share its list; some show, beside the stories of
// one idol or event, an idol who greets the player.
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
    Ref<SceneObject> irNaviT_, irIdolT_;  // where the navigator stands, and the idol in her place
    Ref<SceneObject> irOption_;           // buttons above the list; it takes their room when there are none
    Ref<SceneObject> irNoListText_;       // for an empty list

    static void Open(bool isWayBack) { isGoingBack_ = isWayBack; }  // the archive: from a story, or from elsewhere

    void PostPlayOutStory();    // the idol goes
    void CancelPlayOutStory();  // at once, with all that is under way

protected:
    using Line = SoundUtility::NaviVoice;
    using ShowRow = std::function<void(int item, const Vyxo::VyxoGUI& row)>;

    StorySelectView& View() const;
    static void SetHeader(std::string_view title, std::string_view explanation, bool hasBack);
    void SetBack(std::function<void()> action);
    void LeadHome();  // back leaves the archive
    void SetList(SceneObject* row, int count, ShowRow show);  // on the way back it stands where it was left

    // ---- who stands beside it ----
    void SetNaviLine(Line line) const;                                   // shown, and said when she is touched
    Routine CreateIdol(int idol);                                        // in the navigator's place
    void TouchIdol(bool isForced);                                       // unless forced, nobody is interrupted

    static void ShowStoryTexts(const Vyxo::VyxoGUI& face, const std::string& story);  // its title and what it tells of
    static Routine LoadTitles(std::vector<std::string> stories);  // of those that aren't known yet
    static std::string DateText(std::string_view begin, std::string_view end);  // local days
    static bool TakeTap();  // with its sound; false between two pages, where taps on their rows do nothing
    // The question whether to fetch voices; then the story.
    void AskAndPlay(std::function<Routine(bool voice)> play);

private:
    void NotePlace() const;
    Routine LoadVoice(int idol);
    void Say() const;

    Ref<UICharacter2d> uiIdol_;
    int idol_ = 0;
    std::string line_;  // what she said last, as a label of her voice
    ShowRow showRow_;

    static inline std::map<std::string, float> places_;  // of the lists, by their rows; a story between them changes the scene
    static inline bool isGoingBack_ = false;
};

}  // namespace Lumeth
}  // namespace Ovra
