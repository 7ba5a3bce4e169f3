find_package(GTest REQUIRED)
find_package(PkgConfig REQUIRED)
find_package(benchmark REQUIRED)

# Adds each folder below the given ones that has a CMakeLists.txt of its own.
function(talvora_add_folders)
  foreach(root ${ARGN})
    file(GLOB_RECURSE lists CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${root}/CMakeLists.txt)
    foreach(list ${lists})
      get_filename_component(folder ${list} DIRECTORY)
      add_subdirectory(${folder})
    endforeach()
  endforeach()
endfunction()

# The sources and headers of `folder` and its subfolders, without those of the modules and programs below it.
function(talvora_files_of folder result)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/${folder}/*.[ch]pp)
  string(REGEX REPLACE "^tests/" "" mirrored ${folder})
  file(GLOB_RECURSE inner RELATIVE ${CMAKE_SOURCE_DIR}/${mirrored} ${CMAKE_SOURCE_DIR}/${mirrored}/CMakeLists.txt)
  file(GLOB_RECURSE own RELATIVE ${CMAKE_SOURCE_DIR}/${folder} ${CMAKE_SOURCE_DIR}/${folder}/CMakeLists.txt)
  list(APPEND inner ${own})
  foreach(file ${files})
    if(file MATCHES "^${folder}/(.+)/main\\.cpp$")
      list(APPEND inner ${CMAKE_MATCH_1}/main.cpp)
    endif()
  endforeach()
  foreach(file ${inner})
    get_filename_component(other ${file} DIRECTORY)
    if(other)
      list(FILTER files EXCLUDE REGEX "^${folder}/${other}/")
    endif()
  endforeach()
  set(${result} ${files} PARENT_SCOPE)
endfunction()

# Gives `target` the sources among `files`. Those of one folder are compiled as one unit, which costs a sixth of what
# they cost apart; so their file-local names must differ.
function(talvora_add_sources target files)
  list(FILTER files INCLUDE REGEX "\\.cpp$")
  if(NOT TALVORA_UNITY)
    list(TRANSFORM files PREPEND ${CMAKE_SOURCE_DIR}/)
    target_sources(${target} PRIVATE ${files})
    return()
  endif()
  foreach(file ${files})
    get_filename_component(folder ${file} DIRECTORY)
    string(REPLACE "/" "_" unit ${folder})
    list(APPEND units ${unit})
    string(APPEND text_${unit} "#include \"${file}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES units)
  foreach(unit ${units})
    file(CONFIGURE OUTPUT ${unit}.cpp CONTENT "${text_${unit}}")
    target_sources(${target} PRIVATE ${CMAKE_CURRENT_BINARY_DIR}/${unit}.cpp)
  endforeach()
endfunction()

# Makes a library of the sources in and below the calling folder, and a test program of those in the folder of the
# same name below tests/. A subfolder with a CMakeLists.txt is a module of its own, one with a main.cpp a program.
#
#   talvora_module(engine/scene USES engine/base LIBRARIES PkgConfig::SDL2)
#
# The library of engine/scene is the target engine_scene, its tests are test_engine_scene.
#   USES            the modules that this one may include, along with all that those use
#   LIBRARIES       targets of installed libraries
#   TEST_USES, TEST_LIBRARIES   what only its tests need
#   PROFILE         how it is compiled where its place in the tree doesn't tell (see Toolchain.cmake)
# Whoever uses a module links all of it, so that a source may register itself without anybody naming it.
function(talvora_module folder)
  cmake_parse_arguments(ARG "" "PROFILE" "USES;LIBRARIES;TEST_USES;TEST_LIBRARIES" ${ARGN})
  string(REPLACE "/" "_" name ${folder})
  set_property(GLOBAL APPEND PROPERTY TALVORA_MODULES ${folder})
  set_property(GLOBAL PROPERTY TALVORA_USES_${folder} ${ARG_USES})
  list(TRANSFORM ARG_USES REPLACE "/" "_")
  list(TRANSFORM ARG_TEST_USES REPLACE "/" "_")
  if(NOT ARG_PROFILE)
    talvora_profile_of(${folder} ARG_PROFILE)
  endif()

  talvora_files_of(${folder} files)
  if(files MATCHES "\\.cpp")
    add_library(${name} OBJECT)
    talvora_add_sources(${name} "${files}")
    talvora_use_profile(${name} ${ARG_PROFILE})
    target_link_libraries(${name} PUBLIC ${ARG_USES} ${ARG_LIBRARIES})
    target_sources(${name} INTERFACE "$<$<STREQUAL:$<TARGET_PROPERTY:TYPE>,EXECUTABLE>:$<TARGET_OBJECTS:${name}>>")
  else()
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE ${ARG_USES} ${ARG_LIBRARIES})
  endif()
  talvora_check_includes(${name} ${folder} "${files}")

  if(folder MATCHES "^tests/")
    return()
  endif()
  talvora_files_of(tests/${folder} tests)
  if(tests MATCHES "\\.cpp")
    talvora_tests(test_${name} ${folder} "${tests}" ${name} ${ARG_TEST_USES} ${ARG_TEST_LIBRARIES})
  endif()
endfunction()

# A program of the tests in `files`, which links what else is named. Those that play the whole game are also in
# test_game, which CTest runs for all of them: to link that game some thirty times would be a tenth of a build, and
# half of its disk space.
function(talvora_tests target folder files)
  add_library(${target}_parts OBJECT)
  talvora_add_sources(${target}_parts "${files}")
  talvora_use_profile(${target}_parts test)
  target_link_libraries(${target}_parts PUBLIC tests_support tests_support_main ${ARGN})

  add_executable(${target} ${CMAKE_BINARY_DIR}/profile.cpp)
  target_link_libraries(${target} PRIVATE ${target}_parts)
  set(program ${target})
  if("tests_support_game" IN_LIST ARGN)
    set(program test_game)
    set_property(GLOBAL APPEND PROPERTY TALVORA_GAME_TESTS ${target}_parts)
    set_target_properties(${target} PROPERTIES EXCLUDE_FROM_ALL ON)
  endif()
  talvora_list_suites(${program} ${folder} "${files}")
endfunction()

# Call it when all modules are declared.
function(talvora_join_game_tests)
  get_property(parts GLOBAL PROPERTY TALVORA_GAME_TESTS)
  add_executable(test_game ${CMAKE_BINARY_DIR}/profile.cpp)
  target_link_libraries(test_game PRIVATE ${parts})
endfunction()

# CTest runs the tests in `files` by suite, as "FOLDER: Suite": under the sanitizers, a process of its own costs more than
# most tests do.
function(talvora_list_suites program folder files)
  set(suites "")
  list(TRANSFORM files PREPEND ${CMAKE_SOURCE_DIR}/)
  foreach(file ${files})
    file(READ ${file} text)
    string(REGEX MATCHALL "\n(TYPED_)?TEST(_F|_P)?\\([A-Za-z0-9_]+" found "${text}")
    list(TRANSFORM found REPLACE ".*\\(" "")
    list(APPEND suites ${found})
  endforeach()
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${files})
  list(REMOVE_DUPLICATES suites)
  foreach(suite ${suites})
    add_test(NAME "${folder}: ${suite}" COMMAND ${program} --gtest_filter=${suite}.*:${suite}/*:*/${suite}.*)
    set_tests_properties("${folder}: ${suite}" PROPERTIES TIMEOUT 1800)
  endforeach()
endfunction()

# A program of the named sources, in build/PRESET/bin.
#
#   talvora_program(pack main.cpp USES pipeline/packer)
function(talvora_program target)
  cmake_parse_arguments(ARG "" "PROFILE" "USES;LIBRARIES" ${ARGN})
  if(NOT ARG_PROFILE)
    set(ARG_PROFILE plain)
  endif()
  list(TRANSFORM ARG_USES REPLACE "/" "_")
  add_executable(${target} ${ARG_UNPARSED_ARGUMENTS})
  set_target_properties(${target} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
  talvora_use_profile(${target} ${ARG_PROFILE})
  target_link_libraries(${target} PRIVATE ${ARG_USES} ${ARG_LIBRARIES})
endfunction()

# The same for a benchmark; its figures mean something in the release build only.
function(talvora_benchmark target)
  talvora_program(${target} PROFILE game ${ARGN})
  target_link_libraries(${target} PRIVATE benchmark::benchmark_main)
endfunction()

# Before `target` is compiled, its files are searched for includes of modules that it doesn't use.
function(talvora_check_includes target folder files)
  set(uses ${CMAKE_BINARY_DIR}/uses.cmake)
  list(TRANSFORM files PREPEND ${CMAKE_SOURCE_DIR}/)
  add_custom_command(OUTPUT includes.checked
    COMMAND ${CMAKE_COMMAND} -DUSES=${uses} -DMODULE=${folder} "-DFILES=${files}" -P ${CMAKE_SOURCE_DIR}/cmake/CheckIncludes.cmake
    COMMAND ${CMAKE_COMMAND} -E touch includes.checked
    DEPENDS ${files} ${uses}
    COMMENT "Checking the includes of ${folder}"
    VERBATIM)
  # A target of its own: as a source of the module, it would wait for all that the module uses to be compiled.
  add_custom_target(${target}_includes DEPENDS includes.checked)
  add_dependencies(${target} ${target}_includes)
endfunction()

# Writes down what each module uses, for that search. Call it when all are declared.
function(talvora_write_uses)
  get_property(modules GLOBAL PROPERTY TALVORA_MODULES)
  set(text "set(MODULES ${modules})\n")
  foreach(module ${modules})
    get_property(uses GLOBAL PROPERTY TALVORA_USES_${module})
    foreach(use ${uses})
      if(NOT use IN_LIST modules)
        message(FATAL_ERROR "${module}/CMakeLists.txt uses ${use}, which isn't a module")
      endif()
    endforeach()
    string(APPEND text "set(USES_${module} ${uses})\n")
  endforeach()
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/uses.cmake CONTENT "${text}")
endfunction()
