// A section of a story's timeline: its actors begin and end at given frames. Also the list of all cuts of the current story.
#pragma once
#include "engine/core/OrderedMap.h"
#include "story/engine/ADVActorList.h"
#include "story/engine/LogContent.h"

namespace Ovra {

enum class CutType { AUTO, NORMAL, LOAD, NOTDEFINED };

class Cut {
public:
    enum class CUT_RTN { NORMAL, TIME_OVER };

    const std::string id;    // "open", "load" or a number
    int playFrameCount = 0;  // its last frame
    ADVActorList mADVActorList;
    int frameCount = -1;     // the present frame
    Ovra::CutType CutType = CutType::NORMAL;
    bool enableSkip = true;  // a tap may lead on from it
    bool isAuto = false;     // it goes on by itself
    bool IsMessageWindow = true;
    bool isMessageWindowShake = false;  // another idol speaks next
    std::string nextTalkerName;
    bool IsFaceSymbolChanged = true;    // the next one shows another symbol, or none
    bool IsMenubar = false;             // the menu may appear

    explicit Cut(std::string id) : id(std::move(id)) {}
    void SetOption();                      // sets the options that follow from its type
    void UpdateCutEndFrameCountInitial();  // its length, from those of its actors
    CUT_RTN update(int frame);             // plays one frame, from 0 on
    void ResetActors();                    // to be played again
    LogContent CreateComment() const;
};

class CutManager {
public:
    static inline std::string currentCutId = "-1";  // "-1": none; set by the story's commands

    static Cut& Add(const std::string& id);  // raises an error for one that is there
    static Cut* FindCut(const std::string& id);
    static Cut* CurrentCut() { return FindCut(currentCutId); }
    static const OrderedMap<std::string, std::shared_ptr<Cut>>& cutlist() { return cuts_; }
    static void Clear() { cuts_.clear(); }

    static void OnPause();  // the current cut's actors
    static void OnResume();
    static void reloadActor();  // resets all cuts, so that they can be played again

private:
    static inline OrderedMap<std::string, std::shared_ptr<Cut>> cuts_;
};

}  // namespace Ovra
