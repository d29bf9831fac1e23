// A cut is a section of a story's timeline: its actors begin and end at given frames. CutManager lists the cuts of the current story.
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
    int frameCount = -1;  // the present frame
    Ovra::CutType CutType = CutType::NORMAL;
    bool enableSkip = true;  // a tap may skip it
    bool isAuto = false;     // the story goes on after it without a tap
    bool IsMessageWindow = true;
    bool isMessageWindowShake = false;  // somebody else speaks next, so the window fades out and in again
    std::string nextTalkerName;
    bool IsFaceSymbolChanged = true;  // false if the next cut shows the same face symbol
    bool IsMenubar = false;           // the menu appears with this cut, the first one after "open"

    explicit Cut(std::string id) : id(std::move(id)) {}
    void SetOption();                      // sets the options that follow from its type
    void UpdateCutEndFrameCountInitial();  // sets playFrameCount by the ends of its actors
    CUT_RTN update(int frame);             // plays this frame; the first one is 0
    void ResetActors();                    // prepares them to be played again
    LogContent CreateComment() const;
};

class CutManager {
public:
    static inline std::string currentCutId = "-1";  // "-1": none; set by the story's commands

    static Cut& Add(const std::string& id);  // raises an error if it exists already
    static Cut* FindCut(const std::string& id);
    static Cut* CurrentCut() { return FindCut(currentCutId); }
    static const OrderedMap<std::string, std::shared_ptr<Cut>>& cutlist() { return cuts_; }
    static void Clear() { cuts_.clear(); }

    static void OnPause();  // OnPause and OnResume call the same function of each running actor in the current cut
    static void OnResume();
    static void reloadActor();  // resets all cuts, so that they can be played again

private:
    static inline OrderedMap<std::string, std::shared_ptr<Cut>> cuts_;
};

}  // namespace Ovra
