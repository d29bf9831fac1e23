# Makes each song's concert (positions, cameras, light and faces) from a text in content/concerts, the song's chart and the song's score.
tool_sources(concert_sources concerts charts/Chart synth/Score*)
layer(concertmaker HEADERS standard FOLDERS tools/concerts USES engine)
program(concerts HEADERS standard SOURCES tools/concerts/main.cpp LAYERS concertmaker chartmaker synthesiser engine)

file(GLOB concerts CONFIGURE_DEPENDS ${content}/concerts/[^.]*.concert)
foreach(text ${concerts})
    get_filename_component(song ${text} NAME_WE)
    step(concert_${song} "${concert_sources}" "$<TARGET_FILE:concerts>;${text};${content}/charts/${song}.chart;${bundles}"
         COMMENT "Making the concert of ${song}")
endforeach()
maker(concertfiles)
