// A friend's challenge, to accept or to decline.
#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace bowling {

class ChallengerPicture;

/// One of the two on the challenge.
class PanelChallengeAcceptPlayer final : public SceneComponent {
public:
    void Play(bool isMe, const std::string& name, const std::string& facebookId, const std::string& countryCode, bool is_vip);

private:
    Ref<ChallengerPicture> texProfile;
    Ref<Picture>           texFlag;
    Ref<Object>            spriteVIP;
    Ref<Label>             labelName;
    FIELDS(texProfile, texFlag, OPTIONAL(spriteVIP), labelName)
};

/// Closes by itself when the challenger withdraws or the time is up.
class PanelChallengeAccept final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnUpdate() override;

    void    Accept();
    void    Decline();
    Routine Join();

    Ref<Label>                      labelWantChallenge, labelPrize, labelEnterChip, labelRules, labelRemainTime;
    Ref<PanelChallengeAcceptPlayer> panelChallengeAcceptPlayerMy, panelChallengeAcceptPlayerFriend;
    AudioManager::Clip              audioClip;
    bool                            m_isMyDecline = false, m_isJoining = false;
    FIELDS(labelWantChallenge, labelPrize, labelEnterChip, labelRules, labelRemainTime, panelChallengeAcceptPlayerMy,
           panelChallengeAcceptPlayerFriend, audioClip)
    OPERATIONS(Accept, Decline)
};

}  // namespace bowling
