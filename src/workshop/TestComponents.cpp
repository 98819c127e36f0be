// What developers place in a running scene: `workshop` in a script brings their panel up, res/scenes/Workshop.xml.
#include "core/SceneComponent.h"
#include "engine/draw/Line.h"
#include "engine/templates/Scenes.h"
#include "engine/templates/Template.h"
#include "engine/workshop/Script.h"
#include "net/game/OVNetwork.h"
#include "simulation/paths/Curves.h"

namespace bowling {

/// Begins the running scene anew.
class SceneRestarter final : public SceneComponent {
    void Restart() { Scenes::Reload(); }
    OPERATIONS(Restart)
};
COMPONENT(SceneRestarter, Component)

/// Sends friend requests to players that only a test server knows.
class testFriendManager final : public SceneComponent {
    // Accepting and refusing name the same inviter by both of his ids, while blocking takes the
    // UID alone.
    static constexpr int         InvitedPID = 1, InvitingPID = 220;
    static constexpr const char *InvitingUID = "test-friend", *BlockedUID = "test-foe";

    static OVNetwork& Server() { return *OVNetwork::Instance(); }

    void InviteInGameFriendReq() { Server().InviteInGameFriendReq(InvitedPID); }
    void AcceptInviteInGameFriendReq() { Server().AcceptInviteInGameFriendReq(InvitingUID, InvitingPID); }
    void RefuseInviteInGameFriendReq() { Server().RefuseInviteInGameFriendReq(InvitingUID, InvitingPID); }
    void BlockFriendReq() { Server().BlockFriendReq(BlockedUID); }
    void UnBlockFriendReq() { Server().UnBlockFriendReq(BlockedUID); }
    OPERATIONS(InviteInGameFriendReq, AcceptInviteInGameFriendReq, RefuseInviteInGameFriendReq, BlockFriendReq, UnBlockFriendReq)
};
COMPONENT(testFriendManager, Component)

/// Draws the curve from a place to an object, bent towards its own object.
class CurveGizmo final : public SceneComponent {
    // More pieces make the curve smoother; each costs a line component of its own.
    static constexpr int Pieces = 60;

    // The lines are made once and afterwards only moved, so `Step` must not run before this.
    void Start() override {
        for (Ref<Line>& line : m_lines) line = Owner()->Add<Line>();
    }
    void Step() override {
        // Without an end the lines are hidden rather than left where they were last; they come
        // back once `endPoint` is set.
        for (const Ref<Line>& line : m_lines) line->SetEnabled(endPoint != nullptr);
        if (!endPoint) return;
        // Set again at each step, so the curve follows when either object moves.
        bezier3.Set(vStartPos, _position(), endPoint->Position());
        // The curve is reckoned in the world, but the lines belong to the owner and are placed in
        // its space.
        Vec3 from = Owner()->ToLocal(vStartPos);
        for (int i = 0; i < Pieces; ++i) {
            m_lines[static_cast<size_t>(i)]->from = from;
            // Each piece begins where the last one ended, so there are no gaps. The first ends at
            // 1/60 of the curve, and the last, with i = 59, at 60/60, which is `endPoint` itself.
            m_lines[static_cast<size_t>(i)]->to = from = Owner()->ToLocal(bezier3.GetVec3(static_cast<float>(i + 1) / Pieces));
        }
    }

    // May stay empty in the scene; `vStartPos` is a place in the world.
    Ref<Object>                   endPoint;
    Vec3                          vStartPos;
    Bezier3                       bezier3;
    std::array<Ref<Line>, Pieces> m_lines;
    FIELDS(OPTIONAL(endPoint), vStartPos)
};
COMPONENT(CurveGizmo, Component)

static const ScriptCommand workshop("workshop", [](const std::vector<std::string>&) -> std::string {
    const auto panel = Template::Load("scenes/Workshop");
    // An empty answer means success, and a text is the error. The template itself stays as it is;
    // a copy of it comes up.
    return panel && panel->Copy() ? "" : "there is no panel for developers";
});

}  // namespace bowling
