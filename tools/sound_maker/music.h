#pragma once

#include "sound.h"

/// Calm pieces that repeat without a seam. The title music plays for hours: nothing in it returns within two minutes.
Sound TitleMusic();
Sound PrematchMusic();
Sound ResultMusic();
