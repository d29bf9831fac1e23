# Makes a test program from each folder in tests/engine/ and most others in tests/.
layer(test_support HEADERS Testing FOLDERS tests/support)
target_link_libraries(test_support PUBLIC GTest::gmock GTest::gtest_main)
layer(test_scenes HEADERS Testing FOLDERS tests/scenes)
target_link_libraries(test_scenes PUBLIC test_support)
function(test_program name folder)  # further arguments: its layers
    find_sources(sources tests/${folder})
    program(${name} HEADERS Testing SOURCES ${sources} LAYERS ${ARGN} test_support)
    set_property(GLOBAL APPEND PROPERTY TEST_PROGRAMS ${name})
endfunction()

foreach(part core data draw toolkit motion audio link device)
    test_program(test_engine_${part} engine/${part} engine basis)
endforeach()
foreach(part frame net assets title sound shell chara home screens debug)
    test_program(test_${part} ${part} test_scenes standinserver ${client})
endforeach()
test_program(test_ui ui test_scenes standinserver packer tools_shared ${client})
test_program(test_story story test_scenes standinserver storymaker tools_shared ${client})
test_program(test_live live test_scenes standinserver concertmaker chartmaker synthesiser tools_shared ${client})
test_program(test_standin standin ${server})
foreach(part ui frame net title sound shell live story home screens standin)  # tested with the content as it ships
    add_dependencies(test_${part} content)
endforeach()
test_program(test_tools tools packer namechecker tablemaker roommaker stagemaker actdata figuremaker actmaker shapes chartmaker
             synthesiser storymaker scenariodata tools_shared engine basis)

get_property(programs GLOBAL PROPERTY TEST_PROGRAMS)
if(SANITIZE)  # the others would take minutes
    list(FILTER programs INCLUDE REGEX "^test_(engine_|standin|chara|debug|sound|story|ui)")
endif()
add_custom_target(tests DEPENDS ${programs})

# ctest runs each program and each script. COST starts the longest ones first.
foreach(program IN LISTS programs)
    add_test(NAME ${program} COMMAND ${program} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
endforeach()
if(NOT CMAKE_BUILD_TYPE STREQUAL Release)  # ./drive plays scripts only with that build
    return()
endif()
file(GLOB scripts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/play/*.drive)
foreach(script IN LISTS scripts)
    cmake_path(GET script STEM name)
    add_test(NAME ${name}.drive
             COMMAND ${CMAKE_SOURCE_DIR}/drive --built --quick ${script} --Pictures=${CMAKE_SOURCE_DIR}/build/pictures/${name})
endforeach()
add_test(NAME format COMMAND ${CMAKE_SOURCE_DIR}/tools/format --check)
add_test(NAME reshaped_screens COMMAND ${CMAKE_SOURCE_DIR}/tests/play/reshape)
set_tests_properties(screens.drive PROPERTIES FIXTURES_SETUP pictures)
set_tests_properties(reshaped_screens PROPERTIES FIXTURES_REQUIRED pictures)
set_tests_properties(test_title evenings.drive late.drive lateroom.drive outages.drive PROPERTIES COST 1)
