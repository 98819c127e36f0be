// The goal of a game alone is reached.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// Of a challenge it leads back to the map; of an offline game to the next one, or to the title.
class PanelPopupSingleClear final : public UIPopupPanel {
public:
    /// What follows a challenge.
    void SetSingleGameResult(const Action<>& back) { m_back = back; }

private:
    void OnUpdate() override;
    void OnIn(bool isFirstCall) override;
    void OnClose();
    void OnRetry();
    void OnConnect();

    Ref<Object> ObjSingleCenter, ObjSingleCongratulation, ObjOffLineCongratulation, btnRetry, btnConnect, btnClose;
    Ref<Object> m_ObjLeft, m_ObjRight;  // towards the neighbours of the stage
    Ref<Label>  m_LBStageNum, labelScore, labelClearScore;
    Action<>    m_back;

    FIELDS(ObjSingleCenter, ObjSingleCongratulation, ObjOffLineCongratulation, btnRetry, btnConnect, btnClose, m_ObjLeft,
           m_ObjRight, m_LBStageNum, OPTIONAL(labelScore), OPTIONAL(labelClearScore))
    OPERATIONS(OnClose, OnRetry, OnConnect)
};

}  // namespace bowling
