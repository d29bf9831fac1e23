// What a step of the build reads and writes, so that ninja runs it again when it must: see step() in cmake/steps.cmake.
#pragma once
#include <string>

namespace tools::BuildRecord {

void Begin(const std::string& name);  // the path of the records, without their endings
void Finish();                        // writes them

// Any thread may call these functions.
void AddRead(const std::string& path);  // a file, or a folder if files that appear there or vanish count, too
void AddWritten(const std::string& file);
void AddUsed(const std::string& entry);  // of a text whose other entries don't matter: see tools/figures/pictures/Changes.h

}  // namespace tools::BuildRecord
