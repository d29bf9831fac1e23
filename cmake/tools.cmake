# The packer reads content/ with the program's own classes, so it finds wrong references in templates.
layer(packer HEADERS ground FOLDERS tools/pack USES tools_shared engine drawing_libraries)
program(pack HEADERS ground SOURCES tools/pack/main.cpp LAYERS packer game engine USES drawing_libraries)
checksum(pack packer tools_shared)  # when it changes, pictures and the like are converted again

# Checks names that the packer doesn't check, such as keys of texts in code, or names in the server's data.
layer(namechecker HEADERS standard FOLDERS tools/names USES engine)
program(names HEADERS standard SOURCES tools/names/main.cpp LAYERS namechecker tools_shared engine)

# Runs before content is made: it checks the server's texts strictly, since the server itself ignores what it doesn't know, and lists
# what a new idol, song or the like still lacks.
add_custom_target(whole_things COMMAND worldcheck ${content} COMMAND names ${content} VERBATIM
                  COMMENT "Checking that new content is complete")

# Makes encrypted tables from content/texts, content/localdata and what other steps have written.
layer(tablemaker HEADERS standard FOLDERS tools/tables frame/data/TableCipher.cpp USES engine)
tool(tables tablemaker)
file(GLOB_RECURSE texts CONFIGURE_DEPENDS ${content}/texts/[^.]* ${content}/localdata/[^.]*)
sweep(made_texts "${lists}" ${generated}/texts ${generated}/localdata)
set(password ${made}/settings.list)
step(tables "${password};${made}/made_texts.list;${texts}" "tables;${content};${generated}" COMMENT "Making the tables")
sweep(made_content "${made}/tables.list" ${generated} ${packed}/pictures ${packed}/sound ${packed}/Sonex)
maker(tablefiles)

if(CMAKE_BUILD_TYPE STREQUAL Release)
    file(GLOB gone ${made}/*.list)
    list(REMOVE_ITEM gone ${lists})
    foreach(list ${gone})  # of steps whose texts have been deleted
        string(REGEX REPLACE "list$" "*" records ${list})
        file(GLOB records ${records})
        file(REMOVE ${records})
    endforeach()
    add_custom_target(content ALL COMMAND pack ${packed} ${CMAKE_BINARY_DIR}/pack.code ${content} ${generated}
                      DEPENDS ${CMAKE_BINARY_DIR}/pack.code COMMENT "Packing content" VERBATIM)
    add_custom_target(known_names ALL COMMAND names ${packed}/pictures ${content} ${generated} COMMENT "Checking names" VERBATIM)
else()
    add_custom_target(content)
    add_custom_target(known_names)
endif()
add_dependencies(content ${makers})
add_dependencies(known_names ${makers})
