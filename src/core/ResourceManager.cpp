/*
 * Serves the data files by name, preferring a downloaded copy in the cache folder to the one built
 * into the game, and replaces those copies when a server offers newer ones. A patch runs as a
 * routine that works through a queue of addresses, checks that each download is a whole table and
 * stores it; the version number follows only when the queue is empty. That number stands for the
 * whole set, so wherever downloads are dropped, the numbers return to the built-in ones.
 */
#include "core/ResourceManager.h"

#include "core/Drav_Xts.h"
#include "core/define/Resources.h"
#include "engine/formats/TagReader.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"
#include "engine/templates/Scenes.h"
#include "engine/text/Unicode.h"
#include "engine/text/Words.h"
#include "net/web/WWWManager.h"

#include <filesystem>

namespace bowling {

static std::string InCache(std::string_view name) { return Files::CacheFolder() + "/" + std::string(name); }

static void DeleteFromCache(std::string_view name) {
    std::error_code ignored;
    std::filesystem::remove(InCache(name), ignored);
}

// Takes a copy because Decrypt works in place; the views below point into it. Tags must close in
// the reverse order of their opening: open a, open b, close b, close a passes, while a file cut
// off after close b leaves a on the stack and fails.
bool ResourceManager::IsWholeTable(std::string bytes) {
    constexpr std::string_view ByteOrderMark = "\uFEFF";
    std::string_view           text          = Drav_Xts::Decrypt(bytes);
    if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
    text = Trimmed(text);
    if (!text.starts_with('<') || !text.ends_with('>') || !IsUtf8(text)) return false;
    TagReader                     reader(text);
    std::vector<std::string_view> open;
    bool                          hasElement = false;
    while (reader.Next()) {
        hasElement = true;
        if (reader.IsOpening()) {
            open.push_back(reader.Element());
        } else {
            if (open.empty() || open.back() != reader.Element()) return false;
            open.pop_back();
        }
    }
    return hasElement && open.empty();
}

std::optional<std::string> ResourceManager::GetCacheData(std::string_view filePath) {
    if (auto bytes = Files::IsPlainName(filePath) ? Files::Read(InCache(filePath)) : std::nullopt) {
        if (IsWholeTable(*bytes)) return bytes;
        LogWarning("the downloaded ", filePath, " is damaged; it is deleted and the built-in one serves");
        DeleteFromCache(filePath);
        // A version number vouches for a complete set. Were the numbers kept, they would still
        // claim the file that has just been deleted.
        for (const char* name : VersionFiles) DeleteFromCache(name);
        ResetVersion();
    }
    return GetBuiltInData(filePath);
}
std::optional<std::string> ResourceManager::GetBuiltInData(std::string_view filePath) {
    return Resources::ReadText(CommonDefine::cstXTS_Path + std::string(filePath.substr(0, filePath.rfind('.'))));
}

// ---- newer files ---------------------------------------------------------------------------------------------------

/// No server offers older tables than the game ships with, so these would stand before its own for good.
static void DeleteDownloads() {
    std::error_code ignored;
    for (const auto& file : std::filesystem::directory_iterator(Files::CacheFolder(), ignored))
        if (const std::string name = file.path().filename(); name.starts_with("New_Ref") && name.ends_with(".xts"))
            DeleteFromCache(name);
}

ResourceManager::ResourceManager() {
    // The array has no initial values, so it is filled before the stored numbers are read; a
    // server type without a version file keeps its built-in number.
    ResetVersion();
    for (size_t i = 0; i < std::size(VersionFiles); ++i)
        if (const auto text = Files::Read(InCache(VersionFiles[i]))) ReadValue(*text, m_versions[i]);
    // Each stored number must reach its built-in one: 12, 9 and 7 against 10, 10 and 7 fail on the
    // second, and then the downloads for all server types go.
    if (std::ranges::equal(m_versions, BuiltInVersions, std::greater_equal<>())) return;
    LogInfo("the game is newer than the tables that a server once sent, so they are deleted");
    DeleteDownloads();
    for (const char* name : VersionFiles) DeleteFromCache(name);
    ResetVersion();
}

void ResourceManager::ResetVersion() { std::copy(std::begin(BuiltInVersions), std::end(BuiltInVersions), m_versions); }

// A file leaves the queue only once it is stored, so with 1 of 4 left the progress is 1 - 1/4 =
// 0.75. Without files it is 1, which also avoids a division by zero.
float ResourceManager::PatchProcess() const {
    return m_iPatchFileCount == 0 ? 1 : 1 - static_cast<float>(m_qPatchFiles.size()) / static_cast<float>(m_iPatchFileCount);
}

/// The file that an address names, without the query; empty unless it is one of our tables.
static std::string TableName(const std::string& address) {
    std::string name = WWWManager::MakePrivateKey(address.substr(0, address.find('?')));
    return Files::IsPlainName(name) && name.starts_with("New_Ref") && name.ends_with(".xts") ? name : std::string();
}

void ResourceManager::Forget() {
    // The version files are listed by hand, as TableName accepts none of them. Deleting waits
    // until the walk is over, so the folder does not change under the iterator.
    std::vector<std::string> names(std::begin(VersionFiles), std::end(VersionFiles));
    std::error_code          ignored;
    for (const auto& entry : std::filesystem::directory_iterator(Files::CacheFolder(), ignored))
        if (const std::string name = TableName(entry.path().filename()); !name.empty()) names.push_back(name);
    for (const std::string& name : names) DeleteFromCache(name);
    ResetVersion();
}

/// Runs one patch.
class ResourceManager::Patch final : public Component {
public:
    void Begin(ResourceManager& manager, eServerType serverType, int version) { Run(FetchAll(manager, serverType, version)); }

private:
    Routine FetchAll(ResourceManager& manager, eServerType serverType, int version) {
        constexpr int Attempts = 5;  // with pauses of 1, 2, 4 and 8 seconds between them
        for (; !manager.m_qPatchFiles.empty(); manager.m_qPatchFiles.pop_front()) {
            const std::string address = manager.m_qPatchFiles.front();
            for (int attempt = 1;; ++attempt) {
                // Cleared before each request, or the wait below would end on the previous
                // attempt's answer.
                isAnswered = isStored = false;
                WWWManager::Instance()->LoadWWWAsync(DownLoadTypes::Texture, address,
                                                     {.onCallback = Bind<&Patch::OnLoaded>(this)});
                co_await Until([this] { return isAnswered; });
                if (isStored) break;
                LogWarning("the data file ", address, " did not arrive whole, attempt ", attempt, " of ", Attempts);
                if (attempt == Attempts) {
                    manager.m_isPatchFailed = true;
                    manager.m_isPatching    = false;
                    Owner()->Destroy();
                    co_return;
                }
                co_await Seconds(static_cast<float>(1 << (attempt - 1)));
            }
        }
        // Reached only when no address is left. If the game ends before this, the version file
        // still holds the old number.
        manager.m_isPatching                         = false;
        manager.m_versions[VersionIndex(serverType)] = version;
        Files::WriteAtomic(InCache(GetVersionFileName(serverType)), std::to_string(version));
        Owner()->Destroy();
    }
    void OnLoaded(WWWObject& download) {
        // Set for a failed download too, since FetchAll waits for an answer of either kind.
        isAnswered = true;
        // The order matters: the text reaches the cache only after it has proved whole, so a bad
        // answer leaves an earlier copy in place.
        isStored   = download.IsSuccess() && IsWholeTable(download.www->text()) &&
                   Files::WriteAtomic(InCache(TableName(download.wwwPath)), download.www->text());
    }

    bool isAnswered = false, isStored = false;
};

void ResourceManager::ProcessPatch(eServerType serverType, int patchVersion, std::span<const std::string> files) {
    // An unfinished patch must end first, since both would take addresses off the same queue.
    if (m_patch) m_patch->Owner()->Destroy();
    m_qPatchFiles.clear();
    for (const std::string& address : files)
        if (TableName(address).empty())
            LogWarning("the server offers ", address, " as a data file; it is none and stays there");
        else
            m_qPatchFiles.push_back(address);
    m_iPatchFileCount = m_qPatchFiles.size();
    m_isPatchFailed   = false;
    m_isPatching      = !files.empty();
    if (!m_isPatching) return;
    Object* runner = Object::Create("DataPatch");
    Scenes::Keep(*runner);
    m_patch = runner->Add<Patch>();
    m_patch->Begin(*this, serverType, patchVersion);
}

}  // namespace bowling
