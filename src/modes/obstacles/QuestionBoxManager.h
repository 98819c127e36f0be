// The bonus boxes that float on the lane in some frames: what is in them, where they come, and which were picked.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Modes.h"

#include <map>

namespace engine {
struct Sound;
}

namespace bowling {

struct QuestionBoxInfo {
    int                           id     = 0;
    CommonDefine::QuestionBoxType type   = CommonDefine::QuestionBoxType::Invalid;
    int                           itemId = 0;
    int64_t                       amount = 0;
};

class QuestionBoxInfoManager : public OVSingleton<QuestionBoxInfoManager> {
public:
    static constexpr const char* iteminfo_filename = "New_RefQuestionBoxItem.xts";

    void                             Load();
    std::shared_ptr<QuestionBoxInfo> GetQuestionBoxItemInfo(int id) const;
    const auto&                      Boxes() const { return m_dictQuestionBoxItemInfo; }

private:
    std::map<int, std::shared_ptr<QuestionBoxInfo>> m_dictQuestionBoxItemInfo;
};

/// The server decides which frame has which box and grants what is in it.
class QuestionBoxManager final : public SceneComponent, public SceneSingleton<QuestionBoxManager> {
public:
    using Box = std::shared_ptr<QuestionBoxInfo>;

    void ReadyGame();
    void StartGame(const std::map<uint8_t, int>& dictInfo);
    void SetFrameInfo(int frame, int questionBoxId);
    Box  GetQuestionBoxInfo(int frame) const;
    /// Only the player whose turn it is sees the box, and only with chips.
    void PlayFrame(int frame, bool isMine);
    void PlayQuestionBoxItem(const Box& info);

    /// Picked since the last match began, the newest last.
    const std::vector<Box>& GetCurrentGamePlayQuestionBoxInfos() const { return m_listCurrentGamePlayItem; }
    int                     CurrentGamePlayItemCount() const { return static_cast<int>(m_listCurrentGamePlayItem.size()); }

private:
    void    Wake() override;
    Routine PlayLater(std::shared_ptr<Sound> sound);

    std::map<int, Box> m_dictFrameQuestionBoxInfo;
    std::vector<Box>   m_listCurrentGamePlayItem;
};

}  // namespace bowling
