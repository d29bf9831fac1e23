// The menu for friends: the lists, the search, comments and flower stands.
#pragma once
#include "shell/views/ViewBase.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

class FriendView : public ViewBase {
    COMPONENT(FriendView, ViewBase)
public:
    enum class FriendButton { None = -1, FriendList, ApplyingList, PendingList, Search, Comment, FlowerStandInfo, Num };

    std::vector<Ref<SceneObject>> glItemBtn_;  // indexed by FriendButton; each has a child "New", the mark for news
    Ref<SceneObject> irNaviT_;

    void OnButton(int which);

protected:
    Routine OnInitialize() override;
    Routine OnUpdateCoroutine() override;

private:
    void ShowMarks() const;
    Ref<SceneObject> Mark(FriendButton button) const;
    void OpenFlowerStands();

    Connection::GetLastUpdateDateListReply news_;
};

}  // namespace Ovra::Lumeth
