#include "screens/songs/ComingSongs.h"

#include <algorithm>

#include "catalog/SongUtility.h"
#include "catalog/StoryUtility.h"
#include "frame/data/TextManager.h"
#include "ui/core/Extensions.h"
#include "wire/Stories.h"

namespace Ovra::Lumeth::SongSelect {

void ComingSongs::Show(int songs) {
    using Connection::MainStoryStatus;
    std::vector<const MainStoryStatus*> coming;
    for (const MainStoryStatus& story : StoryUtility::GetMainStoryStatusList()) {
        const int song = story.reward_song_id;
        if (song && !SongUtility::GetStatus(song) && !std::ranges::count(coming, song, &MainStoryStatus::reward_song_id)) coming.push_back(&story);
    }
    const auto fill = [&](SceneObject* place, int number) {
        const bool isFilled = songs > 0 && number < int(coming.size());
        place->SetActive(isFilled);
        if (!isFilled) return;
        const auto gui = Vyxo::GetGUI(place);
        SongUtility::AttachJacketSprite(coming[size_t(number)]->reward_song.resource_id, gui.GetGUI("Cover").Image.Get());
        gui.GetGUI("Mark/Story").SetText(TextOf("story_main_00", coming[size_t(number)]->mst_main_story_id));
    };
    // Which places the player's songs leave free depends on the song in the middle. So a place on the right can share its cover with one on
    // the left that is never free at the same time.
    const int count = int(left.size()), shared = std::min({int(coming.size()), count, songs - 1});
    for (int i = 0; i < count; ++i) fill(left[size_t(i)], i);
    for (int i = 0; i < int(right.size()); ++i) fill(right[size_t(i)], i < shared ? shared - 1 - i : count + i - shared);
}

}  // namespace Ovra::Lumeth::SongSelect

DESCRIBE(Ovra::Lumeth::SongSelect::ComingSongs, FIELDS(left, right))
