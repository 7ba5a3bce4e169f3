# Compiles a text of content/platform into `target`, as `const char* const talvora::NAME`: the platform's parts run in
# tests and inside the game, where no source folder can be counted on.
function(talvora_embed target name file)
  set(path ${CMAKE_SOURCE_DIR}/content/platform/${file})
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${path})
  file(READ ${path} text)
  file(CONFIGURE OUTPUT ${name}.cpp @ONLY
       CONTENT "namespace talvora {\nextern const char* const ${name} = R\"text(@text@)text\";\n}\n")
  target_sources(${target} PRIVATE ${CMAKE_CURRENT_BINARY_DIR}/${name}.cpp)
endfunction()
