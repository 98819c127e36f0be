#include "server/matches/HouseRival.h"

#include "engine/math/Random.h"

namespace bowling {

using namespace engine;

// What strike and spare bring in the end, with what the next throws add: as a share of the pins.
constexpr double Strike = 2.1, Spare = 1.75, Usual = 0.65, UsualOfHundred = 0.95;

/// After a tie in a cup.
static bool IsSingleThrow(const Bowler& self) { return self.Board().MaxFrame() == 1; }

static double Fallen(const Rival::Throw& one) { return static_cast<double>(std::ranges::count(one.standing, false)); }

HouseRival::HouseRival(Profile profile, Skill skill, int frames, std::shared_ptr<const Recordings> recordings)
    : profile(std::move(profile)),
      skill(skill),
      frames(frames),
      recordings(std::move(recordings)) {}

// ---- throws --------------------------------------------------------------------------------------------------------

/// How far the worst and the best frame lie apart that people have thrown there.
double HouseRival::SpanOf(int preset, const std::vector<bool>& whole) const {
    const auto pins = static_cast<double>(whole.size());
    if (skill.isQuickFire) return pins;  // each throw counts for itself
    double     worst = Strike * pins, best = 0;
    const auto count = [&](double frame) { worst = std::min(worst, frame), best = std::max(best, frame); };
    for (const auto& first : recordings->Of(preset, whole)) {
        if (Fallen(*first) == pins) count(Strike * pins);
        for (const auto& next : recordings->Of(preset, first->standing))
            count(Fallen(*next) == pins ? Spare * pins : Fallen(*next));
    }
    return std::max(best - worst, 0.0);
}

/// Each frame makes good for the ones before. Luck comes and goes, or they would all look alike. But on a free lane everybody
/// hits something.
double HouseRival::Wanted(const Bowler& self, const Bowler& other, double span, bool isTrickShot) const {
    constexpr int FramesOfUsual = 4;
    const auto    pins          = static_cast<double>(self.Standing().size());
    const double  luck          = static_cast<double>(Random::Range(0.f, 1.f) + Random::Range(0.f, 1.f) - 1);
    const int     played        = other.Frame() - !other.HasEndedFrame();
    double        frame         = skill.frame * pins;
    if (frame <= 0)
        frame = played > 0 ? static_cast<double>(other.Score()) / played : (pins > 10 ? UsualOfHundred : Usual) * pins;
    else if (isTrickShot)  // which nobody plays as he usually does: so many frames of this game count as much as all before it
        frame = (FramesOfUsual * frame + other.Score()) / (FramesOfUsual + played);
    frame *= skill.handicap;
    if (isTrickShot) frame *= 1.15;  // obstacles often leave him less than he wants
    // He stays close to the other one, who may be quicker. Luck makes poor throws better, and good ones worse, since none fells
    // more than all pins: the first two terms make good for it.
    if (skill.isQuickFire) return 1.25 * frame - 0.23 * pins + 0.2 * (other.Score() - self.Score()) + span / 2 * luck;
    if (IsSingleThrow(self)) return 0.54 * frame + 0.07 * pins + pins / 2 * luck;  // as the first ones of his frames
    const int    left  = std::max(1, frames - self.Frame() + !self.HasEndedFrame());
    const double usual = (frame * frames - self.Score()) / left;
    if (isTrickShot) return usual + span / 2 * luck;
    return std::clamp(usual + std::min(usual, span / 2) * luck, 0.2 * pins, Strike * pins);
}

Rival::Throw HouseRival::NextThrow(const Bowler& self, const Bowler& other, int preset) {
    const std::vector<bool> whole(self.Standing().size(), true);
    const auto              pins   = static_cast<double>(whole.size());
    const bool              isNew  = self.BeginsFrame() || std::ranges::count(self.Standing(), true) == 0;
    const std::vector<bool> before = isNew ? whole : self.Standing();
    const auto&             all    = recordings->Of(preset, before);
    // Few balls find their way past obstacles: whoever has missed all pins there need not make good for it.
    const bool isPlanned = !isNew && (preset == 0 || before != whole);
    if (!isPlanned) wanted = Wanted(self, other, SpanOf(preset, whole), preset > 0);

    // How far from what is wanted the frame ends, if that is its next throw.
    const auto missAsLast = [&](const Throw& one) {
        return std::fabs((Fallen(one) == pins ? Spare * pins : Fallen(one)) - wanted);
    };
    const auto missAsFirst = [&](const Throw& one) {
        if (skill.isQuickFire || IsSingleThrow(self)) return std::fabs(Fallen(one) - wanted);
        if (Fallen(one) == pins) return std::fabs(Strike * pins - wanted);
        double least = pins * 2;
        for (const auto& next : recordings->Of(preset, one.standing)) least = std::min(least, missAsLast(*next));
        return least;
    };
    std::vector<std::pair<double, const Throw*>> fitting;
    for (const auto& one : all) fitting.emplace_back(isPlanned ? missAsLast(*one) : missAsFirst(*one), one.get());
    if (fitting.empty()) return {.standing = before};  // nobody has ever thrown there
    const double best = std::ranges::min(fitting).first + pins / 10;
    std::erase_if(fitting, [&](const auto& one) { return one.first > best; });
    // A frame that begins in the gutter may bring as much as others, but few people play it.
    const auto isInGutter = [](const auto& one) { return one.second->isGutter; };
    if (preset == 0 && Random::Range(0.f, 1.f) < 0.8f && !std::ranges::all_of(fitting, isInGutter))
        std::erase_if(fitting, isInGutter);

    const auto   pick   = [&] { return Random::Pick(std::span<const std::pair<double, const Throw*>>(fitting)).second; };
    const Throw* thrown = pick();
    for (int i = 0; i < 3 && skill.isQuickFire; ++i)  // everybody hurries
        if (const Throw* other = pick(); other->seconds < thrown->seconds) thrown = other;
    return *thrown;
}

void HouseRival::EndGame(bool hasWon, int64_t chips) {
    CActorInfo_Opponent& info = profile.info;
    info.m_i64Chip += chips;
    info.m_i32GameCount_Total += 1;
    info.m_i32GameCount_Won += hasWon;
    info.m_i32LocalWinStreak = hasWon ? info.m_i32LocalWinStreak + 1 : 0;
    info.m_i32WinStreak      = std::max(info.m_i32WinStreak, info.m_i32LocalWinStreak);
}

// ---- talk ----------------------------------------------------------------------------------------------------------

std::string HouseRival::Remark(Moment moment) {
    constexpr int MostRemarks = 4;
    struct Habit {
        float            chance;
        std::vector<int> phrases;
    };
    static const std::map<Moment, Habit> habits = {
        {Moment::Hello, {1, {0, 1, 2}}},          {Moment::TheirStrike, {0.5f, {3, 4, 8, 15, 25}}},
        {Moment::OwnStrike, {0.15f, {19, 34}}},   {Moment::Won, {0.6f, {22, 23, 26}}},
        {Moment::Lost, {0.6f, {15, 22, 23, 27}}}, {Moment::Farewell, {0.6f, {22, 23}}}};
    const auto& [chance, phrases] = habits.at(moment);
    const bool isEnd              = moment >= Moment::Won;
    if (moment == Moment::Hello && std::exchange(isKnown, true)) return {};
    if ((remarks >= MostRemarks && !isEnd) || Random::Range(0.f, 1.f) >= chance) return {};
    ++remarks;
    return "Game_Chat_" + std::to_string(Random::Pick(std::span(phrases)));
}

}  // namespace bowling
