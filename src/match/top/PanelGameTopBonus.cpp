/*
 * Shows what a question box held, as an icon and an amount. Play picks both from the info and
 * starts a clip; HideAfter waits for that clip to end and switches the object off. Reversed
 * steering has no such wait and stays until Stop plays its leaving clip.
 */
#include "match/top/PanelGameTopBonus.h"

#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/obstacles/QuestionBoxManager.h"

namespace bowling {

COMPONENT(PanelGameTopBonus, Component)

using Type = CommonDefine::QuestionBoxType;

static const char* IconOf(const QuestionBoxInfo& info) {
    switch (info.type) {
        case Type::Cash: return "cash";
        case Type::Chip: return "chip";
        case Type::Ticket: return "ticket";
        case Type::TiltReverse: return "refresh";
        default: return info.itemId == static_cast<int>(CommonDefine::InGameItem::SizeUp) ? "magnet" : "shield";
    }
}

void PanelGameTopBonus::Play(const QuestionBoxInfo& info) {
    m_type = info.type;
    SetActive(true);
    // Ends a HideAfter still waiting from an earlier box, which would otherwise hide the new one
    // too soon.
    StopAll();
    icon->SetSprite(IconOf(info));
    labelAmount->SetActive(info.type != Type::TiltReverse);
    labelAmount->SetText(LocalMgr::Get("GameTop_Bonus_Amount", info.amount));
    if (info.type == Type::TiltReverse)
        _animation()->Play("Stay");
    else
        Run(HideAfter("Show"));
}

void PanelGameTopBonus::Stop() {
    // Cash, chips, tickets and items pass both branches untouched, since their own HideAfter
    // already takes them away.
    if (m_type == Type::Invalid)
        StopNow();
    else if (m_type == Type::TiltReverse && _activeSelf())
        Run(HideAfter("Leave"));
}

Routine PanelGameTopBonus::HideAfter(const char* clip) {
    _animation()->Play(clip);
    co_await Until([this] { return !_animation()->IsPlaying(); });
    StopNow();
}

}  // namespace bowling
