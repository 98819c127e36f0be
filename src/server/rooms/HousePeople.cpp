/*
 * Reads the house's people from a text resource and answers who they are and how far they have
 * come. Their figures are computed from the id and a level, so the same person shows the same ones
 * each time. HousePeople and Town each read the list at their first call and keep their own copy,
 * in which the finders look.
 */
#include "server/rooms/HousePeople.h"

#include "data/AccountInfoManager.h"
#include "engine/formats/KeyTexts.h"
#include "engine/log/Log.h"
#include "engine/objects/Fields.h"
#include "engine/templates/Resources.h"
#include "engine/text/Words.h"
#include "server/store/Accounts.h"

namespace bowling {

std::string HousePerson::Alias() const { return Account::AliasOf(Pid()); }

int HousePerson::LevelBeside(int level) const {
    // The id shifts him by -1 to 2 levels, never below 1: beside level 10, id 7 gives 10 + 3 - 1 =
    // 12. The loop then brings him back from beyond the highest level.
    int his = std::max(1, level + id % 4 - 1);
    while (his > level && AccountInfoManager::Instance()->IsHighest(his - 1)) --his;
    return his;
}
// Divides first, so the tenths are whole: with 105 to reach, id 7 has 10 * 7 = 70.
int HousePerson::ExpAt(int level) const { return AccountInfoManager::Instance()->GetLevelMaxExp(level) / 10 * (id % 10); }

static std::vector<HousePerson> ReadPeople() {
    std::vector<HousePerson> found;
    for (const auto& [id, text] : engine::ReadKeyTexts(engine::Resources::ReadText("people/people.txt").value_or(""))) {
        std::string_view rest = text, name = engine::TakeWord(rest, ',');
        int              number = 0;
        if (!engine::ReadValue(id, number)) {
            engine::LogWarning("people/people.txt: \"", id, "\" is no number, so nobody is called ", text);
            continue;
        }
        found.push_back({number, std::string(engine::TakeWord(name)), std::string(engine::Trimmed(rest))});
    }
    return found;
}

const std::vector<HousePerson>& HousePeople() {
    static const std::vector<HousePerson> people = [] {
        std::vector<HousePerson> all = ReadPeople();
        std::erase_if(all, [](const HousePerson& one) { return one.country.empty(); });
        return all;
    }();
    return people;
}

const std::vector<HousePerson>& Town() {
    static const std::vector<HousePerson> people = [] {
        std::vector<HousePerson> all = ReadPeople();
        std::erase_if(all, [](const HousePerson& one) { return !one.IsOfTown(); });
        return all;
    }();
    return people;
}

template <class Number>
static const HousePerson* Find(const std::vector<HousePerson>& people, const Number& number, auto of) {
    const auto found = std::ranges::find(people, number, of);
    // Points into the list searched: the same person found through Town and through HousePeople
    // has two addresses, so compare ids.
    return found == people.end() ? nullptr : &*found;
}

const HousePerson* HousePersonAt(int pid) { return Find(HousePeople(), pid, &HousePerson::Pid); }
const HousePerson* FindHousePerson(int id) { return Find(HousePeople(), id, &HousePerson::id); }
const HousePerson* PersonOfTown(const std::string& id) {
    const int number = std::atoi(id.c_str());
    // Turning the number back into text refuses "007" and "12x", which atoi would read as 7 and
    // 12.
    return std::to_string(number) == id ? Find(Town(), number, &HousePerson::id) : nullptr;
}

}  // namespace bowling
