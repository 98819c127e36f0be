// The data files: the copies that ship with the game and the newer ones that servers hand out.
#pragma once

#include "core/SceneComponent.h"
#include "net/web/WebCommon.h"

#include <deque>
#include <optional>

namespace bowling {

class ResourceManager : public OVSingleton<ResourceManager> {
public:
    ResourceManager();

    /// The scrambled bytes of a data file: the downloaded copy, else the built-in one. A damaged download is deleted, and
    /// the next check for newer files brings all of them again. To read a table, use ReadTable.
    std::optional<std::string> GetCacheData(std::string_view filePath);
    std::optional<std::string> GetBuiltInData(std::string_view filePath);
    /// Is it a table from its first to its last byte? Half-written files and those of another word are not.
    static bool IsWholeTable(std::string bytes);

    // ---- newer files
    /// Fetches them one after another. When all are stored, the server type's version is the new one.
    void ProcessPatch(eServerType serverType, int patchVersion, std::span<const std::string> files);
    bool IsPatching() const { return m_isPatching; }
    /// Did the last patch give up on a file? The version is the old one then, so the next check asks for the patch again.
    bool  IsPatchFailed() const { return m_isPatchFailed; }
    float PatchProcess() const;  ///< 0 to 1

    int ResourceDevVersion() const { return m_versions[0]; }
    int ResourceRealVersion() const { return m_versions[1]; }
    int ResourceReviewVersion() const { return m_versions[2]; }
    /// Deletes all that was fetched: the operator has taken it back.
    void Forget();
    /// Back to those of the built-in files.
    void                         ResetVersion();
    static constexpr const char* GetVersionFileName(eServerType serverType) { return VersionFiles[VersionIndex(serverType)]; }

private:
    class Patch;

    static constexpr const char* VersionFiles[]    = {"Dev_rv", "Real_rv", "Review_rv"};
    static constexpr int         BuiltInVersions[] = {ClientVersion::ResDevVersion, ClientVersion::ResRealVersion,
                                                      ClientVersion::ResReviewVersion};
    /// Each kind of server has data files of its own version; the first and the last share one.
    static constexpr size_t VersionIndex(eServerType type) { return static_cast<size_t>(type) % 3; }

    int                     m_versions[3];
    std::deque<std::string> m_qPatchFiles;  // the addresses still to be stored
    size_t                  m_iPatchFileCount = 0;
    bool                    m_isPatching = false, m_isPatchFailed = false;
    Ref<Patch>              m_patch;
};

}  // namespace bowling
