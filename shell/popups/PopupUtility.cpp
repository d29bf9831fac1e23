/*
 * Picks the reward popup that fits the number of rewards, and shows the slides of a screen to
 * accounts that haven't seen them. What an account has seen is kept as text marks in the cached
 * reply of record times. IsCheckHow2SlidePopup looks for the mark there, and the callback given to
 * How2SlidePopup::Run sends it to the server and puts it into the same cache.
 */
#include "shell/popups/PopupUtility.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "frame/popups/How2SlidePopup.h"
#include "frame/popups/SimpleIconAndTextContent.h"
#include "net/Connection.h"
#include "net/Kept.h"
#include "shell/views/ViewManager.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"

namespace Ovra::PopupUtility {
namespace {

// An example is "read_hot2slide_Offer". The text is a stored key, so keep its spelling and the
// names of the enum: with another text, marks that accounts already have would no longer be found.
std::string SeenMark(How2SlideType type) { return Format("read_hot2slide_{0}", DescribeEnum(type).NameOf(int(type))); }

std::shared_ptr<Connection::GetRecordTimeListReply> Records() { return Connection::Kept(&Connection::Cache::getRecordTimeListReply); }

}  // namespace

void ShowRewardPopup(std::string_view iTitleKey, std::span<const RewardListContent::RewardParamater> iList, std::string_view iWarning,
                     HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    // An empty list takes the other branch, so iList[0] is read only when it exists.
    if (iList.size() == 1)
        SimpleIconAndTextContent::ShowPopup(iTitleKey, iList[0].sprite, iList[0].text, iWarning, std::move(iOnHiddenCallback),
                                            std::move(iOnDestroyCallback));
    else RewardListContent::ShowPopup(iTitleKey, iList, iWarning, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

bool IsCheckHow2SlidePopup(How2SlideType iType) {
    const auto records = Records();
    // Without the cached reply this is false, just as for unseen slides. That's why
    // CheckAndShowHow2SlidePopup tests Records() on its own first.
    return records &&
           std::ranges::find(records->record_time_list, SeenMark(iType), &Connection::RecordTimeStatus::kind) != records->record_time_list.end();
}

// The conditions run from left to right: slides are fetched only if they're unseen, and IsChanging
// is asked after that wait. iForce skips them all, including the fetch.
Routine CheckAndShowHow2SlidePopup(How2SlideType iType, std::function<void()> iOnFinishCallback, bool iForce) {
    const std::string slides = How2SlidePopup::FileOf(int(iType));
    // The player may already be on the way to another screen, which the slides would cover.
    if (iForce || (Records() && !IsCheckHow2SlidePopup(iType) && co_await How2SlidePopup::Fetch(slides) && !ViewManager::Instance()->IsChanging())) {
        // Held across the wait below and released at the end of the block, before
        // iOnFinishCallback runs.
        const TouchLock lock;
        co_await How2SlidePopup::Run(slides, How2SlidePopup::TutorialTexts, [iType, iForce] {
            // Forced slides leave no mark, so they don't use up the account's first showing.
            if (iForce) return;
            const auto connection = Connection::Connection::Instance();
            connection->RecordTime({SeenMark(iType)});  // nobody waits for the answer
            connection->UpdateRecordTimeToCache({SeenMark(iType), ""});
        });
    }
    if (iOnFinishCallback) iOnFinishCallback();
}

DESCRIBE_ENUM(How2SlideType, Tutorial00, Tutorial01, Tutorial02, Tutorial03, Tutorial04, Tutorial05, Tutorial06, Tutorial07, JobSelect,
              Offer, SongSelect, Mission, PanelMission, UnitSelect, Lesson, MasterLesson, Awake, StoryIdol, PlatinumGasha, MedalGasha,
              Profile, Friend, Lounge, StoryTopics, Tutorialm01, Home, Mobile, Selection)

}  // namespace Ovra::PopupUtility
