# Fails if one of FILES includes a header of a module that MODULE doesn't use, by itself or through another.
# USES is the file that talvora_write_uses has written.
cmake_minimum_required(VERSION 3.25)
include(${USES})

set(allowed "")
set(waiting ${MODULE})
while(waiting)
  list(POP_FRONT waiting module)
  if(NOT module IN_LIST allowed)
    list(APPEND allowed ${module})
    list(APPEND waiting ${USES_${module}})
  endif()
endwhile()

# Whatever a module declares: the engine knows nothing of the game, and the client nothing of the servers' insides.
if(MODULE MATCHES "^engine/")
  list(FILTER allowed INCLUDE REGEX "^engine/")
elseif(MODULE MATCHES "^client/")
  list(FILTER allowed INCLUDE REGEX "^(engine|client)/")
endif()

foreach(file ${FILES})
  file(STRINGS ${file} includes REGEX "^#include \"")
  list(TRANSFORM includes REPLACE "^#include \"([^\"]*)\".*" "\\1")
  foreach(header ${includes})
    set(owner ${header})
    while(owner AND NOT owner IN_LIST MODULES)
      get_filename_component(owner ${owner} DIRECTORY)
    endwhile()
    if(NOT owner IN_LIST allowed)
      message(SEND_ERROR "${file} includes ${header}, but ${MODULE}/CMakeLists.txt doesn't use ${owner}")
    endif()
  endforeach()
endforeach()

include(${CMAKE_CURRENT_LIST_DIR}/CheckAwaits.cmake)
