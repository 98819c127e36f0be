// Every type that a message can carry, written and read. Only the sources that build or take apart whole messages need this.
#pragma once

#include "engine/time/DateTime.h"
#include "protocol/Dictionary.h"
#include "protocol/Enums.h"
#include "protocol/Message.h"
#include "protocol/RecordFields.h"
#include "protocol/WireUID.h"

namespace bowling {

template <class T>
concept Record = std::is_aggregate_v<T>;
template <class T>
concept Enumeration = std::is_enum_v<T>;

/// Readers return whether the value was there. Most callers do not ask: what is missing reads as zero, empty or default, and
/// data that makes no sense breaks the whole message.
class CMyMarshaler {
public:
    /// Of a list or a dictionary. Nobody has so much to tell, and a few packed bytes can claim far more.
    static constexpr size_t MostItems = 50'000;

    template <Primitive T>
    static void Write(Message& message, T value) {
        message.Write(value);
    }
    static void Write(Message& message, std::string_view text) { message.Write(text); }
    static void Write(Message& message, engine::DateTime time) { message.Write(time.ToBinary()); }
    static void Write(Message& message, engine::TimeSpan span) { message.Write(span.Ticks()); }
    template <Enumeration T>
    static void Write(Message& message, T value) {
        message.Write(static_cast<int32_t>(value));
    }
    template <class T>
    static void Write(Message& message, const std::vector<T>& list) {
        message.WriteCompact(static_cast<int64_t>(list.size()));
        for (const auto& item : list) Write(message, item);
    }
    template <class K, class V>
    static void Write(Message& message, const Dictionary<K, V>& dictionary) {
        message.WriteCompact(static_cast<int64_t>(dictionary.size()));
        for (const auto& [key, value] : dictionary) {
            Write(message, key);
            Write(message, value);
        }
    }
    template <Record T>
    static void Write(Message& message, const T& record) {
        WithFields(record, [&](const auto&... fields) { (Write(message, fields), ...); });
    }

    template <Primitive T>
    static bool Read(MessageReader& message, T& value) {
        return message.Read(value);
    }
    static bool Read(MessageReader& message, std::string& text) { return message.Read(text); }
    static bool Read(MessageReader& message, engine::DateTime& time);
    static bool Read(MessageReader& message, engine::TimeSpan& span);
    /// A number without a name reads as 0, which need not have one either.
    template <Enumeration T>
    static bool Read(MessageReader& message, T& value) {
        int32_t number;
        bool    isRead = message.Read(number);
        value          = IsMember(T(number)) ? T(number) : T();
        return isRead;
    }
    /// Holds as many items as the count says, but only one more than there are bytes for.
    template <class T>
    static bool Read(MessageReader& message, std::vector<T>& list) {
        list.clear();
        for (size_t left = ReadListCount(message, SmallestSize<T>()); left && !message.Broken(); --left) {
            T item{};
            Read(message, item);
            list.push_back(std::move(item));
        }
        return !message.Broken();
    }
    template <class K, class V>
    static bool Read(MessageReader& message, Dictionary<K, V>& dictionary) {
        std::vector<std::pair<K, V>> entries;
        bool                         isUsedUp = false;
        for (int32_t left = message.ReadCount(); left > 0 && !message.Broken(); --left) {
            if (entries.size() == MostItems) return message.Break("a dictionary without end");
            size_t start       = message.Offset();
            auto& [key, value] = entries.emplace_back();
            Read(message, key);
            Read(message, value);
            // A pair without data has the empty key: there can be one.
            if (message.Offset() == start && std::exchange(isUsedUp, true))
                return message.Break("a dictionary without its pairs");
        }
        std::vector<const K*> keys;
        for (const auto& entry : entries) keys.push_back(&entry.first);
        std::sort(keys.begin(), keys.end(), [](const K* a, const K* b) { return *a < *b; });
        if (std::adjacent_find(keys.begin(), keys.end(), [](const K* a, const K* b) { return *a == *b; }) != keys.end())
            return message.Break("a key that comes twice");
        dictionary = Dictionary<K, V>(std::move(entries));
        return !message.Broken();
    }
    /// Ends at the first plain field that cannot be read and at the first enumeration without a name; the rest keeps its
    /// defaults.
    template <Record T>
    static bool Read(MessageReader& message, T& record) {
        record = T();
        return WithFields(record, [&](auto&... fields) { return (ReadField(message, fields) && ...); });
    }

private:
    /// Returns whether the record goes on.
    template <class T>
    static bool ReadField(MessageReader& message, T& field) {
        if constexpr (Enumeration<T>) {
            int32_t number;
            if (!message.Read(number) || !IsMember(T(number))) return false;
            field = T(number);
            return true;
        } else {
            bool isRead = Read(message, field);
            return isRead || !(Primitive<T> || std::is_same_v<T, std::string> || std::is_same_v<T, WireUID>);
        }
    }

    static size_t ReadListCount(MessageReader& message, size_t smallestItem);

    template <class T>
    static constexpr size_t SmallestSize() {
        if constexpr (Primitive<T>)
            return sizeof(T);
        else if constexpr (Enumeration<T>)
            return 4;
        else if constexpr (std::is_same_v<T, engine::DateTime> || std::is_same_v<T, engine::TimeSpan>)
            return 8;
        else if constexpr (Record<T>)
            return decltype(WithFields(std::declval<T&>(), [](auto&... fields) {
                return std::integral_constant<size_t, (SmallestSize<std::remove_reference_t<decltype(fields)>>() + ...)>();
            }))::value;
        else
            return 1;  // an empty text, list or dictionary
    }
};

}  // namespace bowling
