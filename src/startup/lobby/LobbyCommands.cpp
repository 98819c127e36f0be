// What scripts can say about the lobby:
//
//     move Shop_PinSpecial     enters it anew, where a notice leads
//     interruptions 2 PanelPopupAttend
//                              reads and closes what comes up by itself, from a result to the calm lobby: never more than so
//                              many things, and these among them
#include "core/PhaseManager.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/workshop/Script.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "ui/UIPopupPanelManager.h"

#include <set>

namespace bowling {

namespace {

std::string Move(const std::vector<std::string>& words) {
    auto move = CommonDefine::NoticeMove::Invalid;
    if (!ReadValue(words.at(1), move)) return "there is no move " + words[1];
    PhaseMainmenu::SetNoticeMove(move);
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
    return {};
}

std::string ReadInterruptions(const std::vector<std::string>& words) {
    constexpr float Calm = 3, Reading = 1.5f, LongestClosing = 10;
    constexpr int   Patience    = 20;
    const auto      isDisturbed = [] {
        const UIPopupPanel* shown = UIPopupPanelManager::CurrentMainPopupPanel();
        return UIPopupPanelManager::CurrentLevel() > 0 && shown && shown->IsStopAnimation() && !shown->OnlyBlocks();
    };
    const size_t          most = std::stoul(words.at(1));
    std::set<std::string> missing(words.begin() + 2, words.end());
    std::string           names;
    size_t                count = 0;
    const auto            phase = [] { return PhaseManager::Instance()->CurrentPhase(); };
    for (int tries = 0; tries < Patience; ++tries) {
        const auto before = phase();
        if (!RunUntil(isDisturbed, Calm)) {
            if (phase() != before) continue;  // he has only just come
            if (phase() == CommonDefine::Phase::Mainmenu) break;
            Input::PressBack();  // the result has no more to say
            continue;
        }
        const Ref<UIPopupPanel> popup = UIPopupPanelManager::CurrentMainPopupPanel();
        names += " " + popup->Name();
        missing.erase(popup->Name());
        ++count;
        RunFor(Reading);
        Input::PressBack();
        if (!RunUntil([&] { return !popup || !popup->IsActive() || popup->IsLeaving(); }, LongestClosing))
            return popup->Name() + " does not close";
    }
    std::printf("held up by%s\n", names.empty() ? " nothing" : names.c_str());
    if (count > most) return std::to_string(count) + " things hold the player up:" + names;
    return missing.empty() ? "" : *missing.begin() + " does not come up";
}

const ScriptCommand commands[] = {{"move", Move}, {"interruptions", ReadInterruptions}};

}  // namespace
}  // namespace bowling
