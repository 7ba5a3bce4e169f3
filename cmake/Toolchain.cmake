# Compiler flags, and the tools that make builds fast where they are installed.
set(CMAKE_CXX_FLAGS_DEV "-g1 -fno-omit-frame-pointer")
set(CMAKE_CXX_FLAGS_RELEASE "-DNDEBUG")
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -pthread -ffile-prefix-map=${CMAKE_SOURCE_DIR}=.)
# In a folder's unit no source is the main file, and the compiler takes each for a header with a private type.
add_compile_options(-Wno-subobject-linkage)
include_directories(${CMAKE_SOURCE_DIR})

set(sanitizers "")
if(TALVORA_SANITIZE)
  set(sanitizers -fsanitize=address,undefined -fno-sanitize-recover=undefined)
  add_link_options(-fsanitize=address,undefined)
endif()

# Clones in other folders share the cache, so paths must not count.
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER
      env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# A profile is a set of flags and the libraries' headers, precompiled with them.
function(talvora_profile name)
  cmake_parse_arguments(ARG "" "" "DEV;RELEASE;HEADERS" ${ARGN})
  file(CONFIGURE OUTPUT profile.cpp CONTENT "")
  add_library(profile_${name} OBJECT EXCLUDE_FROM_ALL ${CMAKE_BINARY_DIR}/profile.cpp)
  target_compile_options(profile_${name} PRIVATE "$<IF:$<CONFIG:Release>,${ARG_RELEASE},${ARG_DEV}>")
  target_precompile_headers(profile_${name} PRIVATE <cmake/Precompiled.hpp> ${ARG_HEADERS})
endfunction()

function(talvora_use_profile target name)
  target_compile_options(${target} PRIVATE $<TARGET_PROPERTY:profile_${name},COMPILE_OPTIONS>)
  target_precompile_headers(${target} REUSE_FROM profile_${name})
endfunction()

# Optimising is most of a build's cost, so it is spent where the time goes.
talvora_profile(hot DEV -O1 ${sanitizers} RELEASE -O2)  # what runs for every object in every frame
talvora_profile(game DEV -O0 ${sanitizers} RELEASE -O1)
talvora_profile(test DEV -O0 ${sanitizers} RELEASE -O0 HEADERS <gtest/gtest.h>)
talvora_profile(tool DEV -O1 RELEASE -O1)               # what every build waits for: painting and sound synthesis
