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
//   list += item        the next item of a list; in local data only
//   # a remark
//
// Only keys of lists can be repeated. Texts and local data made by other tools, such as those of stories, are read from Make's `output`.
#pragma once
#include <set>
#include <string>
#include <string_view>
#include <vector>

class Tables {
public:
    // Writes the tables below `output`, in the folders that the packer expects. Tables that haven't changed aren't written.
    // False when there are faults; if the content has any, nothing is written.
    bool Make(const std::string& content, const std::string& output);
    const std::vector<std::string>& Faults() const { return faults_; }  // each is "file:line: what"

private:
    struct Line {
        std::string key, value;
        bool isItem;
        std::string place;  // "file:line"
    };
    std::vector<Line> Read(std::initializer_list<std::string> folders);
    std::string Texts(const std::vector<Line>& lines);
    std::string LocalData(const std::vector<Line>& lines);
    void Fault(const Line& line, std::string_view what) { faults_.push_back(line.place + ": " + std::string(what)); }

    std::vector<std::string> faults_;
};
