# The packer reads content/ with the program's own classes, so it finds wrong references in templates.
file(GLOB_RECURSE pack_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/pack/*.cpp ${CMAKE_SOURCE_DIR}/tools/pack/*.h)
layer(packer HEADERS ground FOLDERS tools/pack USES engine drawing_libraries)
program(pack HEADERS ground SOURCES tools/pack/main.cpp LAYERS packer game engine USES drawing_libraries)

# Pictures and the like are converted again when a converter changes, not with every change of the program.
set(converters ${pack_sources} ${CMAKE_SOURCE_DIR}/engine/draw/PictureFile.cpp)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/converters.sum DEPENDS ${converters} VERBATIM
                   COMMAND sh -c "cat \"$@\" | cksum > converters.sum" sum ${converters})

# Programs read the settings from this copy in the content folder.
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/content/settings.txt DEPENDS ${CMAKE_SOURCE_DIR}/app/settings.txt VERBATIM
                   COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/app/settings.txt ${CMAKE_BINARY_DIR}/content/settings.txt)
add_custom_target(settings DEPENDS ${CMAKE_BINARY_DIR}/content/settings.txt)

# Makes encrypted tables from content/texts and content/localdata.
add_library(tablemaker OBJECT tools/tables/Tables.cpp frame/data/TableCipher.cpp)
target_include_directories(tablemaker PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tablemaker PUBLIC engine)
use_precompiled(tablemaker standard)
program(tables HEADERS standard SOURCES tools/tables/main.cpp LAYERS tablemaker engine)
add_custom_target(tablefiles COMMAND tables ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/generated DEPENDS tables VERBATIM)
add_dependencies(tablefiles settings storyfiles roomfiles)
set_property(GLOBAL APPEND PROPERTY CONTENT_MAKERS tablefiles)

# Checks names that the packer doesn't check, such as keys of texts in code, or names in the server's data.
layer(namechecker HEADERS standard FOLDERS tools/names USES engine)
program(names HEADERS standard SOURCES tools/names/main.cpp LAYERS namechecker engine USES linereader)

# Runs before content is made: it lists what a new idol, song or the like still lacks.
add_custom_target(whole_things COMMAND names ${CMAKE_SOURCE_DIR}/content COMMENT "Checking that new content is complete" VERBATIM)

# The targets in CONTENT_MAKERS write their results for the packer into generated/, which has the same folders as content/.
get_property(makers GLOBAL PROPERTY CONTENT_MAKERS)
foreach(maker ${makers} storyfiles)
    add_dependencies(${maker} whole_things)
endforeach()
add_custom_target(content ALL COMMAND ${in_large_pages}:glibc.malloc.arena_max=2 $<TARGET_FILE:pack> ${CMAKE_BINARY_DIR}/content ${CMAKE_BINARY_DIR}/converters.sum
                                           ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/generated
                          COMMAND names ${CMAKE_BINARY_DIR}/content ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/generated
                  DEPENDS pack names ${CMAKE_BINARY_DIR}/converters.sum COMMENT "Packing content" VERBATIM)
add_dependencies(content ${makers})

# The 2D effect "offer" and the popup OfferContent show the same drawing of a map. The popup loads it from a bundle, which gets a copy.
foreach(ending svg json)
    configure_file(${CMAKE_SOURCE_DIR}/content/FlipstageEffect/Proj/offer/Map.${ending} ${CMAKE_BINARY_DIR}/generated/Bundles/offer.engine3d/Map.${ending} COPYONLY)
endforeach()
