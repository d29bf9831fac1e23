# Makes each song's concert (positions, cameras, light and faces) from a text in content/concerts, the song's chart and the song's score.
layer(concertmaker HEADERS Standard FOLDERS tools/concerts)
tool(concerts concertmaker chartmaker synthesiser)

file(GLOB concerts CONFIGURE_DEPENDS ${content}/concerts/[^.]*.concert)
foreach(text ${concerts})
    get_filename_component(song ${text} NAME_WE)
    step(concert_${song} COMMAND concerts ${text} ${content}/charts/${song}.chart ${bundles} COMMENT "Making the concert of ${song}")
endforeach()
