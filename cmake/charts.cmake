# Each chart in content/charts becomes files in the bundle "scrobj_SONG".
layer(chartmaker HEADERS Standard FOLDERS tools/charts)
tool(charts chartmaker synthesiser)

file(GLOB charts CONFIGURE_DEPENDS ${content}/charts/[^.]*.chart)
foreach(text ${charts})
    get_filename_component(song ${text} NAME_WE)
    file(GLOB concert ${content}/concerts/${song}.concert)  # nothing if there is none
    step(chart_${song} COMMAND charts ${text} ${bundles} ${concert} COMMENT "Making the charts of ${song}")
endforeach()
