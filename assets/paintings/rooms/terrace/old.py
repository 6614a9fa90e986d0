"""What the garden is made of before anybody cares for it."""


DRY_GRASS = ("#45503a", "#5d6b41", "#7e8a4a", "#a5a558")
OLD_WOOD = ("#5b4b48", "#93806f", "#bfab92")
OLD_STONE = ("#6a6674", "#9b959a", "#c4bcb0")
