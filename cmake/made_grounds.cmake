# The 54 grounds are rows of one table: see docs/grounds.md.
batches(ground_sources tools/models/grounds)
program(grounds_maker ${ground_sources} tools/models/grounds/main.cpp LINKS space)
target_precompile_headers(grounds_maker REUSE_FROM common_headers)
add_custom_command(OUTPUT ${made}/3DAssets/Grounds/STD_Premium_Night_0.glb
  COMMAND grounds_maker ${made}
  DEPENDS grounds_maker
  COMMENT "Building the grounds")
add_custom_target(grounds DEPENDS ${made}/3DAssets/Grounds/STD_Premium_Night_0.glb)
add_dependencies(shipped grounds)
