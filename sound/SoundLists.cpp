/*
 * Names the fields through which these lists are stored as JSON.
 */
#include "sound/SoundLists.h"

DESCRIBE(Sonex::Song3AssetBundleRecord, FIELDS(name, filetype))
DESCRIBE(Sonex::Song3AssetBundleList, FIELDS(Title, List))
DESCRIBE(Ovra::SonexDumpData, FIELDS(cuesheet, cuenames))
DESCRIBE(Ovra::SonexDump, FIELDS(sonexdumpdatas))
