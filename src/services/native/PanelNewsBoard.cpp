/*
 * Fills the board of news and leads on from a chosen message. When the board comes in, it takes
 * the current messages, puts the first on the large card and the others on rows, which are copied
 * when needed and used again later. Then it marks the news as read and tells the module's
 * callback. A chosen card hands its move to the board, which closes and sends the player to the
 * lobby.
 */
#include "services/native/PanelNewsBoard.h"

#include "core/DesignDataLocalization.h"
#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "engine/draw/Texture.h"
#include "engine/templates/Resources.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "net/game/OVNetwork.h"
#include "startup/lobby/PhaseMainmenu.h"

namespace bowling {

COMPONENT(NewsCard, Component)
COMPONENT(PanelNewsBoard, UIPopupPanel)

static std::string DayOf(DateTime start) {
    // Compares dates, not hours: what began at 23:00 is from yesterday at 01:00.
    const int days = (OVNetwork::Instance()->ServerTime().Date() - start.Date()).Days();
    return days == 0   ? LocalMgr::Get("News_Today")
           : days == 1 ? LocalMgr::Get("News_Yesterday")
                       : LocalMgr::Get("News_DaysAgo", days);
}

/// Fills the frame, and what stands over is cut off.
static Rect Covering(Vec2 art, Vec2 frame) {
    // Gives the part of the texture to show, in fractions of its size and centred. Art of 200 x
    // 100 in a frame of 100 x 100 gives wide 0.5 and high 1, so the rectangle begins at 0.25 and
    // the middle half is seen.
    const float wide = std::min(1.f, frame.x / frame.y * art.y / art.x), high = std::min(1.f, frame.y / frame.x * art.x / art.y);
    return {(1 - wide) / 2, (1 - high) / 2, wide, high};
}

void NewsCard::Show(const News::Message& message) {
    // A slash marks the path of a texture; a name without one is a sprite.
    const bool isSprite = message.picture.find('/') == message.picture.npos;
    spriteIcon->SetActive(isSprite);
    if (isSprite) spriteIcon->SetSprite(message.picture);
    // Cleared for a sprite, as the card may still hold the texture of an earlier message.
    picture->texture = isSprite ? nullptr : Resources::Load<Texture>(message.picture);
    if (picture->texture) picture->uv = Covering(picture->texture->Size(), picture->Size());
    unread->SetActive(message.IsUnread());
    title->SetText(DesignDataLocalization::Instance()->Get(message.title));
    text->SetText(DesignDataLocalization::Instance()->Get(message.text));
    if (date) date->SetText(DayOf(message.start));
    m_move = message.move;
}

void PanelNewsBoard::OnIn(bool) {
    auto messages = News::Current();
    // The wish holds for one opening and is cleared here. Urgent messages are sorted to the front,
    // so keeping one keeps an urgent one if there is any.
    if (std::exchange(m_isUrgentOnly, false)) messages.resize(std::min<size_t>(messages.size(), 1));
    while (m_rows.size() + 1 < messages.size()) m_rows.push_back(row->Owner()->Copy(row->Owner()->Parent())->Get<NewsCard>());
    // Row i shows message i + 1, as message 0 has the large card. With 3 messages, rows 0 and 1
    // are on and any left from a longer list are hidden.
    for (size_t i = 0; i < m_rows.size(); ++i) m_rows[i]->SetActive(i + 1 < messages.size());
    for (size_t i = 0; i < messages.size(); ++i) {
        NewsCard& card = i == 0 ? *first.Get() : *m_rows[i - 1].Get();
        card.Show(messages[i]);
        card.chosen = Bind<&PanelNewsBoard::OnChosen>(this);
    }
    list->ResetPosition();
    // Only after the cards are filled: they ask whether their message is unread, and after this
    // none would be.
    News::Read();
    if (didAppear) didAppear();
}

/// The lobby is entered anew, for only then it leads on.
void PanelNewsBoard::OnChosen(CommonDefine::NoticeMove move) {
    OutNow();
    // Set before the phase changes, so that the move is there when the lobby is entered.
    PhaseMainmenu::SetNoticeMove(move);
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
}

void PanelNewsBoard::OnDisabled() {
    if (didDisappear) didDisappear();
}

}  // namespace bowling
