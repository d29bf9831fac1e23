// The backlog: the lines of TextActors so far, for the player to read again.
#pragma once
#include <vector>

#include "engine/audio/Playback.h"
#include "story/engine/ADVSingletonSceneBehaviour.h"
#include "story/engine/LogContent.h"

namespace Ovra {

class ADVBacklogManager : public ADVSingletonSceneBehaviour<ADVBacklogManager> {
    COMPONENT(ADVBacklogManager, SceneBehaviour)
public:
    std::vector<LogContent> LogList;

    void init() { LogList.clear(); }
    void Add(LogContent entry) { LogList.push_back(std::move(entry)); }
    void AddPlayback(const Playback& playback) { voicePlayback_ = playback; }  // the voice of an earlier line; StopPlayback stops it
    void StopPlayback() { voicePlayback_.Stop(); }

private:
    Playback voicePlayback_;
};

}  // namespace Ovra
