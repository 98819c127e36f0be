/*
 * Lets players exchange ready-made phrases, which travel as keys and become text on the screen
 * that shows them. The button of a PlayerChat opens the PanelChatSelect list, where the chosen
 * slot sends its object name, which is the key, through OVNetwork. Incoming messages reach
 * NotifySendChat of each enabled PlayerChat, and the one with the sender's PID shows the phrase in
 * its bubble. While the list is open the button takes no touch; the list's closing delegate gives
 * it back.
 */
#include "match/chat/PanelChat.h"

#include "core/AudioManager.h"
#include "core/TimeHelper.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "net/game/OVNetwork.h"
#include "simulation/BowlingDefine.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelChat, Component)
COMPONENT(PanelChatSelect, Component)
COMPONENT(PlayerChat, Component)

static constexpr std::string_view Prefix = "Game_Chat_";

bool IsChatKey(std::string_view key) {
    if (key == "Game_Chat_NoMoney") return true;
    if (!key.starts_with(Prefix)) return false;
    key.remove_prefix(Prefix.size());
    int number              = -1;
    const auto [end, fault] = std::from_chars(key.data(), key.data() + key.size(), number);
    // Only the plain form of a number in range passes. "Game_Chat_03" parses to 3 but differs from
    // "3", and in "Game_Chat_3x" parsing stops before the end of the text.
    return fault == std::errc() && end == key.data() + key.size() && number >= 0 && number < BowlingDefine::networkChatCount &&
           key == std::to_string(number);
}

// ---- the bubble ----------------------------------------------------------------------------------------------------

void PanelChat::Play(const std::string& key, float durationTime) {
    SetActive(true);
    labelChat->SetKey(key);
    // A phrase that replaces another one moves the stop time, so it stays for its own full
    // duration.
    m_stopTime = TimeHelper::time() + durationTime;
    AudioManager::Instance()->PlayAudioClip(audioClip, AudioType::Effect);
}
void PanelChat::Step() {
    if (TimeHelper::time() > m_stopTime) Stop();
}

// ---- the list ------------------------------------------------------------------------------------------------------

/// The back key closes the list, and not the match below it.
void PanelChatSelect::HearBack() {
    // TakeBack() stands last so that the key is consumed only when this list really closes;
    // otherwise it is left for others.
    if (shown && shown->_activeInHierarchy() && UIPopupPanelManager::CurrentLevel() == 0 && Input::TakeBack()) shown->Stop();
}

void PanelChatSelect::Play(const Action<>& closed) {
    constexpr int     OverBanners = 10;
    // The static initialiser adds the listener once, at the first opening of any list; `shown`
    // then tells it which list is meant.
    static const bool hasTurn     = (AtStage(Stage::Touches, HearBack), true);  // before any screen has its own
    (void)hasTurn;
    shown           = this;
    m_closeDelegate = closed;
    SetActive(true);
    // Panels inside the list get consecutive depths: above a panel of depth 20 they become 30, 31,
    // 32.
    int depth = Owner()->GetAbove<Panel>()->Depth() + OverBanners;
    for (Panel* layer : Owner()->GetAllBelow<Panel>()) layer->SetDepth(depth++);
    MakeSlots();
}

void PanelChatSelect::MakeSlots() {
    // std::exchange returns the former language while storing the current one, so slots are
    // rebuilt only after a change.
    if (std::exchange(m_lastLangage, Localisation::Language()) == Localisation::Language()) return;
    for (const Ref<Object>& slot : m_listSlot) slot->Destroy();
    m_listSlot.clear();
    originalSlot->SetActive(false);
    for (int number = 0; number < BowlingDefine::networkChatCount; ++number) {
        // Slots keep their phrase number in the name, so leaving some out does not shift the keys
        // of the others.
        const auto& kept = BowlingDefine::gameresult_chat_msg_numbers;
        if (isPhaseGameResult && std::find(kept.begin(), kept.end(), number) == kept.end()) continue;
        Object* const slot = originalSlot->Copy(uiGrid);
        slot->SetName(std::string(Prefix) + std::to_string(number));
        slot->SetActive(true);
        slot->Get<Button>()->SetKey(slot->Name());
        slot->Get<Button>()->click += Bind<&PanelChatSelect::OnSlot>(this);
        m_listSlot.emplace_back(slot);
    }
}

void PanelChatSelect::OnSlot(Object* slot) {
    OVNetwork::Instance()->SendChat(slot->Name());
    Stop();
}
void PanelChatSelect::Stop() {
    SetActive(false);
    // The delegate is taken out before it runs, so it is not carried over into the next opening.
    std::exchange(m_closeDelegate, nullptr)();
}

// ---- a player's corner ---------------------------------------------------------------------------------------------

void PlayerChat::SetPlayer(int pid) {
    m_pid = pid;
    panelChat->Stop();
}
void PlayerChat::Say(const std::string& key, float durationTime) { panelChat->Play(key, durationTime); }

void PlayerChat::OnEnabled() {
    OVNetwork::Instance()->AddNotifySendChatDelegate(Bind<&PlayerChat::NotifySendChat>(this));
    Stop();  // its screen may have gone while the list was open
}
void PlayerChat::OnDisabled() {
    // Existing() can be null when the network object has gone first; then there is nothing to sign
    // off from.
    if (OVNetwork* server = OVNetwork::Existing()) server->DeleteNotifySendChatDelegate(Bind<&PlayerChat::NotifySendChat>(this));
}

void PlayerChat::NotifySendChat(int nUserPID, const std::string& strMessage) {
    // The key is checked here and not in Say, which also serves the screen's own notes.
    if (nUserPID == m_pid && IsChatKey(strMessage)) Say(strMessage, BowlingDefine::defaultChatTime);
}

void PlayerChat::SetActiveChat(bool isOn) {
    // A corner with a button needs a list too: panelChatSelect is used unchecked from here on, and
    // in OnChat.
    if (!btnChat) return;
    btnChat->SetActive(isOn);
    if (!isOn && panelChatSelect->_activeSelf()) panelChatSelect->Stop();
}
void PlayerChat::Stop() {
    // Goes through the list's own Stop(), as that calls CloseChatSelect; merely hiding the list
    // would leave the button without touch.
    if (panelChatSelect && panelChatSelect->_activeSelf()) panelChatSelect->Stop();
    panelChat->Stop();
}

void PlayerChat::OnChat() {
    btnChat->touch = false;
    panelChatSelect->Play(Bind<&PlayerChat::CloseChatSelect>(this));
}
void PlayerChat::CloseChatSelect() { btnChat->touch = true; }

}  // namespace bowling
