/*
 * Checks that preferences, credentials and settings outlive restarts, killed writes and damaged
 * files, and that file names and failed writes are handled strictly. The fixture moves each test
 * to scratch folders first. The stores are static, so Restart makes them forget what they hold and
 * read their files anew. Several tests write a file behind the stores' backs with
 * Files::WriteAtomic, call Restart and then ask the stores what they made of it.
 */
#include "engine/storage/Credentials.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Settings.h"
#include "engine/templates/Resources.h"

#include <gtest/gtest.h>

#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>
#include <filesystem>

using namespace engine;
namespace fs = std::filesystem;

namespace {

class StorageTest : public testing::Test {
protected:
    void SetUp() override { Files::UseScratchFolders(); }
    /// What is read again comes from the files, as after a new start.
    static void Restart() {
        // The stores drop what they hold when they are asked while another data folder is set. The
        // three reads are made for that effect alone, and their results are ignored. Then the real
        // folder is put back, so that the next read goes to its files.
        const std::string data = Files::DataFolder(), cache = Files::CacheFolder();
        Files::SetFolders(cache, data + "/other");
        Preferences::Get("", 0);
        Credentials::Get("");
        Settings::Text("");
        Files::SetFolders(cache, data);
    }
};

TEST_F(StorageTest, PreferencesSurviveARestart) {
    Preferences::Set("count", 7);
    Preferences::Set("date", "-4611686018427387904");
    Preferences::Set("gone", 1);
    Preferences::Erase("gone");
    Credentials::Put("token", "secret");
    Restart();
    EXPECT_EQ(Preferences::Get("count", 0), 7);
    EXPECT_EQ(Preferences::Get("date", ""), "-4611686018427387904");
    EXPECT_EQ(Preferences::Get("gone", 5), 5);
    // The type of the fallback decides which type is asked for. A number asked for as text counts
    // as absent and is not converted.
    EXPECT_EQ(Preferences::Get("count", "other kind"), "other kind");
    struct stat info {};
    ASSERT_EQ(stat((Files::DataFolder() + "/preferences.json").c_str(), &info), 0);
    // The mask keeps the nine permission bits: the owner may read and write, group and others may
    // do nothing.
    EXPECT_EQ(info.st_mode & 0777, 0600u);

    Preferences::EraseAll();
    Restart();
    EXPECT_EQ(Preferences::Get("count", 0), 0);
    EXPECT_EQ(Credentials::Get("token"), "secret");
}

TEST_F(StorageTest, PreferencesSurviveAKilledWrite) {
    Preferences::Set("steady", 1);
    for (int round = 0; round < 20; ++round) {
        const pid_t writer = fork();
        // The child never leaves this loop by itself. Its texts grow from 0 to 49000 characters,
        // so the kill can fall into short and long writes alike.
        if (writer == 0)
            for (int i = 0;; ++i) Preferences::Set("text", std::string(static_cast<size_t>(i % 50) * 1000, 'x'));
        // The wait grows from 500 to 6200 microseconds over the rounds, to hit the writer at
        // different moments.
        usleep(static_cast<useconds_t>(500 + round * 300));
        kill(writer, SIGKILL);
        // The writer has to be gone before the files are read again, or it could still change
        // them.
        waitpid(writer, nullptr, 0);
        Restart();
        ASSERT_EQ(Preferences::Get("steady", 0), 1);
    }
}

TEST_F(StorageTest, ABrokenFileGivesWayToThatOfTheLastStart) {
    const std::string path = Files::DataFolder() + "/preferences.json";
    // JSON that ends too early, with no earlier copy to turn to: the fallback is returned and the
    // file is set aside under another name.
    Files::WriteAtomic(path, "{\"count\":");
    EXPECT_EQ(Preferences::Get("count", 3), 3);
    EXPECT_TRUE(fs::exists(path + ".broken"));

    Preferences::Set("count", 4);
    // The first start reads the good file and keeps a copy of it. The second finds the broken one
    // written at the end of the first round and has to get 4 from that copy.
    for (int starts = 0; starts < 2; ++starts) {
        Restart();
        EXPECT_EQ(Preferences::Get("count", 3), 4);
        Files::WriteAtomic(path, "{\"count\":");
    }
    fs::remove(path);
    Restart();
    EXPECT_EQ(Preferences::Get("count", 3), 4) << "nor does a lost one take anything along";
    // Erasing has to reach the kept copy too, otherwise the missing file would bring 4 back.
    Preferences::EraseAll();
    fs::remove(path);
    Restart();
    EXPECT_EQ(Preferences::Get("count", 3), 3);
}

TEST_F(StorageTest, WhatCannotBeReadStaysAsItIs) {
    fs::create_directories(Files::DataFolder());
    // The target is relative to the link's own folder, so each link leads to itself and opening it
    // fails even for root, whom permission bits would not stop.
    for (const char* name : {"preferences.json", "settings.txt"})  // links to themselves: others can be read by some user
        fs::create_symlink(name, Files::DataFolder() + "/" + name);
    Preferences::Set("count", 7);
    EXPECT_EQ(Preferences::Get("count", 0), 7);
    EXPECT_FALSE(Settings::AreUsable());
    // An atomic write ends in a rename, which would put a plain file in the link's place. That the
    // links are still there shows that nothing was written over them.
    for (const char* name : {"preferences.json", "settings.txt"})
        EXPECT_TRUE(fs::is_symlink(Files::DataFolder() + "/" + name)) << name;
}

TEST_F(StorageTest, PlayersOfOneMachineShareItsSecretsAndNothingElse) {
    const std::string key = Settings::Text("WebApiKey");
    Preferences::Set("who", "the first");
    EXPECT_TRUE(Files::LockDataFolder());
    EXPECT_FALSE(Files::UsePlayer("../ann"));
    ASSERT_TRUE(Files::UsePlayer("ann"));
    EXPECT_EQ(Settings::Text("WebApiKey"), key);
    EXPECT_EQ(Preferences::Get("who", ""), "");
    // The player has a data folder of its own, whose lock is still free although the first one was
    // taken above. A second lock on the same folder fails, even within one process.
    EXPECT_TRUE(Files::LockDataFolder());
    EXPECT_FALSE(Files::LockDataFolder());
}

TEST_F(StorageTest, AFailedWriteLeavesTheOldFile) {
    const std::string path = Files::DataFolder() + "/folder/file";
    // The length is given because the text holds a zero byte, at which a plain C string would end.
    EXPECT_TRUE(Files::WriteAtomic(path, std::string("a\0b", 3)));
    EXPECT_EQ(Files::Read(path), std::string("a\0b", 3));
    // Two writes that cannot work: one needs a file to serve as a folder, the other would replace
    // a folder by a file.
    EXPECT_FALSE(Files::WriteAtomic(path + "/below", "x"));
    EXPECT_FALSE(Files::WriteAtomic(Files::DataFolder() + "/folder", "x"));
    // The two entries are the folder and its file, so the failed writes left no temporary file
    // behind.
    EXPECT_EQ(std::distance(fs::recursive_directory_iterator(Files::DataFolder()), {}), 2);
    EXPECT_FALSE(Files::Read(Files::DataFolder() + "/folder"));

    // The file becomes 1 TiB long without that much being written. Read has to refuse it by its
    // size, before it makes room for the content.
    fs::resize_file(path, uintmax_t{1} << 40);  // more than the machine could hold
    EXPECT_FALSE(Files::Read(path, 1000));
}

TEST_F(StorageTest, PlainNames) {
    // Dots are refused just where they are the whole name, so "..a" passes.
    for (const std::string name : {"a", "New_RefBall.xts", "picture?type=large&x=1", "..a", "é"})
        EXPECT_TRUE(Files::IsPlainName(name)) << name;
    for (const std::string name : {"", ".", "..", "a/b", "a\\b", "a\nb"}) EXPECT_FALSE(Files::IsPlainName(name)) << name;
    EXPECT_FALSE(Files::IsPlainName(std::string("a\0b", 3)));
    // Common file systems allow 255 bytes for a name.
    EXPECT_FALSE(Files::IsPlainName(std::string(300, 'a')));
}

TEST_F(StorageTest, SettingsComeFromTheGameAndThePrivateFile) {
    const std::string builtIn = Files::DataFolder() + "/res", resources = Resources::Folder();
    // The third line is a recipe: the first read of Key makes up 16 digits, which have to be
    // stored, since the same ones are expected after a restart.
    Files::WriteAtomic(builtIn + "/settings.txt", "Store = 2\nUrl = http://a/\nKey = random digits 16\nOff =\n");
    Files::WriteAtomic(Files::DataFolder() + "/settings.txt", "Url = http://b/");
    Resources::SetFolder(builtIn);
    const std::string key = Settings::Text("Key");
    EXPECT_EQ(key.size(), 16u);
    EXPECT_EQ(key.find_first_not_of("0123456789"), key.npos);
    EXPECT_EQ(Settings::Number("Store"), 2);
    EXPECT_EQ(Settings::Text("Url"), "http://b/");
    // A setting left empty and one that does not exist both read as empty text.
    EXPECT_EQ(Settings::Text("Off") + Settings::Text("Unknown"), "");
    Restart();
    EXPECT_EQ(Settings::Text("Key"), key);
    // Four digits where the recipe asks for 16 are taken for a damaged file, so a new key is made.
    Files::WriteAtomic(Files::DataFolder() + "/settings.txt", "Url = http://b/\nKey = 1234");
    Restart();
    EXPECT_EQ(Settings::Text("Key").size(), 16u) << "the file was cut off";
    // "one" is no number, so Number passes over it and uses the value of the game's file.
    Settings::Override("Store", "one");
    Restart();
    EXPECT_EQ(Settings::Number("Store"), 2) << "a slip on the command line";
    Settings::Override("Key", "for this run");
    EXPECT_EQ(Settings::Text("Key"), "for this run");
    // The resource folder belongs to the whole process and has to be put back for the tests that
    // follow.
    Resources::SetFolder(resources);
}

}  // namespace
