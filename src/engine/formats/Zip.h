// Packed bytes. What is unpacked may come from anywhere, so its size is bounded before it is believed.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A zlib stream.
std::string Compress(std::string_view bytes);
/// None if it is broken, cut off or grows larger.
std::optional<std::string> Decompress(std::string_view stream, size_t largest);

/// A ZIP archive with one packed file.
std::string ZipOne(std::string_view name, std::string_view bytes);
/// The first file of an archive, whatever its name; none if it is broken or larger.
std::optional<std::string> UnzipFirst(std::string_view archive, size_t largest);

/// A ZIP archive of many files, unpacked one by one when they are asked for.
class ZipPack {
public:
    /// None if the archive is broken, one of its paths could leave its folder, or all together grow larger.
    static std::unique_ptr<ZipPack> Open(std::string archive, size_t largest);
    ~ZipPack();

    const std::vector<std::string>& Paths() const { return paths; }
    /// None if there is no such file or its check sum is wrong.
    std::optional<std::string> Read(std::string_view path) const;

private:
    ZipPack() = default;

    std::string              archive;
    std::vector<std::string> paths;
    void*                    reader = nullptr;
};

}  // namespace engine
