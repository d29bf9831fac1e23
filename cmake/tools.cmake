# The packer reads content/ with the program's own classes, so it finds wrong references in templates.
layer(packer HEADERS Ground FOLDERS tools/pack)
program(pack HEADERS Ground SOURCES tools/pack/main.cpp LAYERS packer tools_shared ${client})
checksum(pack packer tools_shared)  # when it changes, pictures and the like are converted again

# Checks names that the packer doesn't check, such as keys of texts in code, or names in the server's data.
layer(namechecker HEADERS Standard FOLDERS tools/names)
program(names HEADERS Standard SOURCES tools/names/main.cpp LAYERS namechecker tools_shared engine basis)

# Makes encrypted tables from content/texts, content/localdata and what other steps have written.
layer(tablemaker HEADERS Standard FOLDERS tools/tables frame/data/TableCipher.cpp)
tool(tables tablemaker)

# Runs before content is made: it checks the server's texts strictly, since the server itself ignores what it doesn't know, and lists
# what a new idol, song or the like still lacks.
add_custom_target(whole_things COMMAND worldcheck ${content} COMMAND names ${content} VERBATIM
                  COMMENT "Checking that new content is complete")

# Only the release build makes content, as it takes far too long without optimisation. The others use it, too.
if(NOT CMAKE_BUILD_TYPE STREQUAL Release)
    file(REMOVE_RECURSE ${packed})
    file(CREATE_LINK ../release/content ${packed} SYMBOLIC)
    add_custom_target(content)
    add_custom_target(known_names)
    return()
endif()

foreach(tool ${tools})  # Each has a target of its own for its steps, because a step waits for all programs that its target needs.
    add_custom_target(${tool}_content DEPENDS ${${tool}_steps})
    add_dependencies(${tool}_content whole_things)
    list(APPEND steps ${${tool}_steps})
endforeach()
file(GLOB gone ${made}/*.list)
list(REMOVE_ITEM gone ${steps} ${made}/tables.list ${made}/server.list)
if(gone)
    file(REMOVE ${gone})  # of steps whose texts have been deleted
endif()

# These run in each build, as they are quick. Files that no step makes any more are deleted: texts before they would get into tables, then
# tables.
set(sweep ${CMAKE_SOURCE_DIR}/cmake/sweep ${generated} ${place_pictures} ${packed}/pictures ${packed}/sound ${packed}/Sonex)
add_custom_target(tablefiles COMMAND ${sweep} COMMAND tables --record made/tables ${content} ${generated} COMMAND ${sweep}
                  VERBATIM COMMENT "Making the tables")
add_custom_target(content ALL COMMAND pack ${packed} pack.code ${content} ${generated} DEPENDS pack.code
                  VERBATIM COMMENT "Packing content")
add_custom_target(known_names ALL COMMAND names ${packed}/pictures ${content} ${generated} VERBATIM COMMENT "Checking names")
list(TRANSFORM tools APPEND _content)
add_dependencies(tablefiles ${tools} server_texts)
add_dependencies(content tablefiles)
add_dependencies(known_names tablefiles)
