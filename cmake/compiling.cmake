# How code is compiled, and what layers and programs consist of.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
# Scores and motions depend on how each single-precision result is rounded, so contraction and fast maths are off. Warnings of deprecated
# functions are off because the standard library's own stable_sort calls one.
add_compile_options(-ffp-contract=off -fno-math-errno -Wall -Wextra -Wextra-semi -Wformat=2 -Wimplicit-fallthrough -Woverloaded-virtual
                    -Wredundant-decls -Wunreachable-code -Wunused-member-function -Wunused-template -Werror=return-type
                    -Wno-unused-parameter -Wno-invalid-offsetof -Wno-missing-field-initializers -Wno-deprecated-declarations
                    -fdiagnostics-color)
add_compile_options(-fmacro-prefix-map=${CMAKE_SOURCE_DIR}/=)  # error messages name files from the top of the tree
# With the first two flags, the program detects many buffer overruns and ends at once. The flags cost a live no measurable time.
set(CMAKE_CXX_FLAGS_RELEASE "-fstack-protector-strong -D_FORTIFY_SOURCE=2 -O2")
set(CMAKE_CXX_FLAGS_CHECKED "-O0 -g1 -fno-omit-frame-pointer")  # with sanitizers, -O1 would take more than twice as long to compile
set(SANITIZE "" CACHE STRING "Sanitizers to build with, as -fsanitize takes them")
if(SANITIZE)
    add_compile_options(-fsanitize=${SANITIZE} -fno-sanitize-recover=undefined -fno-sanitize=vptr,function
                        -fsanitize-ignorelist=${CMAKE_SOURCE_DIR}/cmake/sanitize-ignore.txt)
    add_link_options(-fsanitize=${SANITIZE})
endif()
add_link_options(-fuse-ld=mold -Wl,-z,now -Wl,--as-needed)

# No more compilers and tools run at once than fit into memory: each may take 450 MB.
cmake_host_system_information(RESULT megabytes QUERY TOTAL_PHYSICAL_MEMORY)
math(EXPR jobs "1 + ${megabytes} / 600")
set_property(GLOBAL PROPERTY JOB_POOLS memory=${jobs})
set(CMAKE_JOB_POOL_COMPILE memory)
set(CMAKE_JOB_POOL_PRECOMPILE_HEADER memory)

find_program(CCACHE ccache)
if(CCACHE)
    add_compile_options("SHELL:-Xclang -fno-pch-timestamp")  # this and the first variable let ccache work with precompiled headers
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_DEPEND=1 ${CCACHE})
endif()

# All code can use these libraries. --as-needed leaves out those that a program doesn't call.
find_package(PkgConfig REQUIRED)
find_package(CURL REQUIRED)  # by pkg-config, CMake on Debian 13 would change a flag in the second run, and compile everything again
pkg_check_modules(libraries REQUIRED IMPORTED_TARGET sdl2 x11 epoxy egl freetype2 harfbuzz sndfile ogg opus openssl libpng libjpeg zlib
                  libpcre2-8 libxml-2.0 libsystemd librsvg-2.0 cairo)
link_libraries(PkgConfig::libraries CURL::libcurl)
include_directories(${CMAKE_SOURCE_DIR})

# Headers that nearly every file uses are precompiled, and included without being named. CMake needs a target for each of them.
file(CONFIGURE OUTPUT empty.cpp CONTENT "\n")
foreach(headers Standard Ground House Testing)
    add_library(${headers} OBJECT empty.cpp)
    target_precompile_headers(${headers} PRIVATE cmake/${headers}.h)
endforeach()
target_link_libraries(Testing PRIVATE GTest::gmock)

# Compiles a target's files. Those of a folder are compiled together, up to 20 at a time: reading the headers takes far longer than the
# files themselves. Names that only one file uses must therefore be unique in its folder.
option(SINGLE_FILES "Compile each file on its own, as editors do" OFF)
function(compile target)
    cmake_parse_arguments(A "FAST" "HEADERS" "" ${ARGN})
    if(SINGLE_FILES)
        target_compile_options(${target} PRIVATE -include ${CMAKE_SOURCE_DIR}/cmake/${A_HEADERS}.h)
        return()
    endif()
    target_precompile_headers(${target} REUSE_FROM ${A_HEADERS})
    if(NOT A_FAST AND CMAKE_BUILD_TYPE STREQUAL Release)  # compiles in two thirds of the time, with less optimisation and inlining
        target_compile_options(${target} PRIVATE -O1 -mllvm -inline-threshold=25)
    endif()
    set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
    get_target_property(sources ${target} SOURCES)
    foreach(source IN LISTS sources)
        cmake_path(GET source PARENT_PATH folder)
        string(REPLACE / _ folder ${folder})
        list(LENGTH files_${folder} count)
        list(APPEND files_${folder} ${source})
        math(EXPR part "${count} / 20 + 1")
        set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${folder}_${part})
    endforeach()
endfunction()

# Finds the C++ files of folders. Each main.cpp is left out, as it belongs to one program.
function(find_sources list)  # further arguments: folders, or patterns of single files
    list(TRANSFORM ARGN APPEND /*.cpp REGEX "^[^.]*$")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${ARGN})
    list(FILTER sources EXCLUDE REGEX "/[mM]ain\\.cpp$")
    set(${list} ${sources} PARENT_SCOPE)
endfunction()

# A layer is an object library: classes register themselves, so every object file must be linked.
function(layer name)  # FAST and HEADERS: see compile()
    cmake_parse_arguments(A "" "" "FOLDERS;EXCEPT" ${ARGN})
    find_sources(sources ${A_FOLDERS})
    if(A_EXCEPT)
        find_sources(others ${A_EXCEPT})
        list(REMOVE_ITEM sources ${others})
    endif()
    add_library(${name} OBJECT ${sources})
    compile(${name} ${A_UNPARSED_ARGUMENTS})
endfunction()

# CMake links the objects of a layer only into programs that name it, so LAYERS lists all of them.
function(program name)
    cmake_parse_arguments(A "" "" "SOURCES;LAYERS" ${ARGN})
    add_executable(${name} ${A_SOURCES})
    target_link_libraries(${name} PRIVATE ${A_LAYERS})
    compile(${name} ${A_UNPARSED_ARGUMENTS})
endfunction()
