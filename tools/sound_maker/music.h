#pragma once

#include "sound.h"

/// Calm pieces of sixteen bars that repeat without a seam.
Sound TitleMusic();
Sound PrematchMusic();
Sound ResultMusic();
