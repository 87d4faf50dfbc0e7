#pragma once

#include "messages/social_media_entry_type.h"

class Club;
class Player;
class Staff;

/// The league's news feed.
class SocialMediaNews
{
public:
    static void NewMessage(SocialMediaEntryType entryType, Club* club1, Club* club2, Player* player, Staff* staff,
                           int arg1 = -1, int arg2 = -1);
    static void AdvanceDay();
};
