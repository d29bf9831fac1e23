// The blog in MobilePopup: the rows of its list, and the screen to read an entry with its photos.
#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "assets/SpriteAssetManager.h"
#include "catalog/IdolUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/ScrollView.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "home/screen/MobilePopup.h"
#include "home/screen/PictgraphText.h"
#include "net/ConnectionWrap.h"
#include "screens/cards/CardIconM.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using Lumeth::ConnectionWrap;

namespace {

constexpr int DateSize = 16, BodySize = 25;

}  // namespace

MultiLineScrollView* MobilePopup::BlogView() const { return goBlog_->Find("CenterGroup")->GetBelow<MultiLineScrollView>(); }

// ---- rows ----

void MobilePopup::RefreshElementBlog(int iElementIndex, int, Ref<SceneObject> iElement) {
    // A negative index turns into a huge size_t, so this one test catches both ends.
    if (size_t(iElementIndex) >= blogs_.rows.size()) return;
    const BlogData& blog = blogs_.rows[size_t(iElementIndex)];
    const Connection::BlogStatus& status = blog.blogStatus;
    const auto row = Vyxo::GetGUI(iElement);
    const auto card = row.GetGUI("CardIconM");
    // Taps on the icon should reach the row's button beneath.
    card.SetEnableCollision(false);
    SetIcon(row.GetGUI("Icon"), card.GO->Get<CardIconM>(), 0, status.mst_card_id, status.mst_idol_id);
    // The B keeps this name apart from that of a mail with the same id, which has an M.
    ShowRowText(row.GetGUI("TitlePTAnchor"), "TitlePT_B" + status.blog_id, blog.title);
    row.GetGUI("Date").SetText(blog.GetCreateDateDiffStr());
    row.GetGUI("Mark/Unread").SetActive(status.blog_state == BlogState::Unread);
    row.GetGUI("Mark/Read").SetActive(status.blog_state == BlogState::Read);
    row.GetGUI("Mark/Liked").SetActive(status.blog_state == BlogState::Liked);
    if (const auto thumb = row.GetGUI("Thumb")) {
        const std::string name = Format("blog{0:D4}_thumb", status.mst_blog_id);
        SpriteAssetManager::Instance()->AttachSprite(name, name, thumb.Image);
    }
    // Keeps the id and not the index or a reference, because the list may have changed by the time
    // of the tap.
    row.VyxoButton->SetOnClickEvent([this, id = status.blog_id] {
        SystemSounds::Play(SEType::Decide);
        StartRoutine(OpenBlog(id));
    });
    // Showing the last row, such as index 4 of 5, is reported to OnLastRow. False stands for the
    // blog, true for the mails.
    if (size_t(iElementIndex) + 1 == blogs_.rows.size()) OnLastRow(false);
}

// ---- reading ----

Routine MobilePopup::LoadPhotoSprite(int mst_blog_id, std::function<void(const std::vector<Asset<Sprite>>&)> end) {
    // Fetches the entry's bundle, such as blog0012 for number 12, and hands its sprites to end.
    // After an error end isn't called, so the caller must manage without photos.
    const std::string bundle = Format("blog{0:D4}", mst_blog_id);
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.UseDefaultProgress();
    downloader.AddFile({bundle});
    co_await downloader.Run();
    if (downloader.Result.IsError()) co_return;
    for (const auto& file : downloader.Result.DownloadList) {
        if (!file.Asset || !file.FileName.starts_with(bundle)) continue;
        // Comes before Unload, so end has to copy the Assets that it wants to keep.
        end(file.Asset->GetAll<Sprite>());
        file.Unload();
    }
}

// Marks the entry as read, loads its photos and only then replaces the list with the reading
// screen, so the list stays in view during the waits. The lock lasts until the coroutine ends. The
// id is taken by value because it is needed again after the first wait.
Routine MobilePopup::OpenBlog(std::string id) {
    const AreaLock lock(Host());
    const auto screen = Vyxo::GetGUI(goBlog_);
    screen.SetPosition(0, 0);
    goList_->SetActive(true);
    goMail_->SetActive(false);
    goBlog_->SetActive(false);
    blogs_.openedID = id;
    const BlogData* blog = blogs_.Find(id);
    if (!blog) co_return;
    // The state from before the request is enough for LikeBtn below, which only asks whether the
    // entry was already liked.
    const BlogState state = blog->blogStatus.blog_state;
    // News are asked for again only when the server has accepted the change; otherwise the entry
    // still opens.
    if (state == BlogState::Unread && co_await ConnectionWrap::Instance()->FlagReadBlog(blogs_.rows, id)) GameData::Instance()->AskForNews();

    MultiLineScrollView& view = *BlogView();
    const auto header = screen.GetGUI("CenterHeaderGroup");
    // Moves the header from goBlog_ into the scrolled contents, so that it scrolls with the text.
    // OnBlogBackBtn moves it back.
    view.AddContent(header.GO);
    view.contentGO()->place.SetLocalPosition({CONTENT_OFFSET_X, 0, 0});
    blog = blogs_.Find(id);  // the list may have grown meanwhile, which moves its elements
    if (!blog) co_return;
    // A copy, because the list may also grow while the photos load. The reference to the status
    // below points into this copy.
    const BlogData entry = *blog;
    const Connection::BlogStatus& status = entry.blogStatus;
    if (const auto picture = header.GetGUI("HeaderImage")) {
        const std::string name = "blog_header_" + IdolUtility::GetResourceId(status.mst_idol_id);
        picture.SetImageColor({0, 0, 0, 0});
        SpriteAssetManager::Instance()->AttachSprite(name, name, picture.Image);
    }
    std::vector<Asset<Sprite>> photos;
    // The lambda may fill photos by reference, since this coroutine waits until loading has ended.
    co_await LoadPhotoSprite(status.mst_blog_id, [&](const std::vector<Asset<Sprite>>& loaded) { photos = loaded; });

    KeepLastList();
    goList_->SetActive(false);
    goBlog_->SetActive(true);
    screen.GetGUI("HeaderGroup/BackBtn").VyxoButton->SetEnable(true);
    header.GetGUI("LikeBtn").VyxoButton->SetEnable(state != BlogState::Liked);
    auto& title = *header.GetGUI("Title").GO->Get<PictgraphText>();
    title.Text = entry.title;
    title.Refresh();

    AddSpacer(view, 5);
    AddText(view, entry.GetCreateDateYMDStr2(), DateSize, 1);
    AddSpacer(view, 5);
    AddText(view, TextOf("mobile_msg_06"), DateSize, 50);
    AddSpacer(view, 30);
    for (const std::string& line : entry.bodyLineArray) {
        // A line with a photo tag becomes an image, other lines become text, and both are followed
        // by the same gap.
        if (const std::string name = BlogData::PhotoName(line); !name.empty()) {
            SceneObject* photo = SceneObject::Create("Photo");
            photo->place.MakeRect();
            auto& image = *photo->Add<Image>();
            image.takesTouches = false;
            const auto found = std::ranges::find(photos, name, [](const Asset<Sprite>& sprite) { return sprite->Name(); });
            // The name in the tag must equal the sprite's name. If the photo wasn't loaded, the
            // image stays but is transparent, and the text around it can still be read.
            if (found != photos.end()) image.sprite = *found;
            else image.color = {0, 0, 0, 0};
            // Has to come after the sprite is set, as the size is taken from it.
            image.TakeSpriteSize();
            view.AddContent(photo);
        } else AddText(view, line, BodySize, 0);
        AddSpacer(view, 8);
    }
    view.scrollRect()->SetPosition(1, 1);
}

void MobilePopup::OnBlogBackBtn() {
    MultiLineScrollView& view = *BlogView();
    // The header must leave the contents before they are cleared. Otherwise it would go with the
    // lines, and the next OpenBlog would not find it below goBlog_.
    if (SceneObject* header = view.contentGO()->Find("CenterHeaderGroup")) header->SetParent(goBlog_, false);
    view.ClearContents();
    ReturnToList(*blogScroll_);
}

// ---- liking ----

void MobilePopup::OnBlogLikeBtn() { StartRoutine(Like()); }

// Likes the entry that OpenBlog noted in openedID. The button is disabled only after the server
// has agreed, so a failed like can be tried again.
Routine MobilePopup::Like() {
    const AreaLock lock(Host());
    if (co_await ConnectionWrap::Instance()->FlagLikeBlog(blogs_.rows, blogs_.openedID)) {
        // The button is looked for below the contents and not below goBlog_, because OpenBlog has
        // moved the header there.
        Vyxo::GetGUI(BlogView()->contentGO(), "CenterHeaderGroup/LikeBtn").VyxoButton->SetEnable(false);
        MessagePopupParam message;
        message.HeaderType = PopupHeaderType::None;
        message.ButtonType = MessagePopupButtonType::Ok;
        message.Message = TextOf("mobile_msg_07");
        PopupManager::Instance()->ShowMessagePopup(std::move(message));
    }
}

}  // namespace Ovra
