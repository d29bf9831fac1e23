/*
 * Keeps the loaded chat entries and turns them into rows with wrapped text and fixed heights.
 * Entries are stored with the newest first, so older pages go to the back and new entries to the
 * front, while Rows walks backwards to give the oldest first. A message just sent is held as a
 * client copy until a page from the server brings the same id.
 */
#include "screens/lounges/LoungeChat.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "frame/data/TimeUtility.h"

namespace Ovra::Lumeth {
namespace {

struct Shape {
    int lineLength, sizes[3];  // lineLength: full-width characters in a line; sizes: heights of rows with one, two and three lines
};
constexpr Shape HistoryShape{25, {48, 72, 90}}, CommentShape{20, {105, 105, 125}};
constexpr int Full = 2;  // a full-width character counts 2, Latin letters and the like 1

int HalvesOf(char32_t character) { return character < 0x1100 ? 1 : Full; }

int HalvesOf(std::string_view text) {
    int halves = 0;
    // Strings::Next moves at past the character it returns, and that ends the loop.
    for (size_t at = 0; at < text.size();) halves += HalvesOf(Strings::Next(text, at));
    return halves;
}
constexpr int DaySize = 48, StampSize = 128;

// The number of lines follows from the length alone. At a break, the part after the last space moves to the next line, if it is short.
std::string Wrap(std::string_view text, const Shape& shape, int& size) {
    constexpr int LongestWord = 16;
    // For comments, a line holds 20 * 2 = 40 halves: 40 need no break, 41 need one, 81 need two,
    // and longer texts get no more than two. The -1 keeps an exactly full line whole; for an empty
    // text, -1 / 40 is 0.
    const int breaks = std::clamp((HalvesOf(text) - 1) / (shape.lineLength * Full), 0, 2);
    size = shape.sizes[breaks];
    std::string wrapped;
    size_t from = 0, to = 0;
    int halves = 0;
    for (int line = 1; line <= breaks; ++line) {
        // Counted from the start of the text, not of the line. A word moved down therefore doesn't
        // add a line: if the first line ends at 36, the second may run to 80 and hold 44.
        const int end = line * shape.lineLength * Full;
        size_t afterSpace = from;
        int wordBegin = 0;
        while (to < text.size()) {
            size_t next = to;
            const char32_t character = Strings::Next(text, next);
            if (halves + HalvesOf(character) > end) break;
            halves += HalvesOf(character);
            to = next;
            if (character != ' ') continue;
            afterSpace = to;
            wordBegin = halves;
        }
        // With end at 40, a last space at 30 leaves a part of 10, which moves down; a space at 20
        // leaves 20, so the word is cut at 40.
        if (afterSpace > from && end - wordBegin < LongestWord) {
            to = afterSpace;
            halves = wordBegin;
        }
        wrapped += std::string(text.substr(from, to - from)) + "\n";
        from = to;
    }
    return wrapped + std::string(text.substr(from));
}

ChatData Day(DateTime date) {
    ChatData day;
    day._ChatCommentType = ChatCommentType::Time;
    day._size = DaySize;
    day._createDate = date;
    day._chatId = "time";
    day._clientMessage = true;
    return day;
}

}  // namespace

ChatData LoungeChat::CreateMessage(const Connection::LoungeChatStatus& element) const {
    ChatData row;
    row._chatId = element.lounge_chat_id;
    row._userid = element.user_id;
    // Local time matters here, because Rows compares these dates to find where a day begins.
    row._createDate = TimeUtility::LocalTime(element.create_date);
    row._cardStatus = element.user_summary.favorite_card;
    row._cardAwakeBefore = element.user_summary.favorite_card_before_awake;
    if (element.is_history) {
        row._ChatCommentType = ChatCommentType::History;
        row._message = Wrap(element.message, HistoryShape, row._size);
        return row;
    }
    row._name = element.user_summary.name;
    row._myMessage = element.user_id == userId_;
    if (element.mst_stamp_id != 0) {
        row._ChatCommentType = ChatCommentType::Stamp;
        row._stampId = element.mst_stamp_id;
        row._size = StampSize;
    } else {
        row._ChatCommentType = ChatCommentType::Comment;
        row._message = Wrap(element.message, CommentShape, row._size);
    }
    return row;
}

// ---- the loaded entries ----

void LoungeChat::TakeCursor(const std::string& cursor) {
    _historyCursor = cursor;
    if (cursor.empty()) allHistoryFlg = true;
}

void LoungeChat::ParseChatData(const Connection::GetLoungeChatListReply& firstPage) {
    chatDataList_.clear();
    AddHistoryData(firstPage);
    if (firstPage.lounge_chat_list.size() < PageSize) allHistoryFlg = true;
}

void LoungeChat::AddHistoryData(const Connection::GetLoungeChatListReply& olderPage) {
    for (const auto& entry : olderPage.lounge_chat_list) chatDataList_.push_back(CreateMessage(entry));
    TakeCursor(olderPage.cursor);
}

bool LoungeChat::AddNewChatData(const Connection::GetLoungeChatListReply& newestPage) {
    // Looks for the newest entry that came from the server. Stopping at the player's own copy
    // would miss entries that others wrote just before it: with copy 9 and entry 7 listed, the
    // page 9, 8, 7 adds 9 and 8, and the copy of 9 goes.
    const auto served = std::ranges::find(chatDataList_, false, &ChatData::_clientMessage);
    const std::string known = served != chatDataList_.end() ? served->_chatId : chatDataList_.empty() ? "" : chatDataList_.back()._chatId;
    const auto& entries = newestPage.lounge_chat_list;
    // A full page without the known entry may leave a gap behind it, so the list starts anew. The
    // flag is reset first because ParseChatData may set it again.
    if (entries.size() >= PageSize && !std::ranges::count(entries, known, &Connection::LoungeChatStatus::lounge_chat_id)) {
        allHistoryFlg = false;  // the list now begins with this page: all older entries are loaded again when the player scrolls up
        ParseChatData(newestPage);
        return true;
    }
    std::vector<ChatData> added;
    for (const auto& entry : entries) {
        if (entry.lounge_chat_id == known) break;
        added.push_back(CreateMessage(entry));
        std::erase_if(chatDataList_, [&](const ChatData& row) { return row._chatId == entry.lounge_chat_id; });  // the copy that AddMyChatData added
    }
    chatDataList_.insert(chatDataList_.begin(), std::make_move_iterator(added.begin()), std::make_move_iterator(added.end()));
    return !added.empty();
}

bool LoungeChat::AddMyChatData(const Connection::LoungeChatStatus& sent) {
    // A refresh may have brought the entry before the reply to sending came.
    if (std::ranges::count(chatDataList_, sent.lounge_chat_id, &ChatData::_chatId) > 0) return false;
    ChatData row = CreateMessage(sent);
    row._clientMessage = true;
    chatDataList_.insert(chatDataList_.begin(), std::move(row));
    return true;
}

// ---- the rows ----

std::vector<ChatData> LoungeChat::Rows(DateTime now) const {
    std::vector<ChatData> rows;
    // Until the oldest page is loaded, the first day may have begun earlier, so it gets no date
    // row. An empty chat with all history loaded shows just today's.
    if (allHistoryFlg) rows.push_back(Day(chatDataList_.empty() ? now : chatDataList_.back()._createDate));
    for (size_t i = chatDataList_.size(); i-- > 0;) {
        const ChatData& entry = chatDataList_[i];
        // i + 1 is the next older entry. Fully loaded entries of 3, 3 and 2 May give five rows:
        // date, entry, date, entry, entry.
        const bool beginsDay = i + 1 < chatDataList_.size() && chatDataList_[i + 1]._createDate.Date() != entry._createDate.Date();
        if (beginsDay) rows.push_back(Day(entry._createDate));
        rows.push_back(entry);
    }
    return rows;
}

}  // namespace Ovra::Lumeth
