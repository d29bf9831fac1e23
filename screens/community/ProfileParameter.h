// The profile of the player or of another producer, as the profile screen shows and edits it.
#pragma once
#include "wire/Account.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {

struct ProfileParameter {
    // How many songs have been cleared in each course, or played with a full combo.
    struct SongCounts {
        int TwoMix = 0, TwoMixV = 0, TwoMixVPlus = 0, FourMix = 0, SixMix = 0, VantorMix = 0;

        SongCounts() = default;
        explicit SongCounts(const std::vector<Connection::UserSongCountStatus>& list);
    };

    std::string Id, Pname, GameId, Comment;
    int BirthMonth = 0, BirthDay = 0;  // 0: none or hidden
    bool EnableBirthDay = false;       // other producers can see it
    int PRank = 0, Achievement = 0, PLv = 0, Lp = 0;
    double LumethLv = 0;  // percent
    int64_t LumethFun = 0;
    SongCounts Clear, FullComp;
    int AlbumSong = 0, CommuClear = 0;
    std::string LoungeId, LoungeName;
    Connection::LoungeUserState LoungeUserState = Connection::LoungeUserState::None;
    bool favaritBeforeAwake = false;  // shows the favourite card as it was before its awakening
    Connection::CardStatus favaritCard;
    std::vector<Connection::HelperCardStatus> GuestCard;  // one for each idol type, and one for IdolType::All

    ProfileParameter() = default;
    ProfileParameter(const Connection::GetSelfReply& self, const Connection::GetSelfProfileReply& profile);
    explicit ProfileParameter(const Connection::GetProfileReply& other);

    const Connection::CardStatus* Helper(Connection::IdolType type) const;  // null if GuestCard has none
    bool IsFavoriteAwakened() const { return !favaritBeforeAwake && favaritCard.is_awakened; }
    std::string BirthdayText() const;                // in the server's format: 0712 is 12 July
    Connection::SetSelfProfileArgs Changes() const;  // all fields that the player can edit

private:
    void ReadBirthday(std::string_view text);
};

}  // namespace Ovra::Lumeth
