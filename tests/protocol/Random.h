// Messages with random contents.
#pragma once

#include "protocol/AllRecords.h"
#include "protocol/RecordFields.h"
#include "protocol/Rmi.h"

#include <random>

namespace bowling {

/// Makes values of any type that a message can carry.
class Random {
public:
    int Below(int limit) { return static_cast<int>(engine() % static_cast<unsigned>(limit)); }

    template <class T>
    void Fill(T& value) {
        if constexpr (std::is_same_v<T, bool>)
            value = Below(2);
        else if constexpr (std::is_integral_v<T>)
            value = static_cast<T>(engine());
        else if constexpr (std::is_floating_point_v<T>)
            value = static_cast<T>(Below(1000)) / 8;
        else if constexpr (std::is_enum_v<T>)
            do value = T(Below(30) - 1);
            while (!IsMember(value));
        else if constexpr (std::is_same_v<T, std::string>)
            for (int i = Below(9); i > 0; --i) value += Below(4) ? std::string(1, static_cast<char>('a' + Below(26))) : "볼";
        else if constexpr (std::is_same_v<T, DateTime>)
            value = DateTime(static_cast<int64_t>(engine() % DateTime::MaxTicks), DateTime::Kind(Below(3)));
        else if constexpr (std::is_same_v<T, engine::TimeSpan>)
            value = engine::TimeSpan(static_cast<int64_t>(engine()));
        else if constexpr (std::is_aggregate_v<T>)
            WithFields(value, [&](auto&... fields) { (Fill(fields), ...); });
        else
            for (int i = Below(4); i > 0; --i) Add(value);
    }

private:
    template <class T>
    void Add(std::vector<T>& list) {
        T item{};
        Fill(item);
        list.push_back(std::move(item));
    }
    template <class K, class V>
    void Add(Dictionary<K, V>& dictionary) {
        K key{};
        V value{};
        Fill(key);
        Fill(value);
        dictionary.Add(std::move(key), std::move(value));
    }

    std::mt19937_64 engine{20};
};

template <RmiId id, class... Args>
void SendRandom(Random& random, const Request<id, void(Args...)>& request, HostId host = ServerHost) {
    std::tuple<Args...> args;
    std::apply([&](auto&... arg) { (random.Fill(arg), ...); }, args);
    std::apply([&](const auto&... arg) { request(host, RmiContext::SecureReliable(), arg...); }, args);
}

}  // namespace bowling
