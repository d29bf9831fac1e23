file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/app/*.cpp)
program(lumeth HEADERS ground SOURCES ${sources} LAYERS game engine)

# Everything that ./play needs.
add_custom_target(play DEPENDS lumeth order)
foreach(part content standin)
    if(TARGET ${part})
        add_dependencies(play ${part})
    endif()
endforeach()
