# keep_floor(LAYER FOLDERS ... LINKS ...): its files may include what lies in these folders and in those of the layers
# that it links. Whenever one of them has changed, they are looked at before the layer is compiled.
function(keep_floor name)
  cmake_parse_arguments(LAYER "" "" "FOLDERS;LINKS" ${ARGN})
  if(NOT LAYER_FOLDERS MATCHES "^src/")
    return() # the tools may measure anything
  endif()
  set(reach ${LAYER_FOLDERS})
  foreach(link ${LAYER_LINKS})
    get_property(below GLOBAL PROPERTY reach_of_${link})
    list(APPEND reach ${below})
  endforeach()
  list(REMOVE_DUPLICATES reach)
  set_property(GLOBAL PROPERTY reach_of_${name} ${reach})
  list(TRANSFORM reach REPLACE "^src/" "")
  list(JOIN reach "|" reach)

  set(files)
  foreach(folder ${LAYER_FOLDERS})
    file(GLOB_RECURSE found CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${folder}/*.h ${folder}/*.cpp)
    list(APPEND files ${found})
  endforeach()
  set(look ${CMAKE_BINARY_DIR}/floors/${name}.cmake)
  set(kept ${CMAKE_BINARY_DIR}/floors/${name}.kept)
  configure_file(cmake/floor.cmake.in ${look} @ONLY)
  add_custom_command(OUTPUT ${kept} COMMAND ${CMAKE_COMMAND} -P ${look} DEPENDS ${files} ${look}
    COMMENT "Looking at what ${name} includes")
  # A target of its own, which needn't wait until the layers below are built.
  add_custom_target(${name}_floor DEPENDS ${kept})
  add_dependencies(${name} ${name}_floor)
endfunction()
