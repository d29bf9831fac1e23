// What the navigator tells the player: news from the server, each item once, or that a panel mission is done. She speaks at
// most once in half an hour.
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
        Asset<Texture> texture;  // not stored
    };

    // What the player has been told; stored in the preferences.
    struct NoticeHistory {
        RECORD(NoticeHistory)
        LumethUtil::LumethDateTime lastNoticeTime;
        std::vector<NoticeData> noticeDataList;

        void Load();
        void Save();  // first removes expired notices
        void Reset() { *this = {}; }
        bool Contains(NoticeType type, int id) const;
    };

    // Returns the news to tell next: the item that began first among those that are valid now and not yet told. Null if there is none.
    static const Connection::NaviStatus* Choose(const std::vector<Connection::NaviStatus>& list, const NoticeHistory& history, DateTime now);

    Routine UpdateNoticeData();
    Routine DownloadImage();
    void OpenPopup();
    void ClosePopup();
    void SaveNoticeHistory();  // stores the present time and, if the notice is news from the server, the notice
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
