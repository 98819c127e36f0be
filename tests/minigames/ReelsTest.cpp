/*
 * Deals three symbols for every row of the slot table, spins the reels to them, and checks that
 * the symbols at rest lead back to the same row. This is repeated for several frame lengths and
 * for reels that have turned long, briefly or not at all.
 */
#include "core/ShardConfigInfo.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "minigames/slots/ReelMotion.h"
#include "minigames/slots/SlotDeal.h"
#include "minigames/slots/SlotMachineInfoManager.h"

#include <gtest/gtest.h>

namespace bowling {

using namespace engine;

TEST(Reels, WhatStandsOnThePayLineIsWorthWhatWasDrawn) {
    Files::UseScratchFolders();
    // A fixed seed makes the deals repeat from run to run.
    Random::Seed(7);
    const SlotMachineInfoManager& table = *SlotMachineInfoManager::Instance();
    SlotMachineInfoManager::Instance()->Load();
    std::array<ReelMotion, 3> reels{ReelMotion({1, 2, 3, 4, 5, 6}), ReelMotion({6, 2, 5, 3, 1, 4}),
                                    ReelMotion({4, 6, 1, 5, 3, 2})};
    for (const double frame : {1 / 30., 1 / 60., 1 / 60., 1 / 144., 1 / 300.})
        for (const int row : table.IconIds())
            for (const int turning : {0, 1, 60}) {  // frames
                const auto symbols = SlotDeal::Deal(row);
                for (size_t i = 0; i < reels.size(); ++i) {
                    if (turning) reels[i].Turn();
                    for (int n = 0; n < turning; ++n) reels[i].Advance(frame);
                    // The reels land one after another, at 1.5, 1.8 and 2.1. Until then no frame
                    // may pass 112 * frame + 1 or more, about 4.7 at 1/30.
                    reels[i].Land(symbols[i], 1.5 + 0.3 * static_cast<double>(i));
                    while (!reels[i].Advance(frame)) EXPECT_LT(std::abs(reels[i].Passed()), 112 * frame + 1);
                    EXPECT_EQ(reels[i].Rest(), 0);
                }
                const int bet = static_cast<int>(table.GetIconTicketType(row));
                EXPECT_EQ(SlotDeal::RowOf(bet, {reels[0].SymbolAt(0), reels[1].SymbolAt(0), reels[2].SymbolAt(0)}), row);
            }
}

}  // namespace bowling
