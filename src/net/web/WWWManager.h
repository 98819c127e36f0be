// The one way to the web: pictures, data files and the web API. Two queues, each with one transfer at a time.
#pragma once

#include "core/SceneComponent.h"
#include "core/TimeHelper.h"
#include "net/web/WWWCache.h"
#include "net/web/WWWMemory.h"

#include <deque>

namespace bowling {

/// Fetches whatever the game wants from the web, by priority, and hands it back in the frame's step.
///
///     WWWManager::Instance()->LoadWWWAsync(DownLoadTypes::Texture, address, "face" + id,
///                                          {.isSaveFile = true, .onCallback = Bind<&PanelFriend::OnPicture>(this)});
class WWWManager final : public SceneComponent {
public:
    using Download = WWWMemory::Download;

    static WWWManager* Instance();

    static std::string MakePrivateKey(std::string_view wwwPath);  ///< the file name, with the query
    static bool        IsProtocolPath(std::string_view wwwPath);
    static bool        IsSuccessWWWObject(const WWWObject* wwwObject) { return wwwObject && wwwObject->IsSuccess(); }
    std::string        MakeWebPath(const std::string& filePath) const;
    void               SetBaseWebPath(const std::string& basePath) { m_baseWebPath = basePath; }
    const std::string& GetBaseWebPath() const { return m_baseWebPath; }

    // ---- queueing never fails. The key names a download in memory and file cache, so pictures of the same file name from
    //      different places need keys of their own. What comes back is the download itself, to know it again.
    Download LoadWWWAsync(DownLoadTypes type, const std::string& wwwPath, LoadOptions options = {}) {
        return LoadWWWAsync(type, wwwPath, MakePrivateKey(wwwPath), std::move(options));
    }
    Download LoadWWWAsync(DownLoadTypes type, const std::string& wwwPath, const std::string& privateKey, LoadOptions options);
    /// For the web API: always from the web.
    Download LoadTitleWWWAsync(DownLoadTypes type, const std::string& wwwPath, LoadOptions options);
    /// The content of the next download with isRequest.
    bowling::WWWRequest& WWWRequest() { return m_wwwRequest; }
    /// Sends the data as it is and tells nobody how it went.
    Routine Post(std::string url, std::string data);

    // ---- the general queue
    bool  IsWWWLoading() const { return m_wwwLoading.current != nullptr; }
    float GetProgressWithPath(std::string_view wwwPath) const;  ///< 1 if no such download runs
    bool  IsTimeOut() const { return IsWWWLoading() && m_ignoreTimeScaleTimer.time() > timeout_time; }
    /// Nobody hears of it any more; a running transfer may still end up in the file cache.
    void StopWWW(const std::string& privateKey);
    /// Both queues: nothing asked for before is delivered afterwards.
    void StopAllLoadWWW();
    void StopTitleWWW() { m_wwwTitleLoading = {}; }

    // ---- what is kept
    WWWMemory& Memory() { return m_wwwMemory; }
    bool       IsExistMemory(const std::string& privateKey) const { return m_wwwMemory.IsExistPrivateKey(privateKey); }
    Download   GetWWWObject(const std::string& privateKey) const { return m_wwwMemory.GetWWWObjectWithPrivateKey(privateKey); }
    std::shared_ptr<WWW> LoadMemoryObject(const std::string& privateKey) const;
    bool                 DeleteWWW(const std::string& privateKey) { return m_wwwMemory.DeleteWWWObject(privateKey); }
    void                 ClearWWW() { m_wwwMemory.ClearWWW(); }
    WWWCache&            Cache() { return m_wwwCache; }
    bool                 IsExistCacheFile(const std::string& privateKey) { return m_wwwCache.IsExistFile(privateKey); }
    const std::string&   GetCahchPath() { return m_wwwCache.MakeStringCacheDirectoryPath(); }

    /// Seconds that a download of the title queue may take, 0 for no limit. The text TimeOutMaxTime replaces it.
    inline static float _cfTimeOutMaxTime = 30;

private:
    /// Downloads on their way from the wish to the callback, one transfer at a time.
    struct WWWLoading {
        void AddWWWObject(Download download);
        bool StartNext();  ///< the most urgent becomes the current one, unless another runs
        void Finish();

        std::deque<Download> waiting;  // the most urgent first
        Download             current;
        std::deque<Download> finished;  // not yet delivered
    };
    static constexpr float timeout_time = 10;

    static bool IsWaiting();  ///< for an answer from the net

    void     Wake() override;
    void     Step() override;
    void     OnAppPaused(bool paused) override;
    Download MakeWWWObject(DownLoadTypes type, const std::string& wwwPath, const std::string& privateKey, LoadOptions options);
    void     Deliver(WWWLoading& queue);
    void     BeginTitle();
    void     Begin();
    void     WatchTitle();
    void     Watch();
    void     Save(const WWWObject& download);
    bool     DropBadCacheFile(const WWWObject& download);

    inline static Ref<WWWManager> m_instance;

    WWWMemory             m_wwwMemory;
    WWWCache              m_wwwCache;
    bowling::WWWRequest   m_wwwRequest;
    WWWLoading            m_wwwLoading, m_wwwTitleLoading;
    bool                  m_isFromCache = false;  // the current general download
    std::vector<Download> m_stopped;              // but still to be saved
    float                 m_titleStart = 0;
    std::string           m_baseWebPath;
    IgnoreTimeScaleTimer  m_ignoreTimeScaleTimer;  // since the latest start of a general download
};

}  // namespace bowling
