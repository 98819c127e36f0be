// Shows players in a browser where the game can be had for their phone, on several pages.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class ScrollView;
}

namespace bowling {

class PanelPopupWebDownload final : public UIPopupPanel {
public:
    /// Where it opens next time.
    void SetPage(int nPage) { m_nPage = nPage; }

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override { m_nPage = 0; }
    void Show(int page, bool isInstant);
    void OnDragFinished();
    void OnGoogleStore();
    void OnAppleStore();

    Ref<ScrollView>          m_UIDraggablePanel;
    std::vector<Ref<Object>> goIndex;  // the mark of each page
    float                    pageWidth = 460;
    int                      m_nPage   = 0;

    FIELDS(m_UIDraggablePanel, goIndex, pageWidth)
    OPERATIONS(OnDragFinished, OnGoogleStore, OnAppleStore)
};

}  // namespace bowling
