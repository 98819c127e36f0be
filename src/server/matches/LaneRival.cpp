// What a player of the house does at a lane.
#include "core/Utility.h"
#include "engine/math/Random.h"
#include "protocol/PathRecords.h"
#include "server/matches/LaneSeat.h"
#include "simulation/BowlingDefine.h"
#include "simulation/paths/BowlingPlayRecorder.h"

namespace bowling {

using GS2C = OrventoGS2C::Proxy;

void Lane::PlayRival(Seat& seat) {
    Seat&              other      = OtherOf(seat);
    const bool         isNewFrame = seat.bowler.BeginsFrame();
    const int32_t*     layout     = layouts.Find(static_cast<uint8_t>(seat.bowler.Frame() + seat.bowler.HasEndedFrame()));
    const Rival::Throw thrown     = seat.rival->NextThrow(BowlerOf(seat), other.bowler, layout ? *layout : 0);
    // The camera shows a trick shot's frame before he gets the ball.
    const double start = game.IsTrickShot() && isNewFrame ? ShardConfigInfo::Instance()->TrickShotBonusPeriod() : 0;
    if (game.cup || game.IsTrickShot())
        ShowSamples(other, seat, thrown, start);
    else if (!thrown.ballPath.empty())
        Tell(other, &GS2C::NotifyBinaryRoundPath, seat.pid, false, thrown.ballPath, thrown.pinPath);
    After(start + thrown.seconds + (game.IsQuickFire() ? 0 : ViewLag),
          [this, &seat, standing = thrown.standing, isGutter = thrown.isGutter] {
              const int fallen = BowlerOf(seat).Throw(standing, isGutter);
              if (!game.IsQuickFire()) return EndThrow(seat, fallen, isGutter, 0);
              EndQuickFireThrow(seat, fallen, isGutter);
              // Who is ahead takes his time. But nobody throws again before the other one has seen the last pins fall.
              const bool isAhead = seat.bowler.Frame() > OtherOf(seat).bowler.Frame();
              After(isAhead ? Random::Range(2.f, 4.f) : Random::Range(1.25f, 1.5f), [this, &seat] {
                  if (house.Now() < deadline) PlayRival(seat);
              });
          });
}

/// One by one, as a person's client sends them. In a cup they come ahead, for who watches goes by their times; trick shots come
/// when they happen, for a client that is still on its way to the game forgets what was early.
void Lane::ShowSamples(const Seat& to, const Seat& thrower, const Rival::Throw& thrown, double start) {
    using Recorder = BowlingPlayRecorder;
    using Utility::FloatToShort, Utility::FloatToShotNoPoint;
    const auto ballData = Recorder::DecodePath(thrown.ballPath), pinData = Recorder::DecodePath(thrown.pinPath);
    const auto ball = Recorder::BallPathDataDeserialize(false, ballData.value_or(""));
    const auto pins = Recorder::PinPathDataDeserialize(false, pinData.value_or(""));
    if (!ball || !pins) return;
    const int  actor = ActorIDOf(thrower);
    const auto at    = [&](const Recorder::PathData& sample) { return game.cup ? 0 : start + static_cast<double>(sample.time); };
    for (size_t i = 0; i < ball->size(); ++i) {
        const Vec3              place = (*ball)[i].places[0].position;
        const int16_t           time  = FloatToShort((*ball)[i].time);
        const CNewBowlingVector shown{FloatToShort(place.x), FloatToShort(place.y), FloatToShort(place.z)};
        auto                    obstacle = i < thrown.obstacles.size() ? thrown.obstacles[i] : Rival::Throw::Obstacle();
        if (i > 0 && obstacle.time >= 0)  // older recordings do not count the rounds of the clips
            obstacle.time = thrown.obstacles[0].time + (*ball)[i].time - (*ball)[0].time;
        After(at((*ball)[i]), [=, this, &to, &thrower] {
            if (game.cup) return Tell(to, &GS2C::NotifyThrowBallPathForTournament, actor, time, shown);
            Tell(to, &GS2C::NotifyNewBallPathForTrickShot, thrower.pid, time, shown, obstacle.time, obstacle.hit);
        });
    }
    for (const auto& sample : *pins) {
        std::vector<CBowlingVector> places;
        for (const auto& [place, turn] : sample.places)
            places.push_back({FloatToShort(place.x), FloatToShort(place.y), FloatToShort(place.z), FloatToShotNoPoint(turn.x),
                              FloatToShotNoPoint(turn.y), FloatToShotNoPoint(turn.z)});
        After(at(sample), [this, &to, &thrower, actor, time = FloatToShort(sample.time), places] {
            if (game.cup) return Tell(to, &GS2C::NotifyFallPinPathForTournament, actor, time, places);
            Tell(to, &GS2C::NotifyNewPinPath, thrower.pid, time, places);
        });
    }
}

/// After a moment, as somebody who has to find the phrase first; after the game, once both see who has won.
void Lane::LetRivalsTalk(const std::function<Rival::Moment(const Seat&)>& momentFor) {
    const double when = static_cast<double>(state == State::Result ? Random::Range(6.f, 9.f) : Random::Range(1.f, 2.5f));
    for (const auto& seat : seats)
        if (const std::string phrase = seat->rival ? seat->rival->Remark(momentFor(*seat)) : ""; !phrase.empty())
            After(when, [this, pid = seat->pid, phrase, spokenIn = state] {
                if (state == spokenIn) TellAll(&GS2C::NotifySendChat, pid, phrase);
            });
}

/// A stranger waits a while to be asked for another game, and no longer once he has had enough. Then the player can look for
/// somebody else. Beginners have all the time there is.
void Lane::LetRivalsGo() {
    if (game.stage->id == ShardConfigInfo::Instance()->BeginnerStageID()) return;
    for (const auto& seat : seats) {
        if (!seat->rival) continue;
        const bool isPatient = seat->rival->WantsRematch(rematches);
        if (isPatient && game.isAmongFriends) continue;
        After(isPatient ? house.patience * Random::Range(14.f, 20.f) : Random::Range(9.f, 12.f), [=, this, &seat = *seat] {
            const bool isAsked = isPatient && OtherOf(seat).wantsRematch;  // he is about to agree
            if (state == State::Result && !isAsked) Leave(seat, false);
        });
    }
}

}  // namespace bowling
