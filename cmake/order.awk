# Checks that each room includes only itself and the rooms before it in -v rooms="...", and that files exist which
# comments name with their path. Prints each wrong line.
BEGIN {
    count = split(rooms, names, " ")
    for (i = 1; i <= count; ++i) rank[names[i]] = i
    gsub(" ", "|", rooms)
    form = "[^A-Za-z0-9_/.-](" rooms "|content|standin|tools|tests|bench|cmake)/[A-Za-z0-9_/.]*[A-Za-z0-9_]\\.(h|cpp|txt|json|md|svg)"
}
FNR == 1 { room = substr(FILENAME, length(root) + 2); sub("/.*", "", room) }
/^#include "/ {
    split($2, path, /["\/]/)
    if (room in rank && rank[path[2]] > rank[room]) {
        print FILENAME ":" FNR ": error: " room "/ may not include " path[2] "/, which comes later in the order of rooms (see CMakeLists.txt)"
        wrong = 1
    }
}
/\/\// {
    text = substr($0, index($0, "//"))
    while (match(text, form)) {
        named = substr(text, RSTART + 1, RLENGTH - 1)
        if ((getline line < (root "/" named)) < 0) {
            print FILENAME ":" FNR ": error: this comment names a missing file: " named
            wrong = 1
        }
        close(root "/" named)
        text = substr(text, RSTART + RLENGTH)
    }
}
END { exit wrong }
