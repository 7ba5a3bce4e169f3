# Compiler flags, and the tools that make builds fast where they are installed. The presets choose Clang: it keeps
# instantiated templates in its precompiled headers, and builds this tree in less than half the time of GCC.
set(CMAKE_CXX_FLAGS_DEV "-g1 -fno-omit-frame-pointer")
set(CMAKE_CXX_FLAGS_RELEASE "-DNDEBUG")
add_compile_options(-Wall -Wextra -Wshadow -Woverloaded-virtual -Wno-missing-field-initializers)
add_compile_options(-pthread -ffile-prefix-map=${CMAKE_SOURCE_DIR}=.)
# Message types are instantiated beside their registry, and the standard library calls what it has deprecated itself.
add_compile_options(-Wno-missing-designated-field-initializers -Wno-undefined-var-template -Wno-deprecated-declarations)
# What libraries ask for must hold everywhere, or the precompiled headers are of no use to those who link them.
add_compile_definitions(_DEFAULT_SOURCE _XOPEN_SOURCE=600 GTEST_HAS_PTHREAD=1)
include_directories(${CMAKE_SOURCE_DIR})

set(sanitizers "")
if(TALVORA_SANITIZE)
  set(sanitizers -fsanitize=address,undefined -fno-sanitize=function -fno-sanitize-recover=undefined)
  add_link_options(-fsanitize=address,undefined)
  # The sanitizers' records would take millions of relocations: a fifth of each program, and of its start.
  string(APPEND CMAKE_EXE_LINKER_FLAGS " -no-pie")
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/cmake/cached.sh)
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# A profile is a set of flags and the headers that are precompiled with them.
function(talvora_profile name)
  cmake_parse_arguments(ARG "" "" "DEV;RELEASE;HEADERS" ${ARGN})
  file(CONFIGURE OUTPUT profile.cpp CONTENT "")
  add_library(profile_${name} OBJECT EXCLUDE_FROM_ALL ${CMAKE_BINARY_DIR}/profile.cpp)
  if(CMAKE_BUILD_TYPE STREQUAL "Release")
    target_compile_options(profile_${name} PRIVATE ${ARG_RELEASE})
  else()
    target_compile_options(profile_${name} PRIVATE ${ARG_DEV})
  endif()
  if(name STREQUAL "test")
    target_compile_options(profile_${name} PRIVATE -DTALVORA_TESTS)  # see needsNoOwner
  endif()
  if(CMAKE_DISABLE_PRECOMPILE_HEADERS)
    target_compile_options(profile_${name} PRIVATE -include ${CMAKE_SOURCE_DIR}/cmake/Precompiled.hpp)
  endif()
  target_precompile_headers(profile_${name} PRIVATE <cmake/Precompiled.hpp> ${ARG_HEADERS})
endfunction()

function(talvora_use_profile target name)
  target_compile_options(${target} PRIVATE $<TARGET_PROPERTY:profile_${name},COMPILE_OPTIONS>)
  target_precompile_headers(${target} REUSE_FROM profile_${name})
endfunction()

# Optimising is most of a build's cost, so it is spent where the time goes.
talvora_profile(hot DEV -O1 ${sanitizers} RELEASE -O2)   # what runs for every object in every frame
talvora_profile(tool DEV -O1 RELEASE -O1)                # what every build waits for: painting and sound synthesis
talvora_profile(plain DEV -O1 ${sanitizers} RELEASE -O1)
talvora_profile(game DEV -O0 ${sanitizers} RELEASE -O1)  # what the player does, and what he sees of it
talvora_profile(test DEV -O0 ${sanitizers} RELEASE -O0 HEADERS <gtest/gtest.h>)

function(talvora_profile_of folder result)
  if(folder MATCHES "^engine")
    set(${result} hot PARENT_SCOPE)
  elseif(folder MATCHES "^client/(foundation|fx|protocol|masterdata|scripts|sdk|state/rules)|^(peers|pipeline|tests/support$)")
    set(${result} plain PARENT_SCOPE)
  else()
    set(${result} game PARENT_SCOPE)
  endif()
endfunction()
