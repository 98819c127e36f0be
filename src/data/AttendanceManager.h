// The book in which the player gets a stamp a day.
#pragma once

#include "core/Countdown.h"
#include "core/SceneComponent.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"
#include "engine/storage/Preferences.h"
#include "engine/time/WallClock.h"

#include <map>

namespace bowling {

struct AttendacneRewardInfo {
    int                                RewardAttendanceDays = 0;
    CommonDefine::AttendanceRewardType RewardAttendanceType = CommonDefine::AttendanceRewardType::Invalid;
    CommonDefine::InGameItem           itemId               = CommonDefine::InGameItem::None;
    int                                Count                = 0;
};

/// As the web API sent it. The servers pay the rewards.
class AttendanceManager : public OVSingleton<AttendanceManager> {
public:
    using Book = std::map<std::string, std::shared_ptr<AttendacneRewardInfo>>;  ///< by the day's number

    void Set(Book Rewardinfo, int CurrentAttendanceDays, int RemainNextAttendanceTime, int RemainExpireAttendanceTime) {
        m_dicRewardinfo              = std::move(Rewardinfo);
        m_CurrentAttendanceDays      = CurrentAttendanceDays;
        m_RemainNextAttendanceTime   = RemainNextAttendanceTime;
        m_RemainExpireAttendanceTime = RemainExpireAttendanceTime;
        m_next                       = Countdown(RemainNextAttendanceTime);
        m_expiry                     = Countdown(RemainExpireAttendanceTime);
        constexpr double Spare       = 5;  // or it were still yesterday at the server
        AskIn(RemainNextAttendanceTime + Spare);
    }
    std::shared_ptr<AttendacneRewardInfo> GetRewardInfo(const std::string& day) const {
        const auto found = m_dicRewardinfo.find(day);
        return found == m_dicRewardinfo.end() ? nullptr : found->second;
    }
    int GetCurrentDays() const { return m_CurrentAttendanceDays; }  ///< the last one with a stamp
    // Seconds from the sign-in.
    int GetRemainNextAttendanceTime() const { return m_RemainNextAttendanceTime; }  ///< -1: no more stamps
    int GetRemainExpireAttendanceTime() const { return m_RemainExpireAttendanceTime; }
    // The same as dates on the device's clock, which hold however long the game has run.
    bool     HasNextAttendance() const { return m_RemainNextAttendanceTime >= 0; }
    DateTime NextAttendance() const { return WallClock::Now() + m_next.Left(); }
    DateTime ExpireAttendance() const { return WallClock::Now() + m_expiry.Left(); }

    /// Has the next day begun while he plays? Its stamp is there for whoever asks the web API.
    bool IsNextDue() const { return HasNextAttendance() && m_due.IsOver(); }
    void AskIn(double seconds) { m_due = Countdown(seconds); }

    /// Was this stamp shown to that account on this machine? The book comes with every sign-in.
    bool IsShown(int pid) const { return engine::Preferences::Get(ShownKey(pid), 0) == m_CurrentAttendanceDays; }
    void SetShown(int pid) const { engine::Preferences::Set(ShownKey(pid), m_CurrentAttendanceDays); }

private:
    static std::string ShownKey(int pid) { return "PlayerPrefs_AttendanceShown_" + std::to_string(pid); }

    Book      m_dicRewardinfo;
    int       m_CurrentAttendanceDays = 0, m_RemainNextAttendanceTime = -1, m_RemainExpireAttendanceTime = 0;
    Countdown m_next, m_expiry, m_due;
};

}  // namespace bowling
