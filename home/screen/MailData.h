// Mails and blog entries of the idols as the player reads them: the server's record, and its texts.
#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {

struct MailData {
    Connection::MailStatus mailStatus;
    std::string mailFromStr, mailToStr;  // the sender, and how she addresses the producer
    std::string titleStr, bodyStr;
    std::array<std::string, 3> replyStrArray;  // empty: not offered
    std::string parentMessage;                 // the player's message that this mail answers

    MailData() = default;
    explicit MailData(const Connection::MailStatus& status);
    std::string GetCreateDateYMDStr() const;
    std::string GetCreateDateDiffStr() const;
};

struct BlogData {
    Connection::BlogStatus blogStatus;
    std::string title;
    std::vector<std::string> bodyLineArray;  // some are photo tags
    std::map<std::string, Asset<Sprite>> photoNameSpriteDic;

    BlogData() = default;
    explicit BlogData(const Connection::BlogStatus& status);
    std::string GetCreateDateYMDStr() const;
    std::string GetCreateDateYMDStr2() const;  // as shown above the entry
    std::string GetCreateDateDiffStr() const;

    // The name in a line like <photo:sea>; empty for lines of text.
    static std::string PhotoName(const std::string& line);
};

}  // namespace Ovra::Lumeth
