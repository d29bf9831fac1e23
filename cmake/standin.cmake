program(standin HEADERS ground SOURCES standin/main.cpp LAYERS standinserver engine)

# The server's texts are copied beside the packed content. Folders are dependencies, too: only a folder's date shows that a file was deleted.
file(GLOB_RECURSE server_texts LIST_DIRECTORIES true CONFIGURE_DEPENDS ${content}/server/[^.]*)
list(APPEND server_texts ${content}/server)
set(card_texts ${content}/texts/cd/cards.txt)  # the server needs the cards' names
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/server.stamp DEPENDS ${server_texts} ${card_texts} ${chart_steps} VERBATIM
                   COMMAND touch ${CMAKE_BINARY_DIR}/server.stamp
                   COMMAND ${CMAKE_COMMAND} -E rm -rf ${CMAKE_BINARY_DIR}/content/server
                   COMMAND ${CMAKE_COMMAND} -E make_directory ${CMAKE_BINARY_DIR}/content
                   COMMAND cp -r ${content}/server ${CMAKE_BINARY_DIR}/content/server
                   COMMAND ${CMAKE_COMMAND} -E copy ${card_texts} ${CMAKE_BINARY_DIR}/content/server
                   COMMAND charts --combos ${CMAKE_BINARY_DIR}/content/server/combos.json ${charts})
add_custom_target(server_texts DEPENDS ${CMAKE_BINARY_DIR}/server.stamp)
add_dependencies(standin server_texts settings)

# Checks these texts strictly before content is made, since the server itself ignores what it doesn't know.
program(worldcheck HEADERS ground SOURCES standin/check/main.cpp LAYERS standinserver engine)
add_custom_target(checked_texts COMMAND worldcheck ${content} COMMENT "Checking the server's texts" VERBATIM)
add_dependencies(whole_things checked_texts)
add_dependencies(standin checked_texts)
