// Mails and blog entries: the server's record of each, and the texts that the player reads.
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
    std::string mailFromStr, mailToStr;  // the sender's name; how the sender addresses the player
    std::string titleStr, bodyStr;
    std::array<std::string, 3> replyStrArray;  // the replies that the player can choose; unused ones are empty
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

    // "photo_roof" for a line like "<photo_roof>"; empty for lines of text.
    static std::string PhotoName(const std::string& line);
};

}  // namespace Ovra::Lumeth
