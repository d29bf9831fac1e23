/*
 * Checks how chat entries from the server become the rows of a lounge's chat, without a screen.
 * Pages arrive with the newest entry first, while the rows run from the oldest to the newest, with
 * a date row before each day once the beginning is known. The first page, older pages, refreshes
 * and the player's own messages each enter through their own method, and Shown turns the resulting
 * rows into one string to compare.
 */
#include "screens/lounges/LoungeChat.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/Format.h"

using namespace Ovra;
using namespace Ovra::Lumeth;

namespace {

// Ids are padded to four digits, so the tests can cut fixed lengths from what Shown returns. The
// day is one of May 2026.
Connection::LoungeChatStatus Entry(int number, const char* user = "other", std::string message = "Hello", int day = 3) {
    Connection::LoungeChatStatus entry;
    entry.lounge_chat_id = Format("{0:D4}", number);
    entry.user_id = entry.user_summary.user_id = user;
    entry.message = std::move(message);
    entry.create_date = Format("2026-05-{0:D2}T12:00:00+0000", day);
    return entry;
}

// A page of entries, the newest first.
Connection::GetLoungeChatListReply Page(int newest, int count, std::string cursor = "") {
    Connection::GetLoungeChatListReply page;
    for (int i = 0; i < count; ++i) page.lounge_chat_list.push_back(Entry(newest - i));
    page.cursor = std::move(cursor);
    return page;
}

// Lists the ids of the rows. "time" is a date row, and "!" marks a message that was added from
// here and not yet replaced by the server's.
std::string Shown(const LoungeChat& chat) {
    std::string ids;
    for (const ChatData& row : chat.Rows(DateTime(2026, 5, 4))) ids += row._chatId + (row._clientMessage && row._chatId != "time" ? "! " : " ");
    return ids;
}

}  // namespace

// A line holds 20 full-width characters in the chat and 25 in the history. The size grows with the
// lines up to three. 80 characters in the history would need a fourth line, but get no third
// break.
TEST(LoungeChat, LongTextsTakeMoreLines) {
    const LoungeChat chat("me");
    constexpr struct {
        bool isHistory;
        int length, breaks, size;  // length in full-width characters
    } cases[] = {{false, 20, 0, 105}, {false, 21, 1, 105}, {false, 40, 1, 105}, {false, 41, 2, 125}, {false, 60, 2, 125},
                 {true, 25, 0, 48},   {true, 26, 1, 72},   {true, 50, 1, 72},   {true, 51, 2, 90},   {true, 80, 2, 90}};
    for (const auto& item : cases) {
        std::string full;
        for (int i = 0; i < item.length; ++i) full += "あ";
        // Twice as many Latin letters take the same width, so both texts must give the same breaks
        // and size.
        for (const std::string& text : {full, std::string(size_t(item.length) * 2, 'a')}) {  // Latin letters are half as wide
            auto entry = Entry(1, "other", text);
            entry.is_history = item.isHistory;
            const ChatData row = chat.CreateMessage(entry);
            EXPECT_EQ(std::ranges::count(row._message, '\n'), item.breaks) << item.length;
            EXPECT_EQ(row._size, item.size) << item.length;
        }
    }
    // The line has room for 40 Latin letters. "song." would end at 42, so the break goes before
    // the whole word, after the space.
    EXPECT_EQ(chat.CreateMessage(Entry(1, "me", "I missed one single note in the last song. One!"))._message,
              "I missed one single note in the last \nsong. One!");
    EXPECT_TRUE(chat.CreateMessage(Entry(1, "me"))._myMessage);
}

TEST(LoungeChat, OlderPagesComeUntilThereAreNone) {
    LoungeChat chat;
    chat.ParseChatData(Page(30, 19, "0011"));
    EXPECT_TRUE(chat.allHistoryFlg);  // a short first page is also the last, whatever its cursor

    chat = LoungeChat();
    // 20 entries are a full page, from 0030 to 0011, so older ones may follow. No date row is
    // shown before the first entry yet.
    chat.ParseChatData(Page(30, 20, "0010"));
    EXPECT_FALSE(chat.allHistoryFlg);
    EXPECT_EQ(Shown(chat).substr(0, 5), "0011 ");
    // Brings 0010 to 0001. With the beginning known, the first day gets its date row.
    chat.AddHistoryData(Page(10, 10));
    EXPECT_TRUE(chat.allHistoryFlg);
    EXPECT_EQ(Shown(chat).substr(0, 10), "time 0001 ");
}

TEST(LoungeChat, RefreshesReplaceWhatWasSentFromHere) {
    LoungeChat chat("me");
    chat.ParseChatData(Page(2, 2));
    EXPECT_TRUE(chat.AddMyChatData(Entry(4, "me")));
    // The same id is not added twice.
    EXPECT_FALSE(chat.AddMyChatData(Entry(4, "me")));
    EXPECT_EQ(Shown(chat), "time 0001 0002 0004! ");
    for (int refresh = 0; refresh < 2; ++refresh) {
        auto newest = Page(4, 4);
        // The first entry of the page is 0004, the message sent from here.
        newest.lounge_chat_list[0].user_id = "me";
        // The first refresh adds 0003 and replaces 0004, which loses its mark. The second brings
        // nothing new and returns false.
        EXPECT_EQ(chat.AddNewChatData(newest), refresh == 0);
        EXPECT_EQ(Shown(chat), "time 0001 0002 0003 0004 ");
    }
}

TEST(LoungeChat, HasNoGapAfterManyNewOnes) {
    LoungeChat chat;
    chat.ParseChatData(Page(5, 5));
    // The page ends at 0011 and doesn't reach 0005. Keeping the old rows would hide the gap from
    // 0006 to 0010, so they are dropped, and older pages are loaded again from the new cursor.
    EXPECT_TRUE(chat.AddNewChatData(Page(30, 20, "0010")));
    EXPECT_EQ(Shown(chat).substr(0, 5), "0011 ");
    EXPECT_FALSE(chat.allHistoryFlg);
    EXPECT_EQ(chat._historyCursor, "0010");
}

TEST(LoungeChat, DaysBeginWithTheirDate) {
    LoungeChat chat;
    Connection::GetLoungeChatListReply page;
    page.lounge_chat_list = {Entry(4, "a", "x", 9), Entry(3, "a", "x", 7), Entry(2, "a", "x", 7), Entry(1, "a", "x", 3)};
    chat.ParseChatData(page);
    EXPECT_EQ(Shown(chat), "time 0001 time 0002 0003 time 0004 ");
    // Row 2 is the date row before 0002, and it has the date of the entry that follows.
    EXPECT_EQ(chat.Rows(DateTime())[2]._createDate.Date(), chat.Rows(DateTime())[3]._createDate.Date());
    // Without entries there is no date row either.
    EXPECT_EQ(LoungeChat().Rows(DateTime(2026, 5, 4)).size(), 0u);
}
