// What scripts can let the game hear, as if its server had said it, for instance what that never says:
//
//     hear NotifySystemPopUp Tonight We_close_at_nine     spaces are written as _
//     hear NotifyPayReward 0 1703                         what is left out is 0, false or empty; so are records
#include "engine/workshop/Script.h"
#include "net/game/OVNetwork.h"
#include "protocol/AllRecords.h"
#include "protocol/ClientRmi.h"

namespace bowling {

namespace {

using Line = std::vector<std::string>;

template <class Value>
Value ReadArgument(const std::string& word) {
    if constexpr (std::is_same_v<Value, std::string>) {
        std::string text = word;
        std::ranges::replace(text, '_', ' ');
        return text;
    } else if constexpr (std::is_same_v<Value, WireUID>) {
        return {word};
    } else if constexpr (std::is_arithmetic_v<Value> || std::is_enum_v<Value>) {
        return static_cast<Value>(std::atoll(word.c_str()));
    } else {
        return {};
    }
}

template <class... Args>
void Say(const Handler<void(Args...)>& handler, const Line& words) {
    size_t                      said = 2;
    [[maybe_unused]] const auto next = [&] { return said < words.size() ? words[said++] : std::string(); };
    const std::tuple<Args...>   arguments{ReadArgument<Args>(next())...};
    std::apply([&](const auto&... values) { handler(ServerHost, RmiContext::SecureReliable(), values...); }, arguments);
}

std::string Hear(const Line& words) {
    OrventoGS2C::Stub game;
    OVNetwork::Instance()->Listen(game);
#define MESSAGE(id, name, ...) \
    if (words.at(1) == #name) return game.name ? (Say(game.name, words), "") : "the game does not listen to it";
#include "protocol/OrventoGS2C.inc"
    return "there is no message " + words[1];
}

const ScriptCommand hear("hear", Hear);

}  // namespace

}  // namespace bowling
