// Where a match begins: the halls for one on one, the trick shots, and quick fire.
#pragma once

#include "core/CommonDefine.h"
#include "modes/select/Carousel.h"
#include "modes/stages/StageInfoManager.h"

namespace bowling {

class StageCarousel : public Carousel {
public:
    using Types = std::vector<CommonDefine::StageType>;

    /// A card was chosen: the match begins with the next frame.
    void OnStageSelect(const std::shared_ptr<StageInfo>& stage);

protected:
    virtual Types StageTypes() const = 0;
    virtual bool  IsListed(const StageInfo&) const { return true; }

    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void MakeStageInfo();

private:
    void StageUserCntReq();

    bool  m_isChosen                = false;
    float m_nextStageUserCntReqTime = 0;
};

/// Beginners find one card, whose match teaches them.
class PanelStageSelect final : public StageCarousel {
    Types StageTypes() const override;
    void  OnIn(bool isFirstCall) override;

    Ref<Object> panelMainMenuTutorial;
    bool        m_bIsTutorial = false;
    FIELDS(panelMainMenuTutorial)
};

class PanelTrickShotStageSelect final : public StageCarousel {
    Types StageTypes() const override;
    bool  IsListed(const StageInfo& stage) const override;
};

class PanelQuickFireStageSelect final : public StageCarousel {
    Types StageTypes() const override;
};

}  // namespace bowling
