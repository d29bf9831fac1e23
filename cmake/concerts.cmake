# Makes each song's concert (positions, cameras, light and faces) from a text in content/concerts, the song's chart and the song's score.
file(GLOB concert_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/concerts/*.cpp ${CMAKE_SOURCE_DIR}/tools/concerts/*.h ${CMAKE_SOURCE_DIR}/engine/motion/ClipFile.cpp)
layer(concertmaker HEADERS standard FOLDERS tools/concerts USES engine)
program(concerts HEADERS standard SOURCES ${CMAKE_SOURCE_DIR}/tools/concerts/main.cpp LAYERS concertmaker chartmaker synthesiser engine)

set(concert_files)
file(GLOB concerts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/concerts/[^.]*.concert)
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/staged)
foreach(text ${concerts})
    get_filename_component(song ${text} NAME_WE)
    set(chart ${CMAKE_SOURCE_DIR}/content/charts/${song}.chart)
    set(file ${CMAKE_BINARY_DIR}/generated/Bundles/scrobj_${song}.engine3d/SCROBJ/${song}/${song}_scenario_yoko_sobj.scenario.json)
    set(deps ${CMAKE_BINARY_DIR}/staged/${song}.d)
    add_custom_command(OUTPUT ${file} COMMAND concerts ${text} ${chart} ${CMAKE_BINARY_DIR}/generated/Bundles ${deps}
                       DEPENDS ${text} ${chart} ${concert_sources} ${chart_sources} ${synth_sources} DEPFILE ${deps} COMMENT "Making the concert of ${song}" VERBATIM)
    list(APPEND concert_files ${file})
endforeach()
add_custom_target(concertfiles ALL DEPENDS ${concert_files})
set_property(GLOBAL APPEND PROPERTY CONTENT_MAKERS concertfiles)
