# The names under which the user's record stands in a text: src/world/records/json_archive.h.
file(GLOB_RECURSE records CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} src/*_record.cpp)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/field_names.cpp
  COMMAND awk -f cmake/field_names.awk src/world/records/record.h ${records} > ${CMAKE_BINARY_DIR}/field_names.cpp
  DEPENDS cmake/field_names.awk src/world/records/record.h ${records}
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
  COMMENT "Looking up the names of saved fields")
target_sources(rules PRIVATE ${CMAKE_BINARY_DIR}/field_names.cpp)
