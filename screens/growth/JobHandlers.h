// The steps of a job: a text, for some jobs a story, then the result.
#pragma once
#include "story/flow/LumethCommuHandler.h"

namespace Ovra {

class JobStoryHandler : public LumethCommuHandler {  // after the story, opens the result
    COMPONENT(JobStoryHandler, LumethCommuHandler)
protected:
    void GoOn() override;
};

class JobExecHandler : public JobStoryHandler {  // after the text, plays the story if there is one, else opens the result
    COMPONENT(JobExecHandler, JobStoryHandler)
protected:
    void GoOn() override;
};

class JobSelectHandler : public JobStoryHandler {  // covers the screen when the story begins
    COMPONENT(JobSelectHandler, JobStoryHandler)
public:
    void initialize() override;
};

}  // namespace Ovra
