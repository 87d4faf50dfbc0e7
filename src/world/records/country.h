#pragma once

/// A nation, or the league system that a club plays in. Blocks of 100 are regions. The numbers stand in save files.
enum class Country : int
{
    SouthAmerica, Argentina, Bolivia, Brazil, Chile, Colombia, Ecuador, Paraguay, Peru, Uruguay, Venezuela,
    NorthAmerica = 100, AmericanSamoa, Canada, CostaRica, Cuba, ElSalvador, Guam, Guatemala, Honduras, Mexico,
    Nicaragua, Panama, US, USVirginIslands, EuropeNonEU = 200, Albania, Andorra, Belarus, BosniaAndHerzegovina,
    FaroeIslands, FYRMacedonia, Georgia, Iceland, Kosovo, Liechtenstein, Macedonia, Moldova, Montenegro,
    NewCaledonia, NorthMacedonia, Norway, Russia, SanMarino, Turkey, Ukraine, EuropeEU = 300, Austria, Belgium,
    Bulgaria, Croatia, Cyprus, Czech_Republic, Denmark, England, Estonia, Finland, France, FrenchGuiana, Germany,
    Gibraltar, Greece, Guadeloupe, Hungary = 318, Ireland, Italy, Latvia, Lithuania, Luxembourg, Malta, Mayotte,
    Netherlands, NorthernIreland, Poland, Portugal, ROI, Romania, Scotland, Serbia, Slovakia, Slovenia, Spain,
    Sweden, Switzerland, Syria, Wales, NewCaledonian, RestOfEurope, Africa = 400, Libya, Algeria, Morocco, Tunisia,
    Egypt, Asia = 500, Afghanistan, Armenia, Azerbaijan, Bangladesh, Bhutan, BruneiDarussalam, China, EastTimor,
    HongKong, India, Indonesia, Japan, KoreaDPR, KoreaRepublic, Kyrgyzstan, Laos, Macau, Malaysia, Maldives,
    Mongolia, Myanmar, Nepal, NorthKorea, Pakistan, Philippines, Singapore, SouthKorea, SriLanka, Tajikistan,
    Thailand, TimorLeste, Turkmenistan, Uzbekistan, Vietnam, Australasia = 600, Australia, NewZealand, MiddleEast =
    700, Bahrain, Iran, Iraq, Israel, Jordan, Kazakhstan, Kuwait, Lebanon, Oman, Palestine, Qatar, SaudiArabia,
    UnitedArabEmirates, Yemen, ACP = 800, Angola, Antigua, AntiguaAndBarbuda, Bahamas, Barbados, Belize, Benin,
    Botswana, BurkinaFaso, Burundi, Cambodia, Cameroon, CapeVerde, CaymanIslands, CentralAfricanRepublic, Chad,
    Comoros, Congo, CookIslands, CoteDIvoire, Djibouti, DominicanRepublic, DRCongo, EquatorialGuinea, Eritrea,
    Ethiopia, Fiji, Gabon, Gambia, Ghana, Grenada, Guinea, GuineaBissau, Guyana, Haiti, IvoryCoast, Jamaica, Kenya,
    Lesotho, Liberia, Madagascar, Malawi, Mali, Martinica, Mauritius, Mozambique, Namibia, Niger, Nigeria,
    PapuaNewGuinea, Rwanda, SaintKittsAndNevis, SaintLucia, Samoa, SaoTomeEPrincipe, Senegal, Seychelles,
    SierraLeone, SolomonIslands, Somalia, SouthAfrica, SouthSudan, StKittsAndNevis, StLucia,
    StVincentAndTheGrenadines, Sudan, Suriname, Swaziland, Tanzania, Togo, Tonga, TrinidadAndTobago, Uganda,
    Vanuatu, Zambia, Zimbabwe, Mauritania, SaoTomeAndPrincipe, SintMartin, Bonaire, RestOfWorld = 900, Anguilla,
    Aruba, Bermuda, BritishVirginIslands, Curacao, Greenland, Montserrat, PuertoRico, Tahiti, TurksAndCaicosIslands,
    Count,
};
