// Chooses idols in turn instead of at random, so that few models are loaded at a time. DispatchQueue lists first the idols who
// live in a room. The others take turns: each change of rooms selects the next ten of them, fewer if idols live in the new room.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class LumethCharacterScheduler : public Vyxo::SceneBehaviourSingleton<LumethCharacterScheduler> {
    COMPONENT(LumethCharacterScheduler, SceneBehaviour)
public:
    class DispatchQueue {
    public:
        struct Chara {
            std::string id;          // her code (LumethUtil::GetResourceId)
            int regident_room = -1;  // the room where she lives; 0 or -1: none
        };

        static constexpr int haunt_max = 10;

        void Clear();  // lists all idols; the caller then sets their rooms
        void Start();  // sorts those who live in a room to the front
        void ChangeRoom(int room_index);
        Chara* GetFront() { return GetChara(next_); }
        int GetFrontIndex() const { return next_; }
        void Progress();

        int GetRegidentCount() const { return residentStart_ < 0 ? 0 : residentEnd_ - residentStart_; }
        Chara* GetResident(int index) { return residentStart_ + index < residentEnd_ ? GetChara(residentStart_ + index) : nullptr; }
        int GetCurrentRoomIndex() const { return currentRoomIndex_; }
        int GetCharaCount() const { return int(charas_.size()); }
        int GetActiveStartCharaIndex() const { return activeStart_; }
        int GetActiveEndCharaIndex() const { return activeEnd_; }  // one past the last; less than the start if the range wraps around
        Chara* FindChara(std::string_view chr_id);
        Chara* GetChara(int index) { return index >= 0 && index < GetCharaCount() ? &charas_[index] : nullptr; }

    private:
        std::vector<Chara> charas_;
        int currentRoomIndex_ = 0;
        int activeStart_ = -1, activeEnd_ = -1, next_ = -1;
        int hauntStart_ = -1;  // index of the first idol who lives nowhere and takes turns
        int residentStart_ = -1, residentEnd_ = -1;
    };

    DispatchQueue& GetDispatchQueue() { return dispatchQueue_; }

    void OnWake() override { dispatchQueue_.Clear(); }

private:
    DispatchQueue dispatchQueue_;
};

}  // namespace Ovra
