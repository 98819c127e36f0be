/*
 * Sends a post to the microblog from an object of its own, one at a time. Capture and Post both
 * start with Begin, which creates that object and keeps it in the static current. Capture first
 * reads the screen and encodes it, while Post sends its text at once; both end in Send. The
 * service then answers through OnFinished or End, or the time limit calls End, and as the object
 * goes OnDisabled clears current, so that the next post can begin.
 */
#include "social/TwitterPostScreenShot.h"

#include "core/UILocalizationManager.h"
#include "core/Utility.h"
#include "core/define/Rewards.h"
#include "data/AccountRewardManager.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"
#include "engine/loop/Loop.h"
#include "engine/services/Microblog.h"
#include "engine/storage/Preferences.h"
#include "engine/time/WallClock.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"
#include "services/GameZephyn.h"
#include "simulation/BowlingGameSystem.h"

namespace bowling {

COMPONENT(TwitterPostScreenShot, Component)

constexpr const char* PlayerPrefs_PrevPostTime = "PrevPostTime";
constexpr float       WaitDelay_sec = 0.5f, LongestPost = 60;

// Refuses while a post is on its way. A missing or unreadable time counts as never posted. The day
// is a span from the last picture, not a date: one sent at 18:00 holds the next back until 18:00
// the day after.
bool TwitterPostScreenShot::CheckCanPost() {
    const auto last = DateTime::FromText(Preferences::Get(PlayerPrefs_PrevPostTime, ""));
    return !current && (!last || Utility::HasPassed(*last, TimeSpan::FromDays(1)));
}

// Gives an empty Ref while another post is on its way. Capture and Post then do nothing, and their
// done is not called.
Ref<TwitterPostScreenShot> TwitterPostScreenShot::Begin(const std::string& place, const Action<>& done) {
    if (current) return {};
    current          = Object::Create("TwitterPostScreenShot")->Add<TwitterPostScreenShot>();
    current->m_place = place;
    current->m_done  = done;
    return current;
}

void TwitterPostScreenShot::Capture(const std::string& place, const Action<>& done) {
    if (const auto post = Begin(place, done)) post->Run(post->CaptureAndPost());
}
void TwitterPostScreenShot::Post(const std::string& text, const std::string& place, const Action<>& done) {
    if (const auto post = Begin(place, done)) post->Send(text, "");
}

void TwitterPostScreenShot::Wake() {
    Microblog& blog = Service<Microblog>();
    blog.OnPosted += Bind<&TwitterPostScreenShot::OnFinished>(this);
    // A failure goes straight to End, so it brings no reward and no call of done.
    blog.OnPostFailed += Bind<&TwitterPostScreenShot::End>(this);
    CallLater<&TwitterPostScreenShot::End>(LongestPost);  // the next one must find the road open
}
// Takes back what Wake has bound, so the service keeps no handler of an object that is gone.
void TwitterPostScreenShot::OnDisabled() {
    Microblog& blog = Service<Microblog>();
    blog.OnPosted -= Bind<&TwitterPostScreenShot::OnFinished>(this);
    blog.OnPostFailed -= Bind<&TwitterPostScreenShot::End>(this);
    current = nullptr;
}

/// Making the file takes longer than a frame.
Routine TwitterPostScreenShot::CaptureAndPost() {
    // The text is made before the waits, so a stage or score that changes during them doesn't get
    // into it. Without a stage the name is empty.
    const auto& stage = StageManager::Instance()->CurrentStageInfo();
    const auto  text =
        LocalMgr::Get("TwitterPost_Description", stage ? stage->name() : "", BowlingGameSystem::Instance()->LastMyScore());
    m_hasPicture = true;
    co_await Seconds(WaitDelay_sec);
    Renderer::Rest(false);  // in scripts it does most of the time
    // Drawing has just been woken. A new frame must begin and be complete before the window is
    // read, or the picture could be an old one.
    co_await NextFrame();
    co_await EndOfFrame();
    Renderer::Rest(!Window::IsShown());
    // The window is read here, in the frame, and just the encoding runs beside it. Text and image
    // are captured by value, so that work needs nothing of this object. engine::Post then hands
    // the result back to be sent.
    RunBeside([text, screen = Window::IsOpen() ? Window::Read() : Image()] {
        engine::Post([text, picture = EncodePng(screen)] {
            if (current) current->Send(text, picture);
        });
    });
}

// An empty picture stands for a post of text alone, as Post sends it.
void TwitterPostScreenShot::Send(const std::string& text, const std::string& picture) {
    Service<Microblog>().Post(text + " " + LocalMgr::Get("TwitterPost_Suffix"), picture);
}

void TwitterPostScreenShot::OnFinished(const Json& answer) {
    using CommonDefine::PeriodicRewardType;
    // Copied because End gives up the object that owns m_done, and done is called after that.
    const Action<> done  = m_done;
    // An answer without a text field counts as not posted: no time is kept and no reward claimed,
    // but the object still ends.
    const bool     isOut = answer["text"].IsText();
    // A post of text alone leaves the time as it is, so it doesn't use up the day's picture.
    if (isOut && m_hasPicture) Preferences::Set(PlayerPrefs_PrevPostTime, WallClock::Now().ToText());
    if (isOut && AccountRewardManager::Instance()->RewardForPost(PeriodicRewardType::TwitterFeed))
        OVNetwork::Instance()->PeriodicRewardReq(PeriodicRewardType::TwitterFeed, "", {});
    if (isOut) GameZephyn::Instance()->EventShare(true, "twitter", m_place);
    End();
    if (isOut) done();
}

}  // namespace bowling
