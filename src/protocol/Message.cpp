/*
 * Collects the bytes of a message and turns texts and whole numbers into bytes and back. A text
 * travels as UTF-16 units, low byte first, behind a compact count of its bytes; plain ASCII skips
 * the conversion both ways. The reader moves a single offset forward, so values must be read in
 * the order in which they were written.
 */
#include "protocol/Message.h"

#include "engine/text/Unicode.h"

namespace bowling {

uint8_t* Message::Extend(size_t count) {
    size_t start = size;
    size += count;
    if (size <= sizeof small) return small + start;
    // On the first growth past the small buffer, the bytes written so far move along. Pointers
    // from earlier calls are then out of date.
    if (large.empty()) large.assign(small, small + start);
    large.resize(size);
    return large.data() + start;
}

void Message::Write(std::string_view text) {
    auto write = [this](const auto& units) {
        if (units.size() > LongestText) {
            broken = true;
            return;
        }
        WriteCompact(static_cast<int64_t>(units.size() * 2));
        uint8_t* to = Extend(units.size() * 2);
        for (char16_t unit : units) {
            *to++ = static_cast<uint8_t>(unit);
            *to++ = static_cast<uint8_t>(unit >> 8);
        }
    };
    bool isAscii = std::ranges::all_of(text, [](char c) { return static_cast<uint8_t>(c) < 0x80; });
    if (isAscii)
        write(text);
    else
        write(engine::ToUtf16(text));
}

// Seven bits a byte, lowest first, with the high bit set while more follow. 100 becomes E4 00,
// because bit 0x40 of the last byte is the sign; -1 is stored as its complement 0 and becomes 40.
void Message::WriteCompact(int64_t value) {
    auto rest = static_cast<uint64_t>(value < 0 ? ~value : value);
    auto byte = [this](uint64_t bits) { Write(static_cast<uint8_t>(bits)); };
    for (; rest >= 0x80; rest >>= 7) byte(rest | 0x80);
    if (rest >= 0x40) {  // the last byte holds six bits and the sign
        byte(rest | 0x80);
        rest = 0;
    }
    byte(rest | (value < 0 ? 0x40 : 0));
}

bool MessageReader::ReadCompact(int64_t& value) {
    value         = 0;
    uint64_t bits = 0;
    for (size_t i = 0; i < 10 && i < Left(); ++i) {
        uint64_t byte = bytes[offset + i], shift = 7 * i;
        if (byte & 0x80) {
            bits |= (byte & 0x7F) << shift;
            continue;
        }
        bits |= (byte & 0x3F) << shift;
        value = static_cast<int64_t>(byte & 0x40 ? ~bits : bits);
        offset += i + 1;
        return true;
    }
    // The offset has not moved, so a number that is cut off uses up nothing.
    return false;
}

int32_t MessageReader::ReadCount() {
    int64_t count;
    // On failure this leaves 0, which callers take as empty.
    ReadCompact(count);
    return static_cast<int32_t>(count);
}

bool MessageReader::Read(std::string& text) {
    text.clear();
    int64_t count;
    if (!ReadCompact(count)) return false;
    auto length = static_cast<int32_t>(count);
    if (length < 0 || length > 1'048'576) return Break("a text of " + std::to_string(length) + " bytes");
    if (Left() < static_cast<size_t>(length)) return false;

    auto    from = bytes.subspan(offset, static_cast<size_t>(length));
    uint8_t odd  = 0;
    // Stays 0 only if each unit is below 0x80.
    for (size_t i = 0; i + 1 < from.size(); i += 2) odd |= from[i + 1] | (from[i] & 0x80);
    if (!odd) {
        text.resize(from.size() / 2);
        for (size_t i = 0; i < text.size(); ++i) text[i] = static_cast<char>(from[2 * i]);
    } else {
        std::u16string units(from.size() / 2, 0);
        std::memcpy(units.data(), from.data(), units.size() * 2);
        text = engine::ToUtf8(units);
    }
    offset += from.size();
    return true;
}

bool MessageReader::Break(std::string why) {
    // The first reason is kept. Moving to the end then leaves later reads without data.
    if (!Broken()) error = std::move(why);
    offset = bytes.size();
    return false;
}

}  // namespace bowling
