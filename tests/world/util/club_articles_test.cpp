#include "engine/text/format.h"
#include "world/small_world.h"

using engine::Terms;

namespace
{
struct Spoken
{
    const char *language, *text, *name, *shown;
};

class ClubArticles : public SmallWorld
{
protected:
    ~ClubArticles() override { Terms::SetLanguage("en-GB"); }

    static void Expect(const Spoken& each)
    {
        Terms::SetLanguage(each.language);
        EXPECT_EQ(engine::FormatText(each.text, each.name), each.shown);
    }
};
}

TEST_F(ClubArticles, ComeWithTheirClubsIntoASentence)
{
    const Spoken cases[] = {
        {"fr-FR", "la défaite contre {0}", "AS Port-Cauchois", "la défaite contre l’AS Port-Cauchois"},
        {"fr-FR", "est prêté à {0}", "CA La Ribera", "est prêté au CA La Ribera"},
        {"fr-FR", "À {0}, on y croit", "Stade Aveyrac", "Au Stade Aveyrac, on y croit"},
        {"fr-FR", "les fans de {0}", "Union Salbeek", "les fans de l’Union Salbeek"},
        {"fr-FR", "les fans de {0}", "Astley Rovers", "les fans d’Astley Rovers"},
        {"fr-FR", "les fans de {0}", "Racing", "les fans du Racing"},
        {"fr-FR", "{0} a fait une offre", "AS Port-Cauchois", "L’AS Port-Cauchois a fait une offre"},
        {"fr-FR", "Ce soir, {0} gagne", "1. FC Lindenloh", "Ce soir, le 1. FC Lindenloh gagne"},
        {"fr-FR", "«\u202f{0} en voulait plus\u202f»", "RC Lysbourg", "«\u202fLe RC Lysbourg en voulait plus\u202f»"},
        {"fr-FR", "prêté à {0}", "Vesle-la-Grande FC", "prêté au Vesle-la-Grande FC"},
        {"fr-FR", "contre {0}", "Arnmeer SC", "contre l’Arnmeer SC"},
        {"fr-FR", "{0} perd", "OGC Artenoy", "L’OGC Artenoy perd"},
        {"fr-FR", "contre {0}", "La Ribera FC", "contre La Ribera FC"},
        {"fr-FR", "{0} – Moss", "RC Lysbourg", "RC Lysbourg – Moss"},
        {"fr-FR", "Avant {0} – Moss", "RC Lysbourg", "Avant RC Lysbourg – Moss"},
        {"fr-FR", "Allez {0} !", "FC Artenoy", "Allez FC Artenoy !"},
        {"fr-FR", "il signe à {0}, contre {0}", "Les Violets", "il signe aux Violets, contre Les Violets"},
        {"fr-FR", "À {0}, on y croit", "Les Violets", "Aux Violets, on y croit"},
        {"es", "la afición de {0}", "Deportivo Port Llevant", "la afición del Deportivo Port Llevant"},
        {"es", "A {0}", "Nenebury", "Al Nenebury"},
        {"es", "contra {0}", "UD Pilarica de Ebro", "contra la UD Pilarica de Ebro"},
        {"es", "Gana {0}", "Real Sociedad", "Gana la Real Sociedad"},
        {"es", "¿{0} gana?", "Real Altamesa", "¿El Real Altamesa gana?"},
        {"es", "Al final, {0} gana", "Real Altamesa", "Al final, el Real Altamesa gana"},
        {"es", "{0} - Moss", "Real Altamesa", "Real Altamesa - Moss"},
        {"es", "Antes del {0} - Moss", "Real Altamesa", "Antes del Real Altamesa - Moss"},
        {"es", "contra {0}", "Los Halcones", "contra Los Halcones"},
        {"es", "{0} gana a {0}", "Halcones de Cumbre Regia",
         "Halcones de Cumbre Regia gana a Halcones de Cumbre Regia"},
        {"es", "de {0}", "Unión Deportiva Pisuergal", "de la Unión Deportiva Pisuergal"},
        {"it-IT", "l’amichevole con {0}", "Real Altamesa", "l’amichevole con il Real Altamesa"},
        {"it-IT", "Da {0}", "Eskerby Wanderers", "Dall’Eskerby Wanderers"},
        {"it-IT", "la maglia di {0}", "Staithwick Town", "la maglia dello Staithwick Town"},
        {"it-IT", "su {0}", "SC Tejomar", "sull’SC Tejomar"},
        {"it-IT", "a {0}", "Virtus Albare", "alla Virtus Albare"},
        {"it-IT", "da {0}", "Young Stars Limmatau", "dallo Young Stars Limmatau"},
        {"it-IT", "{0} vince", "Real Altamesa", "Real Altamesa vince"},
        {"it-IT", "Prima di {0}–Moss", "Real Altamesa", "Prima di Real Altamesa–Moss"},
        {"it-IT", "battere il {0}", "Stourgate Victoria", "battere lo Stourgate Victoria"},
        {"it-IT", "battere il {0}, con {0}", "I Leoni", "battere i Leoni, con I Leoni"},
        {"it-IT", "A {0} credono i tifosi di {0}", "I Leoni", "Ai Leoni credono i tifosi dei Leoni"},
        {"it-IT", "Il {0} vince da {0}", "Le Aquile", "Le Aquile vince dalle Aquile"},
        {"it-IT", "Il {0} vince con la maglia di {0}", "L'Orsa", "L’Orsa vince con la maglia dell’Orsa"},
        {"pt", "O {0} vence o {0}", "Ferroviária de Cafelar",
         "A Ferroviária de Cafelar vence a Ferroviária de Cafelar"},
        {"pt", "do {0}, no {0}, ao {0}, pelo {0}", "Associação Pantaneira",
         "da Associação Pantaneira, na Associação Pantaneira, à Associação Pantaneira, pela Associação Pantaneira"},
        {"pt", "Crise no {0}", "Grêmio Potirana", "Crise no Grêmio Potirana"},
        {"pt", "Crise no {0}", "Os Tucanos", "Crise nos Tucanos"},
        {"pt", "O {0}, do {0}, ao {0}", "As Feras", "As Feras, das Feras, às Feras"},
        {"pt", "O {0}, do {0}, no {0}", "O Time", "O Time, do Time, no Time"},
        {"pt", "{0} vence", "Associação Pantaneira", "Associação Pantaneira vence"},
        {"de-DE", "ein Platz bei {0}", "SV Fuldatal", "ein Platz beim SV Fuldatal"},
        {"de-DE", "Von {0}", "1. FC Lindenloh", "Vom 1. FC Lindenloh"},
        {"de-DE", "gegen {0}", "AFC Rotherwick", "gegen den AFC Rotherwick"},
        {"de-DE", "zu {0}", "SpVgg Harzrode", "zur SpVgg Harzrode"},
        {"de-DE", "zu {0}", "Lindenloher SV 1910", "zum Lindenloher SV 1910"},
        {"de-DE", "bei {0}", "Eintracht Weserau", "bei Eintracht Weserau"},
        {"de-DE", "die Fans des {0}", "SV Fuldatal", "die Fans des SV Fuldatal"},
        {"de-DE", "die Fans des {0}", "SpVgg Harzrode", "die Fans der SpVgg Harzrode"},
        {"de-DE", "die Fans des {0}", "Eintracht Weserau", "die Fans von Eintracht Weserau"},
        {"de-DE", "die Fans des {0}", "Der Club", "die Fans von Der Club"},
        {"de-DE", "Sie glauben, dass {0} gewinnt", "SV Fuldatal", "Sie glauben, dass der SV Fuldatal gewinnt"},
        {"de-DE", "Ich habe gehört, {0} will Moss.", "SpVgg Harzrode",
         "Ich habe gehört, die SpVgg Harzrode will Moss."},
        {"de-DE", "Nur für Sie: {0} will Moss.", "1. FC Lindenloh", "Nur für Sie: Der 1. FC Lindenloh will Moss."},
        {"de-DE", "{0} schlägt {0}", "SV Fuldatal", "SV Fuldatal schlägt SV Fuldatal"}, // a headline
        {"ru", "Мяч чаще у {0}.", "Заря", "Мяч чаще у ФК «Заря»."},
        {"ru", "матч с {0}", "Stourmere United", "матч со Stourmere United"},
        {"ru", "матч с {0}", "Sharnwick Town", "матч с Sharnwick Town"},
        {"ru", "матч с {0}", "SC Tejomar", "матч с SC Tejomar"},
        {"ru", "{0} получил игрока", "Заря", "ФК «Заря» получил игрока"},
        {"ru", "{0}: сегодня его день", "Заря", "ФК «Заря»: сегодня его день"},
        {"ru", "«В матче с {0} он прятался»", "Заря", "«В матче с ФК „Заря“ он прятался»"},
        {"ru", "Клубу {0} нужен тренер", "Заря", "Клубу «Заря» нужен тренер"},
        {"ru", "Соперник\u00a0— {0}.", "Заря", "Соперник\u00a0— «Заря»."},
        {"ru", "{0}\u00a0— чемпион!", "Заря", "«Заря»\u00a0— чемпион!"},
        {"ru", "{0}\u00a0— {0}", "Заря", "Заря\u00a0— Заря"},
        {"ru", "{0} 2:1 {0}. По пенальти.", "Заря", "Заря 2:1 Заря. По пенальти."},
        {"ru", "у {0}", "ФК Заря", "у ФК Заря"},
        {"ru", "у {0}", "ЦСКА", "у ЦСКА"},
        {"ru", "у {0}", "Hodderby Town", "у Hodderby Town"},
    };
    Club& club = AddClub(1);
    for (const Spoken& each : cases)
    {
        club._clubName = each.name;
        Expect(each);
    }
}

TEST_F(ClubArticles, StayAwayFromOtherNames)
{
    const Spoken cases[] = {
        {"fr-FR", "le contrat de {0}", "Le Gall", "le contrat de Le Gall"},
        {"fr-FR", "la fin de {0}", "Stade", "la fin de Stade"},
        {"es", "cedido a {0}", "Moss", "cedido a Moss"},
        {"it-IT", "da {0}", "Vallone", "da Vallone"},
        {"es", "a {0}", "Vallorobia", "a Vallorobia"},                    // a club, but perhaps a feminine one
        {"it-IT", "battere il {0}", "Le Vernay", "battere il Le Vernay"}, // a French club
        {"it-IT", "dura fino al {0}; il {0}", "3 giugno", "dura fino al 3 giugno; il 3 giugno"},
        {"it-IT", "chiude il {0}", "8 ottobre", "chiude l’8 ottobre"},
        {"de-DE", "für {0}", "1. Liga", "für 1. Liga"},
        {"de-DE", "das Finale des {0}s", "Supercup", "das Finale des Supercups"},
        {"ru", "у {0}", "Спартак", "у Спартак"},
        {"ru", "С {0}", "2 июл. 2024", "Со 2 июл. 2024"},
    };
    Club& italian = AddClub(1);
    italian._countryID = Country::Italy;
    italian._clubName = "Vallorobia";
    Club& french = AddClub(2);
    french._countryID = Country::France;
    french._clubName = "Le Vernay";
    std::ranges::for_each(cases, Expect);
}

TEST_F(ClubArticles, AreFeminineForItalianClubsCalledByAnAdjective)
{
    Club& club = AddClub(1);
    club._countryID = Country::Italy;
    for (const auto& [name, shown] :
         {std::pair("Secchiana 1908", "dalla Secchiana 1908"), {"Vallorobia", "dal Vallorobia"}})
    {
        club._clubName = name;
        Expect({"it-IT", "da {0}", name, shown});
    }
}
