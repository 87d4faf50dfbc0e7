#pragma once

class Club;

enum class FanConcerns {
    form = 0,
    position = 1,
    manager = 2,
    staff = 3,
    depth = 4,
    injuries = 5,
    squadDynamic = 6,
    academy = 7,
    stadium = 8,
    trainingGround = 9,
    ticketavailability = 10,
    ticketPrices = 11,
    finances = 12,
    recruitment = 13,
    losingPlayers = 14,
    losingYoungPlayers = 15,
    max = 16,
};

/// How much the fans of the user's club worry about something: 0 not at all, 1 somewhat, 2 very much.
int GetFanConcernLevel(Club* myClub, FanConcerns areaOfConcern);

/// The face of one of them: as often a man as a woman, and nobody who works at the club. -1 in an empty world.
int GetRandomFanAvatarSeed(const Club& club);
