enable_testing()
find_package(GTest REQUIRED)

# The precompiled headers below hold headers of our own. When only a comment or a macro in one changes, ccache
# would take the old result, and the compiler, which compares the files, would find everything defined twice.
# In this mode ccache compares the files too.
if(CCACHE)
  list(INSERT CMAKE_CXX_COMPILER_LAUNCHER 3 CCACHE_DEPEND=1)
endif()

# A failing test names its file as seen from here, "tests/core/ClamperTest.cpp", whichever checkout has compiled it for
# the cache. So the compiler must not see where this one is.
file(RELATIVE_PATH root ${CMAKE_BINARY_DIR} ${CMAKE_SOURCE_DIR})

# What is optimised here is the game, not its tests.
set(test_options "$<$<CONFIG:long>:-O1;-Wno-mismatched-new-delete>")

function(add_test_library name)
  add_library(${name} OBJECT)
  target_rooms(${name} 6 ${ARGN})
  target_compile_options(${name} PRIVATE ${test_options} -I${root} -fmacro-prefix-map=${root}=)
  target_link_libraries(${name} PUBLIC GTest::gmock)
endfunction()

file(GLOB_RECURSE test_sources CONFIGURE_DEPENDS tests/*.cpp)
set(sources ${test_sources})
list(FILTER sources INCLUDE REGEX "/tests/support/")
add_test_library(support ${sources})
target_precompile_headers(support PRIVATE <tests/Pch.h>)

# One program holds all tests. Each folder has a smaller one too, for who works there: tests_core. So has each game:
# tests_projects_farm.
add_program(tests)
target_link_libraries(tests PRIVATE support)
# What the linker writes lies in the system's cache of files mostly as single pages, a copy in larger pieces. Run from
# the copy, tests take a tenth less time.
add_custom_command(TARGET tests POST_BUILD
  COMMAND cp $<TARGET_FILE:tests> $<TARGET_FILE:tests>.copy
  COMMAND mv $<TARGET_FILE:tests>.copy $<TARGET_FILE:tests>)
set(folders ${test_sources})
list(TRANSFORM folders REPLACE "^${CMAKE_SOURCE_DIR}/tests/(projects/[^/]+|[^/]+)/.*" "\\1")
list(REMOVE_DUPLICATES folders)
list(REMOVE_ITEM folders support)
foreach(folder ${folders})
  set(sources ${test_sources})
  list(FILTER sources INCLUDE REGEX "^${CMAKE_SOURCE_DIR}/tests/${folder}/")
  if(folder STREQUAL projects)
    list(FILTER sources EXCLUDE REGEX "/projects/.*/")
  endif()
  string(REPLACE / _ name ${folder})
  add_test_library(cases_${name} ${sources})
  target_precompile_headers(cases_${name} REUSE_FROM support)
  target_link_libraries(tests PRIVATE cases_${name})
  add_program(tests_${name} EXCLUDE_FROM_ALL)
  target_link_libraries(tests_${name} PRIVATE support cases_${name})
  if(name MATCHES "^projects_")
    list(APPEND games cases_${name})
  endif()
endforeach()
target_link_libraries(tests_projects PRIVATE ${games})
# Some tests start the client, which is the room server too.
foreach(program IN ITEMS tests tests_app tests_engine)
  add_dependencies(${program} morvik)
endforeach()

# Each shard is one process that runs its part of all tests. Small ones leave no core idle at the end.
set(shards 48)
math(EXPR last "${shards} - 1")
foreach(shard RANGE ${last})
  add_test(NAME tests.${shard} COMMAND tests --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  set_tests_properties(tests.${shard} PROPERTIES
    ENVIRONMENT "GTEST_TOTAL_SHARDS=${shards};GTEST_SHARD_INDEX=${shard};LP_NUM_THREADS=1" TIMEOUT 3000)
endforeach()

add_test(NAME source_rules
  COMMAND ${CMAKE_SOURCE_DIR}/tests/checks/source_rules.py src WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})

add_test(NAME recipes COMMAND ${CMAKE_SOURCE_DIR}/tools/make_content.py --check)
add_test(NAME recipes_test COMMAND ${CMAKE_SOURCE_DIR}/tests/checks/recipes_test.py)

# For .ci/run: each header compiles alone, and twice in a row. The usual precompiled header would hide what it forgot to
# include; one with engine/objects/Value.h hides nothing from those headers that include that themselves, and makes them
# several times faster.
file(GLOB_RECURSE headers RELATIVE ${CMAKE_SOURCE_DIR}/src CONFIGURE_DEPENDS src/*.h)
foreach(header ${headers})
  set(source ${CMAKE_BINARY_DIR}/headers/${header}.cpp)
  file(CONFIGURE OUTPUT ${source} CONTENT "#include \"${header}\"\n#include \"${header}\"\n")
  list(APPEND header_sources ${source})
  file(STRINGS src/${header} includes REGEX "^#include \"")
  string(REGEX REPLACE "#include \"([^\"]*)\"" "\\1" includes_of_${header} "${includes}")
endforeach()
set(has_values_engine/objects/Value.h TRUE)
set(changed TRUE)
while(changed)
  set(changed FALSE)
  foreach(header ${headers})
    foreach(include ${includes_of_${header}})
      if(has_values_${include} AND NOT has_values_${header})
        set(has_values_${header} TRUE)
        set(changed TRUE)
      endif()
    endforeach()
  endforeach()
endwhile()
foreach(header ${headers})
  if(NOT has_values_${header})
    set_source_files_properties(${CMAKE_BINARY_DIR}/headers/${header}.cpp PROPERTIES SKIP_PRECOMPILE_HEADERS ON)
  endif()
endforeach()
add_library(headers OBJECT EXCLUDE_FROM_ALL ${header_sources})
target_precompile_headers(headers PRIVATE <engine/objects/Value.h>)
target_compile_options(headers PRIVATE -g0 -fno-sanitize=all)
target_link_libraries(headers PRIVATE PkgConfig::engine_libraries)
