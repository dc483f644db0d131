# Each folder at the top is a room: one library, its tests and its benchmarks.

# What nearly every file needs and no file of ours changes. It is compiled once, without a path in it, so that ccache
# serves every checkout with the objects of all others.
if(KORVANE_PRECOMPILE)
  set(headers algorithm chrono coroutine functional map memory optional ranges span string string_view unordered_map
      variant vector boost/describe.hpp boost/json.hpp)
  list(TRANSFORM headers PREPEND "-include;")
  find_file(KORVANE_LAST_HEADER boost/mp11.hpp REQUIRED)
  get_property(options DIRECTORY PROPERTY COMPILE_OPTIONS)
  separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${KORVANE_CONFIG}}")
  set(KORVANE_PRECOMPILED ${CMAKE_BINARY_DIR}/common.pch)
  add_custom_command(
    OUTPUT ${KORVANE_PRECOMPILED}
    COMMAND ${CMAKE_CXX_COMPILER} ${flags} ${options} ${CMAKE_CXX23_STANDARD_COMPILE_OPTION} -Xclang -fno-pch-timestamp
            -fpch-instantiate-templates ${headers} -x c++-header ${KORVANE_LAST_HEADER} -o common.pch
    WORKING_DIRECTORY ${CMAKE_BINARY_DIR}
    COMMENT "Precompiling common headers"
    VERBATIM)
  add_custom_target(precompiled DEPENDS ${KORVANE_PRECOMPILED})
endif()

function(precompile target)
  if(KORVANE_PRECOMPILE)
    target_compile_options(${target} PRIVATE -include-pch common.pch)
    add_dependencies(${target} precompiled)
    get_target_property(sources ${target} SOURCES)
    set_property(SOURCE ${sources} APPEND PROPERTY OBJECT_DEPENDS ${KORVANE_PRECOMPILED})
  endif()
endfunction()

file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/see/tests)
file(CREATE_LINK ${CMAKE_SOURCE_DIR}/tests ${CMAKE_BINARY_DIR}/see/tests/tests SYMBOLIC)

# add_room(<folder> [ON <rooms it stands on>] [LIBRARIES <outside libraries>] [TEST_LIBRARIES <those of its tests>])
# A room sees its own headers and those of the rooms it stands on, and no others: a wrong arrow does not build.
function(add_room name)
  cmake_parse_arguments(ROOM "" "" "ON;LIBRARIES;TEST_LIBRARIES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${name}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  if(NOT sources)
    return()
  endif()
  add_library(${name} STATIC ${sources})
  file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/see/${name})
  file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${name} ${CMAKE_BINARY_DIR}/see/${name}/${name} SYMBOLIC)
  target_include_directories(${name} PUBLIC ${CMAKE_BINARY_DIR}/see/${name})
  foreach(room ${ROOM_ON})
    if(TARGET ${room})
      target_link_libraries(${name} PUBLIC ${room})
    endif()
  endforeach()
  target_link_libraries(${name} PUBLIC ${ROOM_LIBRARIES})
  precompile(${name})

  file(GLOB_RECURSE tests CONFIGURE_DEPENDS tests/${name}/*.cpp)
  if(tests)
    add_executable(${name}_tests ${tests})
    target_include_directories(${name}_tests PRIVATE ${CMAKE_BINARY_DIR}/see/tests)
    target_link_libraries(${name}_tests PRIVATE ${name} ${ROOM_TEST_LIBRARIES} gmock gtest gtest_main)
    precompile(${name}_tests)
    add_test(NAME ${name} COMMAND ${name}_tests WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(${name} PROPERTIES TIMEOUT 600)
  endif()
  file(GLOB_RECURSE benches CONFIGURE_DEPENDS bench/${name}/*.cpp)
  if(benches)
    add_executable(${name}_bench EXCLUDE_FROM_ALL ${benches})
    target_include_directories(${name}_bench PRIVATE ${CMAKE_BINARY_DIR}/see/tests)
    target_link_libraries(${name}_bench PRIVATE ${name} ${ROOM_TEST_LIBRARIES} benchmark benchmark_main)
    precompile(${name}_bench)
  endif()
endfunction()
