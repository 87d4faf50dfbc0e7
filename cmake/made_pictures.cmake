# Pictures are drawn as SVG. Their images have three pixels a unit, enough for dense screens.
find_program(RSVG_CONVERT rsvg-convert REQUIRED)
file(GLOB_RECURSE drawings CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/data data/pictures/*.svg)
set(images)
foreach(drawing ${drawings})
  cmake_path(REPLACE_EXTENSION drawing png OUTPUT_VARIABLE image)
  add_custom_command(OUTPUT ${made}/${image} DEPENDS data/${drawing}
    COMMAND ${RSVG_CONVERT} --zoom=3 --output=${made}/${image} ${CMAKE_SOURCE_DIR}/data/${drawing})
  list(APPEND images ${made}/${image})
endforeach()
add_custom_target(pictures DEPENDS ${images})
add_dependencies(shipped pictures)
