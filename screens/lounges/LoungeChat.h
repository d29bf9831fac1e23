// The model of a lounge's chat: the loaded entries, and the rows made of them.
#pragma once
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {

enum class ChatCommentType { None, Time, History, Comment, Stamp };  // Time: a row with the date, where a day begins

struct ChatData {
    ChatCommentType _ChatCommentType = ChatCommentType::None;
    bool _myMessage = false;
    int _size = 0;         // height of the row
    std::string _message;  // with line breaks inserted
    int _stampId = 0;
    DateTime _createDate;  // local time
    std::string _name, _chatId, _userid;
    Connection::CardStatus _cardStatus;
    bool _clientMessage = false;  // true for rows that the server didn't send: dates, and a message just sent
    bool _cardAwakeBefore = false;
};

class LoungeChat {
public:
    static constexpr int PageSize = 20;  // a page with fewer entries is the oldest one

    explicit LoungeChat(std::string userId = {}) : userId_(std::move(userId)) {}  // userId: the player's id

    void ParseChatData(const Connection::GetLoungeChatListReply& firstPage);
    bool AddNewChatData(const Connection::GetLoungeChatListReply& newestPage);  // false if there is nothing new
    bool AddMyChatData(const Connection::LoungeChatStatus& sent);               // false if the entry is listed already
    void AddHistoryData(const Connection::GetLoungeChatListReply& olderPage);

    std::vector<ChatData> Rows(DateTime now) const;  // the entries, the oldest first, and a row with the date where a day begins
    ChatData CreateMessage(const Connection::LoungeChatStatus& element) const;

    bool allHistoryFlg = false;  // true: the oldest page is loaded
    std::string _historyCursor;  // the cursor of the next older page

private:
    void TakeCursor(const std::string& cursor);

    std::string userId_;
    std::vector<ChatData> chatDataList_;  // the newest first
};

}  // namespace Ovra::Lumeth
