// The model of a lounge's chat: the loaded entries, and the rows made of them.
#pragma once
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {

enum class ChatCommentType { None, Time, History, Comment, Stamp };  // Time: a day begins

struct ChatData {
    ChatCommentType _ChatCommentType = ChatCommentType::None;
    bool _myMessage = false;
    int _size = 0;             // height of the row
    std::string _message;      // with its line breaks
    int _stampId = 0;
    DateTime _createDate;      // local
    std::string _name, _chatId, _userid;
    Connection::CardStatus _cardStatus;
    bool _clientMessage = false;  // created locally; replaced by the server's copy
    bool _cardAwakeBefore = false;
};

class LoungeChat {
public:
    static constexpr int PageSize = 20;  // a shorter page is the last one

    explicit LoungeChat(std::string userId = {}) : userId_(std::move(userId)) {}  // the player's

    void ParseChatData(const Connection::GetLoungeChatListReply& firstPage);
    bool AddNewChatData(const Connection::GetLoungeChatListReply& newestPage);  // false if there is nothing new
    bool AddMyChatData(const Connection::LoungeChatStatus& sent);  // false when it is known already
    void AddHistoryData(const Connection::GetLoungeChatListReply& olderPage);

    std::vector<ChatData> Rows(DateTime now) const;  // the oldest first, with the days between them
    ChatData CreateMessage(const Connection::LoungeChatStatus& element) const;

    bool allHistoryFlg = false;   // there is no older page
    std::string _historyCursor;   // of the next older page

private:
    void TakeCursor(const std::string& cursor);

    std::string userId_;
    std::vector<ChatData> chatDataList_;  // the newest first
};

}  // namespace Ovra::Lumeth
