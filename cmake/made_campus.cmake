# The land around the stadium, and the club's other buildings at every level.
layer(campus_kit FOLDERS tools/models/campus LINKS space)
program(campus_maker tools/models/campus/main.cpp LINKS campus_kit)
add_custom_command(OUTPUT ${made}/3DAssets/Campus/Land.glb
  COMMAND campus_maker ${made}
  DEPENDS campus_maker
  COMMENT "Making the club's buildings and the land around them")
add_custom_target(campus_models DEPENDS ${made}/3DAssets/Campus/Land.glb)
add_dependencies(shipped campus_models)
