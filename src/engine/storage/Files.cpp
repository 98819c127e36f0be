#include "engine/storage/Files.h"

#include "engine/log/Log.h"

#include <filesystem>

#include <fcntl.h>
#include <pwd.h>
#include <stdlib.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine::Files {

namespace fs = std::filesystem;

namespace {

constexpr auto AppName = "bowling";

/// Services of the system start without the variable, and what they stored among temporary files would be gone after a restart.
std::string HomeFolder() {
    const char* home = getenv("HOME");
    if (home && *home) return home;
    const passwd* user = getpwuid(getuid());
    return user && user->pw_dir ? user->pw_dir : "";
}

/// As the desktop has it: the variable's folder, else the usual one below the home folder.
std::string DesktopFolder(const char* variable, const char* usual) {
    const char* named = getenv(variable);
    if (named && *named == '/') return std::string(named) + "/" + AppName;
    const std::string home = HomeFolder();
    return (home.empty() ? fs::temp_directory_path().string() : home + usual) + "/" + AppName;
}

struct Folders {
    std::string cache  = DesktopFolder("XDG_CACHE_HOME", "/.cache");
    std::string data   = DesktopFolder("XDG_DATA_HOME", "/.local/share");
    std::string shared = data;
    std::string scratch;

    ~Folders() { DropScratch(); }
    void DropScratch() {
        std::error_code ignored;
        if (!scratch.empty()) fs::remove_all(std::exchange(scratch, {}), ignored);
    }
};
Folders& Current() {
    static Folders folders;
    return folders;
}

}  // namespace

const std::string& CacheFolder() { return Current().cache; }
const std::string& DataFolder() { return Current().data; }

const std::string& SharedFolder() { return Current().shared; }

void SetFolders(std::string cache, std::string data) {
    Current().cache  = std::move(cache);
    Current().data   = std::move(data);
    Current().shared = Current().data;
}

bool UsePlayer(std::string_view name) {
    if (!IsPlainName(name)) return false;
    Folders& folders = Current();
    for (std::string* folder : {&folders.cache, &folders.data}) *folder += "/players/" + std::string(name);
    return true;
}

bool LockDataFolder() {
    std::error_code ignored;
    fs::create_directories(DataFolder(), ignored);
    const int lock = open((DataFolder() + "/game.lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    return lock >= 0 && flock(lock, LOCK_EX | LOCK_NB) == 0;  // stays open, and locked, until the process ends
}

void UseScratchFolders() {
    std::string name = (fs::temp_directory_path() / "bowling-XXXXXX").string();
    if (!mkdtemp(name.data())) return LogError("no temporary folder could be made; files stay where they were");
    Current().DropScratch();
    Current().scratch = name;
    SetFolders(name + "/cache", name + "/data");
}

std::optional<std::string> Read(const std::string& path, size_t most) {
    const int file = open(path.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);  // a pipe without a writer does not hold us up
    if (file < 0) return {};
    struct stat info {};
    std::string bytes;
    bool        isWhole = fstat(file, &info) == 0 && S_ISREG(info.st_mode) && static_cast<size_t>(info.st_size) <= most;
    for (size_t size = isWhole ? static_cast<size_t>(info.st_size) + 1 : 0, filled = 0; isWhole;) {
        if (filled == size) size *= 2;  // it has grown, or is one that does not tell its size
        bytes.resize(size);
        const ssize_t count = read(file, bytes.data() + filled, size - filled);
        if (count < 0 && errno == EINTR) continue;
        filled += static_cast<size_t>(std::max<ssize_t>(count, 0));
        isWhole = count >= 0 && filled <= most;
        if (count > 0) continue;
        bytes.resize(filled);
        break;
    }
    close(file);
    return isWhole ? std::optional(std::move(bytes)) : std::nullopt;
}

bool IsMissing(const std::string& path) {
    std::error_code failure;
    return fs::status(path, failure).type() == fs::file_type::not_found;
}

static bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t count = write(file, bytes.data(), bytes.size());
        if (count < 0 && errno != EINTR) return false;
        if (count > 0) bytes.remove_prefix(static_cast<size_t>(count));
    }
    return true;
}

bool WriteAtomic(const std::string& path, std::string_view bytes, Care care) {
    std::error_code failure;
    fs::create_directories(fs::path(path).parent_path(), failure);
    std::string beside = path + ".XXXXXX";
    const int   file   = mkstemp(beside.data());  // mode 0600
    bool        isDone = file >= 0 && WriteAll(file, bytes);
    if (isDone && care == Care::SurvivesPowerCut && Current().scratch.empty()) isDone = fsync(file) == 0;
    isDone = file >= 0 && close(file) == 0 && isDone && rename(beside.c_str(), path.c_str()) == 0;
    if (isDone) return true;
    LogWarning("could not write ", path, ": ", strerror(errno), "; what was there is unchanged");
    if (file >= 0) unlink(beside.c_str());
    return false;
}

bool Append(const std::string& path, std::string_view bytes) {
    const auto openIt = [&] { return open(path.c_str(), O_CREAT | O_WRONLY | O_APPEND | O_CLOEXEC, 0600); };
    int        file   = openIt();
    if (file < 0) {
        std::error_code ignored;
        fs::create_directories(fs::path(path).parent_path(), ignored);
        file = openIt();
    }
    const bool isDone = file >= 0 && WriteAll(file, bytes);
    if (file >= 0) close(file);
    return isDone;
}

bool IsPlainName(std::string_view name) {
    constexpr size_t Longest = 240;  // leaves room for the ending of the file written aside
    const auto       isBad   = [](char c) { return c == '/' || c == '\\' || static_cast<unsigned char>(c) < ' ' || c == 127; };
    return !name.empty() && name.size() <= Longest && name != "." && name != ".." &&
           std::none_of(name.begin(), name.end(), isBad);
}

}  // namespace engine::Files
