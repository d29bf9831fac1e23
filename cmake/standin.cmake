program(standin HEADERS ground SOURCES standin/main.cpp LAYERS standinserver engine)
program(worldcheck HEADERS ground SOURCES standin/check/main.cpp LAYERS standinserver engine)

# Beside the packed content lie the settings and the server's texts. The server also needs the cards' names, and how many notes songs have.
file(GLOB_RECURSE server_texts CONFIGURE_DEPENDS ${content}/server/[^.]*)
set(card_names ${content}/texts/cd/cards.txt)
set(settings ${CMAKE_SOURCE_DIR}/app/settings.txt)
step(settings "${settings}" "copy;${settings};${packed}/settings.txt" COMMENT "Copying the settings")
step(server "${server_texts}" "copy;${content}/server;${packed}/server" COMMENT "Copying the server's texts")
step(card_names "${made}/server.list;${card_names}" "copy;${card_names};${packed}/server/cards.txt" COMMENT "Copying the cards' names")
step(combos "${made}/server.list" "charts;--combos;${packed}/server/combos.json;${charts}" COMMENT "Counting notes")
maker(server_texts)
add_dependencies(standin server_texts)
