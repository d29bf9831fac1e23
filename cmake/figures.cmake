# The idols: figures, motions and pictures are made from the texts under content/figures.
file(GLOB figure_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/figures/*.cpp ${CMAKE_SOURCE_DIR}/tools/figures/*.h)
set(figure_units ${figure_sources})
list(FILTER figure_units INCLUDE REGEX "\\.cpp$")
list(FILTER figure_units EXCLUDE REGEX "/main\\.cpp$")
add_library(figuremaker OBJECT ${figure_units})
target_link_libraries(figuremaker PUBLIC engine)
target_compile_options(figuremaker PRIVATE -O3 -fno-math-errno)
program(figures SOURCES ${CMAKE_SOURCE_DIR}/tools/figures/main.cpp LAYERS figuremaker engine)
