include(GoogleTest)
find_package(GTest REQUIRED)
find_package(PkgConfig REQUIRED)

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

# Makes a static library of the sources beside the calling CMakeLists.txt, and a test program of the
# sources in the folder of the same name below tests/.
#
#   talvora_module(engine/scene USES engine/base LIBRARIES PkgConfig::SDL2)
#
# The library of folder engine/scene is the target engine_scene. USES names the modules that this one may
# include; LIBRARIES names targets of installed libraries; TEST_USES names modules that only its tests need.
function(talvora_module folder)
  cmake_parse_arguments(ARG "" "" "USES;LIBRARIES;TEST_USES" ${ARGN})
  string(REPLACE "/" "_" name ${folder})
  list(TRANSFORM ARG_USES REPLACE "/" "_")
  list(TRANSFORM ARG_TEST_USES REPLACE "/" "_")

  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  if(sources)
    add_library(${name} STATIC ${sources})
    target_link_libraries(${name} PUBLIC ${ARG_USES} ${ARG_LIBRARIES})
  else()
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE ${ARG_USES} ${ARG_LIBRARIES})
  endif()

  file(GLOB tests CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/*.cpp)
  if(tests)
    add_executable(test_${name} ${tests})
    target_link_libraries(test_${name} PRIVATE ${name} ${ARG_TEST_USES} GTest::gtest_main)
    target_compile_definitions(test_${name} PRIVATE TALVORA_TEST_DATA="${CMAKE_SOURCE_DIR}/tests/${folder}/data")
    gtest_discover_tests(test_${name} DISCOVERY_MODE PRE_TEST NO_PRETTY_VALUES TEST_PREFIX "${folder}: " PROPERTIES TIMEOUT 300)
  endif()
endfunction()
