#pragma once

#include "ui/kit/view.h"

struct SocialMediaNewsEntry;

/// A post of the league's feed, in any element that has words and a portrait called "avatar".
namespace SocialMediaItem
{
void SetNewsItem(View row, const SocialMediaNewsEntry& newsItem);
}
