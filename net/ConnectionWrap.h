// Runs the calls of the lounge, mail and blog screens, one at a time.
#pragma once
#include "net/ConnectionManager.h"
#include "net/ErrorPopup.h"

namespace Ovra::Lumeth {

class ConnectionWrap : public Vyxo::SceneBehaviourSingleton<ConnectionWrap> {
    COMPONENT(ConnectionWrap, SceneBehaviour)
public:
    // The result function is called in any case: with the reply and 0, or with none and the last error.
    template <class T>
    Routine Request(ConnectionManager::RequestFunc iRequestFunc, uint32_t iUpdateCacheField,
                    std::function<void(std::shared_ptr<T> result, int errorCode)> iResultFunc, bool iInhibitErrorFlag = false) {
        const auto result = std::make_shared<std::shared_ptr<T>>();
        return Run({[=](ConnectionManager::ErrorFunc onError) {
                        return ConnectionManager::Instance()->Request<T>(
                            iRequestFunc, iUpdateCacheField, [result](const T& reply) { *result = std::make_shared<T>(reply); }, onError);
                    },
                    [=](int errorCode) { if (iResultFunc) iResultFunc(*result, *result ? 0 : errorCode); },
                    iInhibitErrorFlag ? LoungeErrors::Shown : ErrorsOf<T>()});
    }

    // For a text of nothing but blanks.
    Routine ShowMessagePopup_ErrorOnlySpace();

private:
    // How a call takes the news that its lounge is gone.
    enum class LoungeErrors { Shown, NotFoundIsAnswer, DeletedLeadsToTitle };
    template <class T>
    static constexpr LoungeErrors ErrorsOf() {
        using namespace Connection;
        if (std::is_same_v<T, GetLoungeReply>) return LoungeErrors::NotFoundIsAnswer;
        constexpr bool needsLounge = std::is_same_v<T, DeleteLoungeReply> || std::is_same_v<T, GetLoungeUserListReply> ||
                                     std::is_same_v<T, InviteLoungeReply> || std::is_same_v<T, SendLoungeChatReply> ||
                                     std::is_same_v<T, GetLoungeChatListReply>;
        return needsLounge ? LoungeErrors::DeletedLeadsToTitle : LoungeErrors::Shown;
    }
    struct Call {
        std::function<Routine(ConnectionManager::ErrorFunc)> request;
        std::function<void(int errorCode)> finish;
        LoungeErrors errors;
    };
    Routine Run(Call call);

    bool requesting = false;
};

}  // namespace Ovra::Lumeth
