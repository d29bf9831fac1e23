// Finds poses, faces and things that the texts of cards, posters and photos name, and that don't exist. The tool that paints these pictures would
// report some of them only after minutes.
#pragma once
#include <set>
#include <string>

std::set<std::string> MissingLooks(const std::string& content);  // each is "file:line: what"
