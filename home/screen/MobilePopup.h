// The producer's phone: mails of the idols, which may be answered, and their blog, whose entries may be liked. Two lists, of
// which pages are fetched as one scrolls, and a screen each to read.
#pragma once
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
    Ref<SceneObject> goMail_, goBlog_;   // the screens to read
    Ref<SceneObject> goCache_;           // holds texts of rows that are out of sight
    Ref<SceneObject> goRaycastBlock_;    // or none

    static Ref<MobilePopup> Show(Mode iMode);
    bool GetFlagExistNewMail() const { return mailUnreadNum != 0; }
    bool GetFlagExistNewBlog() const { return blogUnreadNum != 0; }

    void OnCloseBtn();
    void OnMailBtn();
    void OnBlogBtn();
    void OnSortBtn();

    // ---- mails (MobileMail.cpp) ----
    void RefreshElementMail(int iElementIndex, int iPageIndex, Ref<SceneObject> iElement);
    void OnMailReplyBtn();
    void OnMailReplyDecideBtn(int iResponseIndex);  // -1: none of them
    void OnMailBackBtn();

    // ---- blog (MobileBlog.cpp) ----
    void RefreshElementBlog(int iElementIndex, int iPageIndex, Ref<SceneObject> iElement);
    void OnBlogLikeBtn();
    void OnBlogBackBtn();

    void Initialize() override;
    Routine Appear() override;
    void OnActiveStep() override;
    Routine Disappear() override;

private:
    Routine Open();
    void ShowList(bool isMail);
    void ReturnToList(Vyxo::CustomGUI::VyxoScroll& list) const;
    void ShowNewMarks() const;
    void ShowNote(bool isMail, bool isEmpty, bool hasCome) const;
    Routine OpenMailList(MailState state, bool isAscending);
    Routine OpenBlogList(BlogState state, bool isAscending);
    Routine RegistUpdateMailList();
    Routine RegistUpdateBlogList();
    Routine UpdateUnreadNums();
    void OnSorted(const MobileSortCContent& content, bool isMail);
    void SetRaycastBlock(bool iValid) const;

    // ---- for both ----
    void SetIcon(const Vyxo::VyxoGUI& iIconImage, CardIconM* iCardIconM, int mst_character_id, int mst_card_id, int mst_idol_id) const;
    void ShowRowText(const Vyxo::VyxoGUI& anchor, const std::string& name, const std::string& text) const;
    PictgraphText* AddText(MultiLineScrollView& view, const std::string& text, int size, float lineSpacing) const;
    static void AddSpacer(MultiLineScrollView& view, float height);

    Routine OpenMail(std::string id);
    void ShowMail(const MailData& mail);
    MailData* FindMail(const std::string& id);
    Routine Answer(int iResponseIndex);
    Routine OpenBlog(std::string id);
    BlogData* FindBlog(const std::string& id);
    Routine Like();
    MultiLineScrollView* BlogView() const;
    static Routine LoadPhotoSprite(int mst_blog_id, std::function<void(const std::vector<Asset<Sprite>>&)> end);

    Mode startMode_ = Mode::Begin;

    std::string openedMailID;
    MailState mailFilterState = MailState::None;
    bool mailSortIsAscendingSequence = false;
    std::string mailCursor;  // the next page; empty when there is none
    std::vector<MailData> mailDataList;
    int mailUnreadNum = 0;

    std::string openedBlogID;
    BlogState blogFilterState = BlogState::None;
    bool blogSortIsAscendingSequence = false;
    std::string blogCursor;
    std::vector<BlogData> blogDataList;
    int blogUnreadNum = 0;

    Asset<SpritePack> defaultIconSpritePack_;
    Asset<SceneObject> pictgraphTextBlueprint;
    Ref<CommonPopupWindow> mobileSortPopup;
};

}  // namespace Ovra
