#pragma once

#include "core/SceneComponent.h"
#include "protocol/RankingRecords.h"

namespace engine {
class Label;
class Picture;
class Sprite;
class Texture;
}  // namespace engine

namespace bowling {

struct FriendInfo;

/// All lists of places show the same record: a place of this week, one of the last, a friend who has none.
CRankingUserData RowOf(const FriendInfo& info);
CRankingUserData RowOf(const CRankingUserHistory& info);
/// The player himself, with what his record says; without one he has no place.
CRankingUserData MyRow(int64_t totalWin = 0, int64_t score = 0, int ranking = 0);

/// Somebody's place, face, name and score, and the way to play against him. Also the plate that shows the player's own place.
class PanelPopupTotalRankingSlot final : public SceneComponent {
public:
    /// The kind of ranking decides what the score counts.
    void Play(const CRankingUserData& info, RankingType type);

    /// A touch on the row; none where it shows no more.
    Action<const CRankingUserData&> onPress;
    /// Before the lobby takes over.
    Action<> onChallenge;

private:
    void SetPlace();
    void OnPicture(bool isThere, std::shared_ptr<Texture> picture);
    void OnPress() { onPress(m_RankInfo); }
    void PlayGameMatch();

    CRankingUserData m_RankInfo;
    bool             isPlate = false;  // "8th" instead of "8", and one colour for all places

    Ref<Picture> texPicture, texFlag;
    Ref<Sprite>  spriteMedal, spriteScore;
    Ref<Label>   labelRankNumber, labelName, labelLevel, labelScore;
    Ref<Object>  btnChallenge;
    FIELDS(isPlate, texPicture, texFlag, spriteScore, labelRankNumber, labelLevel, labelScore, OPTIONAL(spriteMedal),
           OPTIONAL(labelName), OPTIONAL(btnChallenge))
    OPERATIONS(OnPress, PlayGameMatch)
};

}  // namespace bowling
