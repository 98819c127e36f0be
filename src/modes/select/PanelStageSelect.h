// Where a match begins: the halls for one on one, the trick shots, and quick fire.
#pragma once

#include "core/CommonDefine.h"
#include "modes/select/Carousel.h"
#include "modes/stages/StageInfoManager.h"

namespace bowling {

/// What the three differ in.
struct StageCarouselRules {
    std::vector<CommonDefine::StageType> types;
    CommonDefine::Phase                  next;
};

class StageCarousel : public Carousel {
public:
    /// A card was chosen: the match begins with the next frame.
    void OnStageSelect(const std::shared_ptr<StageInfo>& stage);

protected:
    virtual StageCarouselRules Rules() const = 0;
    virtual bool               IsListed(const StageInfo&) const { return true; }

    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void MakeStageInfo();

private:
    void StageUserCntReq();

    std::shared_ptr<StageInfo> m_selectStageInfo;
    float                      m_nextStageUserCntReqTime = 0;
    std::string                m_lastLangage;
};

/// Beginners find one card, whose match teaches them.
class PanelStageSelect final : public StageCarousel {
    StageCarouselRules Rules() const override;
    void               OnIn(bool isFirstCall) override;

    Ref<Object> panelMainMenuTutorial;
    bool        m_bIsTutorial = false;
    FIELDS(panelMainMenuTutorial)
};

class PanelTrickShotStageSelect final : public StageCarousel {
    StageCarouselRules Rules() const override;
    bool               IsListed(const StageInfo& stage) const override;
};

class PanelQuickFireStageSelect final : public StageCarousel {
    StageCarouselRules Rules() const override;
};

}  // namespace bowling
