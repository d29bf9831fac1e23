// What the navigator tells: each piece of news from the server once, or that a panel of missions is complete. At most one in half
// an hour.
#pragma once
#include <memory>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Texture.h"
#include "rooms/LumethUtil.h"
#include "wire/Stories.h"

namespace Ovra::Lumeth::Home {

class LumethNavi : public SceneBehaviour {
    COMPONENT(LumethNavi, SceneBehaviour)
public:
    enum class NoticeType { None, NaviInfo, PanelMission, Offer };

    struct NoticeData {
        RECORD(NoticeData)
        NoticeType type = NoticeType::None;
        std::optional<Connection::NaviStatus> naviStatus;
        Asset<Texture> texture;  // not kept
    };

    // What the player has been told; stored in the preferences.
    struct NoticeHistory {
        RECORD(NoticeHistory)
        LumethUtil::LumethDateTime lastNoticeTime;
        std::vector<NoticeData> noticeDataList;

        void Load();
        void Save();  // without expired ones
        void Reset() { *this = {}; }
        bool Contains(NoticeType type, int id) const;
    };

    // The next one to tell; null when all have been told or it is too early.
    static const Connection::NaviStatus* Choose(const std::vector<Connection::NaviStatus>& list, const NoticeHistory& history, DateTime now);

    Routine UpdateNoticeData();
    Routine DownloadImage();
    void OpenPopup();
    void ClosePopup();
    void SaveNoticeHistory();                     // it has been told
    void NoticeCompleted() { noticeData_ = {}; }
    void ClearNoticeData() { noticeData_ = {}; }
    const NoticeData& Notice() const { return noticeData_; }

private:
    SceneObject* Window() const;

    NoticeData noticeData_;
    NoticeHistory noticeHistory_;
};
ENUM_NAMES(LumethNavi::NoticeType)

}  // namespace Ovra::Lumeth::Home
