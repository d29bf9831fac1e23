/*
 * Keeps a count of touches with the times of the first and the last one, stores it in the
 * preferences and sends it as one report. OnStart loads the stored count, and SendToServer takes
 * the reported touches off it once the server call has succeeded. New touches live only in memory
 * until Save runs, for instance after a report or when the object is destroyed.
 */
#include "home/scene/LumethLog.h"

#include "engine/core/AtEnd.h"
#include "engine/data/Json.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "session/GameData.h"
#include "wire/Account.h"

namespace Ovra::Lumeth::Home {
namespace {

constexpr const char* Wire = "yyyy-MM-ddTHH:mm:ss";

}  // namespace

void LumethLog::LogData::AddTouchCount() {
    lastTimeUtc = TimeUtility::GetJsonTime(TimeUtility::GetNowTime());
    if (touchReactionCount++ == 0) startTimeUtc = lastTimeUtc;
}

// Forgets the reported touches, but keeps those that were added while the report was sent.
void LumethLog::LogData::Forget(int count) {
    // With 5 counted and 3 reported, 2 stay. When the first of them came isn't kept anywhere, so
    // their span begins at the latest touch.
    if (touchReactionCount <= count) Clear();
    else touchReactionCount -= count, startTimeUtc = lastTimeUtc;
}

void LumethLog::LogData::Load() {
    const std::string text = Preferences::GetString(PlayerPrefsKey::LumethLog);
    try {
        if (!text.empty()) return Json::ReadOver(text, *this);
    } catch (const JsonError&) {  // counting starts again
    }
    // Reached when the text is empty or unreadable. Clear also wipes fields that a broken read may
    // already have filled.
    Clear();
    Save();
}

void LumethLog::LogData::Save() const {
    Preferences::SetString(PlayerPrefsKey::LumethLog, Json::Write(*this));
    Preferences::Save();
}

void LumethLog::OnStart() {
    logData_.Load();
    GameData::Instance()->onOtherPlayer.Add(this, [this] { logData_.Load(); });
}

Routine LumethLog::SendToServer() {
    if (logData_.touchReactionCount == 0 || isSending_) co_return;
    if (TimeUtility::IsDateTimeMinValue(logData_.startTimeUtc) || TimeUtility::IsDateTimeMinValue(logData_.lastTimeUtc)) {
        logData_.Clear();
        co_return;
    }
    Connection::TouchReactionArgs args;
    args.touch_count = logData_.touchReactionCount;
    args.start_date = TimeUtility::GetDateTime(logData_.startTimeUtc).Text(Wire) + "Z";
    args.end_date = TimeUtility::GetDateTime(logData_.lastTimeUtc).Text(Wire) + "Z";
    // Held until this routine ends, so a second call during the wait returns above and can't
    // report the same touches twice.
    const FlagLock sending(isSending_);
    if (!co_await ConnectionManager::Instance()->Try([&](auto& server) { return server.TouchReaction(args); })) co_return;
    logData_.Forget(args.touch_count);
    logData_.Save();
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::LumethLog::LogData, FIELDS(touchReactionCount, startTimeUtc, lastTimeUtc))
DESCRIBE(Ovra::Lumeth::Home::LumethLog)
