file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/app/*.cpp)
program(lumeth HEADERS ground SOURCES ${sources} LAYERS game engine)
# Line numbers, without columns, for the calls that a crash logs. The other programs have none, so they take an eighth less time to compile.
if(CMAKE_BUILD_TYPE STREQUAL Release)
    foreach(part lumeth game commons wire engine basis)
        target_compile_options(${part} PRIVATE -g1 -gno-column-info)
    endforeach()
endif()

add_custom_target(play DEPENDS lumeth standin content known_names order)  # everything that ./play needs
