# Heads, hair, beards and glasses are sculpted after the drawings of the portraits.
layer(head_parts FOLDERS tools/models/heads LINKS engine_ui)
program(head_maker tools/models/heads/main.cpp LINKS head_parts)
add_custom_command(OUTPUT ${made}/3DAssets/Heads/far.glb
  COMMAND head_maker ${made}/3DAssets/Heads
  DEPENDS head_maker data/drawings/faces.svg data/drawings/hair.svg
  COMMENT "Sculpting heads and hair")
add_custom_target(heads DEPENDS ${made}/3DAssets/Heads/far.glb)
add_dependencies(shipped heads)

# A hundred lumps of clay take ten times as long unless they are optimised, and longer still under the sanitizers.
target_compile_options(head_parts PRIVATE -O2 -fno-math-errno -fno-sanitize=all)
set_property(TARGET head_parts PROPERTY DISABLE_PRECOMPILE_HEADERS ON)
