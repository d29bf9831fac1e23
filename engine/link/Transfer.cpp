/*
 * Runs HTTP requests with curl on one background thread and hands the results to the main thread.
 * Start queues a Transfer; the thread takes it, lets Prepare set up a curl handle, and curl then
 * calls the static callbacks, which fill result_. At the end, PostEnd passes the result on through
 * the MainQueue. Cancel clears the callbacks at once and leaves the handle for the network thread
 * to drop. The order lists are shared under a mutex.
 */
#include "engine/link/Transfer.h"

#include <cstring>
#include <mutex>
#include <thread>
#include <unordered_map>
#include <vector>

#include <arpa/inet.h>
#include <curl/curl.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/link/SocketUsers.h"

// Runs all transfers. It starts with the first one and ends with the program. The object is never freed, since static objects
// that are destroyed later may still cancel requests.
class NetworkThread {
public:
    static NetworkThread& Instance() {
        static auto& thread = *new NetworkThread;
        static struct Stopper {
            ~Stopper() { thread.Stop(); }
        } stopper;  // its destructor runs before the libraries' own clean-up, which was registered earlier
        return thread;
    }

    void Add(std::shared_ptr<Transfer> transfer) { Order(std::move(transfer), added_); }
    void Remove(std::shared_ptr<Transfer> transfer) { Order(std::move(transfer), removed_); }

private:
    using Transfers = std::vector<std::shared_ptr<Transfer>>;

    NetworkThread() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = curl_multi_init();
        thread_ = std::thread([this] { Run(); });
    }

    void Order(std::shared_ptr<Transfer> transfer, Transfers& list) {
        std::lock_guard lock(mutex_);
        // Run frees multi_ once it has seen stopping_, so this check and the wake-up below must
        // share one lock. A transfer added after Stop is dropped, and its callback never runs.
        if (stopping_) return;
        list.push_back(std::move(transfer));
        curl_multi_wakeup(multi_);
    }

    void Stop() {
        {
            std::lock_guard lock(mutex_);
            stopping_ = true;
            // Inside the lock too: as soon as it is released, the thread may end and free multi_.
            curl_multi_wakeup(multi_);
        }
        thread_.join();
    }

    void Run() {
        while (TakeOrders()) {
            int running;
            curl_multi_perform(multi_, &running);
            int left;
            while (CURLMsg* message = curl_multi_info_read(multi_, &left)) {
                if (message->msg != CURLMSG_DONE) continue;
                CURLcode code = message->data.result;
                auto found = active_.find(message->easy_handle);
                // Complete still needs the curl handle, so it comes before Drop. PostEnd comes
                // last, when curl no longer touches the transfer. The message dies with the
                // handle, so the code had to be read first.
                auto transfer = found->second;
                transfer->Complete(code);
                Drop(transfer);
                transfer->PostEnd();
            }
            // A wake-up sent before this call isn't lost: it makes the poll return at once, so a
            // new order doesn't wait out the second.
            curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
        }
        while (!active_.empty()) {
            curl_easy_setopt(active_.begin()->first, CURLOPT_QUICK_EXIT, 1L);  // don't wait for a running name lookup
            Drop(active_.begin()->second);
        }
        curl_multi_cleanup(multi_);
    }

    bool TakeOrders() {
        Transfers added, removed;
        {
            std::lock_guard lock(mutex_);
            if (stopping_) return false;
            added.swap(added_);
            removed.swap(removed_);
        }
        for (auto& transfer : added) {
            if (transfer->Prepare()) {
                active_.emplace(transfer->easy_, transfer);
                curl_multi_add_handle(multi_, transfer->easy_);
            } else {
                transfer->PostEnd();
            }
        }
        // Added ones come first: a transfer that was started and cancelled within one round is in
        // both lists. The other way round, Drop would find no handle yet, and the cancelled
        // request would still run.
        for (auto& transfer : removed) Drop(transfer);
        return true;
    }

    // Takes the pointer by value, since erase destroys the one in active_, which the caller may
    // have passed. A second call does nothing, as when a Cancel crosses the end of its transfer.
    // The header list is freed after the handle, because curl uses it without copying it.
    void Drop(std::shared_ptr<Transfer> transfer) {
        if (!transfer->easy_) return;
        active_.erase(transfer->easy_);
        curl_multi_remove_handle(multi_, transfer->easy_);
        curl_easy_cleanup(transfer->easy_);
        curl_slist_free_all(transfer->lines_);
        transfer->easy_ = nullptr;
        transfer->lines_ = nullptr;
    }

    CURLM* multi_;
    // For the network thread only. It keeps each transfer alive while curl holds raw pointers to
    // it.
    std::unordered_map<void*, std::shared_ptr<Transfer>> active_;
    std::mutex mutex_;
    Transfers added_, removed_;
    bool stopping_ = false;
    std::thread thread_;
};

Transfer::Transfer(Request request, Ended ended, Progressed progressed)
    : request_(std::move(request)), ended_(std::move(ended)), progressed_(std::move(progressed)) {}

std::shared_ptr<Transfer> Transfer::Start(Request request, Ended ended, Progressed progressed) {
    std::shared_ptr<Transfer> transfer(new Transfer(std::move(request), std::move(ended), std::move(progressed)));
    NetworkThread::Instance().Add(transfer);
    return transfer;
}

void Transfer::Cancel() {
    // pending_ is empty once the transfer has ended or been cancelled. An end that is already
    // posted finds no callback to call.
    if (!pending_) return;
    ended_ = nullptr;
    progressed_ = nullptr;
    pending_.reset();
    NetworkThread::Instance().Remove(shared_from_this());
}

bool Transfer::Prepare() {
    CURL* easy = easy_ = curl_easy_init();
    auto set = [easy](CURLoption option, auto value) { return curl_easy_setopt(easy, option, value); };
    for (const auto& [name, value] : request_.headers) {
        // A header without a value needs a semicolon, or curl leaves it out.
        std::string line = value.empty() ? name + ";" : name + ": " + value;
        // A line break would end the header early: the value "a\r\nB: c" would send a second
        // header B.
        if (line.find_first_of("\r\n") != std::string::npos) {
            result_.error = "a header holds a line break";
            curl_easy_cleanup(easy);
            curl_slist_free_all(lines_);
            easy_ = nullptr;
            lines_ = nullptr;
            return false;
        }
        lines_ = curl_slist_append(lines_, line.c_str());
    }
    if (request_.method == Method::Post) {
        lines_ = curl_slist_append(lines_, "Expect:");  // no extra round trip before a large body
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request_.body.size()));
        set(CURLOPT_READFUNCTION, &Transfer::OnSend);
        set(CURLOPT_READDATA, this);
    } else if (request_.method == Method::Head) {
        set(CURLOPT_NOBODY, 1L);
    }
    set(CURLOPT_URL, request_.url.c_str());
    set(CURLOPT_HTTPHEADER, lines_);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    // The scheme may be written in upper or lower case. A request that starts with https follows
    // redirects only to https, so it can't fall back to plain HTTP on the way.
    const bool isSecure = strncasecmp(request_.url.c_str(), "https:", 6) == 0;
    set(CURLOPT_REDIR_PROTOCOLS_STR, isSecure ? "https" : "http,https");
    set(CURLOPT_FOLLOWLOCATION, request_.followsRedirects ? 1L : 0L);
    set(CURLOPT_MAXREDIRS, 10L);
    set(CURLOPT_NOPROXY, isSecure ? "localhost,127.0.0.1,::1" : "*");  // plain HTTP uses no proxy, which could forward it to another machine
    set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request_.connectLimit * 1000));
    set(CURLOPT_TIMEOUT_MS, static_cast<long>(request_.limit * 1000));
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_ERRORBUFFER, errorText_);
    set(CURLOPT_HEADERFUNCTION, &Transfer::OnHeader);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_WRITEFUNCTION, &Transfer::OnBody);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_OPENSOCKETFUNCTION, &Transfer::OpenSocket);
    set(CURLOPT_OPENSOCKETDATA, this);
    return true;
}

// Plain HTTP is allowed only to servers on this machine that IsServerMine accepts, also after redirects or name lookups.
// Otherwise another user could take the port of a server that has ended, and would receive the account's data.
int Transfer::OpenSocket(void* self, int, curl_sockaddr* address) {
    auto& transfer = *static_cast<Transfer*>(self);
    const char* url = "";
    curl_easy_getinfo(transfer.easy_, CURLINFO_EFFECTIVE_URL, &url);
    bool loopback = false;
    if (address->family == AF_INET) {
        auto& v4 = reinterpret_cast<const sockaddr_in&>(address->addr);
        loopback = ntohl(v4.sin_addr.s_addr) >> 24 == 127;
    } else if (address->family == AF_INET6) {
        loopback = IN6_IS_ADDR_LOOPBACK(&reinterpret_cast<const sockaddr_in6&>(address->addr).sin6_addr);
    }
    if (strncasecmp(url, "https:", 6) != 0 && !(loopback && SocketUsers::IsServerMine(address->addr))) {
        transfer.refused_ = true;
        return CURL_SOCKET_BAD;
    }
    return socket(address->family, address->socktype | SOCK_CLOEXEC, address->protocol);
}

// If a reused connection ends without an answer, curl would send the request again, though the server may have handled it.
// This function prevents that: curl can't go back to the start of a body that it reads from here.
size_t Transfer::OnSend(char* buffer, size_t size, size_t count, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    const size_t length = transfer.request_.body.copy(buffer, size * count, transfer.sent_);
    transfer.sent_ += length;
    return length;
}

size_t Transfer::OnHeader(char* data, size_t size, size_t count, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    std::string_view line(data, size * count);
    if (line.starts_with("HTTP/")) {  // a new response begins, such as after a redirect
        transfer.result_.headers.Clear();
        transfer.total_ = -1;
        return size * count;
    }
    auto trim = [](std::string_view text) {
        size_t first = text.find_first_not_of(" \t\r\n");
        if (first == text.npos) return std::string();
        return std::string(text.substr(first, text.find_last_not_of(" \t\r\n") + 1 - first));
    };
    // Splits at the first colon, so a value such as a URL keeps its own. The blank line that ends
    // the headers has no colon and is skipped.
    if (size_t colon = line.find(':'); colon != line.npos) transfer.result_.headers.Add(trim(line.substr(0, colon)), trim(line.substr(colon + 1)));
    return size * count;
}

size_t Transfer::OnBody(char* data, size_t size, size_t count, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    std::string& body = transfer.result_.data;
    // The subtraction can't wrap, as the body never exceeds mostBytes, while a sum could if
    // mostBytes is SIZE_MAX. With a limit of 100 and 90 bytes held, a piece of 10 passes; for 11,
    // the returned 0 makes curl abort the transfer.
    if (size * count > transfer.request_.mostBytes - body.size()) return 0;
    if (body.empty()) {
        curl_off_t length = -1;
        curl_easy_getinfo(transfer.easy_, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        transfer.total_ = length;
        // The length is only what the server claims, so at most 268435456 bytes are reserved
        // ahead; the body can still grow beyond that as data arrives.
        if (length > 0) body.reserve(std::min({size_t(length), size_t(256 << 20), transfer.request_.mostBytes}));
    }
    body.append(data, size * count);
    transfer.received_ = static_cast<int64_t>(body.size());
    if (transfer.request_.tellsProgress) transfer.TellProgress();
    return size * count;
}

void Transfer::Complete(int code) {
    long status = 0;
    curl_easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
    result_.status = static_cast<int>(status);
    // Any complete response is Finished, even with status 404.
    if (code == CURLE_OK) {
        result_.end = End::Finished;
        return;
    }
    result_.data.clear();  // an incomplete body must not be used
    if (code == CURLE_OPERATION_TIMEDOUT) {
        curl_off_t connected = 0;
        // This time stays 0 until the connection is ready for the request, so it tells the two
        // timeouts apart.
        curl_easy_getinfo(easy_, CURLINFO_PRETRANSFER_TIME_T, &connected);
        result_.end = connected > 0 ? End::TimedOut : End::ConnectionTimedOut;
    }
    result_.error = refused_      ? "none of the user's own servers is there, and plain HTTP reaches no other"
                    : *errorText_ ? errorText_
                                  : curl_easy_strerror(static_cast<CURLcode>(code));
}

// Only one progress call waits at a time, however many pieces arrive in a frame.
void Transfer::TellProgress() {
    if (progressPosted_.exchange(true)) return;
    MainQueue::Post([self = shared_from_this()] {
        // Cleared before the values are read: a piece that arrives from now on posts a new call.
        // If it were cleared afterwards, a piece that came in between could go untold.
        self->progressPosted_ = false;
        if (self->progressed_) self->progressed_(self->received_, self->total_);
    });
}

void Transfer::PostEnd() {
    MainQueue::Post([self = shared_from_this()] {
        // The callback is moved out and the members are cleared first, so a Cancel from inside it
        // does nothing.
        Ended ended = std::move(self->ended_);
        self->ended_ = nullptr;
        self->progressed_ = nullptr;
        self->pending_.reset();
        if (ended) ended(self->result_);
    });
}
