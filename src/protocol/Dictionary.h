#pragma once

#include <algorithm>
#include <initializer_list>
#include <utility>
#include <vector>

namespace bowling {

/// Values by key, in the order in which they were added: that order goes out on the wire. Meant for dozens of entries.
template <class Key, class Value>
class Dictionary {
public:
    using Entry = std::pair<Key, Value>;

    Dictionary() = default;
    Dictionary(std::initializer_list<Entry> list) {
        for (const Entry& entry : list) Add(entry.first, entry.second);
    }
    /// Takes entries whose keys are known to differ.
    explicit Dictionary(std::vector<Entry> entries) : entries(std::move(entries)) {}

    /// Changes nothing and returns false when the key is there already.
    bool Add(Key key, Value value) {
        if (Find(key)) return false;
        entries.emplace_back(std::move(key), std::move(value));
        return true;
    }
    Value& operator[](const Key& key) {
        if (Value* value = Find(key)) return *value;
        return entries.emplace_back(key, Value()).second;
    }
    const Value* Find(const Key& key) const {
        auto entry = std::find_if(entries.begin(), entries.end(), [&](const Entry& e) { return e.first == key; });
        return entry == entries.end() ? nullptr : &entry->second;
    }
    Value* Find(const Key& key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }
    bool   Contains(const Key& key) const { return Find(key); }

    size_t size() const { return entries.size(); }
    bool   empty() const { return entries.empty(); }
    auto   begin() const { return entries.begin(); }
    auto   end() const { return entries.end(); }

    bool operator==(const Dictionary&) const = default;

private:
    std::vector<Entry> entries;
};

}  // namespace bowling
