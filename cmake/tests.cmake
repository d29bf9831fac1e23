# Makes a test program from each folder in tests/engine/ and most others in tests/. All contain tests/support/, game tests also
# tests/scenes/.
file(GLOB_RECURSE support CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/support/*.cpp)
file(GLOB scenes CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/scenes/*.cpp)
function(test_program name folder)
    cmake_parse_arguments(A "" "" "LAYERS" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/*.cpp)
    if(sources)
        if("game" IN_LIST A_LAYERS)
            list(APPEND sources ${scenes})
        endif()
        list(APPEND sources ${support})
        join(${name} sources)
        program(${name} HEADERS testing SOURCES ${sources} LAYERS ${A_LAYERS} USES GTest::gmock GTest::gtest GTest::gtest_main)
        set_property(GLOBAL APPEND PROPERTY TEST_PROGRAMS ${name})
    endif()
endfunction()

foreach(part core data draw toolkit motion audio link device)
    test_program(test_engine_${part} engine/${part} LAYERS engine)
endforeach()
foreach(part frame net assets title sound shell chara home screens debug)
    test_program(test_${part} ${part} LAYERS game standinserver engine)
endforeach()
test_program(test_ui ui LAYERS game standinserver packer engine)
test_program(test_story story LAYERS game standinserver storymaker tools_shared engine)
test_program(test_live live LAYERS game standinserver concertmaker chartmaker synthesiser engine)
test_program(test_standin standin LAYERS standinserver engine)
foreach(part ui frame net title sound shell live story home screens standin)  # tested with the content as it ships
    if(TARGET test_${part})
        add_dependencies(test_${part} content)
    endif()
endforeach()
test_program(test_tools tools LAYERS packer namechecker tablemaker roommaker stagemaker actdata figuremaker actmaker shapes chartmaker
             synthesiser storymaker scenariodata tools_shared engine)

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
add_test(NAME reshaped_screens COMMAND ${CMAKE_SOURCE_DIR}/tests/play/reshape)
set_tests_properties(screens.drive PROPERTIES FIXTURES_SETUP pictures)
set_tests_properties(reshaped_screens PROPERTIES FIXTURES_REQUIRED pictures)
set_tests_properties(test_title evenings.drive late.drive lateroom.drive outages.drive PROPERTIES COST 1)
