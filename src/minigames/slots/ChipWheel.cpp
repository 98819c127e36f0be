// The slot machine's other face: a wheel with the prizes that the reels would pay.
#include "data/AccountManager.h"
#include "minigames/PrizeWheel.h"
#include "minigames/slots/SlotDrum.h"
#include "minigames/wheel/RouletteInfoManager.h"

namespace bowling {

class ChipWheel final : public SlotDrum {
    void OnEnabled() override { m_shown = {}; }
    void PlayLoop() override { wheel->Turn(); }
    /// What was won stays below the pin, until the next spin has other prizes.
    void StopNow() override {
        if (!wheel->IsTurning() && m_shown == SectionNow()) return;
        m_shown = SectionNow();
        wheel->Show(PrizesFrom(0));
    }
    /// The pieces keep their order, and the drawn prize comes below the pin.
    void Stop(int, int prize) override {
        const auto prizes = RouletteInfoManager::Instance()->GetRewardInfos(SectionNow());
        const auto drawn  = std::ranges::find(prizes, prize, &CReward::Value);
        auto       dealt  = PrizesFrom(drawn == prizes.end() ? 0 : static_cast<size_t>(drawn - prizes.begin()));
        dealt[0]          = {RewardType::Chip, 0, prize};
        wheel->Land(dealt);
    }
    bool IsTurning() const override { return wheel->IsTurning(); }

    static eRouletteType SectionNow() {
        return AccountManager::Instance()->CanPlayFreeSlotMachine ? eRouletteType::SpinFree : eRouletteType::Spin;
    }
    static PrizeWheel::Prizes PrizesFrom(size_t first) {
        const auto         prizes = RouletteInfoManager::Instance()->GetRewardInfos(SectionNow());
        PrizeWheel::Prizes dealt;
        for (size_t i = 0; i < dealt.size() && !prizes.empty(); ++i) dealt[i] = prizes[(first + i) % prizes.size()];
        return dealt;
    }

    Ref<PrizeWheel>              wheel;
    std::optional<eRouletteType> m_shown;
    FIELDS(wheel)
};
COMPONENT(ChipWheel, SlotDrum)

}  // namespace bowling
