# A module is a folder that becomes one library. Its tests lie below tests/ and its benchmarks below bench/.

# ---- precompiled headers

# Only headers of other libraries, compiled without a path of the checkout, so that ccache serves every checkout with
# the objects of all others.
function(add_precompiled_header name)
  if(NOT KORVANE_PRECOMPILE)
    return()
  endif()
  list(TRANSFORM ARGN PREPEND "-include;" OUTPUT_VARIABLE includes)
  find_file(KORVANE_LAST_HEADER boost/mp11.hpp REQUIRED)
  get_property(options DIRECTORY PROPERTY COMPILE_OPTIONS)
  string(TOUPPER "${CMAKE_BUILD_TYPE}" config)
  separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${config}}")
  set(compile ${CMAKE_CXX_COMPILER} ${flags} ${options} ${CMAKE_CXX23_STANDARD_COMPILE_OPTION})
  add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/${name}.pch
    COMMAND ${compile} -Xclang -fno-pch-timestamp -fpch-instantiate-templates ${includes} -x c++-header
            ${KORVANE_LAST_HEADER} -o ${name}.pch -MD -MF ${name}.d
    DEPFILE ${CMAKE_BINARY_DIR}/${name}.d
    WORKING_DIRECTORY ${CMAKE_BINARY_DIR}
    COMMENT "Precompiling ${name}.pch"
    VERBATIM)
  add_custom_target(${name}_pch DEPENDS ${CMAKE_BINARY_DIR}/${name}.pch)
  # A system update replaces headers, but dates them back, so Ninja doesn't notice.
  execute_process(
    COMMAND ${compile} -Xclang -fmodules-validate-system-headers -include-pch ${name}.pch -fsyntax-only -x c++ /dev/null
    WORKING_DIRECTORY ${CMAKE_BINARY_DIR}
    RESULT_VARIABLE is_outdated
    OUTPUT_QUIET ERROR_QUIET)
  if(is_outdated)
    file(REMOVE ${CMAKE_BINARY_DIR}/${name}.pch)
  endif()
endfunction()

function(use_precompiled_header target name)
  if(KORVANE_PRECOMPILE)
    target_compile_options(${target} PRIVATE -include-pch ${name}.pch)
    add_dependencies(${target} ${name}_pch)
    get_target_property(sources ${target} SOURCES)
    set_property(SOURCE ${sources} APPEND PROPERTY OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/${name}.pch)
  endif()
endfunction()

set(library_headers algorithm chrono coroutine filesystem functional map memory mutex optional ranges set span string
    string_view unordered_map variant vector boost/describe.hpp boost/json.hpp fmt/format.h)
add_precompiled_header(libraries ${library_headers})
add_precompiled_header(testing ${library_headers} gmock/gmock.h gtest/gtest.h)

# ---- unity builds

# Replaces the sources in a list by one generated file for each folder, which includes them. Parsing headers is most of
# the compiler's work, so a folder takes little longer than one of its files. Unlike CMake's own unity files these hold
# no absolute path, which would defeat ccache.
function(group_by_folder list)
  if(NOT KORVANE_UNITY)
    return()
  endif()
  set(folders)
  foreach(source ${${list}})
    file(RELATIVE_PATH source ${CMAKE_SOURCE_DIR} ${source})
    cmake_path(GET source PARENT_PATH folder)
    list(APPEND folders ${folder})
    string(APPEND text_${folder} "#include \"${source}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES folders)
  set(grouped)
  foreach(folder ${folders})
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/unity/${folder}.cpp CONTENT "${text_${folder}}" @ONLY)
    list(APPEND grouped ${CMAKE_BINARY_DIR}/unity/${folder}.cpp)
  endforeach()
  set(${list} ${grouped} PARENT_SCOPE)
endfunction()

# ---- targets

# Gives a target, and those that link it, an include path that leads to these folders and to no others.
function(expose_folders target)
  set(root ${CMAKE_BINARY_DIR}/include/${target})
  foreach(folder ${ARGN})
    cmake_path(GET folder PARENT_PATH parent)
    file(MAKE_DIRECTORY ${root}/${parent})
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${folder} ${root}/${folder} SYMBOLIC)
  endforeach()
  target_include_directories(${target} PUBLIC ${root})
endfunction()

# add_module(<name> [FOLDERS <its folders, if not its name>] [DEPENDS <modules>] [LIBRARIES <other libraries>])
# A module sees its own headers and those of the modules it depends on, so a dependency in the wrong direction does not
# build.
function(add_module name)
  cmake_parse_arguments(MODULE "" "" "FOLDERS;DEPENDS;LIBRARIES" ${ARGN})
  if(NOT MODULE_FOLDERS)
    set(MODULE_FOLDERS ${name})
  endif()
  list(TRANSFORM MODULE_FOLDERS APPEND "/*.cpp" OUTPUT_VARIABLE patterns)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${patterns})
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  if(NOT sources)
    add_library(${name} INTERFACE)
    return()
  endif()
  group_by_folder(sources)
  add_library(${name} STATIC ${sources})
  expose_folders(${name} ${MODULE_FOLDERS})
  target_link_libraries(${name} PUBLIC ${MODULE_DEPENDS} ${MODULE_LIBRARIES})
  use_precompiled_header(${name} libraries)
endfunction()

add_library(testing INTERFACE)
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/include/testing)
foreach(folder tests bench)
  file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${folder} ${CMAKE_BINARY_DIR}/include/testing/${folder} SYMBOLIC)
endforeach()
target_include_directories(testing INTERFACE ${CMAKE_BINARY_DIR}/include/testing)
target_link_libraries(testing INTERFACE common gmock gtest)
target_compile_options(testing INTERFACE "SHELL:-include tests/Printing.h" -fmacro-prefix-map=../../=
                       -fmacro-prefix-map=include/testing/=) # a failure names its file as seen from the root

# add_fixtures(<name> <folder> <what they link>...): the sources directly in a folder, which several programs share.
function(add_fixtures name folder)
  file(GLOB sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  add_library(${name} STATIC ${sources})
  target_link_libraries(${name} PUBLIC testing ${ARGN})
  use_precompiled_header(${name} testing)
endfunction()

# add_tests(<folder> <what they link>...) makes client_map_tests of tests/client/map and client_map_bench of
# bench/client/map, where there are any.
function(add_tests folder)
  string(REPLACE "/" "_" name ${folder})
  file(GLOB_RECURSE tests CONFIGURE_DEPENDS tests/${folder}/*.cpp)
  if(tests)
    add_executable(${name}_tests ${tests})
    target_link_libraries(${name}_tests PRIVATE ${ARGN} testing test_main)
    use_precompiled_header(${name}_tests testing)
    add_test(NAME ${name} COMMAND ${name}_tests WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(${name} PROPERTIES TIMEOUT $<IF:$<CONFIG:Release>,3600,5400>)
  endif()
  file(GLOB_RECURSE benchmarks CONFIGURE_DEPENDS bench/${folder}/*.cpp)
  if(benchmarks)
    add_executable(${name}_bench EXCLUDE_FROM_ALL ${benchmarks})
    target_link_libraries(${name}_bench PRIVATE bench_fixture ${ARGN})
    use_precompiled_header(${name}_bench testing)
  endif()
endfunction()
