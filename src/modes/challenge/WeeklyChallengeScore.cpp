/*
 * Loads the clearing scores from a table and looks them up by challenge ID. A reload empties the
 * map first, and when an ID is repeated its first row stays.
 */
#include "modes/challenge/WeeklyChallengeScore.h"

#include "core/Table.h"

namespace bowling {

void WeeklyChallengeScore::Load() {
    struct Row {
        int id = 0, score = 0;
    };
    m_DicWeeklyChallengeScore.clear();
    for (const auto& row : ReadTable<Row>(WCClearScore_filename, {{"ID", &Row::id}, {"ClearScore", &Row::score}}))
        m_DicWeeklyChallengeScore.try_emplace(row->id, row->score);
}

int WeeklyChallengeScore::GetWeeklyChallengeScore(int nID) const {
    const auto found = m_DicWeeklyChallengeScore.find(nID);
    return found == m_DicWeeklyChallengeScore.end() ? 0 : found->second;
}

}  // namespace bowling
