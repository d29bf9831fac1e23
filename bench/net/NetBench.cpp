// The cost of calls to the game server, compared with the libraries alone.
#include <benchmark/benchmark.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <rapidjson/reader.h>

#include <chrono>
#include <thread>

#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Stopwatch.h"
#include "engine/data/Json.h"
#include "engine/data/Settings.h"
#include "engine/link/HttpServer.h"
#include "net/API.h"
#include "net/Connection.h"
#include "net/Records.h"
#include "net/RequestWriter.h"
#include "wire/BodyCipher.h"

using namespace Ovra::Connection;

namespace {

// The cards differ in their ids and values: card 5 is "card-5" of kind 1005 with 3005 in each
// value. The skill list gets one default entry, so that the nested list is written and read as
// well.
GetCardListReply Cards(int count) {
    GetCardListReply reply;
    for (int i = 0; i < count; ++i) {
        CardStatus& card = reply.card_list.emplace_back();
        card.card_id = "card-" + std::to_string(i);
        card.mst_card_id = 1000 + i;
        card.resource_id = "001mir0013";
        card.rarity = Rarity::SR;
        card.level = card.level_max = 60;
        card.vocal = card.dance = card.visual = 3000 + i;
        card.vocal_diff = card.dance_diff = card.visual_diff = 27.5;
        card.card_skill_list.resize(1);
        card.create_date = "2021-03-04T15:00:00+0000";
    }
    return reply;
}

// Only the cards go through Json::Write. The envelope around them is put together by hand, in the
// shape that JsonResponse reads.
std::string CardListReply(int count) { return R"({"jsonrpc":"2.0","result":)" + Json::Write(Cards(count)) + R"(,"id":null})"; }

// The lower bound for CardListIntoRecords: the same text is parsed, but the handler ignores every
// event and no record is built.
void CardListBareParse(benchmark::State& state) {
    const std::string text = CardListReply(2000);
    for (auto _ : state) {
        rapidjson::Reader reader;
        rapidjson::BaseReaderHandler<> nobody;
        // StringStream reads up to the closing null and leaves the text unchanged, so each pass
        // parses the same input.
        rapidjson::StringStream stream(text.c_str());
        benchmark::DoNotOptimize(reader.Parse(stream, nobody).IsError());
    }
    state.SetBytesProcessed(int64_t(state.iterations() * text.size()));
}
BENCHMARK(CardListBareParse)->Unit(benchmark::kMillisecond);

void CardListIntoRecords(benchmark::State& state) {
    const std::string text = CardListReply(2000);
    for (auto _ : state) benchmark::DoNotOptimize(Json::Read<JsonResponse<GetCardListReply>>(text));
    // With the bytes set in both benchmarks, their throughputs can be compared directly.
    state.SetBytesProcessed(int64_t(state.iterations() * text.size()));
}
BENCHMARK(CardListIntoRecords)->Unit(benchmark::kMillisecond);

// Built at the first call and then kept, so both request benchmarks work on the same text.
const std::string& RequestText() {
    static const std::string text = RequestWriter::CreateJsonRequest("LiveService.FinishSong", FinishSongArgs{.count_list = {1, 2, 3, 4, 5, 6}});
    return text;
}

// The same steps as in RequestThereAndBack, with fixed buffers instead of strings.
void RequestLibraryAlone(benchmark::State& state) {
    std::string text = RequestText();
    // Rounds up to whole AES blocks of 16 bytes: 100 becomes 112, while 96 stays 96. The resize
    // below fills the gap with zero bytes.
    const int length = int(text.size() + 15) / 16 * 16;
    text.resize(size_t(length));
    const auto* from = reinterpret_cast<const unsigned char*>(text.data());
    unsigned char key[32] = {}, coded[1024], base64[2048], back[1024], plain[1024];
    const auto run = [&](const unsigned char* vector, const unsigned char* in, unsigned char* out, int encrypts) {
        int written;
        EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
        EVP_CipherInit_ex(context, EVP_aes_256_cbc(), nullptr, key, vector, encrypts);
        // The text already consists of whole blocks. With padding on, decryption would hold back
        // the last block until a final call, which run does not make.
        EVP_CIPHER_CTX_set_padding(context, 0);
        EVP_CipherUpdate(context, out, &written, in, length);
        EVP_CIPHER_CTX_free(context);
    };
    for (auto _ : state) {
        // A fresh random vector fills the first 16 bytes, and the coded text follows it.
        // Decryption below finds the vector at the same place.
        RAND_bytes(coded, 16);
        run(coded, from, coded + 16, 1);
        const int size = EVP_EncodeBlock(base64, coded, length + 16);
        // Writes three bytes for every four characters, padding included: 128 bytes become 172
        // characters and come back as 129 bytes. The surplus does no harm to the decryption,
        // because run takes its size from length.
        EVP_DecodeBlock(back, base64, size);
        run(back, back + 16, plain, 0);
        benchmark::DoNotOptimize(plain);
    }
}
BENCHMARK(RequestLibraryAlone);

void RequestThereAndBack(benchmark::State& state) {
    Settings::Read(0, nullptr);  // the settings contain the cipher's key
    for (auto _ : state) benchmark::DoNotOptimize(BodyCipher::DecryptStringFromBytes(BodyCipher::EncryptStringToBytes(RequestText()), "}"));
}
BENCHMARK(RequestThereAndBack);

// Measures the longest frame while the game reads all replies that it caches at login, 6 MB of JSON.
void LoginBatchLongestFrame(benchmark::State& state) {
    const std::string cards = Json::Write(Cards(7500));
    // A batch is a JSON array with one reply per id. All the weight lies in CardList; the other
    // results are empty objects.
    std::string body;
    for (const char* id :
         {"Self",       "CardList",  "ItemList",   "EventList",    "IdolList",      "GashaList",     "JobList",        "SongList",
          "UnitList",   "StoryList", "Setting",    "CampaignList", "GashaMedal",    "Jewel",         "ItemDays",       "RecordTimeList",
          "TopicsList", "MapLevel",  "BannerList", "MissionList",  "EventLiveInfo", "EventMacaroon", "EventStoryList", "SpecialStoryList"})
        body += (body.empty() ? "" : ",") + std::string(R"({"jsonrpc":"2.0","result":)") + (id == std::string("CardList") ? cards : "{}") +
                R"(,"id":")" + id + "\"}";
    const std::string answer = BodyCipher::EncryptStringToBytes("[" + body + "]");
    // The handler holds answer by reference, so answer must be declared first and outlive the
    // server. It was encrypted beforehand, so the server only has to send it.
    HttpServer server([&](const HttpServer::Request&, HttpServer::Answer& reply) { reply.Send(200, answer); });
    FrameLoop::Shutdown();
    API::SetGameServerUrl(server.Address());
    auto* connection = SceneObject::Create("net")->Add<Connection>();
    FrameLoop::Frame();

    double longest = 0;
    for (auto _ : state) {
        // Starts as an error, so a routine that ends without reporting success counts as failed
        // too.
        int errorCode = -1;
        const RoutineHandle run = connection->StartRoutine(connection->MakeCache(Connection::MakeCacheFlag::All, "", &errorCode));
        while (run.IsRunning()) {
            Stopwatch watch;
            watch.Start();
            FrameLoop::Frame();
            // The maximum is taken over all iterations, as one long frame is what a player would
            // notice.
            longest = std::max(longest, watch.ElapsedSeconds());
            // Gives other threads time to work. The pause lies outside the stopwatch, so it does
            // not lengthen the measured frame.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        if (errorCode) state.SkipWithError("the batch failed");
    }
    state.counters["longest_frame_ms"] = longest * 1000;
    // The size of the plain JSON, before encryption.
    state.counters["MB"] = double(body.size()) / 1e6;
    FrameLoop::Shutdown();
}
// Real time, because the processor time of this thread would leave out the waiting.
BENCHMARK(LoginBatchLongestFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
