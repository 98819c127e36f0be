/*
 * Packs and unpacks zlib streams and ZIP archives in memory. Decompress grows its buffer step by
 * step up to the limit, since a zlib stream does not tell its unpacked size. A ZIP entry does, so
 * ReadEntry compares that size with the limit before it allocates. ZipPack checks paths and the
 * sum of sizes once on opening, then keeps the archive and its reader together for later reads.
 */
#include "engine/formats/Zip.h"

#include "engine/templates/Resources.h"

#include <zip.h>
#include <zlib.h>

namespace engine {

std::string Compress(std::string_view bytes) {
    // The worst case; compress replaces it with the true length, to which the stream is then cut.
    uLongf      size = compressBound(bytes.size());
    std::string stream(size, '\0');
    compress(reinterpret_cast<Bytef*>(stream.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
    stream.resize(size);
    return stream;
}

std::optional<std::string> Decompress(std::string_view stream, size_t largest) {
    z_stream state{};
    state.next_in  = reinterpret_cast<Bytef*>(const_cast<char*>(stream.data()));
    state.avail_in = static_cast<uInt>(stream.size());
    // zlib counts the input in an unsigned int. A longer stream would be cut by the cast, which
    // the comparison notices.
    if (stream.size() != state.avail_in || inflateInit(&state) != Z_OK) return {};
    // At the largest size_t the sum wraps to 0, and max then keeps the limit itself.
    const size_t end = std::max(largest, largest + 1);  // one more byte tells that it is too large
    std::string  bytes;
    int          result = Z_OK;
    // Ends with the stream, on an error or once the limit is passed. A stream that is cut off ends
    // it too, as inflate reports an error when it can get no further.
    while (result == Z_OK && bytes.size() <= largest) {
        const size_t before = bytes.size();
        // A stream of 100 bytes starts with room for 464 and doubles to 928; with a limit of 900
        // the second step stops at 901.
        bytes.resize(std::min(std::max(before * 2, stream.size() * 4 + 64), end));
        state.next_out  = reinterpret_cast<Bytef*>(bytes.data() + before);
        state.avail_out = static_cast<uInt>(std::min<size_t>(bytes.size() - before, std::numeric_limits<uInt>::max()));
        result          = inflate(&state, Z_NO_FLUSH);
        // Cut to what was really written, so that the next round goes on right behind it.
        bytes.resize(state.total_out);
    }
    inflateEnd(&state);
    // Only the end mark shows that the stream was complete and its check sum right.
    if (result != Z_STREAM_END || bytes.size() > largest) return {};
    return bytes;
}

namespace {

// The zero tells libzip not to free the bytes. They are not copied either, so they must outlive
// the source.
zip_source_t* Source(std::string_view bytes) { return zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr); }

/// The archive's reader, which needs the bytes as long as it lives; none if it is broken.
zip_t* OpenArchive(std::string_view archive) {
    zip_source_t* source = Source(archive);
    zip_t*        reader = zip_open_from_source(source, ZIP_RDONLY, nullptr);
    // The reader takes over the source only if opening succeeds.
    if (!reader) zip_source_free(source);
    return reader;
}

/// The unpacked size as the archive announces it.
std::optional<uint64_t> SizeOf(zip_t* reader, uint64_t index) {
    zip_stat_t info;
    // The size counts only if its flag is set.
    if (zip_stat_index(reader, index, 0, &info) != 0 || !(info.valid & ZIP_STAT_SIZE)) return {};
    return info.size;
}

std::optional<std::string> ReadEntry(zip_t* reader, uint64_t index, size_t largest) {
    const auto size = SizeOf(reader, index);
    if (!size || *size > largest) return {};
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(reader, index, 0), zip_fclose);
    if (!file) return {};
    std::string bytes(*size, '\0');
    char        beyond;  // reading on to the end checks the sum
    // The second read must give 0: a 1 means more data than announced, a -1 an error such as a
    // wrong sum.
    if (zip_fread(file.get(), bytes.data(), *size) != static_cast<zip_int64_t>(*size) || zip_fread(file.get(), &beyond, 1) != 0)
        return {};
    return bytes;
}

}  // namespace

std::string ZipOne(std::string_view name, std::string_view bytes) {
    zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    // Closing the writer gives up its hold on the target; this second one keeps the finished
    // archive readable until it is freed below.
    zip_source_keep(target);
    zip_t* writer = zip_open_from_source(target, ZIP_TRUNCATE, nullptr);
    // The bytes are only read and packed when the writer is closed.
    zip_file_add(writer, std::string(name).c_str(), Source(bytes), ZIP_FL_ENC_UTF_8);
    zip_set_file_compression(writer, 0, ZIP_CM_DEFLATE, 0);
    zip_file_set_mtime(writer, 0, 315'532'800, 0);  // 1980, the first year a ZIP knows: equal bytes give equal archives
    std::string archive;
    // If closing or opening fails, the result stays empty.
    if (zip_close(writer) == 0 && zip_source_open(target) == 0) {
        zip_stat_t info;
        zip_source_stat(target, &info);
        archive.resize(info.size);
        zip_source_read(target, archive.data(), info.size);
        zip_source_close(target);
    }
    zip_source_free(target);
    return archive;
}

std::optional<std::string> UnzipFirst(std::string_view archive, size_t largest) {
    zip_t* reader = OpenArchive(archive);
    if (!reader) return {};
    auto bytes = ReadEntry(reader, 0, largest);
    zip_discard(reader);
    return bytes;
}

std::unique_ptr<ZipPack> ZipPack::Open(std::string archive, size_t largest) {
    std::unique_ptr<ZipPack> pack(new ZipPack);
    // The archive must be in its final place before the reader opens, because the reader points
    // into it.
    pack->archive = std::move(archive);
    zip_t* reader = OpenArchive(pack->archive);
    // Stored before the checks, so that the destructor releases it on each early return.
    pack->reader  = reader;
    if (!reader) return nullptr;
    const auto count = static_cast<uint64_t>(zip_get_num_entries(reader, 0));
    // Counts down what is left instead of adding up, so no sum can overflow. With a limit of 100,
    // entries of 60 and 50 fail: 60 leaves 40.
    for (uint64_t i = 0, left = largest; i < count; ++i) {
        const char* path = zip_get_name(reader, i, 0);
        const auto  size = SizeOf(reader, i);
        if (!path || !Resources::IsSafePath(path) || !size || *size > left) return nullptr;
        left -= *size;
        if (!std::string_view(path).ends_with('/')) pack->paths.emplace_back(path);  // folders are entries of their own
    }
    return pack;
}

// Runs before the members are destroyed, so the archive's bytes are still there while the reader
// is released. The reader is null if opening failed.
ZipPack::~ZipPack() {
    if (reader) zip_discard(static_cast<zip_t*>(reader));
}

std::optional<std::string> ZipPack::Read(std::string_view path) const {
    zip_t*     archiveReader = static_cast<zip_t*>(reader);
    const auto index         = zip_name_locate(archiveReader, std::string(path).c_str(), 0);
    if (index < 0) return {};
    // Needs no limit of its own, since Open has already bounded all sizes together.
    return ReadEntry(archiveReader, static_cast<uint64_t>(index), std::numeric_limits<size_t>::max());
}

}  // namespace engine
