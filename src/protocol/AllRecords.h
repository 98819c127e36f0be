// For the sources that know every message.
#pragma once

#include "protocol/AccountRecords.h"
#include "protocol/EquipRecords.h"
#include "protocol/FriendRecords.h"
#include "protocol/MinigameRecords.h"
#include "protocol/PathRecords.h"
#include "protocol/RankingRecords.h"
#include "protocol/TournamentRecords.h"
