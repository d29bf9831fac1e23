// Makes the program's stored tables from lists that people write.
//
//   content/texts/BI/popups.txt           texts of the built-in table
//   content/texts/cm/time.txt             texts of the downloaded table "cm_jp.gtx"
//   content/localdata/BMD/settings.txt    built-in values and lists
//   content/localdata/md/songs.txt        downloaded values and lists
//
// The .txt files in a table's folder and its subfolders make one table; READMEs are left out. A line is one of
//
//   key = text          in texts, \n is a line break
//   key_1-3 = text      the same for key_1, key_2 and key_3
//   list += item        the next item of a list; in local data only
//   # a remark
//
// Only keys of lists can be repeated. Texts and local data made by other tools, such as those of stories, are read from `output`.
#pragma once
#include <string>
#include <vector>

namespace tools::tables {

// Writes the tables below `output`, in the folders that the packer expects. Returns the faults of the content, each as "file:line: what".
// If there are any, nothing is written.
std::vector<std::string> MakeTables(const std::string& content, const std::string& output);

}  // namespace tools::tables
