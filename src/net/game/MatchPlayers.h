// Who plays in the match that the server announces.
#pragma once

#include "protocol/Records.h"

#include <vector>

namespace bowling {

/// Enters the opponent and the player himself. An opponent with the player's own number is none.
void EnterPlayers(const CActorInfo_Opponent& opponent, const CEquipBallInfo& ball, const CEquipPinInfo& pin,
                  const CEquipLaneInfo& lane, int tournaments, int tournamentsWon);
/// The same with his games in all modes. If wanted, his alley is loaded too.
void EnterPlayers(const CActorInfo_Opponent& opponent, const CEquipBallInfo& ball, const CEquipPinInfo& pin,
                  const CEquipLaneInfo& lane, const std::vector<CGameRecordForProfile>& games, const CEquipInteriorInfo& interior,
                  bool isVip, bool showsAlley);

}  // namespace bowling
