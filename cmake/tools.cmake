# The packer reads content/ with the program's own classes, so it finds wrong references in templates.
file(GLOB_RECURSE pack_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/pack/*.cpp ${CMAKE_SOURCE_DIR}/tools/pack/*.h)
layer(packer HEADERS ground FOLDERS tools/pack USES tools_shared engine drawing_libraries)
program(pack HEADERS ground SOURCES tools/pack/main.cpp LAYERS packer game engine USES drawing_libraries)

# Pictures and the like are converted again when a converter changes, not with every change of the program.
set(converters ${pack_sources} ${CMAKE_SOURCE_DIR}/engine/draw/PictureFile.cpp ${CMAKE_SOURCE_DIR}/tools/shared/Handwriting.cpp)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/converters.sum DEPENDS ${converters} VERBATIM
                   COMMAND sh -c "cat \"$@\" | cksum > converters.sum" sum ${converters})

# Programs read the settings from this copy in the content folder.
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/content/settings.txt DEPENDS ${CMAKE_SOURCE_DIR}/app/settings.txt VERBATIM
                   COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/app/settings.txt ${CMAKE_BINARY_DIR}/content/settings.txt)
add_custom_target(settings DEPENDS ${CMAKE_BINARY_DIR}/content/settings.txt)

add_library(tablemaker OBJECT tools/tables/Tables.cpp frame/data/TableCipher.cpp)
target_include_directories(tablemaker PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tablemaker PUBLIC engine)
use_precompiled(tablemaker standard)
program(tables HEADERS standard SOURCES tools/tables/main.cpp LAYERS tablemaker engine)

# Checks names that the packer doesn't check, such as keys of texts in code, or names in the server's data.
layer(namechecker HEADERS standard FOLDERS tools/names USES engine)
program(names HEADERS standard SOURCES tools/names/main.cpp LAYERS namechecker tools_shared engine)

# Runs before content is made: it lists what a new idol, song or the like still lacks.
add_custom_target(whole_things COMMAND names ${content} COMMENT "Checking that new content is complete" VERBATIM)

# Makes encrypted tables from content/texts, content/localdata and what other steps have written.
file(GLOB_RECURSE texts CONFIGURE_DEPENDS ${content}/texts/[^.]* ${content}/localdata/[^.]*)
sweep(made_texts "${lists}" ${generated}/texts ${generated}/localdata)
step(tables "tables;${made}/made_texts.list;${texts}" "$<TARGET_FILE:tables>;${content};${generated}" COMMENT "Making the tables")
set(packed ${CMAKE_BINARY_DIR}/content)
sweep(made_content "${made}/tables.list" ${generated} ${packed}/pictures ${packed}/sound ${packed}/Sonex)
maker(tablefiles)
add_dependencies(tablefiles settings)

foreach(maker ${makers})
    add_dependencies(${maker} whole_things)
endforeach()
file(GLOB gone ${made}/*.list)
list(REMOVE_ITEM gone ${lists})
if(gone)  # lists of steps whose texts have been deleted
    file(REMOVE ${gone})
endif()

add_custom_target(content ALL COMMAND pack ${packed} ${CMAKE_BINARY_DIR}/converters.sum
                                           ${content} ${generated}
                          COMMAND names ${packed} ${content} ${generated}
                  DEPENDS pack names ${CMAKE_BINARY_DIR}/converters.sum COMMENT "Packing content" VERBATIM)
add_dependencies(content ${makers})
