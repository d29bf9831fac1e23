/*
 * Holds two tables for checking references by name: the sources tell where names of a kind are
 * defined, and the rules tell where values refer to names and what must then exist. The word for
 * the kind joins them, so "item {0}" in a rule is met by the rows of the sources whose kind is
 * "item", and both must spell it alike. Some kinds, such as "bundle", "picture" and "view", have
 * no row among the sources, so their names have to come from elsewhere; CheckNames is given those
 * of bundles and pictures. There is no logic here, and other code reads the tables through the two
 * spans.
 */
#include "tools/names/Rules.h"

namespace tools::names {

// Several rows may feed one kind, which then holds the names of them all. Items come from
// items.json and from events.json, and a costume is known both by its first_id and by its
// resource_id, so a rule that wants "costume {0}" can be met by either. The kind is free text and
// may contain a space, as "made picture" does. A kind that no rule mentions, such as "made
// picture", still collects names.
static constexpr NameSource sources[] = {
    {"texts/*/*.txt", "", "text"},  // the keys themselves
    {"localdata/*/*.txt", "", "value"},
    {"server/items.json", "item_list.mst_item_id", "item"},
    {"server/idols.json", "idol_list.mst_idol_id", "idol"},
    {"server/events.json", "event_master_list.mst_item_id", "item"},  // an event can have an item of its own
    {"server/costumes.json", "costume_list.first_id", "costume"},
    {"server/costumes.json", "costume_list.resource_id", "costume"},
    {"server/songs.json", "song_list.mst_song_id", "song"},
    {"server/users.json", "user_list.user_id", "user"},
    {"sound/sheets/*.sheet", "cue", "cue"},
    {"sound/sheets/*.sheet", "file", "cue"},  // stories may write SHEET CUE; the rules below check both words as cues
    {"backgrounds/*.svg", "file", "background"},
    {"stories/*.story", "file", "story"},
    {"Bundles/commu_ui.engine3d/*.json", "sprites.name", "part"},
    {"rooms/acts.txt", "act", "act"},
    {"UI/PictgraphText/Pictgraphs.json", "sprites.name", "sign"},
    {"Bundles/commu_params.engine3d/commu_light.json", "List.id", "light"},
    {"rooms/items.room", "part", "thing"},
    {"rooms/*.room", "still", "still"},
    {"figures/motions/home.txt", "motion", "motion"},
    {"figures/photos/banners.txt", "banner", "made picture"},
    {"figures/posters/posters.txt", "poster", "made picture"},
};
// The header's extern declaration makes this visible to other files, since a const at namespace
// level would otherwise stay private to this one. The span takes its length from the array, so a
// new row needs no count to be changed.
const std::span<const NameSource> NameSources = sources;

// Shared by the story rules for places. For the place "park" there must be a background "park" and
// the values light_bg2d_park, amb_cuesheet_bg2d_park and amb_cue_bg2d_park. Where those values
// stand in localdata/md/backgrounds.txt, the rules for "light_*", "amb_cuesheet_*" and "amb_cue_*"
// check in turn what they name.
static constexpr char shownPlace[] = "background {0}, value light_bg2d_{0}, value amb_cuesheet_bg2d_{0}, value amb_cue_bg2d_{0}";

// Each name in the last column must exist, not just one of them: a song's resource_id asks for
// seven. In rooms/acts.txt, the sound "door/knock" asks for the bundle "door.cue" and the cue
// "knock", as {1} and {2} are the parts around the slash. "{,practised/}" covers a folder with and
// without that subfolder. Where a list runs over two string literals, the first must end with the
// comma and space, because the compiler joins them as they are.
static constexpr NameRule rules[] = {
    // Items, cards and the like in the server's data, by number.
    {"server/{,practised/}*.json", "mst_item_id", "item {0}"},
    {"server/{,practised/}*.json", "mst_card_id", "card {0}"},
    {"server/*.json", "release_song_id", "song {0}"},
    {"server/*.json", "reward_song_id", "song {0}"},
    {"server/{,practised/}*.json", "user_id", "user {0}"},
    {"server/gasha.json", "pickup_list", "card {0}"},
    {"server/gasha.json", "limited_list", "card {0}"},
    {"server/gasha.json", "ticket_list", "item {0}"},
    {"server/gasha.json", "costume_list", "costume {0}"},

    // Pictures, sounds and stories that the server's data names. content/server/needs.txt lists what else its entries need.
    {"server/idols.json", "idol_list.resource_id", "bundle {0}_name, bundle chara2d_001_{0}"},
    {"server/*.json", "song_list.resource_id",
     "bundle song3_{0}.cue, cue song3_{0}_bgm, cue song3_{0}_bgm_soundcheck, cue song3_{0}_bgm_preview, bundle scrobj_{0}, bundle cam_{0}, "
     "bundle dan_{0}_01"},
    {"server/days.json", "login_bonus_list.resource_id", "bundle {0}"},
    {"server/banners.json", "banner_image_link", "picture {0}"},
    {"server/events.json", "banner", "picture {0}"},
    {"server/events.json", "title_image", "picture {0}"},
    {"server/events.json", "title_cue", "bundle {0}.cue"},
    {"server/jobs.json", "adv_scenario_id", "story {0}"},
    {"server/events.json", "cue_sheet", "bundle {0}.cue"},
    {"server/events.json", "cue_name", "cue {0}"},
    {"server/mails.json", "mst_character_id", "value character_resource_id_{0}, text ld_idol_fullname_{0}"},
    {"server/home.json", "room_list.mst_room_id", "view {0}, view_evening {0}, view_night {0}"},
    {"server/home.json", "text_label", "text system_navi_908rit_{0}_908rit, voice {0}"},
    {"server/home.json", "navi_list.resource_id", "bundle {0}"},
    {"server/home.json", "motion_id", "act {0}"},
    {"server/home.json", "reaction_id", "act {0}"},

    {"Views/*.blueprint.json", "Place", "still {0}"},

    {"concerts/*.concert", "film", "bundle film_{0}"},
    {"concerts/*.concert", "floor", "bundle floor_{0}"},

    {"stories/{,debug/}*.story", "scene", shownPlace},
    {"stories/{,debug/}*.story", "wipe", shownPlace},
    {"stories/{,debug/}*.story", "background", shownPlace},
    {"stories/{,debug/}*.story", "pan", shownPlace},
    {"stories/{,debug/}*.story", "pan 2", shownPlace},
    {"stories/*.story", "sound 2", "cue {0}"},
    {"stories/*.story", "music 2", "cue {0}"},
    {"stories/*.story", "music", "cue {0}"},
    {"stories/*.story", "sound", "cue {0}"},
    {"stories/*.story", "particles", "bundle particle_{0}_blueprint.blueprint"},

    {"localdata/md/downloads.txt", "PreDownload", "bundle {0}"},
    {"localdata/BMD/errors.txt", "Error", "value connection_error_code_{0}, text ld_connection_error_message_{0}"},
    {"localdata/md/idols.txt", "idol_blood_type_id_*", "text ld_idol_blood_type_{0}"},
    {"localdata/md/idols.txt", "idol_handedness_type_*", "text ld_idol_handedness_{0}"},
    {"localdata/md/idols.txt", "idol_constellation_id_*", "text ld_idol_constellation_{0}"},
    {"localdata/md/idols.txt", "idol_birthplace_*", "text ld_idol_birthplace_name_{0}"},
    {"localdata/md/backgrounds.txt", "light_*", "light {0}"},
    {"localdata/md/backgrounds.txt", "amb_cuesheet_*", "bundle {0}.cue"},
    {"localdata/md/backgrounds.txt", "amb_cue_*", "cue {0}"},

    {"rooms/acts.txt", "hold", "thing {0}"},
    {"rooms/acts.txt", "tip", "thing {0}"},
    {"rooms/acts.txt", "walk 2", "thing {0}"},
    {"rooms/acts.txt", "sound", "bundle {1}.cue, cue {2}"},
    {"rooms/acts.txt", "say", "story {1}"},
    {"rooms/acts.txt", "act stand", "motion act_{0}_lop, bundle chr_anim_zoq_standd_{0}_ver01"},
    {"rooms/acts.txt", "act sit", "motion act_{0}_lop, bundle chr_anim_zoq_sitchr_{0}_ver01"},
    {"rooms/acts.txt", "touched stand", "motion act_{0}_lop, bundle chr_anim_zoq_standd_{0}_ver01"},
    {"rooms/acts.txt", "touched sit", "motion act_{0}_lop, bundle chr_anim_zoq_sitchr_{0}_ver01"},
    {"rooms/acts.txt", "come", "bundle chr_anim_zoq_standd_{0}_ver01"},
    {"rooms/acts.txt", "loop", "motion act_{0}_lop"},
    {"Bundles/lumeth_*_lot_rate_table.engine3d/*.record.json", "actId", "act {0}"},
    {"Bundles/lumeth_*/*.record.json", "idolId", "text ld_idol_fullname_{0}"},
    {"Bundles/lumeth_*/*.record.json", "sheetName", "bundle {0}.cue"},
    {"Bundles/lumeth_*/*.record.json", "cueName", "cue {0}"},
    {"Bundles/lumeth_*/*.record.json", "assetName", "bundle {0}"},
    {"Bundles/greeting_*/*.record.json", "mstIdolId", "idol {0}"},
    {"Bundles/greeting_*/*.record.json", "param_str", "act {0}"},
    {"Bundles/commu_params.engine3d/commu_jobtext_bg2d.json", "BG2DId", "bundle {0}.png"},
};
// Like NameSources, this only points at its array, which is static and so lasts as long as the
// program.
const std::span<const NameRule> NameRules = rules;

}  // namespace tools::names
