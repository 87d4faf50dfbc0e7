#pragma once

/// Every competition of the world. The numbers stand in save files, and rules test their ranges.
enum class CompetitionID : int
{
    None, Friendly, Under23, ArgentinaLeague1, BrazilLeague1, BrazilLeague2, BrazilLeague2_Playoff, BrazilLeague3,
    BrazilLeague3_Playoff, EnglandLeague1, EnglandLeague2, EnglandLeague2_Playoff, EnglandLeague3,
    EnglandLeague3_Playoff, EnglandLeague4, EnglandLeague4_Playoff, EnglandLeague5, EnglandLeague5_Playoff,
    EnglandLeague6, EnglandLeague6_Playoff, EnglandLeague7, EnglandLeague7_Playoff, EnglandLeague8,
    EnglandLeague8_Playoff, FranceLeague1, FranceLeague1_Playoff, FranceLeague2, FranceLeague2_Playoff,
    FranceLeague3, FranceLeague3_Playoff, GermanyLeague1, GermanyLeague1_Playoff, GermanyLeague2,
    GermanyLeague2_Playoff, GermanyLeague3, GermanyLeague3_Playoff, ItalyLeague1, ItalyLeague2,
    ItalyLeague2_Playoff, MexicoLeague1, NetherlandsLeague1, NetherlandsLeague2, NetherlandsLeague2_Playoff,
    PortugalLeague1, PortugalLeague1_Playoff, PortugalLeague2, PortugalLeague2_Playoff, RussiaLeague1,
    BelgiumLeague1, BelgiumLeague2, BelgiumLeague2_Playoff, SerbianLeague1, ScotlandLeague1,
    ScotlandLeague1_Playoff, ScotlandLeague2, ScotlandLeague2_Playoff, ScotlandLeague3, ScotlandLeague3_Playoff,
    SpainLeague1, SpainLeague2, SpainLeague2_Playoff, TurkeyLeague1, TurkeyLeague2, TurkeyLeague2_Playoff,
    USALeague1, USALeague2, USALeague2_Playoff, RoWLeague1, RoWLeague2, RoWLeague2_Playoff, RoWLeague3,
    RoWLeague3_Playoff, RoELeague1, RoELeague2, RoELeague2_Playoff, ArgentinaCup1, BrazilCup1, EnglandCup1,
    EnglandCup2, EnglandCup3, EnglandCup4, FranceCup1, GermanyCup1, ItalyCup1, MexicoCup1, NetherlandsCup1,
    RussiaCup1, BelgiumCup1, SerbiaCup1, PortugalCup1, ScotlandCup1, SpainCup1, TurkeyCup1, USACup1, RoWCup1,
    RoECup1, ArgentinaSuperCup, BrazilSuperCup, EnglandSuperCup, FranceSuperCup, GermanySuperCup, ItalySuperCup,
    NetherlandsSuperCup, PortugalSuperCup, RussiaSuperCup, SpainSuperCup, TurkeySuperCup, RoWSuperCup, RoESuperCup,
    ChampionsLeague, EuropaLeague, EuropaConference, Copa, ClubWC, SuperCup,
};
