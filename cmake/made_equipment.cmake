# The goal, the ball and the soft shadow under whatever stands on the grass.
program(equipment_maker tools/models/equipment/main.cpp LINKS space)
add_custom_command(OUTPUT ${made}/3DAssets/Goals.glb ${made}/3DAssets/Ball.glb ${made}/3DAssets/BlobShadow.glb
  COMMAND equipment_maker ${made}/3DAssets
  DEPENDS equipment_maker
  COMMENT "Making the goal and the ball")
add_custom_target(equipment DEPENDS ${made}/3DAssets/Goals.glb)
add_dependencies(shipped equipment)
