#include "tools/tables/Tables.h"

#include <map>
#include <set>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "frame/data/TableCipher.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteFile.h"

namespace tools::tables {

namespace {

std::string NameOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }

void Collect(const std::string& folder, std::vector<std::string>& files) {
    for (const std::string& file : Files::List(folder))
        if (file.ends_with(".txt") && !NameOf(file).starts_with("README")) files.push_back(file);
    for (const std::string& below : Files::ListFolders(folder)) Collect(below, files);
}

// The names of all tables: those that the program always needs, and one for each subfolder of `folders`.
std::set<std::string> TablesIn(std::initializer_list<std::string> folders, std::set<std::string> needed) {
    std::set<std::string> names = std::move(needed);
    for (const std::string& folder : folders)
        for (const std::string& below : Files::ListFolders(folder)) names.insert(NameOf(below));
    return names;
}

bool HasAny(std::string_view text, std::initializer_list<std::string_view> marks) {
    for (std::string_view mark : marks)
        if (text.find(mark) != text.npos) return true;
    return false;
}

struct Line {
    std::string key, value;
    bool isItem;
    std::string place;  // "file:line"
    std::string Fault(const std::string& what) const { return place + ": " + what; }
};

using Faults = std::vector<std::string>;

std::vector<Line> ReadLines(std::initializer_list<std::string> folders, Faults& faults) {
    std::vector<std::string> files;
    for (const std::string& folder : folders) Collect(folder, files);
    std::vector<Line> lines;
    std::set<std::string> keys;
    for (const std::string& file : files) {
        int number = 0;
        for (const std::string& text : Strings::Split(ReadText(file), "\n")) {
            Line line{.place = file + ":" + std::to_string(++number)};
            const std::string content = Strings::Trim(text);
            if (content.empty() || content[0] == '#') continue;
            const size_t equals = content.find('=');
            if (equals == content.npos || equals == 0) {
                faults.push_back(line.Fault("is neither \"key = value\" nor a comment"));
                continue;
            }
            line.isItem = content[equals - 1] == '+';
            line.value = Strings::Trim(content.substr(equals + 1));
            for (const std::string& key : KeysOf(Strings::Trim(content.substr(0, equals - line.isItem)))) {
                line.key = key;
                if (!line.isItem && !keys.insert(key).second) faults.push_back(line.Fault(key + " is already defined"));
                lines.push_back(line);
            }
        }
    }
    return lines;
}

std::string Texts(const std::vector<Line>& lines, Faults& faults) {
    std::string table;
    for (const Line& line : lines) {
        if (line.isItem) faults.push_back(line.Fault("\"+=\" can only be used in localdata"));
        if (HasAny(line.key, {"^", "|"})) faults.push_back(line.Fault("a key can't hold ^ or |"));
        if (HasAny(line.value, {"<c>", "<s>"})) faults.push_back(line.Fault("a text can't hold <c> or <s>"));
        if (HasOddBraces(line.value)) faults.push_back(line.Fault("braces can only hold the number of a value, or $P$ for the producer's name"));
        const std::string text = Strings::Replace(line.value, "\\n", "\n");
        table += (table.empty() ? "" : "|") + line.key + "^" + Strings::Replace(Strings::Replace(text, "^", "<c>"), "|", "<s>");
    }
    return table;
}

std::string Entries(const std::map<std::string, std::string>& values) {
    std::string text;
    for (const auto& [key, value] : values) text += (text.empty() ? "" : "<sp>") + key + "<cn>" + value;
    return text;
}

std::string LocalData(const std::vector<Line>& lines, Faults& faults) {
    std::map<std::string, std::string> lists, values;
    for (const Line& line : lines) {
        for (const std::string& part : {line.key, line.value})
            if (HasAny(part, {"<ssp>", "<sp>", "<cn>", "<cm>"})) faults.push_back(line.Fault("can't hold <ssp>, <sp>, <cn> or <cm>"));
        if (!line.isItem) values[line.key] = line.value;
        else if (const auto [list, isNew] = lists.try_emplace(line.key, line.value); !isNew) list->second += "<cm>" + line.value;
    }
    return Entries(lists) + "<ssp>" + Entries(values);
}

}  // namespace

std::vector<std::string> MakeTables(const std::string& content, const std::string& output) {
    Faults faults;
    std::map<std::string, std::string> made;  // key: the file's path below `output`; value: its plain text
    const auto inBundle = [](const std::string& file) { return "Bundles/" + file + ".engine3d/" + file; };
    const std::string texts = Files::Join(content, "texts"), madeTexts = Files::Join(output, "texts");
    const std::string data = Files::Join(content, "localdata"), madeData = Files::Join(output, "localdata");
    for (const std::string& name : TablesIn({texts, madeTexts}, {"BI", "cm", "md", "mb", "cd"})) {
        const std::string file = name + "_jp.gtx";
        made[name == "BI" ? "TextAsset/jp/" + file : inBundle(file)] =
            Texts(ReadLines({Files::Join(texts, name), Files::Join(madeTexts, name)}, faults), faults);
    }
    for (const std::string& name : TablesIn({data, madeData}, {"BMD", "md"})) {
        const std::string file = name + ".mld";
        made[name == "BMD" ? "LocalData/" + file : inBundle(file)] =
            LocalData(ReadLines({Files::Join(data, name), Files::Join(madeData, name)}, faults), faults);
    }
    if (faults.empty())
        for (const auto& [path, plain] : made) WriteFile(Files::Join(output, path), Ovra::TableCipher::Encrypt(plain));
    return faults;
}

}  // namespace tools::tables
