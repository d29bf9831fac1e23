// The mails in MobilePopup: the rows of their list, the screen to read a mail, and the player's answers.
#include "engine/core/Strings.h"
#include "engine/toolkit/ScrollView.h"
#include "frame/data/TextManager.h"
#include "home/screen/MobilePopup.h"
#include "home/screen/PictgraphText.h"
#include "net/ConnectionWrap.h"
#include "screens/cards/CardIconM.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"
#include "ui/core/SystemSounds.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using Lumeth::ConnectionWrap;

namespace {

constexpr int MailBodySize = 25;
constexpr float ChoicesFade = 0.2f;

CardIconM* CardIn(const Vyxo::VyxoGUI& gui) {
    const auto icon = gui.GetGUI("CardIconM");
    icon.SetEnableCollision(false);
    return icon.GO->Get<CardIconM>();
}

MultiLineScrollView& ViewIn(const Ref<SceneObject>& screen) { return *screen->Find("CenterGroup")->GetBelow<MultiLineScrollView>(); }

}  // namespace

// ---- rows ----

void MobilePopup::RefreshElementMail(int iElementIndex, int, Ref<SceneObject> iElement) {
    if (size_t(iElementIndex) >= mails_.rows.size()) return;
    const MailData& mail = mails_.rows[size_t(iElementIndex)];
    const Connection::MailStatus& status = mail.mailStatus;
    const auto row = Vyxo::GetGUI(iElement);
    SetIcon(row.GetGUI("Icon"), CardIn(row), status.mst_character_id, status.mst_card_id, status.mst_idol_id);
    row.GetGUI("Name").SetText(mail.mailFromStr);
    ShowRowText(row.GetGUI("TitlePTAnchor"), "TitlePT_M" + status.mail_id, mail.titleStr);
    // The row shows just the first line of the mail. Without a line break, find gives npos and the
    // whole text is used.
    ShowRowText(row.GetGUI("BodyTopPTAnchor"), "BodyTopPT_M" + status.mail_id, mail.bodyStr.substr(0, mail.bodyStr.find('\n')));
    row.GetGUI("Date").SetText(mail.GetCreateDateDiffStr());
    // A read mail is split by reply_count: with 0 it shows NonReply, with 2 it shows
    // NotRepliedYet. Unread and Replied depend on the state alone, so no two marks are on
    // together.
    const bool isRead = status.mail_state == MailState::Read;
    row.GetGUI("Status/Unread").SetActive(status.mail_state == MailState::Unread);
    row.GetGUI("Status/NonReply").SetActive(isRead && status.reply_count == 0);
    row.GetGUI("Status/NotRepliedYet").SetActive(isRead && status.reply_count > 0);
    row.GetGUI("Status/Replied").SetActive(status.mail_state == MailState::Replied);
    // The handler has its own copy of the id, so it stays right when the rows change.
    row.VyxoButton->SetOnClickEvent([this, id = status.mail_id] {
        SystemSounds::Play(SEType::Decide);
        StartRoutine(OpenMail(id));
    });
    if (size_t(iElementIndex) + 1 == mails_.rows.size()) OnLastRow(true);
}

// ---- reading ----

Routine MobilePopup::OpenMail(std::string id) {
    // Noted before the first wait, because OnMailReplyBtn and Answer find the mail by it. The list
    // stays on screen until the mail has been marked as read, and ShowMail then replaces it.
    mails_.openedID = id;
    const AreaLock lock(Host());
    goList_->SetActive(true);
    goMail_->SetActive(false);
    goBlog_->SetActive(false);
    if (const MailData* mail = mails_.Find(id); mail && mail->mailStatus.mail_state == MailState::Unread)
        if (co_await ConnectionWrap::Instance()->ReadMail(mails_.rows, id)) GameData::Instance()->AskForNews();
    // Looked up again, because the list may have grown during the request and moved its elements.
    // This also picks up the new record, and a mail whose request failed is shown all the same.
    if (const MailData* mail = mails_.Find(id)) ShowMail(*mail);
}

// Fills the reading screen anew from one mail. The reference goes into mails_.rows, which is fine
// as long as nothing in here waits.
void MobilePopup::ShowMail(const MailData& mail) {
    const Connection::MailStatus& status = mail.mailStatus;
    KeepLastList();
    goList_->SetActive(false);
    goMail_->SetActive(true);
    const auto screen = Vyxo::GetGUI(goMail_);
    screen.GetGUI("HeaderGroup/BackBtn").VyxoButton->SetEnable(true);
    auto& title = *screen.GetGUI("HeaderGroup/TitleText").GO->Get<PictgraphText>();
    title.Text = "[c]" + mail.titleStr;
    title.Refresh();

    const auto header = screen.GetGUI("MailHeaderGroup");
    SetIcon(header.GetGUI("Icon"), CardIn(header), status.mst_character_id, status.mst_card_id, status.mst_idol_id);
    header.GetGUI("From").SetText(TextOf("mobile_msg_00") + mail.mailFromStr);
    header.GetGUI("To").SetText(TextOf("mobile_msg_01") + mail.mailToStr);
    header.GetGUI("Date").SetText(TextOf("mobile_msg_02") + mail.GetCreateDateYMDStr());

    MultiLineScrollView& view = ViewIn(goMail_);
    view.contentGO()->place.SetLocalPosition({CONTENT_OFFSET_X, 0, 0});
    // Nothing has to be saved first, unlike in the blog: the mail's header stays outside the
    // scrolled contents. Clearing here matters when Answer opens the same mail again without going
    // back to the list.
    view.ClearContents();
    AddSpacer(view, 5);
    // Only a mail that answers the player starts with a quote, which ends with an empty line and a
    // row of 25 bars.
    if (!mail.parentMessage.empty()) {
        std::string quoted = TextOf("mobile_msg_09") + mail.parentMessage + "\n\n";
        for (int i = 0; i < 25; ++i) quoted += "\u2015";
        AddText(view, quoted, MailBodySize, 1);
        AddSpacer(view, 25);
    }
    // Each line is a content of its own, with a gap of 8 after it.
    for (const std::string& line : Strings::Split(mail.bodyStr, "\n")) {
        AddText(view, line, MailBodySize, 1);
        AddSpacer(view, 8);
    }
    view.scrollRect()->SetPosition(1, 1);

    const auto reply = header.GetGUI("ReplyBtn");
    // Hidden when the mail offers no replies. After an answer the button stays visible but can't
    // be used, so a mail is answered once.
    reply.SetActive(status.reply_count != 0);
    reply.VyxoButton->SetEnable(status.mail_state != MailState::Replied);
    screen.SetPosition(0, 0);
    // Choices left open on an earlier mail must not appear over this one.
    screen.GetGUI("MailReplyGroup").SetActive(false);
}

void MobilePopup::OnMailBackBtn() {
    ViewIn(goMail_).ClearContents();
    ReturnToList(*mailScroll_);
}

// ---- answers ----

void MobilePopup::OnMailReplyBtn() {
    // Found by id at each tap, since no pointer into the rows is kept while the mail is open.
    const MailData* mail = mails_.Find(mails_.openedID);
    if (!mail) return;
    const auto choices = Vyxo::GetGUI(goMail_, "MailReplyGroup");
    ShowSoftly(choices.GO, true, ChoicesFade);
    for (int i = 0; i < 3; ++i) {
        const auto button = choices.GetGUI("Reply{0}Btn", i + 1);
        // The first button needs no test, because ReplyBtn is shown only for mails that offer
        // replies. The other two go when their text is empty.
        if (i > 0) button.SetActive(!mail->replyStrArray[i].empty());
        button.GetGUI("Text").SetText(mail->replyStrArray[i]);
    }
    // Keeps the cancel button below the last visible choice: -360 with one reply, -460 with two
    // and -540 with three.
    const float y = mail->replyStrArray[1].empty() ? -360 : mail->replyStrArray[2].empty() ? -460 : -540;
    choices.GetGUI("CancelBtn").TF().SetLocalPosition({0, y, 0});
}

// Closes the choices in each case. An index of -1 means that the player cancelled, and nothing is
// sent.
void MobilePopup::OnMailReplyDecideBtn(int iResponseIndex) {
    ShowSoftly(goMail_->Find("MailReplyGroup"), false, ChoicesFade);
    if (iResponseIndex != -1) StartRoutine(Answer(iResponseIndex));
}

// Sends the answer and, if that worked, opens the mail again, so that ReplyBtn follows the record
// that ResponseMail has put into the rows. After an error the mail stays open as it was and can be
// answered again. OpenMail takes its own AreaLock while this one is still held, so the locks have
// to nest.
Routine MobilePopup::Answer(int iResponseIndex) {
    const AreaLock lock(Host());
    if (co_await ConnectionWrap::Instance()->ResponseMail(mails_.rows, mails_.openedID, iResponseIndex)) co_await OpenMail(mails_.openedID);
}

}  // namespace Ovra
