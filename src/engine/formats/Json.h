// JSON as a value of our own.
#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

/// A JSON value. Members keep their order, whole numbers stay apart from fractions.
///
///     const auto reply = Json::Parse(text);                   // none: no JSON at all
///     if (!reply || !reply->IsObject()) return Fail();
///     const int32_t code = (*reply)["ERR"].To<int32_t>();     // 0 if absent or no number
class Json {
public:
    using List   = std::vector<Json>;
    using Object = std::vector<std::pair<std::string, Json>>;

    Json() = default;  ///< null
    template <std::integral T>
    Json(T whole) : value(static_cast<std::conditional_t<std::is_same_v<T, bool>, bool, int64_t>>(whole)) {}
    Json(std::floating_point auto value) : value(static_cast<double>(value)) {}
    Json(const char* value) : value(std::string(value)) {}
    Json(std::string_view value) : value(std::string(value)) {}
    Json(std::string value) : value(std::move(value)) {}
    Json(List items) : value(std::move(items)) {}
    Json(Object members) : value(std::move(members)) {}

    static std::optional<Json> Parse(std::string_view text);
    /// Without white space.
    std::string Write() const;

    bool IsNull() const { return value.index() == 0; }
    bool IsBool() const { return Is<bool>(); }
    bool IsWhole() const { return Is<int64_t>(); }
    bool IsNumber() const { return IsWhole() || Is<double>(); }
    bool IsText() const { return Is<std::string>(); }
    bool IsList() const { return Is<List>(); }
    bool IsObject() const { return Is<Object>(); }

    /// The member, or none if it is absent or this is no object. Of two with one name the last counts.
    const Json* Find(std::string_view key) const;
    /// The same with null for what is absent.
    const Json& operator[](std::string_view key) const;
    /// Replaces the member or appends it; whatever is no object becomes one.
    Json& Set(std::string_view key, Json member);
    void  Erase(std::string_view key);
    /// Appends an item; whatever is no list becomes one.
    Json& Add(Json item);

    /// Empty if this is something else.
    const List&        Items() const;
    const Object&      Members() const;
    const std::string& Text() const;

    /// The number or truth value as such a type, fractions cut off; the fallback if it is none or does not fit.
    template <class T>
    requires std::is_arithmetic_v<T> T To(T fallback = {})
    const;

    bool operator==(const Json&) const = default;

private:
    template <class T>
    bool Is() const {
        return std::holds_alternative<T>(value);
    }

    std::variant<std::monostate, bool, int64_t, double, std::string, List, Object> value;
};

template <class T>
requires std::is_arithmetic_v<T> T Json::To(T fallback)
const {
    if constexpr (std::is_same_v<T, bool>) {
        const bool* truth = std::get_if<bool>(&value);
        return truth ? *truth : fallback;
    } else if (const int64_t* whole = std::get_if<int64_t>(&value)) {
        if constexpr (std::is_integral_v<T>)
            return std::in_range<T>(*whole) ? static_cast<T>(*whole) : fallback;
        else
            return static_cast<T>(*whole);
    } else if (const double* fraction = std::get_if<double>(&value)) {
        if constexpr (std::is_floating_point_v<T>) return static_cast<T>(*fraction);
        // The largest 64-bit numbers are no doubles: 2^63 is the first that does not fit.
        constexpr double Limit = 9223372036854775808.0;
        if (*fraction >= -Limit && *fraction < Limit) return Json(static_cast<int64_t>(*fraction)).To<T>(fallback);
    }
    return fallback;
}

}  // namespace engine
