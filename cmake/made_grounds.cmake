# The 54 grounds are rows of one table: see docs/grounds.md.
batches(ground_sources tools/models/grounds)
program(grounds_maker ${ground_sources} tools/models/grounds/main.cpp LINKS space)
target_precompile_headers(grounds_maker REUSE_FROM common_headers)
add_custom_command(OUTPUT grounds.made
  COMMAND grounds_maker ${made}
  COMMAND ${CMAKE_COMMAND} -E touch grounds.made
  DEPENDS grounds_maker
  COMMENT "Building the grounds")
add_custom_target(grounds DEPENDS grounds.made)
add_dependencies(shipped grounds)
