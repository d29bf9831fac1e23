/*
 * Turns the server's records of mails and blog entries into the texts that the player reads. The
 * constructors build text keys from the sender and the label and look the texts up once, for mails
 * with the player's name put in. Dates are made at each call instead, because the time that has
 * passed keeps changing. Replacing only the record later leaves the texts valid as long as sender
 * and label stay the same.
 */
#include "home/screen/MailData.h"

#include <algorithm>

#include "catalog/IdolUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Resources.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionWrap.h"

namespace Ovra::Lumeth {

namespace {

// Senders who aren't idols have a character number.
std::string ResourceOf(int character, int idol) {
    return character != 0 ? GeneralUtility::GetCharacterResourceID(character) : IdolUtility::GetResourceId(idol);
}

std::string Said(const std::string& key, const std::string& resource) { return ProfileUtility::ReplaceProducerName(TextOf(key), resource); }

std::string DateText(const char* key, const std::string& time) { return TextOfTime(key, TimeUtility::LocalTime(time)); }

}  // namespace

MailData::MailData(const Connection::MailStatus& status) : mailStatus(status) {
    const std::string resource = ResourceOf(status.mst_character_id, status.mst_idol_id);
    // The mail's texts share this start: title, text, and reply1 to reply3 are added to it.
    const std::string key = Format("mail_{0}_{1}_", resource, status.mail_label);
    mailFromStr = IdolUtility::GetFullName(status.mst_character_id != 0 ? status.mst_character_id : status.mst_idol_id);
    mailToStr = ProfileUtility::ReplaceProducerName("{$P$}", resource);
    titleStr = Said(key + "title", resource);
    bodyStr = Said(key + "text", resource);
    // Bounded by the array as well as by reply_count: a count of 1 fills the first reply and
    // leaves two empty, and a count of 5 fills just three.
    for (int i = 0; i < int(replyStrArray.size()) && i < status.reply_count; ++i)
        replyStrArray[i] = Said(Format("{0}reply{1}", key, i + 1), resource);

    const Connection::MstMailStatus& parent = status.mst_parent_mail_status;
    // Without a label there is no earlier mail, and parentMessage stays empty, so that ShowMail
    // leaves out the quote.
    if (parent.mail_label.empty()) return;
    // The player's answer is stored among the texts of the mail it answered, hence the parent's
    // sender and label.
    const std::string before = ResourceOf(parent.mst_character_id, parent.mst_idol_id);
    parentMessage =
        Said(Format("mail_{0}_{1}_{2}", before, parent.mail_label, ConnectionWrap::MailResponseType2ReplyStr[std::clamp(int(status.res_type), 1, 3)]),
             before);
}

std::string MailData::GetCreateDateYMDStr() const { return DateText("common_unit_007", mailStatus.create_date); }
std::string MailData::GetCreateDateDiffStr() const { return ConnectionWrap::GetTimeDiffStr(mailStatus.create_date); }

BlogData::BlogData(const Connection::BlogStatus& status) : blogStatus(status) {
    // Label 7 becomes 0007 after the idol's resource for an SSR entry, and 007 without an idol for
    // the others.
    const std::string key = status.blog_type == Connection::BlogType::SSR
                                ? Format("blog_card_{0}{1:D4}_", IdolUtility::GetResourceId(status.mst_idol_id), status.blog_label)
                                : Format("blog_main_{0:D3}_", status.blog_label);
    title = TextOf(key + "title");
    bodyLineArray = Strings::Split(TextOf(key + "text"), "\n");
    if (const auto thumb = Resources::Get<Sprite>(Format("Mobile/Blog/Thumb/blog{0:D4}_thumb", status.mst_blog_id)))
        photoNameSpriteDic["thumb"] = thumb;
}

std::string BlogData::GetCreateDateYMDStr() const { return DateText("common_unit_007", blogStatus.create_date); }
std::string BlogData::GetCreateDateYMDStr2() const { return DateText("mobile_msg_05", blogStatus.create_date); }
std::string BlogData::GetCreateDateDiffStr() const { return ConnectionWrap::GetTimeDiffStr(blogStatus.create_date); }

std::string BlogData::PhotoName(const std::string& line) {
    if (!line.starts_with("<photo")) return "";
    // In "<photo_roof>" the search from 1 finds the bracket at 11, so 10 characters are taken.
    // Without a second bracket the rest of the line is taken.
    return line.substr(1, line.find_first_of("<>", 1) - 1);
}

}  // namespace Ovra::Lumeth
