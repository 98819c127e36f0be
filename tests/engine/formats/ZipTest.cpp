/*
 * Packs bytes and unpacks them again, as bare streams and as archives, and feeds the readers
 * damaged input. Each reader takes the largest size it may unpack to, and gives nothing if that is
 * exceeded or the data is broken. Archives written by Python show that ZipPack also reads what
 * other programs make.
 */
#include "engine/formats/Cipher.h"
#include "engine/formats/Zip.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr size_t Enough = 1 << 20;

TEST(Zip, PacksAndUnpacks) {
    // The length is given with the zero bytes, as the literal would otherwise count as empty.
    // Random bytes hardly shrink, so they test data that packing cannot make smaller.
    for (const std::string& bytes :
         {std::string(), std::string("\0\0\0\0", 4), std::string(500'000, 'x'), RandomBytes(100'000)}) {
        EXPECT_EQ(Decompress(Compress(bytes), Enough), bytes);
        const std::string archive = ZipOne("data", bytes);
        EXPECT_EQ(UnzipFirst(archive, Enough), bytes);
        // The same input must give the same archive, so the time of packing must not get into it.
        EXPECT_EQ(ZipOne("data", bytes), archive);
        EXPECT_EQ(ZipPack::Open(archive, Enough)->Paths(), std::vector<std::string>{"data"});
    }
}

TEST(Zip, RefusesWhatIsBrokenOrTooLarge) {
    const std::string bytes(300'000, 'x'), stream = Compress(bytes), archive = ZipOne("data", bytes);
    EXPECT_TRUE(Decompress(stream, bytes.size()));
    EXPECT_FALSE(Decompress(stream, bytes.size() - 1));
    // The largest possible limit must not overflow when the reader calculates with it.
    EXPECT_EQ(Decompress(stream, std::numeric_limits<size_t>::max()), bytes);
    EXPECT_FALSE(Decompress(stream.substr(0, stream.size() - 1), Enough));
    EXPECT_FALSE(Decompress("", Enough));
    EXPECT_TRUE(UnzipFirst(archive, bytes.size()));
    EXPECT_FALSE(UnzipFirst(archive, bytes.size() - 1));
    EXPECT_FALSE(ZipPack::Open(archive, bytes.size() - 1));
    EXPECT_FALSE(UnzipFirst("", Enough));
    for (size_t i = 0; i < archive.size(); ++i) {  // whatever byte is wrong: no crash, and never wrong content
        std::string broken = archive;
        broken[i]          = static_cast<char>(broken[i] ^ 0x55);
        // A refusal turns into the right bytes here and passes, so only content that differs
        // fails.
        EXPECT_EQ(UnzipFirst(broken, Enough).value_or(bytes), bytes) << i;
        // The result does not matter. Reading an archive that ends at any byte merely has to
        // return.
        UnzipFirst(archive.substr(0, i), Enough);
    }
}

/// An archive as another program makes it.
std::unique_ptr<ZipPack> PackOf(const std::string& script) {
    Files::UseScratchFolders();
    const std::string file = Files::DataFolder() + "/pack.zip";
    Files::WriteAtomic(file, "");
    // The script is the indented body of the with statement. It may use single quotes only,
    // because the shell gets the whole program in double ones.
    const std::string call = "/usr/bin/python3 -c \"import zipfile\nwith zipfile.ZipFile('" + file +
                             "', 'w', zipfile.ZIP_DEFLATED) as z:\n " + script + "\"";
    EXPECT_EQ(std::system(call.c_str()), 0);
    return ZipPack::Open(Files::Read(file).value(), Enough);
}

TEST(Zip, ReadsPacks) {
    const auto pack = PackOf("z.writestr('stage/', ''); z.writestr('stage/bar.png', 'bar'); z.writestr('stage.xml', 'x' * 9999)");
    ASSERT_TRUE(pack);
    // The entry stage/ is a folder and is not listed.
    EXPECT_EQ(pack->Paths(), (std::vector<std::string>{"stage/bar.png", "stage.xml"}));
    EXPECT_EQ(pack->Read("stage/bar.png"), "bar");
    EXPECT_EQ(pack->Read("stage.xml")->size(), 9999u);
    EXPECT_FALSE(pack->Read("bar.png"));
    // Paths that start at the root or climb out with .. make Open refuse the whole archive.
    for (const std::string path : {"../x", "/x", "a/../../x"}) EXPECT_FALSE(PackOf("z.writestr('" + path + "', '')")) << path;
}

}  // namespace
