// The game's own phone: mails, some of which can be answered, and the idols' blog, whose entries can be liked. Each has a list, whose
// pages are fetched while scrolling, and a screen to read one entry.
#pragma once
#include <algorithm>
#include <functional>

#include "assets/SpritePack.h"
#include "frame/popups/CommonPopupWindow.h"
#include "home/screen/MailData.h"
#include "ui/core/VyxoGUI.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class CardIconM;
class MobileSortCContent;
class MultiLineScrollView;
class PictgraphText;

class MobilePopup : public PopupBase {
    COMPONENT(MobilePopup, PopupBase)
public:
    enum class Mode { MailList, BlogList, Mail, Blog, Num, Begin = MailList };
    using MailData = Lumeth::MailData;
    using BlogData = Lumeth::BlogData;
    using MailState = Connection::MailState;
    using BlogState = Connection::BlogState;
    static constexpr float CONTENT_OFFSET_X = 22;

    // ---- set in the template ----
    Ref<SceneObject> goHeadarGroup_, goList_;
    Ref<Vyxo::CustomGUI::VyxoScroll> mailScroll_, blogScroll_;
    Ref<SceneObject> goMail_, goBlog_;  // the screens to read a mail and a blog entry
    Ref<SceneObject> goCache_;          // holds texts of rows that aren't visible
    Ref<SceneObject> goRaycastBlock_;   // may be null

    static Ref<MobilePopup> Show(Mode iMode);
    static bool GetFlagExistNewMail();  // taken from GameData's lastUpdateDateListReply
    static bool GetFlagExistNewBlog();

    void OnCloseBtn();
    void OnMailBtn();
    void OnBlogBtn();
    void OnSortBtn();

    // ---- mails (MobileMail.cpp) ----
    void RefreshElementMail(int iElementIndex, int iPageIndex, Ref<SceneObject> iElement);
    void OnMailReplyBtn();
    void OnMailReplyDecideBtn(int iResponseIndex);  // -1: sends no answer
    void OnMailBackBtn();

    // ---- blog (MobileBlog.cpp) ----
    void RefreshElementBlog(int iElementIndex, int iPageIndex, Ref<SceneObject> iElement);
    void OnBlogLikeBtn();
    void OnBlogBackBtn();

    void Initialize() override;
    void OnActiveStep() override;
    Routine Disappear() override;

private:
    // A list with the pages fetched so far.
    template <class Row, class State>
    struct List {
        static constexpr bool isMail = std::is_same_v<Row, MailData>;

        State filter = State::None;
        bool isAscending = false;
        std::string cursor;  // names the next page; empty if there is none, or while it is being fetched
        std::vector<Row> rows;
        std::string openedID;

        Row* Find(const std::string& id) {
            const auto found = std::ranges::find(rows, id, [](const Row& row) -> auto& { return IDOf(row); });
            return found == rows.end() ? nullptr : &*found;
        }
    };
    static const std::string& IDOf(const MailData& mail) { return mail.mailStatus.mail_id; }
    static const std::string& IDOf(const BlogData& blog) { return blog.blogStatus.blog_id; }

    Routine Open();
    void ShowList(bool isMail);
    static void KeepLastList();
    void ReturnToList(Vyxo::CustomGUI::VyxoScroll& list) const;
    void ShowNewMarks() const;
    void ShowNote(bool isMail, bool isEmpty, bool hasCome) const;
    const Ref<Vyxo::CustomGUI::VyxoScroll>& ScrollOf(bool isMail) const { return isMail ? mailScroll_ : blogScroll_; }
    template <class List> Routine OpenList(List& list, decltype(List::filter) filter, bool isAscending);
    template <class List> Routine FetchMore(List& list);
    template <class List> void ShowRows(const List& list) const;
    void OnLastRow(bool isMail);
    void OnSorted(const MobileSortCContent& content, bool isMail);
    void SetRaycastBlock(bool iValid) const;

    // ---- for mails and blog entries ----
    void SetIcon(const Vyxo::VyxoGUI& iIconImage, CardIconM* iCardIconM, int mst_character_id, int mst_card_id, int mst_idol_id) const;
    void ShowRowText(const Vyxo::VyxoGUI& anchor, const std::string& name, const std::string& text) const;
    PictgraphText* AddText(MultiLineScrollView& view, const std::string& text, int size, float lineSpacing) const;
    static void AddSpacer(MultiLineScrollView& view, float height);

    Routine OpenMail(std::string id);
    void ShowMail(const MailData& mail);
    Routine Answer(int iResponseIndex);
    Routine OpenBlog(std::string id);
    Routine Like();
    MultiLineScrollView* BlogView() const;
    static Routine LoadPhotoSprite(int mst_blog_id, std::function<void(const std::vector<Asset<Sprite>>&)> end);

    Mode startMode_ = Mode::Begin;

    List<MailData, MailState> mails_;
    List<BlogData, BlogState> blogs_;

    Asset<SpritePack> defaultIconSpritePack_;
    Asset<SceneObject> pictgraphTextBlueprint_;
    Ref<CommonPopupWindow> mobileSortPopup_;
};

}  // namespace Ovra
