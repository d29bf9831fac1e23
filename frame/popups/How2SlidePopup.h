// Slides that explain something, paged through: two pictures and a few words each.
//
// A set is a bundle. Its sprites KEY_00 and KEY_01 make one slide, in the order of their keys; the words stand in the texts
// under the set's prefix: PREFIXKEY_title and PREFIXKEY.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/draw/Sprite.h"
#include "frame/popups/PopupBase.h"

class Text;

namespace Ovra {

class How2SlidePopup : public PopupBase {
    COMPONENT(How2SlidePopup, PopupBase)
public:
    std::vector<Ref<SceneObject>> irPanels_;  // two, that take turns; each with Image0 and Image1
    Ref<Text> irTitle_, irMessageText_, irNextBtnText_;
    Ref<SceneObject> irPrevBtn_;

    static constexpr const char* TutorialTexts = "tutorial_";
    inline static std::map<std::string, std::string> additions;  // texts to add to slides, by key; set by later rooms

    // Both end once the popup is there. Without slides there is none, and the second callback is told 0.
    static Routine ShowPopup(int iNumber, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback);  // bundle tutorial_infoNN
    static Routine ShowPopup(std::string iFileName, std::string iTextPrefix, HiddenCallback iOnHiddenCallback,
                             DestroyCallback iOnDestroyCallback, int iStartIndex, int iEndIndex);  // -1: to the last one

    // Until it has closed, also by a change of screens. Tells when there is something to show.
    static Routine Run(std::string iFileName, std::string iTextPrefix, std::function<void()> onShown, int iStartIndex = 0, int iEndIndex = -1);
    static std::string FileOf(int iNumber);
    // For slides that open by themselves. Touches are locked for half a second at most; false if the player has begun
    // something else before they came.
    static RoutineOf<bool> Fetch(std::string iFileName);

    void OnClick(int iForce);  // above 0: on, and out after the last one; below: back

    void Initialize() override;
    void OnActiveStep() override;

private:
    bool HasOneSlide() const { return startIndex_ == endIndex_; }
    void ShowPictures();
    void ShowWords();
    Routine Shift(int force);
    void OnBackKey();
    Routine AskOnFirst();

    std::map<std::string, Asset<Sprite>> sprites_;
    std::vector<std::string> panelKey_;
    std::string textPrefix_;
    int startIndex_ = 0, endIndex_ = -1, currentSlide_ = 0;
    int currentPanel_ = 0;
};

}  // namespace Ovra
