find_package(GTest REQUIRED)
enable_testing()

add_library(test_base OBJECT tests/test_folders.cpp)
target_link_libraries(test_base PUBLIC engine GTest::gtest GTest::gtest_main GTest::gmock)
target_include_directories(test_base PUBLIC tests)
target_compile_options(test_base PUBLIC -O0) # a test takes longer to optimise than to run
target_precompile_headers(test_base PRIVATE [["cmake/common_headers.h"]] <gmock/gmock.h>)

# One program for each floor of the house: the rules are tested without a single screen linked in.
function(tests name)
  cmake_parse_arguments(TESTS "" "" "FOLDERS;LINKS;NEEDS" ${ARGN})
  list(TRANSFORM TESTS_FOLDERS PREPEND tests/)
  batches(sources ${TESTS_FOLDERS})
  program(${name} ${sources} LINKS test_base ${TESTS_LINKS})
  target_precompile_headers(${name} REUSE_FROM test_base)
  if(TESTS_NEEDS)
    add_dependencies(${name} ${TESTS_NEEDS})
  endif()
  configure_file(tests/suites.cmake.in ${name}.cmake @ONLY)
  set_property(DIRECTORY APPEND PROPERTY TEST_INCLUDE_FILES ${CMAKE_BINARY_DIR}/${name}.cmake)
endfunction()

tests(engine_tests FOLDERS engine LINKS display NEEDS pictures)
tests(pitch_tests FOLDERS pitch LINKS pitch_spectator NEEDS pitch_data)
tests(rules_tests FOLDERS ${rules_folders} service tools LINKS seasons world_maker NEEDS world corvallen_service)
tests(screens_tests FOLDERS ${screens_folders} app LINKS app pitch_spectator world_maker NEEDS corvallen corvallen_service)
if(CORVALLEN_SANITIZE) # these draw through the same driver as engine_tests
  target_sources(corvallen PRIVATE tests/engine/display/driver_leaks.cpp)
  target_sources(screens_tests PRIVATE tests/engine/display/driver_leaks.cpp)
endif()
configure_file(tests/roads.cmake.in roads.cmake @ONLY)
set_property(DIRECTORY APPEND PROPERTY TEST_INCLUDE_FILES ${CMAKE_BINARY_DIR}/roads.cmake)

find_package(benchmark)
if(benchmark_FOUND AND NOT CORVALLEN_SANITIZE)
  file(GLOB_RECURSE benchmarks CONFIGURE_DEPENDS bench/*.cpp)
  list(FILTER benchmarks EXCLUDE REGEX bench/levers/)
  program(corvallen_bench EXCLUDE_FROM_ALL ${benchmarks} tests/test_folders.cpp
    LINKS app pitch_spectator GTest::gtest benchmark::benchmark benchmark::benchmark_main)
  target_include_directories(corvallen_bench PRIVATE tests)
  add_dependencies(corvallen_bench shipped corvallen_service)
endif()

# What a club's leader and his decisions are worth: docs/matches.md.
file(GLOB levers CONFIGURE_DEPENDS bench/levers/*.cpp)
program(levers EXCLUDE_FROM_ALL ${levers} LINKS seasons)
add_dependencies(levers world)

# Not part of the usual build. It needs clang 16 or newer:
# cmake -B build-fuzz -DCMAKE_CXX_COMPILER=clang++-16 -DCORVALLEN_FUZZ=ON && cmake --build build-fuzz --target record_fuzz
if(CORVALLEN_FUZZ)
  program(record_fuzz EXCLUDE_FROM_ALL tools/fuzz/record_fuzz.cpp LINKS rules)
  target_link_options(record_fuzz PRIVATE -fsanitize=fuzzer)
endif()
