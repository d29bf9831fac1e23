/*
 * Turns the server's replies about a producer into one flat record, and the player's edits of it
 * back into a request. The two constructors take different replies but fill the same fields, so a
 * screen can show either profile with the same code. Changes builds the request from the record's
 * present values. A birthday travels as four digits, which ReadBirthday parses and BirthdayText
 * writes.
 */
#include "screens/community/ProfileParameter.h"

#include <algorithm>

#include "engine/core/Format.h"

namespace Ovra::Lumeth {

using Connection::IdolType;
using Connection::LiveCourse;

// Looks up one course at a time, so the order of the list doesn't matter. A course that isn't in
// the list counts as 0; of two entries for one course, the first wins.
ProfileParameter::SongCounts::SongCounts(const std::vector<Connection::UserSongCountStatus>& list) {
    const auto of = [&](LiveCourse course) {
        const auto found = std::ranges::find(list, course, &Connection::UserSongCountStatus::live_course);
        return found == list.end() ? 0 : found->count;
    };
    TwoMix = of(LiveCourse::TwoMixHorizontal);
    TwoMixV = of(LiveCourse::TwoMixVertical);
    TwoMixVPlus = of(LiveCourse::TwoMixPlusVertical);
    FourMix = of(LiveCourse::FourMix);
    SixMix = of(LiveCourse::SixMix);
    VantorMix = of(LiveCourse::VantorMix);
}

ProfileParameter::ProfileParameter(const Connection::GetSelfReply& self, const Connection::GetSelfProfileReply& profile)
    : Id(profile.id), Pname(self.name), GameId(self.search_id), Comment(profile.comment), EnableBirthDay(profile.is_birthday_public),
      PRank(int(self.producer_rank)), Achievement(profile.mst_achievement_id), PLv(self.level), Lp(self.lp), LumethLv(self.user_recognition),
      LumethFun(self.lumeth_fan), Clear(profile.clear_song_count_list), AlbumSong(profile.album_count), CommuClear(profile.story_count),
      LoungeId(self.lounge_id), LoungeName(self.lounge_name), LoungeUserState(self.lounge_user_state),
      favaritBeforeAwake(profile.favorite_card_before_awake), favaritCard(profile.favorite_card), GuestCard(profile.helper_card_list) {
    if (!profile.clear_song_count_list.empty()) FullComp = SongCounts(profile.full_combo_song_count_list);
    // Read even if it isn't public, since players see their own birthday and Changes sends it
    // back.
    ReadBirthday(profile.birthday);
}

ProfileParameter::ProfileParameter(const Connection::GetProfileReply& other)
    : Id(other.user_id), Pname(other.name), GameId(other.search_id), Comment(other.comment), EnableBirthDay(other.is_birthday_public),
      PRank(int(other.producer_rank)), Achievement(other.mst_achievement_id), PLv(other.plv), Lp(other.lp), LumethLv(other.user_recognition),
      LumethFun(other.lumeth_fan), Clear(other.clear_song_count_list), FullComp(other.full_combo_song_count_list), AlbumSong(other.album_count),
      CommuClear(other.story_count), LoungeId(other.lounge_id), LoungeName(other.lounge_name), LoungeUserState(other.lounge_user_state),
      favaritBeforeAwake(other.favorite_card_before_awake), favaritCard(other.favorite_card), GuestCard(other.helper_card_list) {
    // A hidden birthday stays 0 and 0, even if the reply contains one.
    if (EnableBirthDay) ReadBirthday(other.birthday);
}

// Month and day, two digits each. Any other text means that there is no birthday.
void ProfileParameter::ReadBirthday(std::string_view text) {
    if (text.size() != 4 || !std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; })) return;
    // For 0712, the month is 0 * 10 + 7 = 7 and the day is 1 * 10 + 2 = 12.
    BirthMonth = (text[0] - '0') * 10 + text[1] - '0';
    BirthDay = (text[2] - '0') * 10 + text[3] - '0';
}

// Without a birthday this gives 0000, which ReadBirthday turns back into 0 and 0.
std::string ProfileParameter::BirthdayText() const { return Format("{0:D2}{1:D2}", BirthMonth, BirthDay); }

// The pointer leads into GuestCard: don't keep it after that vector changes or the profile is
// replaced.
const Connection::CardStatus* ProfileParameter::Helper(IdolType type) const {
    const auto found = std::ranges::find(GuestCard, type, &Connection::HelperCardStatus::idol_type);
    return found == GuestCard.end() ? nullptr : &found->card;
}

Connection::SetSelfProfileArgs ProfileParameter::Changes() const {
    // Values that weren't edited go along too, so the record must have been filled from a reply
    // first; otherwise its defaults would be sent.
    Connection::SetSelfProfileArgs args{.name = Pname,
                                        .birthday = BirthdayText(),
                                        .is_birthday_public = EnableBirthDay,
                                        .comment = Comment,
                                        .favorite_card_id = favaritCard.card_id,
                                        .favorite_card_before_awake = favaritBeforeAwake,
                                        .mst_achievement_id = Achievement};
    for (const auto& helper : GuestCard) args.helper_card_id_list.push_back({helper.idol_type, helper.card.card_id});
    return args;
}

}  // namespace Ovra::Lumeth
