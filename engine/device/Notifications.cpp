/*
 * Holds notifications back until they are due and then hands them to the desktop over D-Bus. Send
 * and Cancel only note the request under the mutex and wake the thread, which the first Send
 * starts. Run collects the work under the mutex and makes the slow bus calls without it. The
 * desktop's numbers are kept so that a shown notification can later be replaced or closed.
 */
#include "engine/device/Notifications.h"

#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

#include <systemd/sd-bus.h>

#include "engine/core/Log.h"

namespace {

using Clock = std::chrono::system_clock;

// A thread waits for the next notification that is due and passes it to the desktop.
class DesktopNotifications : public Notifications {
public:
    ~DesktopNotifications() override {
        {
            std::lock_guard lock(mutex_);
            stopping_ = true;
        }
        changed_.notify_one();
        // Joined without the lock, which Run needs to leave its loop. The thread isn't joinable if
        // nothing was ever sent.
        if (thread_.joinable()) thread_.join();
    }

    void Send(const Notification& notification) override {
        std::lock_guard lock(mutex_);
        waiting_[notification.id] = {Clock::now() + std::chrono::seconds(notification.seconds), notification};
        if (!thread_.joinable()) thread_ = std::thread([this] { Run(); });
        changed_.notify_one();
    }

    void Cancel(int id) override {
        std::lock_guard lock(mutex_);
        waiting_.erase(id);
        // Noted even if the id was still waiting: Run may just have taken it out to show it, and
        // then closes it in its next round. Close ignores an id that isn't shown.
        cancelled_.push_back(id);
        changed_.notify_one();
    }

private:
    struct Waiting {
        Clock::time_point due;
        Notification notification;
    };

    void Run() {
        std::unique_lock lock(mutex_);
        while (!stopping_) {
            std::vector<Notification> due;
            auto next = Clock::now() + std::chrono::hours(1);  // when to look again, unless a notification is due earlier
            for (auto entry = waiting_.begin(); entry != waiting_.end();) {
                if (entry->second.due <= Clock::now()) {
                    due.push_back(std::move(entry->second.notification));
                    entry = waiting_.erase(entry);
                } else {
                    next = std::min(next, entry->second.due);
                    ++entry;
                }
            }
            std::vector<int> cancelled;
            cancelled.swap(cancelled_);
            if (due.empty() && cancelled.empty()) {
                // The lists were examined under the same lock, so no request can slip in unseen
                // before the wait. Waking too early only causes another look.
                changed_.wait_until(lock, next);
                continue;
            }
            lock.unlock();  // the desktop may answer slowly
            // Closing comes first: if an id was cancelled and then sent again, the opposite order
            // would close the new notification.
            for (int id : cancelled) Close(id);
            for (const Notification& notification : due) Show(notification);
            lock.lock();
        }
        sd_bus_flush_close_unref(bus_);
    }

    // The arguments go on as C variable arguments, so their number and types must match the
    // signature in types exactly. The caller must release the answer, which is null on failure. A
    // bus that couldn't be opened is tried again at the next call.
    template <class... Arguments>
    sd_bus_message* Call(const char* method, const char* types, Arguments... arguments) {
        constexpr const char* service = "org.freedesktop.Notifications";
        if (!bus_ && sd_bus_open_user(&bus_) < 0) {
            Log::Once(Log::Level::Warning, "No desktop to show notifications");
            return nullptr;
        }
        sd_bus_message* answer = nullptr;
        if (sd_bus_call_method(bus_, service, "/org/freedesktop/Notifications", service, method, nullptr, &answer, types, arguments...) < 0)
            Log::Once(Log::Level::Warning, "The desktop shows no notifications");
        return answer;
    }

    void Show(const Notification& notification) {
        std::string body = notification.subtitle;
        if (!body.empty()) body += '\n';
        body += notification.message;
        // For a new id, shown_ yields 0, which asks for a new notification; another number
        // replaces that one. The two zeros after the body are the lengths of the empty lists of
        // actions and hints, and -1 leaves the duration to the desktop.
        sd_bus_message* answer =
            Call("Notify", "susssasa{sv}i", "Lumeth", shown_[notification.id], "", notification.title.c_str(), body.c_str(), 0, 0, -1);
        if (answer) sd_bus_message_read(answer, "u", &shown_[notification.id]);
        sd_bus_message_unref(answer);
    }

    void Close(int id) {
        auto found = shown_.find(id);
        if (found == shown_.end()) return;
        sd_bus_message_unref(Call("CloseNotification", "u", found->second));
        shown_.erase(found);
    }

    std::mutex mutex_;  // guards waiting_, cancelled_ and stopping_
    std::condition_variable changed_;
    std::map<int, Waiting> waiting_;
    std::vector<int> cancelled_;
    bool stopping_ = false;

    std::thread thread_;  // the only one to use the members below
    sd_bus* bus_ = nullptr;
    std::map<int, uint32_t> shown_;  // for each Notification::id, the number that the desktop gave it
};

}  // namespace

std::unique_ptr<Notifications> Notifications::MakeStandIn() { return std::make_unique<DesktopNotifications>(); }
