# The packer: it reads content/ with the program's own classes, so whatever a template names is checked here.
file(GLOB_RECURSE pack_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/pack/*.cpp ${CMAKE_SOURCE_DIR}/tools/pack/*.h)
layer(packer HEADERS ground FOLDERS tools/pack USES engine drawing_libraries)
program(pack HEADERS ground SOURCES tools/pack/main.cpp LAYERS packer game engine USES drawing_libraries)

# Pictures and the like are made anew when a converter changes, not with every change of the program.
set(converters ${pack_sources} ${CMAKE_SOURCE_DIR}/engine/draw/PictureFile.cpp)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/converters.sum DEPENDS ${converters} VERBATIM
                   COMMAND sh -c "cat \"$@\" | cksum > converters.sum" sum ${converters})

# The settings lie beside the content, for the program and for tools that share them.
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/content/settings.txt DEPENDS ${CMAKE_SOURCE_DIR}/app/settings.txt VERBATIM
                   COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/app/settings.txt ${CMAKE_BINARY_DIR}/content/settings.txt)
add_custom_target(settings DEPENDS ${CMAKE_BINARY_DIR}/content/settings.txt)

# Texts and local data become the ciphered tables that the program reads.
add_library(tablemaker OBJECT tools/tables/Tables.cpp frame/data/TableCipher.cpp)
target_include_directories(tablemaker PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tablemaker PUBLIC engine)
use_precompiled(tablemaker standard)
program(tables HEADERS standard SOURCES tools/tables/main.cpp LAYERS tablemaker engine)
add_custom_target(tablefiles COMMAND tables ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/generated DEPENDS tables VERBATIM)
add_dependencies(tablefiles settings storyfiles roomfiles)
set_property(GLOBAL APPEND PROPERTY CONTENT_MAKERS tablefiles)

# Names that the packer doesn't follow: texts in templates and code, and what tables and the server's data name.
layer(namechecker HEADERS standard FOLDERS tools/names USES engine)
program(names HEADERS standard SOURCES tools/names/main.cpp LAYERS namechecker engine)

# Who begins something new reads first all that it still lacks.
add_custom_target(whole_things COMMAND names ${CMAKE_SOURCE_DIR}/content COMMENT "Looking for what new things lack" VERBATIM)

# What other tools make for the packer lies in generated/, laid out as content/ is: targets that write there name
# themselves in CONTENT_MAKERS.
get_property(makers GLOBAL PROPERTY CONTENT_MAKERS)
foreach(maker ${makers} storyfiles)
    add_dependencies(${maker} whole_things)
endforeach()
add_custom_target(content ALL COMMAND ${in_large_pages}:glibc.malloc.arena_max=2 $<TARGET_FILE:pack> ${CMAKE_BINARY_DIR}/content ${CMAKE_BINARY_DIR}/converters.sum
                                           ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/generated
                          COMMAND names ${CMAKE_BINARY_DIR}/content ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/generated
                  DEPENDS pack names ${CMAKE_BINARY_DIR}/converters.sum COMMENT "Packing content" VERBATIM)
add_dependencies(content ${makers})

# The map plays in an effect and hangs in a popup, which has it from a bundle.
foreach(ending svg json)
    configure_file(${CMAKE_SOURCE_DIR}/content/FlipstageEffect/Proj/offer/Map.${ending} ${CMAKE_BINARY_DIR}/generated/Bundles/offer.engine3d/Map.${ending} COPYONLY)
endforeach()
