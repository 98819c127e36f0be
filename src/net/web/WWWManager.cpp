/*
 * Runs downloads through two queues, each sorted by priority and with at most one current
 * transfer. Each Step hands back at most one finished download per queue, starts the next if the
 * queue is free, and then watches the running ones, so what ends in one step reaches its callback
 * in a later one. The general queue looks in memory, then in the file cache, then on the web; the
 * title queue goes straight to the web. Callbacks may queue or stop downloads, so the code holds
 * its own reference to a download while it calls one.
 */
#include "net/web/WWWManager.h"

#include "engine/loop/Loop.h"
#include "engine/storage/Settings.h"
#include "engine/templates/Scenes.h"

namespace bowling {

COMPONENT(WWWManager, Component)

WWWManager* WWWManager::Instance() {
    if (!m_instance) m_instance = FindFirst<WWWManager>();
    // Adding the component is expected to run Wake, which sets m_instance before it is returned
    // below.
    if (!m_instance) Object::Create("_WWWManager")->Add<WWWManager>();  // registers itself
    return m_instance;
}

bool WWWManager::IsWaiting() { return m_instance && (m_instance->m_wwwLoading.current || m_instance->m_wwwTitleLoading.current); }

void WWWManager::Wake() {
    // A static is initialised once, so the pace rule is registered a single time however many
    // managers wake.
    static const bool isPaced = (KeepPaceWhile(&WWWManager::IsWaiting), true);
    (void)isPaced;
    if (!m_instance) m_instance = this;
    Scenes::Keep(*Owner());
    TrustAuthority(Settings::Text("TrustedAuthority"));
}

std::string WWWManager::MakePrivateKey(std::string_view wwwPath) {
    // The last slash counts even inside the query: "img/a.png?v=2" gives "a.png?v=2", but
    // "a.png?u=b/c" gives "c".
    return std::string(wwwPath.substr(wwwPath.rfind('/') + 1));  // without a slash: all of it
}

bool WWWManager::IsProtocolPath(std::string_view wwwPath) {
    for (const char* protocol : {"http://", "https://", "file://"})
        if (wwwPath.find(protocol) != wwwPath.npos) return true;
    return false;
}

std::string WWWManager::MakeWebPath(const std::string& filePath) const {
    // Nothing is put between the two parts, so one of them must bring the slash.
    return IsProtocolPath(filePath) ? filePath : m_baseWebPath + filePath;
}

// ---- queueing

void WWWManager::WWWLoading::AddWWWObject(Download download) {
    // Strictly lower, so equals keep the order in which they were asked for: a new 3 in 5, 3, 3, 1
    // goes just before the 1.
    const auto isLater = [&](const Download& other) { return other->priority < download->priority; };
    waiting.insert(std::find_if(waiting.begin(), waiting.end(), isLater), download);
}

bool WWWManager::WWWLoading::StartNext() {
    if (current || waiting.empty()) return false;
    current = std::move(waiting.front());
    waiting.pop_front();
    return true;
}

void WWWManager::WWWLoading::Finish() {
    // Who asked may be gone; what was to be kept in memory still is.
    if (current->onCallback != CallbackLoadComplete()) finished.push_back(current);
    // Only an empty current lets StartNext take another.
    current = nullptr;
}

WWWManager::Download WWWManager::MakeWWWObject(DownLoadTypes type, const std::string& wwwPath, const std::string& privateKey,
                                               LoadOptions options) {
    auto download                        = std::make_shared<WWWObject>();
    // Assigns just the options part of the object; the fields of the download itself are filled in
    // below.
    static_cast<LoadOptions&>(*download) = std::move(options);
    download->downdloadType              = type;
    download->wwwPath                    = wwwPath;
    download->privateKey                 = privateKey;
    if (download->isRequest) {
        const auto content    = std::move(m_wwwRequest);
        // A moved-from object may still hold something, so it is replaced to let the next request
        // start empty.
        m_wwwRequest          = {};
        download->strpostData = content.StrPostData();
        // A request without fields gets an empty list rather than none, which still sets it apart
        // from a plain download.
        download->formData    = content.WWWFormData().value_or(HttpRequest::Fields());
        download->headers     = content.GetHeaders();
    }
    return download;
}

WWWManager::Download WWWManager::LoadWWWAsync(DownLoadTypes type, const std::string& wwwPath, const std::string& privateKey,
                                              LoadOptions options) {
    const Download download = MakeWWWObject(type, wwwPath, privateKey, std::move(options));
    if (download->isMemory && IsExistMemory(privateKey)) {
        // Needs no transfer, so it goes first, and the highest priority keeps later wishes from
        // being sorted in before it. Begin looks in memory again; if the entry has gone by then,
        // the download is loaded as usual.
        download->priority = std::numeric_limits<int>::max();
        m_wwwLoading.waiting.push_front(download);
    } else {
        m_wwwLoading.AddWWWObject(download);
    }
    return download;
}

WWWManager::Download WWWManager::LoadTitleWWWAsync(DownLoadTypes type, const std::string& wwwPath, LoadOptions options) {
    const Download download = MakeWWWObject(type, wwwPath, MakePrivateKey(wwwPath), std::move(options));
    m_wwwTitleLoading.AddWWWObject(download);
    return download;
}

// ---- loading

void WWWManager::Step() {
    // Delivery comes before starting, so a download that a callback asks for can start in this
    // same step.
    Deliver(m_wwwTitleLoading);
    if (m_wwwTitleLoading.StartNext()) BeginTitle();
    Deliver(m_wwwLoading);
    if (m_wwwLoading.StartNext())
        Begin();
    else if (!IsWWWLoading())
        m_ignoreTimeScaleTimer.Stop();
    WatchTitle();
    Watch();
}

void WWWManager::Deliver(WWWLoading& queue) {
    if (queue.finished.empty()) return;
    const Download download = std::move(queue.finished.front());
    // Taken off the queue before the callback, which may clear the queue; the local reference
    // keeps the download alive.
    queue.finished.pop_front();
    download->onCallback(*download);
    // The order matters: AddWWWObject stores, so it is asked last. If the key is taken already,
    // the older entry stays and this download lets go of its transfer. After a memory hit that
    // drops only its share, not the stored one.
    const bool isKept =
        download->isMemory && !download->isTimeCheck && download->IsSuccess() && m_wwwMemory.AddWWWObject(download);
    if (!isKept) download->www.reset();
}

void WWWManager::BeginTitle() {
    WWWObject&       download     = *m_wwwTitleLoading.current;
    // 4 shifted left by 20 bits is 4,194,304 bytes, or 4 MiB.
    constexpr size_t LargestReply = size_t{4} << 20;
    download.www                  = std::make_shared<WWW>(
        HttpRequest{.address = MakeWebPath(download.wwwPath), .form = download.formData, .mostBytes = LargestReply});
    m_titleStart = TimeHelper::realtimeSinceStartup();
}

void WWWManager::WatchTitle() {
    const Download download = m_wwwTitleLoading.current;
    if (!download) return;
    // Asked before the time, so a reply that is there in the same frame as the limit still counts.
    // With a limit of 30, a start at 100 is late from 130 on.
    if (!download->www->IsDone()) {
        const bool isLate = TimeHelper::realtimeSinceStartup() - m_titleStart >= _cfTimeOutMaxTime;
        if (!download->isTimeCheck || _cfTimeOutMaxTime <= 0 || !isLate) return;
        download->isTimeOut = true;
        // Without a transfer IsSuccess is false; the callback still comes and can tell the reason
        // by isTimeOut.
        download->www.reset();
    }
    m_wwwTitleLoading.Finish();
}

void WWWManager::Begin() {
    WWWObject& download = *m_wwwLoading.current;
    m_ignoreTimeScaleTimer.Play();
    // Looked up for every general download, even one without isMemory. The transfer is shared, not
    // repeated, and no progress is reported for it.
    if (const Download stored = GetWWWObject(download.privateKey)) {
        download.www              = stored->www;
        download.progressCallBack = {};
        return;
    }
    m_isFromCache       = IsExistCacheFile(download.privateKey);
    std::string address = m_isFromCache ? m_wwwCache.MakeStringCacheWWWPath(download.privateKey) : MakeWebPath(download.wwwPath);
    // With limits, so that one slow picture does not hold up all later ones.
    download.www = std::make_shared<WWW>(HttpRequest{
        .address = std::move(address), .form = download.formData, .connectLimit = 10, .stallLimit = 20, .limit = 120});
}

/// True if it has been thrown away: then it comes from the web after all.
bool WWWManager::DropBadCacheFile(const WWWObject& download) {
    // Resets the flag, so that each start from the cache is judged only once.
    if (!std::exchange(m_isFromCache, false)) return false;
    const bool isGood = download.IsSuccess() && !download.www->text().empty() &&
                        (download.downdloadType != DownLoadTypes::Texture || download.Texture());
    // True only if the file is really gone. Otherwise Begin would find the same bad file again and
    // the download would never end; so it is delivered as it is.
    return !isGood && m_wwwCache.Remove(download.privateKey);
}

void WWWManager::Watch() {
    // Stopped downloads have no callback to come; they wait here only until their bytes can be
    // saved.
    std::erase_if(m_stopped, [this](const Download& download) {
        if (download->www->IsDone()) Save(*download);
        return download->www->IsDone();
    });
    const Download download = m_wwwLoading.current;
    if (!download) return;
    if (!download->www->IsDone()) return download->progressCallBack(download->www->Progress());
    if (DropBadCacheFile(*download)) return Begin();
    // Emptied before the call, so the final 1 is reported just once.
    std::exchange(download->progressCallBack, {})(1);
    if (m_wwwLoading.current != download) return;  // the callback has stopped it
    Save(*download);
    m_wwwLoading.Finish();
}

/// A picture that is none, such as a provider's page that asks to sign in, would be served for ever.
void WWWManager::Save(const WWWObject& download) {
    // The last test also spares writing back what has just been read from the cache.
    if (!download.isSaveFile || !download.IsSuccess() || download.www->text().empty() || IsExistCacheFile(download.privateKey))
        return;
    if (download.downdloadType == DownLoadTypes::Texture && !download.Texture()) return;
    m_wwwCache.SaveCache(download.privateKey, download.www->text(), true);
}

Routine WWWManager::Post(std::string url, std::string data) {
    // Lives in the coroutine, which therefore waits for the end although nobody looks at the
    // result.
    const Transfer transfer({.address = std::move(url), .body = std::move(data)});
    while (!transfer.IsDone()) co_await NextFrame();
}

// ---- watching and stopping

float WWWManager::GetProgressWithPath(std::string_view wwwPath) const {
    return IsWWWLoading() && m_wwwLoading.current->www->Address() == wwwPath ? m_wwwLoading.current->www->Progress() : 1;
}

void WWWManager::StopWWW(const std::string& privateKey) {
    const auto hasKey = [&](const Download& download) { return download && download->privateKey == privateKey; };
    if (hasKey(m_wwwLoading.current)) {
        // Watch saves it once it is done. Meanwhile the queue is free, so the next download can
        // run beside it.
        if (m_wwwLoading.current->isSaveFile) m_stopped.push_back(m_wwwLoading.current);
        m_wwwLoading.current = nullptr;
    }
    auto&      waiting = m_wwwLoading.waiting;
    const auto found   = std::find_if(waiting.begin(), waiting.end(), hasKey);
    if (found != waiting.end()) waiting.erase(found);
}

void WWWManager::StopAllLoadWWW() {
    StopAll();
    // Clears the waiting, current and finished downloads of both queues.
    m_wwwLoading = m_wwwTitleLoading = {};
    // Unlike after StopWWW, transfers still under way are not saved either.
    m_stopped.clear();
}

std::shared_ptr<WWW> WWWManager::LoadMemoryObject(const std::string& privateKey) const {
    const Download stored = GetWWWObject(privateKey);
    // The caller shares the transfer, so it stays valid for him even if the memory is cleared.
    return stored ? stored->www : nullptr;
}

void WWWManager::OnAppPaused(bool paused) {
    // IsTimeOut reads this timer. Step stops it once the general queue is idle, and then a pause
    // has nothing to hold.
    if (!m_ignoreTimeScaleTimer.IsPlaying()) return;
    if (paused)
        m_ignoreTimeScaleTimer.Pause();
    else
        m_ignoreTimeScaleTimer.Resume();
}

}  // namespace bowling
