/*
 * Checks what the client and the server exchange: the text of requests, the reading of replies,
 * the members that records describe, and the encryption of bodies. Requests are compared as exact
 * text, and replies are read from text as a server might send it. The record test reads the
 * sources in the folder "wire" and looks up the members found there in the class information. The
 * cipher tests encrypt a text, then damage, cut or keep the result, and decrypt it.
 */
#include <gtest/gtest.h>

#include <regex>

#include "engine/core/Fields.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Settings.h"
#include "engine/link/Codecs.h"
#include "net/Records.h"
#include "net/RequestWriter.h"
#include "wire/BodyCipher.h"
#include "wire/JsonResponse.h"

using namespace Ovra::Connection;
using RequestWriter::CreateJsonRequest;

TEST(Wire, EnvelopesCarryEveryFieldOfTheirArguments) {
    // The arguments always travel as one object in an array, even when they have no members. The
    // id is empty unless a third argument gives it. Quotes are escaped, but é is written as it is.
    const std::pair<std::string, std::string> cases[] = {
        {CreateJsonRequest("UserService.GetSelf", GetSelfArgs()), R"({"jsonrpc":"2.0","method":"UserService.GetSelf","params":[{}],"id":""})"},
        {CreateJsonRequest("ItemService.GetItemList", GetItemListArgs(), "ItemList"),
         R"({"jsonrpc":"2.0","method":"ItemService.GetItemList","params":[{"cursor":""}],"id":"ItemList"})"},
        {CreateJsonRequest("FriendService.SendComment", SendCommentArgs{"a\"b", "params2 é"}),
         R"({"jsonrpc":"2.0","method":"FriendService.SendComment","params":[{"target_user_id":"a\"b","text":"params2 é"}],"id":""})"},
        {CreateJsonRequest("UnitService.SetUnit", SetUnitArgs{{{1, {"x"}, {0, 2}, "U"}}}),
         R"({"jsonrpc":"2.0","method":"UnitService.SetUnit","params":[{"param_list":[{"unit_num":1,"card_id_list":["x"],)"
         R"("mst_costume_id_list":[0,2],"name":"U"}]}],"id":""})"},
        {CreateJsonRequest("FriendService.GetFriendList", GetFriendListArgs{FriendState::Accepted}),
         R"({"jsonrpc":"2.0","method":"FriendService.GetFriendList","params":[{"friend_state":3}],"id":""})"},
    };
    for (const auto& [written, expected] : cases) EXPECT_EQ(written, expected);
}

TEST(Wire, RepliesAreReadAsTheyCome) {
    using Reply = JsonResponse<GetIdolListReply>;
    // The unknown key "news" with its nested values, and null in place of a list, must not stop
    // the reading of the other members.
    const auto reply = Json::Read<Reply>(
        R"({"id":null,"result":{"idol_list":[{"fan":9007199254740993,"idol_type":77,"news":[1,{"a":2}],"costume_list":null}],"memorial_list":null}})");
    ASSERT_TRUE(reply.IsSuccess());
    ASSERT_EQ(reply.result.idol_list.size(), 1u);
    EXPECT_EQ(reply.result.idol_list[0].fan, 9007199254740993);  // more digits than a double has
    EXPECT_EQ(int(reply.result.idol_list[0].idol_type), 77);     // a kind that this client doesn't know yet
    EXPECT_EQ(Json::Read<Reply>(R"({"error":{"code":-41112,"message":"x"},"id":null})").GetErrorCode(), -41112);
    // An "error" key alone doesn't make a failure: with null as its value, the reply still counts
    // as a success.
    EXPECT_TRUE(Json::Read<Reply>(R"({"error":null,"result":{},"id":null})").IsSuccess());

    // The server needs exactly these keys, though one is a C++ keyword and the other repeats a word.
    EXPECT_EQ(Json::Write(AcceptFriendReply()).substr(0, 11), R"({"friend":{)");
    EXPECT_EQ(Json::Write(GetLoungeUserListArgs()), R"({"lounge_id":"","lounge_user_state_state":0,"cursor":""})");
}

// A member that DESCRIBE leaves out is never sent, and reads as 0 or "" on the other side.
TEST(Wire, RecordsDescribeAllTheirMembers) {
    // `record` needs the exact layout of the sources: four spaces before RECORD, and no closing
    // brace in the body before the final one. `member` takes a name that stands before a comma or
    // semicolon, with or without a default, so "int a = 0, b;" gives a and b.
    const std::regex record(R"(    RECORD\((\w+)\)\n([^}]*\n)?\};)"), type("<[^;\n]*>"), member(R"((\w+)( = [^,;]+)?[,;])"), remark("//.*");
    size_t count = 0;
    for (const std::string& file : Files::List("wire")) {
        const std::string text = Files::Read(file).value();
        for (std::sregex_iterator at(text.begin(), text.end(), record), end; at != end; ++at) {
            const ClassInfo* info = Classes::Find("Ovra::Connection::" + at->str(1));
            ASSERT_TRUE(info) << at->str(1);
            // Template arguments must go before the members are searched, or the "int," in a type
            // such as map<int, X> would be taken for a member. Remarks go too, since their words
            // can also stand before a comma.
            const std::string members = std::regex_replace(std::regex_replace(at->str(2), remark, ""), type, "");
            for (std::sregex_iterator each(members.begin(), members.end(), member); each != end; ++each, ++count)
                EXPECT_TRUE(info->FindField(each->str(1))) << file << ": " << at->str(1) << "::" << each->str(1);
        }
    }
    // Without this, a change in the layout of the sources could leave the patterns with nothing to
    // match, and the test would pass without checking a member.
    EXPECT_GT(count, 1000u);
}

TEST(BodyCipher, MeetsTheServerHalfway) {
    for (const size_t size : {0u, 5u, 16u, 32u, 33u}) {
        const std::string plain(size, 'x');
        const std::string body = BodyCipher::EncryptStringToBytes(plain);
        const size_t blocks = (size + 15) / 16;
        // The body has 16 bytes more than the text's blocks, and base64 makes 4 characters of each
        // 3 bytes, rounded up. For size 5 that is 1 block, 32 bytes and 44 characters. Size 16
        // also needs just 1 block, as a full block gets no extra padding.
        EXPECT_EQ(body.size(), (16 + blocks * 16 + 2) / 3 * 4);
        EXPECT_EQ(body.find_first_of("+/"), body.npos);
        auto back = BodyCipher::DecryptStringFromBytes(body, "?");
        ASSERT_TRUE(back);
        // The zeros that fill the last block stay in the result, 11 of them for size 5, so the
        // caller has to deal with them.
        EXPECT_EQ(*back, plain + std::string(blocks * 16 - size, '\0'));
        // Encrypting the same text twice must give different bodies.
        EXPECT_NE(body, BodyCipher::EncryptStringToBytes(plain));
    }
    // Text that isn't base64, or that is shorter than the 16 bytes which even an empty text takes,
    // must give no value.
    for (const char* damaged : {"", "AAAA", "no base64!", "AAAAAAAAAAAAAAAAAAA="})
        EXPECT_FALSE(BodyCipher::DecryptStringFromBytes(damaged, "?")) << damaged;
}

TEST(BodyCipher, ReadsAnswersWhoseLastBlockWasCut) {
    // The text field holds an escaped copy of the reply's own ending, which must not be taken for
    // the real one.
    const std::string reply = R"({"jsonrpc":"2.0","result":{"text":",\"id\":null}"},"id":null})";
    const std::string bytes = *Codecs::FromBase64([&] {
        // The reply has 61 characters, so 3 zeros fill its fourth block and 16 more make a fifth.
        // Cutting 11 of the 96 encrypted bytes then damages only this last block, which holds
        // nothing but zeros.
        std::string body = BodyCipher::EncryptStringToBytes(reply + std::string(16 - reply.size() % 16, '\0') + std::string(16, '\0'));
        std::ranges::replace(body, '_', '/');
        std::ranges::replace(body, '-', '+');
        return body;
    }());
    const auto read = [&](size_t missing, std::string_view end) {
        return BodyCipher::DecryptStringFromBytes(Codecs::ToBase64(std::string_view(bytes).substr(0, bytes.size() - missing)), end);
    };
    EXPECT_EQ(read(11, BodyCipher::ReplyEnd), reply);
    // A cut body without the expected end gives an empty text, not a missing value. A whole body,
    // as in the next check, is returned whether the end is found or not.
    EXPECT_EQ(read(11, "not there"), "");
    EXPECT_TRUE(read(0, "not there")->starts_with(reply));
}
