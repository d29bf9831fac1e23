// Makes the program's stored tables from lists that people write.
//
//   content/texts/BI/popups.txt           texts of the built-in table
//   content/texts/cm/time.txt             texts of the downloaded table "cm_jp.gtx"
//   content/localdata/BMD/settings.txt    built-in values and lists
//   content/localdata/md/songs.txt        downloaded ones
//
// All files of a table's folder, and of those below it, make one table. A line is one of
//
//   key = text          in texts, \n is a line break
//   list += item        the next item of a list; in local data only
//   # a remark
//
// A key stands in a table once. Texts that other tools have made, those of stories, are read from texts/ in the output.
#pragma once
#include <set>
#include <string>
#include <string_view>
#include <vector>

class Tables {
public:
    // Writes them below `output`, laid out for the packer. Files that are the same already stay untouched.
    // False when there are faults; nothing is written then.
    bool Make(const std::string& content, const std::string& output);
    const std::vector<std::string>& Faults() const { return faults_; }  // "file:line: what"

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
