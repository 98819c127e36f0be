#include "server/rooms/HousePeople.h"

#include "engine/formats/KeyTexts.h"
#include "engine/templates/Resources.h"

namespace bowling {

const std::vector<HousePerson>& HousePeople() {
    static const std::vector<HousePerson> people = [] {
        std::vector<HousePerson> found;
        for (const auto& [id, text] : engine::ReadKeyTexts(engine::Resources::ReadText("people/people.txt").value_or("")))
            if (const size_t comma = text.find(", "); comma != text.npos)
                found.push_back({std::stoi(id), text.substr(0, comma), text.substr(comma + 2)});
        return found;
    }();
    return people;
}

}  // namespace bowling
