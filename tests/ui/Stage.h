// The cameras and levels that screens need, without the rest of the game.
#pragma once

#include "GameTest.h"
#include "engine/widgets/Button.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

// Puts both managers on one object and hands them the camera and anchors by name. A test class
// with its own SetUp has to call this one first, or there is no stack to open popups on.
class ScreenTest : public GameTest {
protected:
    void SetUp() override {
        // A half height of 480 makes the view 960 units high.
        Template::Parse(R"(<object name="Stage">
            <camera name="UI2DCamera" layer="GUI" orthographic="yes" halfHeight="480" nearPlane="-1000" farPlane="1000">
              <anchor name="m_tfAnchorCenter" side="center"/> <anchor name="m_tfAnchorTop" side="top"/>
              <anchor name="m_tfAnchorBottom" side="bottom"/>
            </camera>
            <object class="PrefabManager UIPopupPanelManager" m_tfAnchorCenter="m_tfAnchorCenter" m_tfAnchorTop="m_tfAnchorTop"
                    m_tfAnchorBottom="m_tfAnchorBottom" UI2DCamera="UI2DCamera"/></object>)",
                        "stage")
            ->Copy();
        RunFrames(1);
        // Comes last, when the managers and the anchors they refer to exist and have run a frame.
        UIPopupPanelManager::Instance()->Init();
    }
};

}  // namespace bowling
