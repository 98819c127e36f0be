// The note that a friend is there, or was there a moment ago, or wanted to play while the player was away.
#pragma once

#include "social/friends/FriendManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class ChallengerPicture;

/// In the lobby its button leads to a match against him. In a match it says that there can be one afterwards.
class PanelFriendOnline final : public UIPopupPanel {
public:
    enum class AlarmType { Online, Offline_Challenger, Offline_Connecter };

    /// A newer note takes the place of one that is still there. `chip` and `level` are the friend's.
    void Play(const FriendInfo& info, int64_t chip, int level, AlarmType type);
    /// That is told once: mere news do not take its place.
    bool TellsOfChallenge() const { return _activeSelf() && !IsLeaving() && m_type == AlarmType::Offline_Challenger; }

private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void OnName(bool isKnown, const std::string& name);
    void ShowName(const std::string& name);
    void MakeReady() const;
    void AcceptOffline();
    void OnBattle();
    void Close() { Out(); }

    FriendInfo             m_info;
    std::string            m_name;
    AlarmType              m_type       = AlarmType::Online;
    bool                   m_isForLater = false;  // the result of the match that runs will offer one against him
    Ref<ChallengerPicture> texProfile;
    Ref<Label>             labelText;
    Ref<Object>            m_btnBattle;
    FIELDS(texProfile, labelText, m_btnBattle)
    OPERATIONS(OnBattle)
};

}  // namespace bowling
