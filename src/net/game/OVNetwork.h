// The game server, as the game calls it.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"
#include "engine/time/WallClock.h"
#include "protocol/Records.h"

#include <span>

namespace bowling {

class OVNetwork final : public SceneComponent, public SceneSingleton<OVNetwork> {
public:
    /// Who used an item, with what outcome, which one, and how many are left.
    using UseItemAck = Action<int, bool, int, int>;
    /// The outcome, who used the skill, and its effect.
    using UseSkillAck = Action<bool, int, int>;
    void AddUseItemAck(const UseItemAck& handler) { m_useItemAck += handler; }
    void AddUseSkillAck(const UseSkillAck& handler) { m_useSkillAck += handler; }

    // ---- in a match
    void StartRound() {}
    void LeaveLane() {}
    void NotifyLeaveTournament(int matchId, bool isSkip) { (void)matchId, (void)isSkip; }
    void UserPingReq(const std::vector<int>& pids) { (void)pids; }
    void UseItem(int itemId, bool isPurchase) { (void)itemId, (void)isPurchase; }
    /// Takes back the last frame: with the item, or with a skill.
    void RollBackFrameReq(bool isSkill) { (void)isSkill; }
    void NotifyPickupQuestionBox(int) {}
    void ChangeActorOption(uint8_t btOptionType, const std::string& strValue) { (void)btOptionType, (void)strValue; }
    /// Refreshes the gift box. The list opens when it arrives, or the popup for sending hearts.
    void GiftBoxInfoReq(bool bOpenGiftBox, bool bPopOpenGiftBox) { (void)bOpenGiftBox, (void)bPopOpenGiftBox; }

    // ---- friends
    void InviteInGameFriendReq(int nFriendPID) { (void)nFriendPID; }
    void AcceptInviteInGameFriendReq(const std::string& friendUID, int nFriendPID) { (void)friendUID, (void)nFriendPID; }
    void RefuseInviteInGameFriendReq(const std::string& friendUID, int nFriendPID) { (void)friendUID, (void)nFriendPID; }
    void BlockFriendReq(const std::string& friendUID) { (void)friendUID; }
    void UnBlockFriendReq(const std::string& friendUID) { (void)friendUID; }

    // ---- the shop, rankings and awards
    DateTime ServerTime() const { return WallClock::Now(); }
    bool     IsLogin() const { return false; }
    void     RefreshActorDataReq(std::span<const CommonDefine::ChangeActorData>) {}
    void     CashShopEventInfoReq(const Action<>& received) { received(); }
    void     RequestRankingList(RankingType, int, int) {}
    void     RequestRankingReward() {}
    void     NotifyAchievement(CommonDefine::AchievementType) {}

private:
    void Wake() override { Register(this); }

    Event<int, bool, int, int> m_useItemAck;
    Event<bool, int, int>      m_useSkillAck;
};

}  // namespace bowling
