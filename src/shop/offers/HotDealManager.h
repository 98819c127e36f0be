// Offers that come up by themselves, where and when they suit the player.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Shop.h"

#include <array>
#include <deque>
#include <map>

namespace bowling {

/// A condition on a number that the game knows. A negative maximum is none.
struct HotDealRange {
    CommonDefine::HotDealCondition condition = CommonDefine::HotDealCondition::Invalid;
    int64_t                        min = 0, max = 0;
    bool                           isRecheck = false;  ///< may hold again in one run of the game
};

struct HotDealInfo {
    int                               id        = 0;
    int                               productId = 0;  ///< of the store; above 999 a ball
    std::array<HotDealRange, 2>       conditions;
    bool                              isOrCheck    = false;  ///< one condition is enough
    float                             probability  = 0;
    int                               dayOfWeek    = -1;  ///< 0 is Sunday; -1 any day
    int                               order        = 0;   ///< only the highest shows
    CommonDefine::HotDealShowLocation location     = CommonDefine::HotDealShowLocation::Invalid;
    int                               dayShowCount = 0;  ///< 0: no limit
    bool                              isDisplay    = false;
    int                               nABTestType  = 0;

    bool IsBall() const { return productId > 999; }
    bool Has(CommonDefine::HotDealCondition condition) const {
        return conditions[0].condition == condition || conditions[1].condition == condition;
    }
};

class HotDealManager final : public SceneComponent, public SceneSingleton<HotDealManager> {
public:
    using Deal     = std::shared_ptr<HotDealInfo>;
    using Location = CommonDefine::HotDealShowLocation;

    void Load();
    void PlayMainmenu() { Play(Location::MainMenu); }
    void PlayStageSelect(int stageId);
    /// Queues what suits the place, if the player bears an offer, and tells how many.
    int Play(Location location);
    /// What the player has just lost: a stage, 0 for one without a number, -1 for nothing.
    void SetLoseStageID(int id) { m_nLoseStageID = id; }
    /// Those that wait suit the phase that ends. Over the next one they would keep a rival waiting.
    void Forget() { m_qShowHotDealInfo.clear(); }
    bool HasSome() const { return !m_qShowHotDealInfo.empty(); }
    void Logout() {
        m_nLoseStageID = -1;
        Forget();  // or they would come up on the title
    }

    /// Opens the popup that sells it: a package with its banner, or what the player is short of.
    static void Offer(int productId, bool isForShortage);

    const std::vector<Deal>& GetlistHotDealInfo() const { return m_listHotDealInfo; }

private:
    void Wake() override { Register(this); }
    void Step() override;

    bool        IsOk(const HotDealInfo& deal) const;
    bool        IsConditionOk(const HotDealInfo& deal, const HotDealRange& range) const;
    static bool IsBuyable(const HotDealInfo& deal);
    static bool OwnsPremiumBall();
    bool        CanRepeat(const HotDealInfo& deal) const;
    bool        IsInDayLimit(const HotDealInfo& deal) const;
    void        LoadShowCounts();
    void        CountShow(int id);

    std::vector<Deal>                          m_listHotDealInfo;
    std::deque<Deal>                           m_qShowHotDealInfo;
    std::map<int, std::array<HotDealRange, 2>> m_dictLastCheckValue;  // of each deal, when it last suited
    std::map<int, int>                         m_dictHotDealDayShowCount;
    int                                        m_lastSaveDayCount = 0;  // the day of the counts
    int                                        m_nLoseStageID = -1, m_curSelectStage = 0;
};

}  // namespace bowling
