/*
 * Keeps which question box belongs to which frame, shows it on the player's own throws and settles
 * what was in it. StartGame fills the frames from IDs, PlayFrame shows or hides the box, and
 * PlayQuestionBoxItem reports a pickup, records it and plays its sound. The item table has to be
 * loaded before StartGame, since the IDs are resolved there and not when the frame is played.
 */
#include "modes/obstacles/QuestionBoxManager.h"

#include "core/AudioManager.h"
#include "core/Table.h"
#include "data/AccountManager.h"
#include "modes/obstacles/BowlingQuestionBox.h"
#include "net/game/OVNetwork.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(QuestionBoxManager, Component)

void QuestionBoxInfoManager::Load() {
    using Row = QuestionBoxInfo;
    m_dictQuestionBoxItemInfo =
        ReadTable<Row>(iteminfo_filename, &Row::id,
                       {{"ID", &Row::id}, {"Type", &Row::type}, {"ItemID", &Row::itemId}, {"Amount", &Row::amount}});
}

std::shared_ptr<QuestionBoxInfo> QuestionBoxInfoManager::GetQuestionBoxItemInfo(int id) const {
    return FindRow(m_dictQuestionBoxItemInfo, id);
}

static void Show(const QuestionBoxManager::Box& info) {
    // An empty info stops the box, so one call serves for both showing and hiding.
    if (const auto box = Prefabs().bowlingQuestionBox()) info ? box->Play(info) : box->Stop();
}

void QuestionBoxManager::Wake() {
    Register(this);
    ReadyGame();
}

void QuestionBoxManager::ReadyGame() {
    m_dictFrameQuestionBoxInfo.clear();
    Show(nullptr);
}

void QuestionBoxManager::StartGame(const std::map<uint8_t, int>& dictInfo) {
    ReadyGame();
    // Cleared here and not in ReadyGame, so the items of a game outlast a mere ReadyGame.
    m_listCurrentGamePlayItem.clear();
    for (const auto& [frame, id] : dictInfo) SetFrameInfo(frame, id);
}

void QuestionBoxManager::SetFrameInfo(int frame, int questionBoxId) {
    // An unknown ID stores an empty pointer, and its frame then shows no box.
    m_dictFrameQuestionBoxInfo[frame] = QuestionBoxInfoManager::Instance()->GetQuestionBoxItemInfo(questionBoxId);
}

QuestionBoxManager::Box QuestionBoxManager::GetQuestionBoxInfo(int frame) const {
    return FindRow(m_dictFrameQuestionBoxInfo, frame);
}

void QuestionBoxManager::PlayFrame(int frame, bool isMine) {
    // Needs at least one chip. In all other cases the box of the frame before is taken away.
    Show(isMine && AccountManager::Instance()->Chip > 0 ? GetQuestionBoxInfo(frame) : nullptr);
}

void QuestionBoxManager::PlayQuestionBoxItem(const Box& info) {
    using Type = CommonDefine::QuestionBoxType;
    // The report and the list come before the test for the box, so a pickup counts even without
    // one on the screen. info must not be empty.
    OVNetwork::Instance()->NotifyPickupQuestionBox(info->id);
    m_listCurrentGamePlayItem.push_back(info);
    // The tilt turns at once; its sound follows a second later.
    if (info->type == Type::TiltReverse) BowlingPlayerManager::Instance()->CurrentPlayer()->TiltReverse();
    const auto box = Prefabs().bowlingQuestionBox();
    if (!box) return;
    switch (info->type) {
        case Type::Chip: Run(PlayLater(box->chipAudioClip)); break;
        case Type::Ticket: Run(PlayLater(box->ticketAudioClip)); break;
        case Type::InGameItem: Run(PlayLater(box->ingameItemAudioClip)); break;
        case Type::TiltReverse: Run(PlayLater(box->tiltReverseAudioClip)); break;
        default: break;
    }
}

// The sound is taken by value, so the routine keeps it alive through the wait even if the box is
// gone by then.
Routine QuestionBoxManager::PlayLater(std::shared_ptr<Sound> sound) {
    co_await Seconds(1);
    AudioManager::Instance()->PlayAudioClip(sound, AudioType::Effect);
}

}  // namespace bowling
