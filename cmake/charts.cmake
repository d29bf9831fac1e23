# Each chart in content/charts becomes files in the bundle "scrobj_SONG".
file(GLOB chart_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/charts/*.cpp ${CMAKE_SOURCE_DIR}/tools/charts/*.h ${CMAKE_SOURCE_DIR}/tools/WriteJson.h)
layer(chartmaker HEADERS standard FOLDERS tools/charts USES engine)
program(charts HEADERS standard SOURCES ${CMAKE_SOURCE_DIR}/tools/charts/main.cpp LAYERS chartmaker synthesiser engine_parts)

set(chart_files)
file(GLOB charts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/charts/[^.]*.chart)
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/charted)
foreach(text ${charts})
    get_filename_component(song ${text} NAME_WE)
    set(file ${CMAKE_BINARY_DIR}/generated/Bundles/scrobj_${song}.engine3d/SCROBJ/${song}/${song}_fumen_sobj.chart.json)
    set(deps ${CMAKE_BINARY_DIR}/charted/${song}.d)
    add_custom_command(OUTPUT ${file} COMMAND charts ${text} ${CMAKE_BINARY_DIR}/generated/Bundles ${deps}
                       DEPENDS ${text} ${chart_sources} ${synth_sources} DEPFILE ${deps} COMMENT "Making the charts of ${song}" VERBATIM)
    list(APPEND chart_files ${file})
endforeach()
add_custom_target(chartfiles ALL DEPENDS ${chart_files})
set_property(GLOBAL APPEND PROPERTY CONTENT_MAKERS chartfiles)
