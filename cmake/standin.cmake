program(standin HEADERS Ground SOURCES standin/main.cpp LAYERS ${server})
program(worldcheck HEADERS Ground SOURCES standin/check/main.cpp LAYERS ${server})

# Beside the packed content lie the settings and the server's texts. The server also needs the cards' names, and how many notes songs have.
# Like a step's list, server.list names the files, so that the build notices when one of them is gone.
if(CMAKE_BUILD_TYPE STREQUAL Release)
    set(copied ${CMAKE_SOURCE_DIR}/app/settings.txt ${content}/texts/cd/cards.txt)
    file(GLOB_RECURSE server_texts CONFIGURE_DEPENDS LIST_DIRECTORIES ON ${content}/server/[^.]*)
    add_custom_command(OUTPUT ${made}/server.list DEPENDS ${copied} ${content}/server ${server_texts} VERBATIM
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${packed}/server
        COMMAND ${CMAKE_COMMAND} -E copy_directory ${content}/server ${packed}/server
        COMMAND ${CMAKE_COMMAND} -E copy ${content}/texts/cd/cards.txt ${packed}/server
        COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/app/settings.txt ${packed}
        COMMAND find ${packed}/server ${packed}/settings.txt -type f ! -empty > ${made}/server.list
        COMMENT "Copying the server's texts")
    step(combos COMMAND charts --combos ${packed}/server/combos.json ${charts} DEPENDS ${made}/server.list COMMENT "Counting notes")
    add_custom_target(server_texts DEPENDS ${made}/server.list ${made}/combos.list)
    add_dependencies(server_texts whole_things)
    add_dependencies(standin server_texts)
endif()
