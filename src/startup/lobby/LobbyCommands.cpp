// What scripts can say about the lobby:
//
//     move Shop_PinSpecial     enters it anew, where a notice leads
#include "core/PhaseManager.h"
#include "engine/workshop/Script.h"
#include "startup/lobby/PhaseMainmenu.h"

namespace bowling {

namespace {

std::string Move(const std::vector<std::string>& words) {
    auto move = CommonDefine::NoticeMove::Invalid;
    if (!ReadValue(words.at(1), move)) return "there is no move " + words[1];
    PhaseMainmenu::SetNoticeMove(move);
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
    return {};
}

const ScriptCommand commands[] = {{"move", Move}};

}  // namespace
}  // namespace bowling
