#pragma once

#include "presentation/people/avatar_3d.h"

#include <string>

struct TickerTapeEntry;

/// Who stands before the user, and how he is introduced.
struct SpeakerCard
{
    using Room = Avatar3D::AvatarBackground;

    static SpeakerCard Of(const TickerTapeEntry& entry);

    std::string name = {}, role = {};
    int seed = 0;
    const Club* club = nullptr;     // whose colours he wears
    const Player* player = nullptr; // he comes in his kit
    bool isFan = false;
    std::array<Room, 2> rooms = {Room::StadiumBox, Room::StadiumBox}; // either is as likely
};
