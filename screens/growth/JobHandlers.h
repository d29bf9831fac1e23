// The stories of jobs: a text that every job has, sometimes a story that follows it, and then the result.
#pragma once
#include "story/flow/LumethCommuHandler.h"

namespace Ovra {

class JobStoryHandler : public LumethCommuHandler {  // the result comes next
    COMPONENT(JobStoryHandler, LumethCommuHandler)
protected:
    void GoOn() override;
};

class JobExecHandler : public JobStoryHandler {  // by a chance, the job's story comes first
    COMPONENT(JobExecHandler, JobStoryHandler)
protected:
    void GoOn() override;
};

class JobSelectHandler : public JobStoryHandler {  // begins in the dark
    COMPONENT(JobSelectHandler, JobStoryHandler)
public:
    void initialize() override;
};

}  // namespace Ovra
