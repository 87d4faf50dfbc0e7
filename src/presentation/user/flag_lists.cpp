#include "presentation/user/flag_lists.h"

#include "engine/text/terms.h"
#include "engine/ui/controls/dropdown.h"
#include "presentation/emblems/flag.h"
#include "world/persistence/data_manager.h"
#include "world/util/utils.h"

using engine::Dropdown;
using engine::Terms;

static void FillWithFlags(View list, const std::vector<Dropdown::Option>& options, int chosen,
                          std::function<void(int)> choose)
{
    Dropdown& dropdown = list.As<Dropdown>();
    dropdown.Clear();
    for (const Dropdown::Option& option : options)
        dropdown.AddOption(option);
    const auto showFlag = [list, options](int index) {
        if (list["flag"].Show(index >= 0).IsShown())
            list["flag"].Image(options[index].icon);
    };
    showFlag(chosen);
    list.Choose(chosen).OnChange([showFlag, choose](int index) {
        showFlag(index);
        choose(index);
    });
}

template <class Items, class Item>
static int PlaceIn(const Items& items, const Item& item)
{
    const auto found = std::ranges::find(items, item);
    return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

void FlagList::Countries(View list, std::span<const Country> countries, Country chosen,
                         std::function<void(Country)> choose)
{
    std::vector<Dropdown::Option> options;
    for (const Country country : countries)
        options.push_back({Utils::GetCountryString(country), Flag::ImageOf(country)});
    FillWithFlags(list, options, PlaceIn(countries, chosen),
                  [kept = std::vector(countries.begin(), countries.end()), choose](int index) { choose(kept[index]); });
}

void FlagList::Languages(View list)
{
    std::vector<Dropdown::Option> options;
    for (const std::string_view code : Terms::Languages())
        options.push_back({NameOfLanguage(code), Flag::ImageOfLanguage(code)});
    FillWithFlags(list, options, PlaceIn(Terms::Languages(), Terms::Language()),
                  [](int index) { DataManager::ChooseLanguage(std::string(Terms::Languages()[index])); });
}

std::string FlagList::NameOfLanguage(std::string_view code)
{
    constexpr const char* kNames[] = {"EnglishUK",  "EnglishUS", "French",  "German",  "Italian", "Spanish",
                                      "Portuguese", "Dutch",     "Turkish", "Russian", "Chinese", "Korean"};
    const auto place = static_cast<std::size_t>(PlaceIn(Terms::Languages(), code));
    return place < std::size(kNames) ? Terms::Get(kNames[place]) : std::string(code);
}
