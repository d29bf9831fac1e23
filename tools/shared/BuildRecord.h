// When the build runs a tool, the tool records the files that it reads, looks for and writes, so that it runs again when it must: see
// step() in cmake/steps.cmake. Any thread may call these functions. An error is raised if the record can't be written, since the build
// would miss changes.
#pragma once
#include <string>

namespace tools::BuildRecord {

void AddRead(const std::string& file);
void AddUsed(const std::string& entry);  // of a text whose other entries don't matter: see tools/figures/pictures/Changes.h
void AddSought(const std::string& file, bool isThere);  // only its existence matters
void AddWritten(const std::string& file);

}  // namespace tools::BuildRecord
