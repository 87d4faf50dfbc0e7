#include "engine/text/format.h"

#include <algorithm>
#include <fmt/core.h>

namespace engine
{
namespace
{
struct DateTexts
{
    std::string_view language;
    std::string_view longDate, shortDate, monthAndYear, dayAndMonth;
    std::string_view months, shortMonths, weekdays, shortWeekdays; // from January, from Sunday
    std::string_view monthsAfterDay = {};                          // where the name changes beside a day's number
};

constexpr std::string_view kEnglishMonths =
    "January|February|March|April|May|June|July|August|September|October|November|December";
constexpr std::string_view kEnglishShortMonths = "Jan|Feb|Mar|Apr|May|Jun|Jul|Aug|Sep|Oct|Nov|Dec";
constexpr std::string_view kEnglishWeekdays = "Sunday|Monday|Tuesday|Wednesday|Thursday|Friday|Saturday";
constexpr std::string_view kEnglishShortWeekdays = "Sun|Mon|Tue|Wed|Thu|Fri|Sat";

constexpr DateTexts kDateTexts[] = {
    {"en-GB", "d MMMM yyyy", "dd/MM/yyyy", "MMMM yyyy", "d MMM", kEnglishMonths, kEnglishShortMonths, kEnglishWeekdays,
     kEnglishShortWeekdays},
    {"en-US", "MMMM d, yyyy", "M/d/yyyy", "MMMM yyyy", "MMM d", kEnglishMonths, kEnglishShortMonths, kEnglishWeekdays,
     kEnglishShortWeekdays},
    {"fr-FR", "d MMMM yyyy", "dd/MM/yyyy", "MMMM yyyy", "d MMM",
     "janvier|février|mars|avril|mai|juin|juillet|août|septembre|octobre|novembre|décembre",
     "janv.|févr.|mars|avr.|mai|juin|juil.|août|sept.|oct.|nov.|déc.",
     "dimanche|lundi|mardi|mercredi|jeudi|vendredi|samedi", "dim.|lun.|mar.|mer.|jeu.|ven.|sam."},
    {"de-DE", "d. MMMM yyyy", "dd.MM.yyyy", "MMMM yyyy", "d. MMM",
     "Januar|Februar|März|April|Mai|Juni|Juli|August|September|Oktober|November|Dezember",
     "Jan.|Feb.|März|Apr.|Mai|Juni|Juli|Aug.|Sept.|Okt.|Nov.|Dez.",
     "Sonntag|Montag|Dienstag|Mittwoch|Donnerstag|Freitag|Samstag", "So|Mo|Di|Mi|Do|Fr|Sa"},
    {"it-IT", "d MMMM yyyy", "dd/MM/yyyy", "MMMM yyyy", "d MMM",
     "gennaio|febbraio|marzo|aprile|maggio|giugno|luglio|agosto|settembre|ottobre|novembre|dicembre",
     "gen|feb|mar|apr|mag|giu|lug|ago|set|ott|nov|dic", "domenica|lunedì|martedì|mercoledì|giovedì|venerdì|sabato",
     "dom|lun|mar|mer|gio|ven|sab"},
    {"es", "d 'de' MMMM 'de' yyyy", "dd/MM/yyyy", "MMMM 'de' yyyy", "d MMM",
     "enero|febrero|marzo|abril|mayo|junio|julio|agosto|septiembre|octubre|noviembre|diciembre",
     "ene|feb|mar|abr|may|jun|jul|ago|sep|oct|nov|dic", "domingo|lunes|martes|miércoles|jueves|viernes|sábado",
     "dom|lun|mar|mié|jue|vie|sáb"},
    {"pt", "d 'de' MMMM 'de' yyyy", "dd/MM/yyyy", "MMMM 'de' yyyy", "d MMM",
     "janeiro|fevereiro|março|abril|maio|junho|julho|agosto|setembro|outubro|novembro|dezembro",
     "jan|fev|mar|abr|mai|jun|jul|ago|set|out|nov|dez",
     "domingo|segunda-feira|terça-feira|quarta-feira|quinta-feira|sexta-feira|sábado", "dom|seg|ter|qua|qui|sex|sáb"},
    {"nl", "d MMMM yyyy", "dd-MM-yyyy", "MMMM yyyy", "d MMM",
     "januari|februari|maart|april|mei|juni|juli|augustus|september|oktober|november|december",
     "jan|feb|mrt|apr|mei|jun|jul|aug|sep|okt|nov|dec", "zondag|maandag|dinsdag|woensdag|donderdag|vrijdag|zaterdag",
     "zo|ma|di|wo|do|vr|za"},
    {"tr", "d MMMM yyyy", "dd.MM.yyyy", "MMMM yyyy", "d MMM",
     "Ocak|Şubat|Mart|Nisan|Mayıs|Haziran|Temmuz|Ağustos|Eylül|Ekim|Kasım|Aralık",
     "Oca|Şub|Mar|Nis|May|Haz|Tem|Ağu|Eyl|Eki|Kas|Ara", "Pazar|Pazartesi|Salı|Çarşamba|Perşembe|Cuma|Cumartesi",
     "Paz|Pzt|Sal|Çar|Per|Cum|Cmt"},
    {"ru", "d MMMM yyyy 'г.'", "dd.MM.yyyy", "MMMM yyyy 'г.'", "d MMM",
     "январь|февраль|март|апрель|май|июнь|июль|август|сентябрь|октябрь|ноябрь|декабрь",
     "янв|фев|мар|апр|мая|июн|июл|авг|сен|окт|ноя|дек", "воскресенье|понедельник|вторник|среда|четверг|пятница|суббота",
     "вс|пн|вт|ср|чт|пт|сб", "января|февраля|марта|апреля|мая|июня|июля|августа|сентября|октября|ноября|декабря"},
    {"zh-CN", "yyyy年M月d日", "yyyy/M/d", "yyyy年M月", "M月d日",
     "一月|二月|三月|四月|五月|六月|七月|八月|九月|十月|十一月|十二月",
     "1月|2月|3月|4月|5月|6月|7月|8月|9月|10月|11月|12月", "星期日|星期一|星期二|星期三|星期四|星期五|星期六",
     "周日|周一|周二|周三|周四|周五|周六"},
    {"ko", "yyyy년 M월 d일", "yyyy. M. d.", "yyyy년 M월", "M월 d일",
     "1월|2월|3월|4월|5월|6월|7월|8월|9월|10월|11월|12월", "1월|2월|3월|4월|5월|6월|7월|8월|9월|10월|11월|12월",
     "일요일|월요일|화요일|수요일|목요일|금요일|토요일", "일|월|화|수|목|금|토"},
};

std::string_view Pick(std::string_view list, int index)
{
    for (; index > 0; --index)
        list.remove_prefix(list.find('|') + 1);
    return list.substr(0, list.find('|'));
}

/// What each language writes in an order of its own; anything else is written as the pattern says.
std::string_view InThisLanguage(std::string_view pattern, const DateTexts& texts)
{
    if (pattern == "D")
        return texts.longDate;
    if (pattern == "d")
        return texts.shortDate;
    if (pattern == "MMMM yyyy")
        return texts.monthAndYear;
    return pattern == "d MMM" ? texts.dayAndMonth : pattern;
}

bool NamesTheDay(std::string_view pattern)
{
    const std::size_t day = pattern.find('d');
    return day != pattern.npos && pattern.substr(day, 3) != "ddd";
}

/// `count` times the same letter of a pattern, as a part of the date.
std::string Part(char letter, std::size_t count, Date date, const DateTexts& texts, bool afterDay)
{
    switch (letter)
    {
    case 'd':
        if (count > 2)
            return std::string(Pick(count == 3 ? texts.shortWeekdays : texts.weekdays, date.Weekday()));
        return fmt::format("{:0{}}", date.Day(), count);
    case 'M':
        if (count == 3)
            return std::string(Pick(texts.shortMonths, date.Month() - 1));
        if (count > 3)
            return std::string(Pick(afterDay && !texts.monthsAfterDay.empty() ? texts.monthsAfterDay : texts.months,
                                    date.Month() - 1));
        return fmt::format("{:0{}}", date.Month(), count);
    case 'y':
        return count > 2 ? fmt::format("{:04}", date.Year()) : fmt::format("{:02}", date.Year() % 100);
    default:
        return std::string(count, letter);
    }
}
}

std::string FormatDate(Date date, std::string_view pattern, std::string_view language)
{
    const auto texts = std::ranges::find(kDateTexts, language, &DateTexts::language);
    if (texts == std::end(kDateTexts))
        throw FormatError(fmt::format("No way to write dates is known for the language {}", language));
    pattern = InThisLanguage(pattern, *texts);
    const bool afterDay = NamesTheDay(pattern);

    std::string text;
    while (!pattern.empty())
    {
        const char letter = pattern[0];
        if (letter == '\'')
        {
            const std::size_t end = pattern.find('\'', 1);
            if (end == pattern.npos)
                throw FormatError("A quotation mark has no partner in the pattern of a date");
            text += pattern.substr(1, end - 1);
            pattern.remove_prefix(end + 1);
            continue;
        }
        const std::size_t count = std::min(pattern.find_first_not_of(letter), pattern.size());
        text += Part(letter, count, date, *texts, afterDay);
        pattern.remove_prefix(count);
    }
    return text;
}
}
