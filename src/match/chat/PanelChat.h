// What players say to each other during a match: ready-made phrases, each in the language of who reads it.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Sound;
class Widget;
}  // namespace engine

namespace bowling {

/// The phrases that players may send. Whatever else a peer writes is not shown.
bool IsChatKey(std::string_view key);

/// A speech bubble.
class PanelChat final : public SceneComponent {
public:
    void Play(const std::string& key, float durationTime);
    void Stop() { SetActive(false); }

private:
    void Step() override;

    Ref<Label>             labelChat;
    std::shared_ptr<Sound> audioClip;
    float                  m_stopTime = 0;
    FIELDS(labelChat, OPTIONAL(audioClip))
};

/// The list of phrases. Choosing one sends it; it is seen when the server passes it on.
class PanelChatSelect final : public SceneComponent {
public:
    void Play(const Action<>& closed);
    void Stop();

private:
    static void HearBack();
    void        MakeSlots();
    void        OnSlot(Object* slot);

    inline static Ref<PanelChatSelect> shown;  // the last one that was opened

    Ref<Object>              originalSlot, uiGrid;
    bool                     isPhaseGameResult = false;  ///< after a match some phrases make no sense
    std::string              m_lastLangage;
    std::vector<Ref<Object>> m_listSlot;
    Action<>                 m_closeDelegate;
    FIELDS(originalSlot, uiGrid, isPhaseGameResult)
    OPERATIONS(Stop)
};

/// A player's chat beside his strip or card: his bubble, and for the player himself the button that opens the list.
class PlayerChat final : public SceneComponent {
public:
    void SetPlayer(int pid);
    /// A note that the screen itself puts up.
    void Say(const std::string& key, float durationTime);
    void SetActiveChat(bool isOn);
    void Stop();

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void NotifySendChat(int nUserPID, const std::string& strMessage);
    void OnChat();
    void CloseChatSelect();

    Ref<Widget>          btnChat;
    Ref<PanelChatSelect> panelChatSelect;
    Ref<PanelChat>       panelChat;
    int                  m_pid = 0;
    FIELDS(OPTIONAL(btnChat), OPTIONAL(panelChatSelect), panelChat)
    OPERATIONS(OnChat)
};

}  // namespace bowling
