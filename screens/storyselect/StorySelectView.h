// The story archive, in five categories: main, idol and event stories, specials, and topics.
//
// Each category is a component on the view's own object (see StorySelectPage.h). The view chooses among them, shows and
// hides their panels, and tells the server of a story that has just been read for the first time.
//
//   JumpView(ViewType::StorySelect);                                              the last played story's page, else the last category
//   JumpView(ViewType::StorySelect, StorySelectView::Category::EventSelect);      this category; None: the last one
//   JumpView(ViewType::StorySelect, StoryEventSelect::StoryJumpParam{eventId});   the stories of one event
#pragma once
#include <array>
#include <functional>
#include <vector>

#include "engine/core/SceneObject.h"
#include "shell/views/ViewBase.h"

class Image;

namespace Ovra {

class SpritePack;
class UICharacter2d;

namespace Lumeth {

class StorySelectView : public ViewBase {
    COMPONENT(StorySelectView, ViewBase)
public:
    enum class Category {
        Begin = 0,
        None = 0,
        MainGroupSelect,
        MainStorySelect,
        MainChapterSelect,
        IdolSelect,
        IdolStorySelect,
        EventSelect,
        EventStorySelect,
        ExtraSelect,
        ExtraStorySelect,
        TopicSelect,
        Num
    };
    static Category CurrentCategory() { return currentCategory_; }
    static inline bool IsChanging = false;  // true while pages change: no other change may start

    Ref<SceneObject> body;      // all but the header and the footer
    Ref<SceneObject> irNaviT_;  // where the navigator stands
    // Three panels: the list, the navigator or idol, and the topics. Each has two animations: the first shows it, the second hides it.
    Ref<SceneObject> irDefaultGroup_, irCharacterGroup_, irTopicGroup_;
    std::vector<Ref<SceneObject>> irOptionGroup_;  // controls that only some categories show; PlayOut hides them

    // Chooses a random line for the idol to say. More affection unlocks more lines.
    static std::string RandomIdolVoiceCueLabel(int affection);
    static std::string GetIdolVoiceText(int mstIdolId, std::string_view cueBase);

    void ChangeCategory(Category iCategory);

    // ---- for the categories ----

    static void SetCategory(Category iCategory) { currentCategory_ = iCategory; }
    Routine PlayIn(bool iDefault, bool iCharacter, bool iTopic);
    Routine PlayOut(bool iDefault, bool iCharacter, bool iTopic);
    void SetOnClickViewReturn(std::function<void()> iOnClickBackEvent) { onClickBackEvent_ = std::move(iOnClickBackEvent); }
    UICharacter2d* GetNavi() const { return navi_; }
    void PasteDefaultIcon(std::string_view iSpriteName, Image* iTarget) const;

    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;

private:
    static inline Category currentCategory_ = Category::MainGroupSelect;  // static, so that the archive opens with it the next time

    struct Panel {
        Ref<SceneObject> group;
        bool isShown = false;
    };
    template <class Page> Routine Take();  // prepares the page at its first use
    template <class Page> Page& Get() const { return *Host()->Get<Page>(); }

    Routine OpenFirstPage();
    Routine ReturnFromStory();
    Routine Change(Category from, Category to);
    Routine LeavePage(Category from, Category to);
    Routine EnterPage();
    Routine ExplainPage();
    Routine PlayPanels(std::array<bool, 3> chosen, int controller);

    Routine _ReadRewardCheck();
    Routine _ShowBonusPopup();

    std::function<void()> onClickBackEvent_;
    std::array<Panel, 3> panels_;
    std::vector<const ClassInfo*> ready_;  // the categories that Take has prepared
    Asset<SpritePack> defaultIconSpritePack_;
    Ref<UICharacter2d> navi_;
    bool isEndUpdateCoroutine_ = false;
};

}  // namespace Lumeth
}  // namespace Ovra
