// The bytes of a message: what is written is read back by the same sequence of types, for nothing else is in them.
#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace bowling {

static_assert(std::endian::native == std::endian::little, "numbers go out as they lie in memory");

/// Numbers of fixed width and flags, which are one byte each.
template <class T>
concept Primitive = std::is_arithmetic_v<T>;

/// A message being written. Small ones, such as the samples of a rolling ball, stay inside the object.
class Message {
public:
    static constexpr size_t LongestText = 1'048'576;  ///< in UTF-16 code units

    Message() = default;
    explicit Message(std::span<const uint8_t> bytes) { std::copy(bytes.begin(), bytes.end(), Extend(bytes.size())); }

    template <Primitive T>
    void Write(T value) {
        std::memcpy(Extend(sizeof value), &value, sizeof value);
    }
    /// UTF-8 goes out as UTF-16 behind its number of bytes.
    void Write(std::string_view text);
    /// One to ten bytes; counts go out this way.
    void WriteCompact(int64_t value);
    /// Room for more bytes, to be filled at once.
    uint8_t* Extend(size_t count);

    std::span<const uint8_t> Bytes() const { return {large.empty() ? small : large.data(), size}; }
    size_t                   Size() const { return size; }

    /// Something could not be written (a text that is too long): the message must not be sent.
    bool Broken() const { return broken; }

private:
    uint8_t              small[168];  // a sample of ten pins fits
    std::vector<uint8_t> large;
    size_t               size   = 0;
    bool                 broken = false;
};

/// Reads a message where it lies. A read that lacks bytes returns false, leaves zero or the empty text and does not move on.
/// Data that no honest sender writes breaks the message: nothing more is read from it, and `Error` says why.
class MessageReader {
public:
    explicit MessageReader(std::span<const uint8_t> bytes) : bytes(bytes) {}
    explicit MessageReader(const Message& message) : MessageReader(message.Bytes()) {}
    explicit MessageReader(Message&&) = delete;

    template <Primitive T>
    bool Read(T& value) {
        value = {};
        if (Left() < sizeof value) return false;
        if constexpr (std::is_same_v<T, bool>)
            value = bytes[offset] != 0;
        else
            std::memcpy(&value, bytes.data() + offset, sizeof value);
        offset += sizeof value;
        return true;
    }
    bool Read(std::string& text);
    bool ReadCompact(int64_t& value);
    /// A count keeps the low 32 bits; none when it cannot be read.
    int32_t ReadCount();

    size_t                   Offset() const { return offset; }
    void                     SetOffset(size_t newOffset) { offset = std::min(newOffset, bytes.size()); }
    size_t                   Left() const { return bytes.size() - offset; }
    std::span<const uint8_t> Bytes() const { return bytes; }

    bool               Broken() const { return !error.empty(); }
    const std::string& Error() const { return error; }
    /// Ends the reading. Returns false, as a failed read does.
    bool Break(std::string why);

private:
    std::span<const uint8_t> bytes;
    size_t                   offset = 0;
    std::string              error;
};

}  // namespace bowling
