/*
 * Answers the client's calls and its requests for files, pictures and web pages, and applies
 * ordered faults to them. A call goes from Answer to AnswerCall, which decrypts it and finds the
 * player, and on to Run, which executes it or repeats a stored reply. AnswerCall then encrypts the
 * reply and sends it. Calls and web pages hold lock_ while they use the world and the accounts,
 * and so do orders that change them. SessionOf, GiveAll, Remember and Run expect their caller to
 * hold it.
 */
#include "standin/Server.h"

#include <algorithm>
#include <thread>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/data/Files.h"
#include "standin/CardPictures.h"
#include "standin/Goods.h"
#include "wire/BodyCipher.h"
#include "wire/JsonResponse.h"

namespace StandIn {
namespace {

using Kind = Fault::Kind;

// Applies the ordered fault to a finished answer, and sends it.
void Send(HttpServer::Answer& answer, std::string body, const std::optional<Fault>& fault, size_t cut) {
    if (!fault) return answer.Send(200, body);
    switch (fault->kind) {
        case Kind::Lost: return answer.Cut();
        case Kind::Empty: return answer.Send(200);
        // The minimum keeps the size from wrapping below zero: a body shorter than `cut` becomes
        // empty.
        case Kind::Cut: body.resize(body.size() - std::min(cut, body.size())); return answer.Send(200, body);
        case Kind::Broken:
            for (char& byte : body) byte = char(byte ^ 1);
            return answer.Send(200, body);
        case Kind::Slow: {
            answer.Begin(200, static_cast<long long>(body.size()));
            constexpr int PiecesPerSecond = 20;
            // The fault's number is the speed in bytes per second: 1000 gives pieces of 50 bytes,
            // one every 50 ms. Below 20 the division gives 0, and the loop would not advance
            // without the minimum of 1.
            const size_t piece = size_t(std::max(1, fault->number / PiecesPerSecond));
            for (size_t at = 0; at < body.size() && answer.Write(std::string_view(body).substr(at, piece)); at += piece)
                std::this_thread::sleep_for(std::chrono::milliseconds(1000 / PiecesPerSecond));
            return;
        }
        default: return answer.Send(200, body);
    }
}

// Applies faults that prevent a normal answer. Returns true if the fault has ended the request.
bool FailsAtOnce(HttpServer::Answer& answer, const std::optional<Fault>& fault) {
    if (!fault) return false;
    switch (fault->kind) {
        case Kind::Silent: return answer.Stall(), true;
        case Kind::Drop: return answer.Cut(), true;
        case Kind::Status: return answer.Send(fault->number), true;
        case Kind::Maintenance: answer.headers.Add("x-server-maintenance", "1"); return answer.Send(503), true;
        // The other kinds need the finished body, so Send applies them later.
        default: return false;
    }
}

}  // namespace

Server::Server(const Options& options)
    : options_(options), world_(ReadWorld()), accounts_(options.state, world_), content_(options.bundles),
      http_([this](const HttpServer::Request& request, HttpServer::Answer& answer) { Answer(request, answer); }, options.port) {
    if (options.seed) chance_.seed(unsigned(options.seed));
}

// The order counts: "practised" is read over the loaded world, and the start values are set after
// that, so the texts can't replace them. RaiseLevel comes last because it needs the experience.
World Server::ReadWorld() const {
    World world = World::Load(options_.texts, {Now()});
    if (!options_.hasTutorial) world.ReadOver(Files::Join(options_.texts, "practised"), {Now()});
    world.start.self.is_tutorial_finished = !options_.hasTutorial;
    world.start.self.exp = options_.experience;
    RaiseLevel(world.game_setting, world.start.self);
    return world;
}

// The world is read again when the day has changed, also after an order has moved the clock.
// Session keeps one `now`, so a call sees the same time from start to end.
Session Server::SessionOf(Player* player) {
    const DateTime now = Now();
    if (Calendar{now}.Today() != world_.day) world_ = ReadWorld();
    return {world_, accounts_, content_, Address(), now, chance_, player};
}

// Reads "ITEM AMOUNT", and gives that to every player.
bool Server::GiveAll(std::string_view line) {
    const size_t gap = std::min(line.find(' '), line.size());
    const auto item = Numbers::ParseInt(line.substr(0, gap)), amount = Numbers::ParseInt(line.substr(std::min(gap + 1, line.size())));
    // Everything is checked before the first player gets anything, so a refused line changes
    // nothing.
    if (!item || !amount || *amount <= 0 || !std::ranges::count(world_.item_list, *item, &ItemStatus::mst_item_id)) return false;
    for (auto& [id, player] : accounts_.All()) {
        Give(world_, player, int(*item), int(*amount));
        accounts_.Save(player);
    }
    return true;
}

bool Server::Order(std::string_view line) {
    if (constexpr std::string_view give = "give "; line.starts_with(give)) {
        const std::lock_guard guard(lock_);
        return GiveAll(line.substr(give.size()));
    }
    if (constexpr std::string_view luck = "luck "; line.starts_with(luck)) {
        const std::lock_guard guard(lock_);
        const auto seed = Numbers::ParseInt(line.substr(luck.size()));
        if (seed) chance_.seed(unsigned(*seed));
        return seed.has_value();
    }
    constexpr std::string_view time = "time ", data = "data ";
    if (!line.starts_with(time) && !line.starts_with(data)) return faults_.Order(line);
    const std::lock_guard guard(lock_);
    const DateTime now = Now();
    // Both prefixes have five characters, so the size of one serves for both.
    const auto moment = Calendar{now}.Next(line.substr(time.size()));
    if (!moment) return false;
    // Adds to the earlier shift instead of replacing it, so several orders add up.
    if (line.starts_with(time)) ahead_ = ahead_ + (*moment - now);
    else dataDate_ = Time(*moment);
    return true;
}

std::vector<std::string> Server::TakeLog() {
    const std::lock_guard guard(lock_);
    return std::exchange(log_, {});
}

// The caller must hold lock_. Run does already, so it calls this directly; Note would lock a
// second time.
void Server::Remember(const std::string& call) {
    constexpr size_t most = 1000;  // the log must not grow without limit, since only tests call TakeLog
    if (log_.size() == most) log_.erase(log_.begin());
    log_.push_back(call);
}

void Server::Note(const std::string& call) {
    const std::lock_guard guard(lock_);
    Remember(call);
}

void Server::Answer(const HttpServer::Request& request, HttpServer::Answer& answer) {
    const std::string& path = request.path;
    if (options_.takesOrders && request.method == "POST" && path == "/control") return answer.Send(Order(request.body) ? 200 : 400);
    // When Run fails to save, it has undone the call before the error arrives here, so the client
    // may send it again.
    if (request.method == "POST" && (path.starts_with("/rpc/") || path.starts_with("/auth/"))) try {
            return AnswerCall(request, answer);
        } catch (const NotSaved& error) {
            Log::Error(error.what());
            constexpr int InsufficientStorage = 507;
            return answer.Send(InsufficientStorage);
        }
    if (path.starts_with("/assets/")) return AnswerFile(request, answer);
    if (path.starts_with("/pictures/")) {
        if (FailsAtOnce(answer, faults_.Take(Files::NameOf(path)))) return;
        const auto file = Files::JoinUntrusted(options_.pictures, Files::NameOf(path));
        // A file in the pictures folder takes precedence over the icon made from the content.
        auto bytes = file ? Files::Read(*file) : std::nullopt;
        if (!bytes) bytes = CardIcon(content_, Files::NameOf(path));
        return bytes ? answer.Send(200, *bytes) : answer.Send(404);
    }
    if (path.starts_with("/web/")) {
        if (FailsAtOnce(answer, faults_.Take(Files::NameOf(path)))) return;
        const std::lock_guard guard(lock_);
        Session session = SessionOf(nullptr);
        answer.headers.Add("Content-Type", "text/html; charset=utf-8");
        SendWebPage(session, Files::Join(options_.texts, "web"), path.substr(5), request.query, answer);
    }
}

void Server::AnswerCall(const HttpServer::Request& request, HttpServer::Answer& answer) {
    const std::string call(Files::NameOf(request.path));
    // The name of a batch may have a suffix. Faults are ordered under the bare name and so apply
    // to all batches.
    const bool isBatch = call.starts_with("MakeCacheBatchRequest");
    Note(call);
    const auto fault = faults_.Take(isBatch ? "MakeCacheBatchRequest" : call);
    if (FailsAtOnce(answer, fault)) return;

    const auto text = BodyCipher::DecryptStringFromBytes(request.body, "");
    if (!text) return answer.Send(400);
    std::string reply;
    {
        // The lock ends with this block, before the reply is encrypted and sent, so a slow answer
        // doesn't hold up other calls.
        const std::lock_guard guard(lock_);
        constexpr std::string_view bearer = "Bearer ";
        const std::string authorization = request.headers.Get("Authorization");
        Player* player = authorization.starts_with(bearer) ? accounts_.LoggedIn(authorization.substr(bearer.size())) : nullptr;
        if (!player && request.path.starts_with("/rpc/")) return answer.Send(401);
        // This happens before Run copies the player, so undoing a failed call doesn't bring the
        // secret back.
        if (player) player->moving_secret.clear();

        const JsonValue envelope = JsonValue::Parse(*text);
        if (isBatch) {
            // The empty body tells Run that this is an item of a batch. An item that fails with a
            // CallError puts its error into the list, and the next ones still run.
            for (const JsonValue& item : envelope) reply += (reply.empty() ? "" : ",") + Run(item, player, {});
            reply = "[" + reply + "]";
        } else {
            reply = Run(envelope, player, request.body);
        }
        const Session session = SessionOf(player);
        answer.headers.Add("x-server-date", Time(session.now));
        answer.headers.Add("x-asset-version", content_.Version());
        if (!dataDate_.empty()) answer.headers.Add("x-force-update-date", dataDate_);
    }
    answer.headers.Add("Content-Type", "application/json");
    if (fault && fault->kind == Kind::Cut) reply.append(16, '\0');  // only this padding is cut, so clients can still read the reply
    Send(answer, BodyCipher::EncryptStringToBytes(reply), fault, 8);
}

std::string Server::Run(const JsonValue& envelope, Player* player, std::string_view body) {
    // A body begins with sixteen random bytes. If they come again, the client has lost the answer. The end of a job is recognised by
    // its token instead, since a restarted client reports it with other bytes.
    constexpr size_t Start = 22, Kept = 8;
    const bool isItem = body.empty();
    const std::string method(envelope["method"].Text());
    body = method == Method::JobService::FinishJob.name ? envelope["params"][0]["token"].Text() : body.substr(0, Start);
    const bool isNew = !isItem && method == Method::AuthService::Register.name;
    const bool isLogin = !isItem && method == Method::AuthService::Login.name;
    // A retry of Register has no login yet, so its player is found by the body. The lookup below
    // then returns the first reply instead of creating a second account.
    if (isNew) player = accounts_.Answered(body);  // if this is a retry: the player whom the first attempt created
    if (isLogin) player = accounts_.Find(envelope["params"][0]["user_id"].Text());
    if (player && !isItem) {
        const auto known = std::ranges::find(player->answered_list, body, &AnsweredCall::body);
        if (known != player->answered_list.end()) return known->reply;
    }

    // Each reply must end with exactly this text, since clients search for it in incomplete answers.
    const std::string end = R"(,"id":)" + (isItem ? Json::Write(std::string(envelope["id"].Text())) : "null") + "}";
    if (isItem) Remember(method);
    if (isNew) world_ = ReadWorld();  // a new player's dates in content/server are relative to "now"
    Session session = SessionOf(player);
    // Undoing needs a full copy, since a call may change any part of the player. If there was none
    // before, but the call has created one, that account is removed instead.
    const std::optional<Player> before = player ? std::optional(*player) : std::nullopt;
    const auto undo = [&] {  // a failed call must not change anything
        if (player) *player = *before;
        else if (session.player) accounts_.Forget(*session.player);
    };
    try {
        // Thrown inside the block, so an ordered error takes the same way as a real one.
        if (const auto fault = faults_.TakeError(method)) throw CallError{fault->number};
        std::string reply = R"({"jsonrpc":"2.0","result":)" + calls_.Answer(method, session, envelope["params"][0]) + end;
        if ((Method::IsReadOnly(method) && !session.reportsNews) || !session.player) return reply;
        if (!isItem && !isLogin) {  // stores the reply, so that a retry doesn't execute the call again
            auto& answers = session.player->answered_list;
            // One reply is kept for each method, so the new one replaces the old. With eight
            // others stored, the first in the list, which is the oldest, makes room.
            std::erase_if(answers, [&](const AnsweredCall& answered) { return answered.call == method; });
            if (answers.size() == Kept) answers.erase(answers.begin());
            answers.push_back({method, std::string(body), reply});
        }
        // The stored reply is saved together with the call's effects, so a retry finds it even
        // after a restart. If saving fails, undo removes both from memory.
        accounts_.Save(*session.player);
        return reply;
    } catch (const CallError& error) {
        // Errors aren't stored, so a retry executes the call again.
        undo();
        const JsonErrorResponse record{error.code, method, {}};
        return R"({"jsonrpc":"2.0","error":)" + Json::Write(record) + end;
    } catch (...) {
        undo();
        throw;
    }
}

void Server::AnswerFile(const HttpServer::Request& request, HttpServer::Answer& answer) {
    const std::string name(Files::NameOf(request.path));
    const auto fault = faults_.Take(name);
    if (FailsAtOnce(answer, fault)) return;
    auto file = content_.Find(name);
    if (!file) return answer.Send(404);
    const std::string tag = '"' + file->tag + '"';
    answer.headers.Add("ETag", tag);
    // The client already has this version and gets no body. The fault was taken above and is used
    // up even so.
    if (request.headers.Get("If-None-Match") == tag) return answer.Send(304);
    // Must be computed before the bytes are moved away. A file of 1000 bytes loses its last 500 if
    // the fault is Cut.
    const size_t half = file->bytes.size() / 2;
    Send(answer, std::move(file->bytes), fault, half);
}

}  // namespace StandIn
