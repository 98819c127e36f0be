/*
 * Loads the ranking tables and keeps seasons, the player's own places and the lists of other
 * players. Seasons are stored by ranking type and boards by ListKey, because the single ranking
 * has two boards that share one season. Lists come in pages: RequestRankingList asks the network
 * and marks the boards as waiting, and SetRankingList adds the answer and releases them. A
 * negative requestTime marks the lists of a type as outdated, and new scores, failed answers,
 * season changes and account changes all set it, so that the next request from place 1 starts
 * over.
 */
#include "data/rankings/RankManager.h"

#include "core/Table.h"
#include "core/TimeHelper.h"
#include "data/AccountSwitch.h"
#include "data/Shown.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"

#include <set>

namespace bowling {

// ---- the tables ----------------------------------------------------------------------------------------------------

void RankManager::Load() {
    struct Config {
        std::string name;
        int         value = 0;
    };
    // Cleared first because try_emplace below would keep the values of an earlier load.
    m_dictRankingConfig.clear();
    for (const auto& row :
         ReadTable<Config>("New_RefRankingConfig.xts", {{"ConfigName", &Config::name}, {"Value", &Config::value}})) {
        // The table holds other settings too; only rows with this text in their name are of use
        // here.
        if (row->name.find("SeasonRwdFreeSet") == std::string::npos) continue;
        // A row belongs to the first type, in the order of the enum, whose name occurs in the
        // row's name. If two rows lead to the same type, the first one counts.
        for (int type = 0; type < static_cast<int>(RankingType::Max); ++type)
            if (row->name.find(NameOf(static_cast<RankingType>(type))) != std::string::npos) {
                m_dictRankingConfig.try_emplace(static_cast<RankingType>(type), row->value);
                break;
            }
    }

    // The group is needed only as half of the map key. Storing a row as a RankingRewardInfo cuts
    // it off again, and the key keeps it.
    struct Reward : RankingRewardInfo {
        int group = 0;
    };
    // ReadEnum writes an int, so the value takes a detour through a local. Text that it does not
    // accept leaves the row's type untouched and is reported as false.
    const auto readType = [](Reward& row, std::string_view text) {
        int type = 0;
        if (!ReadEnum(text, EnumNames(row.rewardType), type)) return false;
        row.rewardType = static_cast<RewardType>(type);
        return true;
    };
    // Rows are appended to the vectors in this map, so without clearing, a second load would
    // double each reward.
    m_DicRankingRewardInfo.clear();
    for (const auto& row : ReadTable<Reward>("New_RefRankingReward.xts", {{"FreeSet", &Reward::freeset},
                                                                          {"FreeParam1", &Reward::group},
                                                                          {"ConditionValueByMin", &Reward::conditionValueMin},
                                                                          {"ConditionValueByMax", &Reward::conditionValueMax},
                                                                          {"RewardType", readType},
                                                                          {"RewardKey", &Reward::rewardKey},
                                                                          {"RewardValue", &Reward::rewardValue}}))
        m_DicRankingRewardInfo[{row->freeset, row->group}].push_back(*row);

    using League = MyLeagueInfo;
    m_DicMyLeagueInfo =
        ReadTable("New_RefMyLeague.xts", &League::nID,
                  {{"ID", &League::nID}, {"Name", &League::strName}, {"LvMin", &League::nLvMin}, {"LvMax", &League::nLvMax}});
}

// The -1 for a type without a setting goes straight into the key of GetRankReward, which then
// finds nothing unless the table has a free set of -1.
int RankManager::GetRewardFreeSet(RankingType eType) const {
    const auto found = m_dictRankingConfig.find(eType);
    return found == m_dictRankingConfig.end() ? -1 : found->second;
}

// The pointer leads into the map and becomes invalid with the next Load, so it is not to be kept.
const std::vector<RankingRewardInfo>* RankManager::GetRankReward(RankingType eType, int nLeagueID) const {
    const auto found = m_DicRankingRewardInfo.find({GetRewardFreeSet(eType), nLeagueID});
    return found == m_DicRankingRewardInfo.end() ? nullptr : &found->second;
}

std::shared_ptr<MyLeagueInfo> RankManager::GetMyLeagueInfo(int nID) const { return FindRow(m_DicMyLeagueInfo, nID); }

// Walks the leagues by id and keeps the last one whose minimum is reached, which needs minimums
// that rise with the id. With minimums of 1, 10 and 20, level 15 gives the second league and level
// 0 gives 0. The maximum is not looked at, so a level beyond it stays in the last league reached.
int RankManager::LeagueOfLevel(int64_t level) const {
    int last = 0;
    for (const auto& [id, league] : m_DicMyLeagueInfo)
        if (league->nLvMin <= level) last = id;
    return last;
}

// ---- where things are kept -----------------------------------------------------------------------------------------

int RankManager::ListKey(RankingType type, ScoreType btScoreType) {
    // Only the single ranking is split by score type; for the others btScoreType has no effect on
    // the key.
    return type == RankingType::Single ? GetSingleRankType(btScoreType) : static_cast<int>(type);
}

const RankManager::Season* RankManager::FindSeason(RankingType type) const {
    const auto found = m_seasons.find(type);
    return found == m_seasons.end() ? nullptr : &found->second;
}

const RankManager::Board* RankManager::FindBoard(RankingType type, ScoreType btScoreType) const {
    // Uses find so that a mere question does not create a board, whereas BoardsOf creates those
    // that are missing.
    const auto found = m_boards.find(ListKey(type, btScoreType));
    return found == m_boards.end() ? nullptr : &found->second;
}

static std::vector<uint8_t> ScoreTypesOf(RankingType type) {
    // The 0 is a mere placeholder, since ListKey ignores the score type here. It lets callers loop
    // over the boards of any type in the same way.
    if (type != RankingType::Single) return {0};
    return {static_cast<uint8_t>(ESCORE_TYPE::BestScore), static_cast<uint8_t>(ESCORE_TYPE::ClearStage)};
}

std::vector<RankManager::Board*> RankManager::BoardsOf(RankingType type) {
    std::vector<Board*> boards;
    // Pointers taken in an earlier turn must survive the insertion of a later board, so m_boards
    // has to be a container that does not move its values.
    for (const ScoreType scoreType : ScoreTypesOf(type)) boards.push_back(&m_boards[ListKey(type, scoreType)]);
    return boards;
}

// Drops what belongs to the player, along with the lists. The current season and its countdown
// stay, as they are not tied to an account.
void RankManager::ChangeAccount() {
    m_boards.clear();
    ForgetRequests();
    for (auto& [type, season] : m_seasons) {
        season.myLast = nullptr;
        season.lastList.clear();
    }
}
static const AccountSwitch::AtChange change([] { RankManager::Instance()->ChangeAccount(); });

void RankManager::ForgetRequests() {
    m_isRequestingHistory = false;
    // A time of -1 counts as outdated in RequestRankingList whatever the clock says.
    for (auto& [type, season] : m_seasons) season.requestTime = -1;
}

// ---- seasons -------------------------------------------------------------------------------------------------------

void RankManager::SetSeasonInfo(const RankingSeasonInfo& info) {
    // The countdown is renewed with each answer, even if the season is still the same.
    Season& season = SeasonOf(info.Type);
    season.left    = Countdown(info.timeSpan.TotalSeconds());
    // The first season to arrive is not a change, so nothing is reset at the start. The comparison
    // needs the old record, which is why season.current is replaced only further down.
    if (season.current && season.current->SeasonNumber != info.SeasonNumber) {
        if (info.Type == RankingType::Single) StageManager::Instance()->ClearSingleStagePlayCnt();
        for (const ScoreType scoreType : ScoreTypesOf(info.Type)) {
            ResetRankingList(info.Type, scoreType);
            SetMyInfo({.Type = info.Type, .State = RankingState::Unregistered}, scoreType);
            // Must come after SetMyInfo, which has just moved the place of the old season into
            // minePrevious. Otherwise the screens could compare places across two seasons.
            m_boards[ListKey(info.Type, scoreType)].minePrevious = nullptr;
        }
        // With the season over, its final results are asked for.
        RequestHistory();
    }
    season.current = std::make_shared<RankingSeasonInfo>(info);
    AccountNews::Changed();
}

std::shared_ptr<RankingSeasonInfo> RankManager::CurrentSeasonInfo(RankingType type) const {
    const Season* season = FindSeason(type);
    return season ? season->current : nullptr;
}
int RankManager::SeasonNumber(RankingType type) const {
    const auto season = CurrentSeasonInfo(type);
    return season ? season->SeasonNumber : 0;
}
TimeSpan RankManager::CurrentSeasonTimeLeft(RankingType type) const {
    // Without a season the answer is a default TimeSpan, so callers need no test of their own.
    const Season* season = FindSeason(type);
    return season ? season->left.Left() : TimeSpan();
}

int RankManager::CurrentSingleRankRewardFreeSet() const {
    const auto season = CurrentSeasonInfo(RankingType::Single);
    return season ? season->RewardFreeSet : -1;
}

// Finds the reward that asks for a minimum of 0. The list is chosen by the free set of the config
// and the row must also carry that of the current season, so if the two differ, or no season is
// known, there may be no match and the result is null.
const RankingRewardInfo* RankManager::SingleRankPlayRewardInfo() const {
    const auto* rewards = GetRankReward(RankingType::Single, 0);
    if (!rewards) return nullptr;
    const auto found = std::find_if(rewards->begin(), rewards->end(), [&](const RankingRewardInfo& reward) {
        return reward.freeset == CurrentSingleRankRewardFreeSet() && reward.conditionValueMin == 0;
    });
    return found == rewards->end() ? nullptr : &*found;
}

// ---- the player's own places ---------------------------------------------------------------------------------------

void RankManager::SetMyInfo(const CRankingInfo& info, ScoreType btScoreType) {
    if (info.Type == RankingType::None) return;
    // Creates the board if this is the first news of it, so a place can be stored before a list
    // was ever requested.
    Board& board = m_boards[ListKey(info.Type, btScoreType)];
    if (board.mine && board.mine->Score != info.Score) SeasonOf(info.Type).requestTime = -1;  // the list is older than his game
    // The old place moves to minePrevious in the same step. After scores of 100 and then 120,
    // MyPrevInfo has the 100 and MyInfo the 120; after the very first one, the previous place is
    // null.
    board.minePrevious = std::exchange(board.mine, std::make_shared<CRankingInfo>(info));
    AccountNews::Changed();
}
std::shared_ptr<CRankingInfo> RankManager::MyInfo(RankingType type, ScoreType btScoreType) const {
    const Board* board = FindBoard(type, btScoreType);
    return board ? board->mine : nullptr;
}
std::shared_ptr<CRankingInfo> RankManager::MyPrevInfo(RankingType type, ScoreType btScoreType) const {
    const Board* board = FindBoard(type, btScoreType);
    return board ? board->minePrevious : nullptr;
}
bool RankManager::Unranked(RankingType type, ScoreType btScoreType) const {
    const auto mine = MyInfo(type, btScoreType);
    // No record at all counts as unranked too, so this is true until the server has told a place.
    return !mine || mine->State != RankingState::Started;
}
bool RankManager::IsTopTier(RankingType type, ScoreType btScoreType) const {
    const auto mine = MyInfo(type, btScoreType);
    // Tiers count downwards: 1 is the best, which GetTierSpriteName calls GrandMaster.
    return mine && mine->Tier == 1;
}

// ---- the season before ---------------------------------------------------------------------------------------------

void RankManager::RequestHistory() {
    // exchange raises the flag and returns its old state, so only the first call reaches the
    // network until ForgetRequests lowers the flag.
    if (!std::exchange(m_isRequestingHistory, true)) OVNetwork::Instance()->RequestRankingReward();
}

void RankManager::SetMyHistoryInfo(const CRankingUserHistory& info) {
    if (info.Type != RankingType::None) SeasonOf(info.Type).myLast = std::make_shared<CRankingUserHistory>(info);
}
std::shared_ptr<CRankingUserHistory> RankManager::MyHistoryInfo(RankingType type) const {
    const Season* season = FindSeason(type);
    return season ? season->myLast : nullptr;
}
void RankManager::ClearMyHistoryInfo() {
    for (auto& [type, season] : m_seasons) season.myLast = nullptr;
}
void RankManager::SetLastRankingList(RankingType type, std::vector<CRankingUserHistory> rankingList) {
    SeasonOf(type).lastList = std::move(rankingList);
}
const std::vector<CRankingUserHistory>* RankManager::GetLastRankingList(RankingType type) const {
    const Season* season = FindSeason(type);
    // An empty list is answered like one that never came, with null, so a caller that gets a
    // pointer has at least one entry. SetLastRankingList changes the vector behind it.
    return season && !season->lastList.empty() ? &season->lastList : nullptr;
}

// ---- the lists -----------------------------------------------------------------------------------------------------

void RankManager::RequestRankingList(RankingType type, int startIndex, int endIndex) {
    const auto  boards = BoardsOf(type);
    Season&     season = SeasonOf(type);
    const float now    = TimeHelper::realtimeSinceStartup();
    const bool  isOld  = season.requestTime < 0 || now - season.requestTime >= RankingRequestLimitTime_sec;
    // Only a request from place 1 may start over. Clearing the list for a later page would leave a
    // gap at the top, so an outdated list stays until the top is asked for again.
    if (startIndex == 1 && isOld) {
        season.requestTime = now;
        season.asked       = 0;
        for (Board* board : boards) board->list.clear();
    } else if (endIndex <= season.asked && (startIndex == 1 || std::ranges::all_of(boards, [&](const Board* board) {
                                                return static_cast<int>(board->list.size()) >= startIndex;
                                            }))) {
        // With 100 places asked for and 100 in the list, a request for 51 to 100 ends here. With
        // only 40 in the list it goes out again. A request from place 1 does not look at the size,
        // so it is not repeated while its answer is on the way.
        return;  // screens want different parts of one list
    }
    // Keeps the furthest place asked for, so a smaller request does not lower the mark.
    season.asked = std::max(season.asked, endIndex);
    // Until the answer arrives, GetRankingList gives null for these boards, even though earlier
    // pages are still in them.
    for (Board* board : boards) board->isUpdateComplete = false;
    OVNetwork::Instance()->RequestRankingList(type, startIndex, endIndex);
}

void RankManager::SetRankingList(RankingListResultType resultType, RankingType type,
                                 const std::vector<CRankingUserData>& rankingList, ScoreType btScoreType) {
    // One request brings a page of both single rankings, though one of them may have it already.
    Board&        board = m_boards[ListKey(type, btScoreType)];
    // Built from the list as it was before this page: with 1 to 50 there, a page of 41 to 60 adds
    // only 51 to 60. Places are not added to the set along the way, so two players who share a
    // place within one page both go in.
    std::set<int> known;
    for (const CRankingUserData& user : board.list) known.insert(user.Ranking);
    for (const CRankingUserData& user : rankingList)
        if (!known.contains(user.Ranking)) board.list.push_back(user);
    // Set after a failure as well, so that screens do not wait forever.
    board.isUpdateComplete = true;
    // A failed answer makes the list outdated at once, and the next request from place 1 need not
    // wait for the time limit.
    if (resultType != RankingListResultType::Successed) SeasonOf(type).requestTime = -1;
}

// Sends an empty page with a result that is not a success. The entries stay and the board counts
// as answered, but the list is outdated, so the next request from place 1 clears it.
void RankManager::ResetRankingList(RankingType type, ScoreType btScoreType) {
    SetRankingList(RankingListResultType::None, type, {}, btScoreType);
}
bool RankManager::IsRankingListUpdateComplete(RankingType type, ScoreType btScoreType) const {
    const Board* board = FindBoard(type, btScoreType);
    return board && board->isUpdateComplete;
}
const std::vector<CRankingUserData>* RankManager::GetRankingList(RankingType type, ScoreType btScoreType) const {
    const Board* board = FindBoard(type, btScoreType);
    // Null means that the answer is still awaited, while an empty list means that it came without
    // players.
    return board && board->isUpdateComplete ? &board->list : nullptr;
}

// ---- tiers ---------------------------------------------------------------------------------------------------------

std::string RankManager::GetTierSpriteName(int tier) {
    // The upper limit protects the array below, because tier 21 would lead to a fifth name that
    // does not exist.
    if (tier <= 0 || tier > 20) return {};
    // Has to come before the formula, which would make "Master1" of tier 1. The Master names
    // therefore begin with 2.
    if (tier == 1) return "GrandMaster";
    static constexpr const char* names[] = {"Master", "Pro", "SemiPro", "Amature"};
    // Five tiers share a name, counted from 1 to 5. Tier 7 gives 6 / 5 = 1 and 6 % 5 + 1 = 2, so
    // "Pro2"; tier 20 gives "Amature5".
    return names[(tier - 1) / 5] + std::to_string((tier - 1) % 5 + 1);
}

// Works by section and so has one name for five tiers. There is no upper limit here: tier 21 gives
// "AmatureA", though GetTierSpriteName has no name for it.
std::string RankManager::GetTierPrimeSpriteName(int tier) {
    switch (GetTierSection(tier)) {
        case RankingTierSection::Unranked: return {};
        case RankingTierSection::Master: return "GrandMasterG";
        case RankingTierSection::Pro: return "ProP";
        case RankingTierSection::SemiPro: return "SemiProS";
        default: return "AmatureA";
    }
}

// The upper bounds belong to their section: 5 is still Master and 6 is Pro, 15 is SemiPro and 16
// is Amateur. Tier 1 has no section of its own and counts as Master.
RankingTierSection RankManager::GetTierSection(int tier) {
    if (tier <= 0) return RankingTierSection::Unranked;
    if (tier <= 5) return RankingTierSection::Master;
    if (tier <= 10) return RankingTierSection::Pro;
    return tier <= 15 ? RankingTierSection::SemiPro : RankingTierSection::Amateur;
}

}  // namespace bowling
