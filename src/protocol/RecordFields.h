// The fields of a record, found without a list of them: a record is a plain struct, and its fields in their order are its wire
// form.
#pragma once

#include <cstddef>
#include <type_traits>

namespace bowling {

struct AnyField {
    template <class T>
    operator T() const;
};

template <class Record, class... Fields>
consteval size_t CountFields() {
    if constexpr (requires { Record{Fields()..., AnyField()}; })
        return CountFields<Record, Fields..., AnyField>();
    else
        return sizeof...(Fields);
}

/// Calls `use` with all fields of a record. The language can split a struct only into a number of names that is written out.
template <class Record, class Use>
constexpr auto WithFields(Record& record, Use&& use) {
    constexpr size_t count = CountFields<std::remove_const_t<Record>>();
#define TEN(n) n##0, n##1, n##2, n##3, n##4, n##5, n##6, n##7, n##8, n##9
#define SPLIT(number, ...)            \
    if constexpr (count == number) {  \
        auto& [__VA_ARGS__] = record; \
        return use(__VA_ARGS__);      \
    } else
    SPLIT(1, a)
    SPLIT(2, a, b)
    SPLIT(3, a, b, c)
    SPLIT(4, a, b, c, d)
    SPLIT(5, a, b, c, d, e)
    SPLIT(6, a, b, c, d, e, f)
    SPLIT(7, a, b, c, d, e, f, g)
    SPLIT(8, a, b, c, d, e, f, g, h)
    SPLIT(9, a, b, c, d, e, f, g, h, i)
    SPLIT(11, TEN(a), b)
    SPLIT(12, TEN(a), b, c)
    SPLIT(13, TEN(a), b, c, d)
    SPLIT(16, TEN(a), b, c, d, e, f, g)
    SPLIT(18, TEN(a), b, c, d, e, f, g, h, i)
    SPLIT(24, TEN(a), TEN(b), c, d, e, f)
    SPLIT(50, TEN(a), TEN(b), TEN(c), TEN(d), TEN(e))
    static_assert(count == 0, "add a line for this number of fields");
#undef SPLIT
#undef TEN
}

}  // namespace bowling
