/*
 * Describes by name the fields of the records for main stories, memorial stories and backgrounds,
 * and of the three lists that hold them under a Title. The names match the records' declarations
 * field for field.
 */
#include "story/engine/StoryLists.h"

DESCRIBE(Ovra::MainScriptOption, FIELDS(id, script_id, spec, is_complete, voice_from, script_from, comment))
DESCRIBE(Ovra::SerializedMainScriptOptionList, FIELDS(Title, List))
DESCRIBE(Ovra::MemorialScriptOption, FIELDS(id, idle6id, script_num, script_id, spec, is_complete, voice_from, script_from, comment))
DESCRIBE(Ovra::SerializedScriptOptionList, FIELDS(Title, List))
DESCRIBE(Ovra::CommuBG2DRecord, FIELDS(id, name, assetname_main, assetname_sub, chara_light, inlight_effect, bgm_cuesheet, bgm_cuename,
                                       ambient_cuesheet, ambient_cuename, bgm_from, ambient_from))
DESCRIBE(Ovra::SerializedCommuBG2DList, FIELDS(Title, List))
