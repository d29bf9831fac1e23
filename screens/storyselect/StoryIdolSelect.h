// The archive's idol stories: a list of the idols, then one idol's memorials, card episodes and blogs.
#pragma once
#include <vector>

#include "screens/storyselect/StorySelectPage.h"
#include "wire/Common.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoToggleGroup;
}

namespace Ovra::Lumeth {

class StoryIdolSelect : public StorySelectPage {
    COMPONENT(StoryIdolSelect, StorySelectPage)
public:
    enum class IdolSelectOptionTab { Begin = 0, Lock = 0, All, Num };
    enum class IdolStoryTab { Begin = 0, Memorial = 0, Episode, Blog, Others, Num };
    enum class IdolTypeFilter { Begin = 0, Princess = 0, Fairy, Angel, None, Num };
    enum class IdolNameFilter { Begin = 0, A2Sa = 0, Ta2Ha, Ma2Wa, None, Num };  // by first letter; in Latin script: A-H, I-O, P-Z
    enum class IdolSort { Begin = 0, Name = 0, Fan, Affection, Num };

    struct IdolJumpPamam {  // opens the archive at the stories of one idol
        int idolId = 0;
        IdolStoryTab tab = IdolStoryTab::Memorial;
    };

    struct Choice {  // what the list shows, and in which order
        IdolTypeFilter type = IdolTypeFilter::None;
        IdolNameFilter name = IdolNameFilter::None;
        IdolSort sort = IdolSort::Name;
        bool operator==(const Choice&) const = default;
    };

    struct IdolParameter {
        int idolId = 0;
        std::string name;  // the name by which the list is sorted
        int affection = 0;
        int64_t fan = 0;
        int openStoryNum = 0, lockStoryNum = 0;
        IdolTypeFilter typeFilter = IdolTypeFilter::None;
        IdolNameFilter nameFilter = IdolNameFilter::None;
        bool isMemorialNew = false, isEpisodeNew = false, isBlogNew = false;
        std::vector<Connection::MemorialStatus> memorialList;  // the newest first; if all are unlocked, an empty entry ends the list
        std::vector<Connection::EpisodeStatus> episodeList;
        std::vector<Connection::CostumeAdvStatus> blogStoryList;

        bool IsNew() const { return isMemorialNew || isEpisodeNew || isBlogNew; }
        void SetMemorials(std::vector<Connection::MemorialStatus> all);
        void SetEpisodes(std::vector<Connection::EpisodeStatus> all);
        void SetBlogStories(std::vector<Connection::CostumeAdvStatus> all);
    };
    static IdolNameFilter NameFilterOf(std::string_view reading);
    // Negative if a comes before b. Idols with unread memorials or episodes always come first, also in descending order.
    static int Compare(const IdolParameter& a, const IdolParameter& b, IdolSort sort, bool isAscending);

    Ref<SceneObject> irAffection, irIdolSelectOption_, irStorySelectOption_;
    Ref<Text> irAffectionValue, irIdolFilterBtnText_;
    Ref<Vyxo::CustomGUI::VyxoToggleGroup> irStorySelectOptionToggleGroup_;
    Ref<SceneObject> irNotOpenTabNew_, irAllTabNew_, irMemorialTabNew_, irEpisodeTabNew_, irBlogTabNew_;
    Ref<SceneObject> irIdolItem_, irIdolStoryItem_;

    static void ForgetOrder();
    Routine Initialize();
    Routine PlayIn();
    Routine PlayOut();
    Routine PlayInStory(int iIdolId, IdolStoryTab iOptionTab);
    Routine PlayOutStory();

    void OnIdolSelectFilterBtn();
    void OnIdolSort();
    void OnChangeIdolTab(int iSelectToggleId, int iPrevToggleId);
    void OnChangeIdolStoryTab(int iSelectToggleId, int iPrevToggleId);
    void OnIdolVoices();

private:
    // ---- all idols: StoryIdolSelect.cpp ----
    void _BuildParameter();
    void _BuildDisplayList();
    void _SetIdolSelect();
    void ShowIdols();
    void ShowIdol(const IdolParameter& idol, const Vyxo::VyxoGUI& row);

    // ---- one idol: StoryIdolStories.cpp ----
    void _SetIdolStorySelect(const IdolParameter& idol, IdolStoryTab tab);
    void ShowStories();
    void ShowMemorial(const Connection::MemorialStatus& story, const Vyxo::VyxoGUI& row);
    void ShowEpisode(const Connection::EpisodeStatus& story, const Vyxo::VyxoGUI& row);
    void ShowBlog(const Connection::CostumeAdvStatus& story, const Vyxo::VyxoGUI& row);
    Routine _PlayInStory(IdolParameter idol, IdolStoryTab tab);
    Routine ChangeToStories(IdolParameter idol);
    Routine ChangeToIdols();

    std::vector<IdolParameter> idolParameters_, idolDisplayList_;
    IdolParameter selectedIdolParameter_;
    IdolStoryTab selectIdolTab_ = IdolStoryTab::Memorial;

    struct Order {
        Choice choice;
        bool isAscending = true, isLockOnly = false;
    };
    static Order order_;  // static, to be kept while a story plays
};

}  // namespace Ovra::Lumeth
