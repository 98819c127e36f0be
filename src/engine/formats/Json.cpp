/*
 * Reads JSON text into a tree of values, writes it back and looks things up in it. For reading,
 * nlohmann's parser calls the Builder event by event; it keeps a stack of unfinished lists and
 * objects and puts each finished value into the level above. Writing walks the tree recursively
 * and appends to one string. Lookups and accessors answer with shared empty values where a member
 * is absent or the type is another.
 */
#include "engine/formats/Json.h"

#include <nlohmann/json.hpp>

#include <charconv>

namespace engine {

namespace {

/// Builds the value while the text is read.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    Json root;

    bool null() override { return Put({}); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(int64_t value) override { return Put(value); }
    // Whole numbers without a minus arrive here. Those above 2^63 - 1 do not fit the signed type
    // and become doubles, which may round them.
    bool number_unsigned(uint64_t value) override {
        return std::in_range<int64_t>(value) ? Put(value) : Put(static_cast<double>(value));
    }
    bool number_float(double value, const std::string&) override { return Put(value); }
    bool string(std::string& value) override { return Put(std::move(value)); }
    bool binary(nlohmann::json::binary_t&) override { return false; }
    // The name waits here until its value arrives; Put or Open then takes it.
    bool key(std::string& value) override { return name = std::move(value), true; }
    bool start_object(size_t) override { return Open(true); }
    bool start_array(size_t) override { return Open(false); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    // False stops the parser, and Parse then returns none.
    bool parse_error(size_t, const std::string&, const nlohmann::json::exception&) override { return false; }

private:
    // A list or object whose closing bracket is still to come. Only one of the two containers is
    // filled, as isObject tells.
    struct Level {
        bool         isObject;
        std::string  name;  // under which it goes into the level above
        Json::Object members;
        Json::List   items;
    };

    // With no level open the value is the whole document; otherwise it goes into the innermost
    // level, in an object under the waiting name.
    bool Put(Json value) {
        if (open.empty())
            root = std::move(value);
        else if (open.back().isObject)
            open.back().members.emplace_back(std::move(name), std::move(value));
        else
            open.back().items.push_back(std::move(value));
        return true;
    }
    bool Open(bool isObject) {
        constexpr size_t Deepest = 100;  // values are freed and written level by level on the stack
        if (open.size() == Deepest) return false;
        // The level takes its own name along, because the keys inside it will overwrite the
        // waiting one.
        open.push_back({isObject, std::move(name), {}, {}});
        return true;
    }
    bool Close() {
        // The level must leave the stack and its name must be back before Put, which then finds
        // the parent on top. In {"a":{"b":1}} the inner level keeps a while b is read; on closing,
        // a returns and the inner object goes under it.
        Level level = std::move(open.back());
        open.pop_back();
        name = std::move(level.name);
        return Put(level.isObject ? Json(std::move(level.members)) : Json(std::move(level.items)));
    }

    std::vector<Level> open;
    std::string        name;
};

// The library's dump adds the quotes and escapes.
void WriteText(std::string_view text, std::string& out) {
    // Invalid UTF-8 from outside is replaced, so that what was written can always be read.
    out += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

void WriteNumber(double value, std::string& out) {
    // JSON has no notation for infinity or NaN.
    if (!std::isfinite(value)) {
        out += "null";
        return;
    }
    char       digits[32];
    // Gives the shortest digits that read back as the same double, at most 24 characters, so the
    // buffer suffices.
    const auto end  = std::to_chars(digits, std::end(digits), value).ptr;
    const auto text = std::string_view(digits, static_cast<size_t>(end - digits));
    out += text;
    // 2.0 comes out as 2 and gets its .0 back; 1e+30 has an e and stays as it is.
    if (text.find_first_of(".e") == text.npos) out += ".0";  // reads back as a fraction
}

void Write(const Json& json, std::string& out) {
    const char* comma = "";
    if (json.IsObject()) {
        out += '{';
        for (const auto& [key, member] : json.Members()) {
            // Empty before the first member, a comma before each later one.
            out += std::exchange(comma, ",");
            WriteText(key, out);
            out += ':';
            Write(member, out);
        }
        out += '}';
    } else if (json.IsList()) {
        out += '[';
        for (const Json& item : json.Items()) {
            out += std::exchange(comma, ",");
            Write(item, out);
        }
        out += ']';
    } else if (json.IsText())
        WriteText(json.Text(), out);
    else if (json.IsWhole())
        out += std::to_string(json.To<int64_t>());
    else if (json.IsNumber())
        WriteNumber(json.To<double>(), out);
    else
        out += json.IsNull() ? "null" : json.To<bool>() ? "true" : "false";
}

/// The member of that name, or none.
template <class Members>
auto Locate(Members& members, std::string_view key) -> decltype(&members.front().second) {
    // Goes from the back, so that the last of several equal names is found first.
    for (size_t i = members.size(); i-- > 0;)
        if (members[i].first == key) return &members[i].second;
    return nullptr;
}

}  // namespace

std::optional<Json> Json::Parse(std::string_view text) {
    Builder builder;
    if (!nlohmann::json::sax_parse(text, &builder)) return {};
    return std::move(builder.root);
}

std::string Json::Write() const {
    std::string out;
    // Qualified, since the member function of the same name hides the free one.
    engine::Write(*this, out);
    return out;
}

const Json* Json::Find(std::string_view key) const { return Locate(Members(), key); }

const Json& Json::operator[](std::string_view key) const {
    // Lives until the program ends, so the reference stays good and lookups can be chained:
    // json["a"]["b"] is null even if a is absent.
    static const Json none;
    const Json*       member = Find(key);
    return member ? *member : none;
}

Json& Json::Set(std::string_view key, Json member) {
    if (!IsObject()) value = Object();
    Object& members = std::get<Object>(value);
    // Changes the same member that Find returns and leaves it in its place.
    if (Json* old = Locate(members, key))
        *old = std::move(member);
    else
        members.emplace_back(key, std::move(member));
    return *this;
}

void Json::Erase(std::string_view key) {
    if (Object* members = std::get_if<Object>(&value))
        std::erase_if(*members, [&](const auto& member) { return member.first == key; });
}

Json& Json::Add(Json item) {
    if (!IsList()) value = List();
    std::get<List>(value).push_back(std::move(item));
    return *this;
}

template <class T>
static const T& GetOrEmpty(const auto& value) {
    // One for each type, so that a reference can be returned when the value holds something else.
    static const T empty;
    const T*       held = std::get_if<T>(&value);
    return held ? *held : empty;
}
const Json::List&   Json::Items() const { return GetOrEmpty<List>(value); }
const Json::Object& Json::Members() const { return GetOrEmpty<Object>(value); }
const std::string&  Json::Text() const { return GetOrEmpty<std::string>(value); }

}  // namespace engine
