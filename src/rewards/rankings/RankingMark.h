#pragma once

#include "engine/objects/Ref.h"
#include "protocol/RankingRecords.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

/// Shows among whom somebody competes: his league, the world, his country, friends or cups. False for a league that there is not.
bool ShowRankingMark(RankingType type, int league, engine::Label* label, engine::Sprite* sprite, engine::Picture* flag);

}  // namespace bowling
