/*
 * Turns recorded paths into zipped bytes and back. Ball and pins share Pack and Unpack and differ
 * in the number of places per sample and in how angles are rounded. Every sample takes the same
 * number of bytes, so the reader can check the whole length against the count before it takes a
 * single value.
 */
#include "core/Utility.h"
#include "engine/formats/Base64.h"
#include "engine/formats/Zip.h"
#include "simulation/BowlingDefine.h"
#include "simulation/paths/BowlingPlayRecorder.h"

namespace bowling {

namespace {

// Little-endian: the number of samples, and for each one its time and the six numbers of every place.
constexpr size_t HeadSize = 4, MostSamples = 2000, LargestPath = HeadSize + MostSamples * (2 + 12 * 100);

// In bytes: 14 for the one place of a ball, 122 for ten pins.
constexpr size_t StrideOf(size_t places) { return 2 + 12 * places; }

void Put(std::string& bytes, int value, int size = 2) {
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> 8 * i);
}
// Needs at least two bytes in the view and does not check for them. The casts to uint8_t keep a
// byte above 127 from spreading its sign over the other one.
int16_t Take(std::string_view& bytes) {
    const int value = static_cast<uint8_t>(bytes[0]) | static_cast<uint8_t>(bytes[1]) << 8;
    bytes.remove_prefix(2);
    return static_cast<int16_t>(value);
}

int16_t RoundAngle(float angle) { return static_cast<int16_t>(RoundEven(angle)); }

std::string Pack(const BowlingPlayRecorder::Path& path, size_t places, int16_t (*toAngle)(float)) {
    std::string bytes;
    Put(bytes, static_cast<int>(path.size()), 4);
    for (const auto& sample : path) {
        Put(bytes, Utility::FloatToShort(sample.time));
        for (size_t i = 0; i < places; ++i) {
            // A sample with fewer places than asked for is filled up with default ones, and
            // surplus places are dropped. Otherwise the stride would vary and the reader would
            // refuse the path.
            const auto [position, angles] = i < sample.places.size() ? sample.places[i] : BowlingPlayRecorder::Placement();
            for (const float one : {position.x, position.y, position.z}) Put(bytes, Utility::FloatToShort(one));
            for (const float one : {angles.x, angles.y, angles.z}) Put(bytes, toAngle(one));
        }
    }
    return ZipOne("data", bytes);
}

std::optional<BowlingPlayRecorder::Path> Unpack(bool isClassic, std::string_view archive, size_t places) {
    const auto bytes = UnzipFirst(archive, HeadSize + MostSamples * StrideOf(places));
    if (!bytes || bytes->size() < HeadSize) return {};
    std::string_view rest = *bytes;
    const auto       low = static_cast<uint16_t>(Take(rest)), high = static_cast<uint16_t>(Take(rest));
    const size_t     count = low | size_t{high} << 16;
    // This one comparison covers all the reads below. Three samples of a ball must leave exactly
    // 42 bytes here; a byte more or less rejects the path.
    if (rest.size() != count * StrideOf(places)) return {};

    BowlingPlayRecorder::Path path(count);
    const auto                vector = [&](float (*of)(int16_t)) {
        // Named variables fix the order of the reads. As arguments of one call, x, y and z could
        // be taken in any order.
        const float x = of(Take(rest)), y = of(Take(rest));
        return Vec3(x, y, of(Take(rest)));
    };
    for (auto& sample : path) {
        // In the classic form the leading number is a step index and goes in unscaled; the time
        // then keeps its default.
        const int16_t moment = Take(rest);
        if (isClassic)
            sample.index = moment;
        else
            sample.time = Utility::ShortToFloat(moment);
        sample.places.resize(places);
        for (auto& [position, angles] : sample.places) {
            position = vector(Utility::ShortToFloat);
            angles   = vector(Utility::ShortToFloatNoPoint);
        }
    }
    return path;
}

// Read anew at each call, so a path must be unpacked under the same pin count as it was packed:
// samples of 122 bytes do not pass as samples of 1202.
size_t PinCount() { return static_cast<size_t>(BowlingDefine::defaultPinCount); }

}  // namespace

std::string BowlingPlayRecorder::BallPathDataSerialize(const Path& path) { return Pack(path, 1, Utility::FloatToShotNoPoint); }
std::string BowlingPlayRecorder::PinPathDataSerialize(const Path& path) { return Pack(path, PinCount(), RoundAngle); }

std::optional<BowlingPlayRecorder::Path> BowlingPlayRecorder::BallPathDataDeserialize(bool isClassic, std::string_view data) {
    return Unpack(isClassic, data, 1);
}
std::optional<BowlingPlayRecorder::Path> BowlingPlayRecorder::PinPathDataDeserialize(bool isClassic, std::string_view data) {
    return Unpack(isClassic, data, PinCount());
}

std::optional<std::string> BowlingPlayRecorder::DecodePath(std::string_view text) {
    if (text.size() > LargestPath) return {};  // packed it is smaller
    return FromBase64(text);
}

}  // namespace bowling
