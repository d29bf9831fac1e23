# Checks that each folder includes only itself and the folders before it in -v folders="A;B;...", and that files exist which
# comments name with their path. Prints each wrong line.
function folder_of(path) {  # the folder in the list that contains the file, or "" if there is none
    while (sub("/[^/]*$", "", path)) if (path in rank) return path
    return ""
}
BEGIN {
    count = split(folders, names, ";")
    for (i = 1; i <= count; ++i) rank[names[i]] = i
    gsub(";", "|", folders)
    form = "[^A-Za-z0-9_/.-](" folders "|content|standin|tools|tests|bench|cmake)/[A-Za-z0-9_/.]*[A-Za-z0-9_]\\.(h|cpp|txt|json|md|svg)"
    while (("find [a-z]* -path build -prune -o -name '*.h' -print -o -name '*.cpp' -print" | getline file) > 0) ARGV[ARGC++] = file
}
FNR == 1 { folder = folder_of(FILENAME) }
/^#include "/ {
    included = folder_of(substr($2, 2))
    if (folder && rank[included] > rank[folder]) {
        print FILENAME ":" FNR ": error: " folder "/ may not include " included "/, which comes later (see CMakeLists.txt)"
        wrong = 1
    }
}
/\/\// {
    text = substr($0, index($0, "//"))
    while (match(text, form)) {
        named = substr(text, RSTART + 1, RLENGTH - 1)
        if ((getline line < named) < 0) {
            print FILENAME ":" FNR ": error: this comment names a missing file: " named
            wrong = 1
        }
        close(named)
        text = substr(text, RSTART + RLENGTH)
    }
}
END { exit wrong }
