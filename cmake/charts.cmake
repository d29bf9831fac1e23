# Each chart in content/charts becomes files in the bundle "scrobj_SONG".
tool_sources(chart_sources charts synth/Score*)
layer(chartmaker HEADERS standard FOLDERS tools/charts USES engine)
program(charts HEADERS standard SOURCES tools/charts/main.cpp LAYERS chartmaker synthesiser engine_parts)

file(GLOB charts CONFIGURE_DEPENDS ${content}/charts/[^.]*.chart)
foreach(text ${charts})
    get_filename_component(song ${text} NAME_WE)
    file(GLOB concert ${content}/concerts/${song}.concert)  # nothing if there is none
    step(chart_${song} "${chart_sources}" "$<TARGET_FILE:charts>;${text};${bundles};${concert}" COMMENT "Making the charts of ${song}")
endforeach()
set(chart_steps ${steps})
maker(chartfiles)
