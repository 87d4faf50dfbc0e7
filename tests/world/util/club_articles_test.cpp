#include "engine/text/format.h"
#include "world/small_world.h"

using engine::Terms;

using ClubArticles = SmallWorld;

TEST_F(ClubArticles, ComeWithTheirClubsIntoASentence)
{
    const struct
    {
        const char *language, *text, *name, *shown;
    } cases[] = {
        {"fr-FR", "la défaite contre {0}", "AS Port-Cauchois", "la défaite contre l’AS Port-Cauchois"},
        {"fr-FR", "est prêté à {0}", "CA La Ribera", "est prêté au CA La Ribera"},
        {"fr-FR", "À {0}, on y croit", "Stade Aveyrac", "Au Stade Aveyrac, on y croit"},
        {"fr-FR", "les fans de {0}", "Union Salbeek", "les fans de l’Union Salbeek"},
        {"fr-FR", "les fans de {0}", "Astley Rovers", "les fans d’Astley Rovers"},
        {"fr-FR", "C’est {0} qui a le ballon", "AS Port-Cauchois", "C’est l’AS Port-Cauchois qui a le ballon"},
        {"fr-FR", "{0} – Moss", "RC Lysbourg", "RC Lysbourg – Moss"},
        {"it-IT", "l’amichevole con {0}", "Real Altamesa", "l’amichevole con il Real Altamesa"},
        {"it-IT", "Da {0}", "Eskerby Wanderers", "Dall’Eskerby Wanderers"},
        {"it-IT", "la maglia di {0}", "Staithwick Town", "la maglia dello Staithwick Town"},
        {"it-IT", "il successo su {0}", "Thornkirk City", "il successo sul Thornkirk City"},
        {"it-IT", "passa a {0}", "Virtus Albare", "passa alla Virtus Albare"},
        {"it-IT", "contro {0}", "AC Albare", "contro l’AC Albare"},
        {"it-IT", "di {0}", "Real Sociedad", "della Real Sociedad"},
        {"it-IT", "a {0}", "Yarrowby Town", "a Yarrowby Town"},
        {"it-IT", "Prima di {0}–Moss", "Real Altamesa", "Prima di Real Altamesa–Moss"},
        {"it-IT", "{0} vince", "Real Altamesa", "Real Altamesa vince"},
        {"it-IT", "Il {0} vince", "Staithwick Town", "Lo Staithwick Town vince"},
        {"it-IT", "battere il {0}", "Virtus Albare", "battere la Virtus Albare"},
        {"it-IT", "battere il {0}", "Stourgate Victoria", "battere lo Stourgate Victoria"},
        {"it-IT", "dura fino al {0}; il {0}", "3 giugno", "dura fino al 3 giugno; il 3 giugno"},
        {"es", "la afición de {0}", "Deportivo Port Llevant", "la afición del Deportivo Port Llevant"},
        {"es", "A {0}", "Altamesa CF", "Al Altamesa CF"},
        {"es", "contra {0}", "UD Pilarica de Ebro", "contra la UD Pilarica de Ebro"},
        {"es", "Gana {0}", "Real Sociedad", "Gana la Real Sociedad"},
        {"es", "¿{0} gana?", "Real Altamesa", "¿El Real Altamesa gana?"},
        {"es", "Al final, {0} gana", "Real Altamesa", "Al final, el Real Altamesa gana"},
        {"es", "contra {0}", "Hodderby Town", "contra el Hodderby Town"},
        {"es", "cedido a {0}", "Olympique Aveyrac", "cedido al Olympique Aveyrac"},
        {"es", "contra {0}", "Nenebury", "contra Nenebury"},
        {"es", "{0} - Moss", "Real Altamesa", "Real Altamesa - Moss"},
        {"es", "Antes del {0} - Moss", "Real Altamesa", "Antes del Real Altamesa - Moss"},
        {"de-DE", "ein Platz bei {0}", "SV Fuldatal", "ein Platz beim SV Fuldatal"},
        {"de-DE", "Von {0}", "1. FC Lindenloh", "Vom 1. FC Lindenloh"},
        {"de-DE", "gegen {0}", "AFC Rotherwick", "gegen den AFC Rotherwick"},
        {"de-DE", "Ich erwarte {0}", "AFC Rotherwick", "Ich erwarte den AFC Rotherwick"},
        {"de-DE", "zu {0}", "SpVgg Harzrode", "zur SpVgg Harzrode"},
        {"de-DE", "Sie glauben, dass {0} gewinnt", "SV Fuldatal", "Sie glauben, dass der SV Fuldatal gewinnt"},
        {"de-DE", "bei {0}", "Eintracht Weserau", "bei Eintracht Weserau"},
        {"de-DE", "für {0}", "1. Liga", "für 1. Liga"},
        {"de-DE", "{0} – Moss", "SV Fuldatal", "SV Fuldatal – Moss"},
        {"ru", "Мяч чаще у {0}.", "Заря", "Мяч чаще у ФК «Заря»."},
        {"ru", "{0} получил игрока", "Заря", "ФК «Заря» получил игрока"},
        {"ru", "{0}: сегодня его день", "Заря", "ФК «Заря»: сегодня его день"},
        {"ru", "«В матче с {0} он прятался»", "Заря", "«В матче с ФК „Заря“ он прятался»"},
        {"ru", "Клубу {0} нужен тренер", "Заря", "Клубу Заря нужен тренер"},
        {"ru", "{0} 2:1 Moss", "Заря", "Заря 2:1 Moss"},
        {"ru", "у {0}", "ФК Заря", "у ФК Заря"},
        {"ru", "у {0}", "Спартак", "у Спартак"}, // no club of this game
        {"ru", "у {0}", "Hodderby Town", "у Hodderby Town"},
    };
    AddClub(1)._clubName = "Заря";
    for (const auto& c : cases)
    {
        Terms::SetLanguage(c.language);
        EXPECT_EQ(engine::FormatText(c.text, c.name), c.shown);
    }
    Terms::SetLanguage("en-GB");
}
