/*
 * Collects recorded throws and finds them again by the lane's layout and the pins that stood
 * before the throw. The constructor feeds the frames that come with the game through Learn, the
 * same way that players' frames take. Learn checks a whole frame before it keeps any of it, with
 * Read taking the fields and LengthOf proving that the paths can be replayed. Learnt throws are in
 * two places, the index and a queue by age, which must change together.
 */
#include "server/matches/Recordings.h"

#include "core/ShardConfigInfo.h"
#include "engine/formats/Zip.h"
#include "engine/templates/Resources.h"
#include "engine/text/Words.h"
#include "simulation/BowlingDefine.h"
#include "simulation/paths/BowlingPlayRecorder.h"

namespace bowling {

using engine::Json;

constexpr size_t MostLearnt = 1000;  // each choice of a throw looks at them all

/// Until all lies still; none if it cannot be replayed on a rack of so many pins.
static std::optional<double> LengthOf(const Rival::Throw& thrown, ptrdiff_t standing) {
    constexpr float AfterLastSample = 0.3f;
    using Recorder                  = BowlingPlayRecorder;
    const auto ballData = Recorder::DecodePath(thrown.ballPath), pinData = Recorder::DecodePath(thrown.pinPath);
    if (!ballData || !pinData) return {};
    // The pin count is a global, set to this rack's size for the two deserialisers. It is put back
    // before any of the checks below can return.
    const int  usual               = std::exchange(BowlingDefine::defaultPinCount, static_cast<int>(thrown.standing.size()));
    const auto ball                = Recorder::BallPathDataDeserialize(false, *ballData);
    const auto pins                = Recorder::PinPathDataDeserialize(false, *pinData);
    BowlingDefine::defaultPinCount = usual;
    if (!ball || !pins || ball->empty() || pins->empty()) return {};
    const auto isShown = [](const Recorder::Placement& pin) { return pin.position != Vec3(); };
    // A pin at the origin counts as not shown. If three pins stood before the throw, the first
    // sample must show exactly three.
    if (std::ranges::count_if(pins->front().places, isShown) != standing) return {};  // the rest would stand at the foul line
    // Obstacles go with the ball sample by sample, so there are as many of them as samples, or
    // none.
    if (!thrown.obstacles.empty() && thrown.obstacles.size() != ball->size()) return {};
    // Whichever rests last decides: a ball path that ends at 4.1 seconds and pins at 6.0 give 6.3.
    return static_cast<double>(std::max(ball->back().time, pins->back().time) + AfterLastSample);
}

static Rival::Throw Read(const Json& round) {
    Rival::Throw thrown{.isGutter = round["isgutter"].To<bool>(),
                        .seconds  = round["roundtime"].To<double>(),
                        .ballPath = round["ballpath"].Text(),
                        .pinPath  = round["pinpath"].Text()};
    for (const Json& pin : round["pinstate"].Items()) thrown.standing.push_back(pin.To<bool>());
    // An entry without exactly four parts is left out. LengthOf compares the number of those that
    // remain with the ball's samples.
    for (const Json& one : round["obstacles"].Items())
        if (const Json::List& parts = one.Items(); parts.size() == 4)
            thrown.obstacles.push_back({parts[0].To<float>(), {parts[1].To<int>(), parts[2].To<float>(), parts[3].To<float>()}});
    return thrown;
}

Recordings::Recordings() {
    constexpr size_t  Largest = 1 << 25;
    const std::string file    = engine::Resources::ReadText("people/throws.zip").value_or("");
    // A missing or unreadable archive becomes an empty text, and the loop below has nothing to do.
    const std::string text    = engine::UnzipFirst(file, Largest).value_or("");
    for (std::string_view rest = text; !rest.empty();)
        if (const auto frame = Json::Parse(engine::TakeWord(rest, '\n')); frame && !(*frame)["rounds"].Items().empty())
            Learn(*frame, static_cast<int>((*frame)["rounds"].Items()[0]["pinstate"].Items().size()));
    // Learn discards what it finds in the queue. With the queue empty, the throws now in the index
    // are never dropped and do not count towards the limit.
    learnt.clear();  // these stay
    if (throws.empty()) engine::LogWarning("there are no recorded throws: the house's people miss every pin");
}

// Works in two passes: the first checks each round and returns at the first bad one, the second
// stores them. So a refused frame leaves nothing behind.
bool Recordings::Learn(const Json& frame, int pins) {
    constexpr double        ShortestThrow = 2, LongestThrow = 15;
    const std::vector<bool> whole(static_cast<size_t>(pins), true), none(static_cast<size_t>(pins), false);
    std::vector<Throw>      rounds;
    std::vector<bool>       standing = whole;
    bool                    isOpen   = false;  // the rack waits for its second throw
    for (const Json& round : frame["rounds"].Items()) {
        auto thrown = std::make_shared<Rival::Throw>(Read(round));
        bool fits   = thrown->standing.size() == whole.size() && !round["isuseitem"].To<bool>() &&
                    thrown->seconds < ShardConfigInfo::Instance()->RoundLimitPeriod();
        // A pin that was down must not stand again. Testing fits in the condition also keeps the
        // index in range when the racks differ in size.
        for (size_t i = 0; fits && i < standing.size(); ++i) fits = standing[i] || !thrown->standing[i];
        // Decoding the paths is the costly part, so it is left until the simple checks have
        // passed.
        const auto length = fits ? LengthOf(*thrown, std::ranges::count(standing, true)) : std::nullopt;
        if (!length) return false;
        thrown->seconds = std::min(thrown->seconds, *length);  // clients count on after that
        if (thrown->seconds < ShortestThrow || thrown->seconds > LongestThrow) return false;
        // Only a first throw that leaves pins opens the rack. After a strike or a second throw the
        // next round must start from a whole one.
        isOpen   = !isOpen && thrown->standing != none;
        standing = isOpen ? thrown->standing : whole;
        rounds.push_back(std::move(thrown));
    }
    // After strike, strike and seven pins, the third throw has no successor for the three that are
    // left, so it is dropped.
    if (isOpen) rounds.pop_back();  // nobody could go on
    const int layout = frame["layout"].To<int>();
    standing         = whole;
    for (const Throw& thrown : rounds) {
        // Stored under the pins that the throw found, not those it left: a first throw under the
        // whole rack, the second under what the first one left.
        throws[{layout, standing}].push_back(thrown);
        learnt.push_back({{layout, standing}, thrown});
        standing = standing == whole && thrown->standing != none ? thrown->standing : whole;
    }
    for (; learnt.size() > MostLearnt; learnt.pop_front()) {
        const auto place = throws.find(learnt.front().first);
        // Compares pointers, so just this throw goes, even if another looks the same. Its place is
        // there, as both containers were filled together.
        std::erase(place->second, learnt.front().second);
        if (place->second.empty()) throws.erase(place);
    }
    // False also for a frame without rounds, or one whose single throw was dropped as open.
    return !rounds.empty();
}

// The layout and each pin must match exactly. The reference is good until the next Learn, which
// may change or erase that list; a copied Throw stays alive by itself.
const Recordings::Throws& Recordings::Of(int layout, const std::vector<bool>& standing) const {
    static const Throws none;
    const auto          found = throws.find({layout, standing});
    return found == throws.end() ? none : found->second;
}

}  // namespace bowling
