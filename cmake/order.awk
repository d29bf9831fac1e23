# Each room of the house includes only itself and the rooms before it in -v rooms="...". Names each line that doesn't.
BEGIN {
    count = split(rooms, names, " ")
    for (i = 1; i <= count; ++i) rank[names[i]] = i
}
FNR == 1 { room = substr(FILENAME, length(root) + 2); sub("/.*", "", room) }
/^#include "/ {
    split($2, path, /["\/]/)
    if (rank[path[2]] > rank[room]) {
        print FILENAME ":" FNR ": error: " room "/ may not include " path[2] "/, which stands above it (the order is in CMakeLists.txt)"
        wrong = 1
    }
}
END { exit wrong }
