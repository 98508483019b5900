# One library, one test program and one benchmark program a folder, each named after it and made of all sources below.

# engine/runtime -> engine_runtime, Assets/Scripts/Game/Data -> Game_Data
function(house_name folder result)
    string(REGEX REPLACE "^Assets/Scripts/" "" name ${folder})
    string(REPLACE "/" "_" name ${name})
    set(${result} ${name} PARENT_SCOPE)
endfunction()

# The standard headers that most files use are compiled once, with engine_runtime, and once more with the tests' own,
# with project_path. Each file still names those that it uses.
set(STANDARD_HEADERS <algorithm> <array> <chrono> <cmath> <concepts> <cstdint> <filesystem> <functional> <limits> <map>
    <memory> <numbers> <numeric> <optional> <random> <ranges> <set> <span> <stdexcept> <string> <string_view> <tuple>
    <unordered_map> <utility> <variant> <vector>)

function(house_headers target owner)
    # SDL asks this of its users; all have to read the headers in the same way.
    target_compile_definitions(${target} PRIVATE _REENTRANT)
    if(target STREQUAL owner)
        target_precompile_headers(${target} PRIVATE ${STANDARD_HEADERS} ${ARGN})
    else()
        target_precompile_headers(${target} REUSE_FROM ${owner})
    endif()
endfunction()

# The sources of a folder that are nobody else's: Core, Game/Data ... never nest.
function(house_library folder)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "LINKS")
    house_name(${folder} name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp)
    if(sources)
        add_library(${name} STATIC ${sources})
        house_headers(${name} engine_runtime)
        set(scope PUBLIC)
    else()
        add_library(${name} INTERFACE)
        set(scope INTERFACE)
    endif()
    target_include_directories(${name} ${scope} ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/Assets/Scripts)
    target_link_libraries(${name} ${scope} ${arg_LINKS})
endfunction()

# tests/engine/runtime holds the tests of engine/runtime. A folder without tests has no program. Long ones run as several
# SHARDS side by side.
function(house_tests folder)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "SHARDS" "LINKS")
    house_name(${folder} name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/*.cpp)
    if(NOT sources)
        return()
    endif()
    add_executable(test_${name} ${sources})
    house_headers(test_${name} project_path)
    target_link_libraries(test_${name} PRIVATE ${arg_LINKS} project_path GTest::gmock GTest::gtest_main)
    if(NOT arg_SHARDS)
        set(arg_SHARDS 1)
    endif()
    set(seconds 600)
    if(CMAKE_CROSSCOMPILING_EMULATOR)
        set(seconds 2400)
    endif()
    foreach(shard RANGE 1 ${arg_SHARDS})
        set(test ${name})
        if(arg_SHARDS GREATER 1)
            set(test ${name}_${shard})
        endif()
        math(EXPR index "${shard} - 1")
        add_test(NAME ${test} COMMAND test_${name} --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
        # The game speaks the computer's language; the tests read English.
        set_tests_properties(${test} PROPERTIES TIMEOUT ${seconds} ENVIRONMENT
            "LC_ALL=en_US.UTF-8;LANGUAGE=;GTEST_TOTAL_SHARDS=${arg_SHARDS};GTEST_SHARD_INDEX=${index}")
    endforeach()
endfunction()
