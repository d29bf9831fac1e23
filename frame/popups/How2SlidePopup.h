// Explains something with slides, between which the player can page. Each has two pictures, a title and a text.
//
// Each slide has a KEY, by which the slides are sorted. Its pictures are the sprites KEY_00 and KEY_01 of a bundle. The text key of its
// title is PREFIXKEY_title, that of its text PREFIXKEY. The caller gives the PREFIX.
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
    std::vector<Ref<SceneObject>> irPanels_;  // two panels, shown in turn; each has the children Image0 and Image1
    Ref<Text> irTitle_, irMessageText_, irNextBtnText_;
    Ref<SceneObject> irPrevBtn_;

    static constexpr const char* TutorialTexts = "tutorial_";
    inline static std::map<std::string, std::string> additions;  // text to add to a slide, by its KEY

    // Both routines end when the popup begins to open. If it can't open, for example without slides, iOnDestroyCallback gets Cancel.
    static Routine ShowPopup(int iNumber, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback);  // bundle tutorial_infoNN
    static Routine ShowPopup(std::string iFileName, std::string iTextPrefix, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback,
                             int iStartIndex, int iEndIndex);  // iEndIndex -1: up to the last slide

    // Ends when the popup has closed, also by a change of screens. `onShown` is called when the popup begins to open.
    static Routine Run(std::string iFileName, std::string iTextPrefix, std::function<void()> onShown, int iStartIndex = 0, int iEndIndex = -1);
    static std::string FileOf(int iNumber);
    // Downloads slides that will open by themselves, without a click. Touches are locked for half a second at most. False after an
    // error, or if the player has begun something else meanwhile.
    static RoutineOf<bool> Fetch(std::string iFileName);

    void OnClick(int iForce);  // above 0: next slide, closes after the last one; below 0: previous slide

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
