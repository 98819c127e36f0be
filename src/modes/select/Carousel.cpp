/*
 * Lays out cards in a strip and keeps track of which one is in the middle. A subclass fills the
 * strip through AddCard, then calls Arrange, which picks the wanted cards, spaces them by
 * cellWidth and moves the strip to one of them. Dragging and the arrows both pass through
 * DragStarted and DragFinished, so selection is dropped while the strip moves and set again from
 * its position. OnUpdate derives the size and dimming of the cards from that same position.
 */
#include "modes/select/Carousel.h"

#include "data/AccountManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/math/Random.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"
#include "modes/select/PanelStageSelectArrow.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(CarouselCard, Component)
COMPONENT(Carousel, UIPopupPanel)

void CarouselCard::StandAside(float share) {
    // Halfway between two places the share is 0.5, which gives a scale of 0.94 and a dimming of
    // 0.25.
    const float size = 1 - 0.12f * share;
    card->SetLocalScale({size, size, 1});
    dim->SetActive(share > 0.01f);
    dim->Get<Widget>()->alpha = 0.5f * share;
}

// A locked card keeps the face it shows. The faces are switched at once, and the clip is optional.
void CarouselCard::Turn(bool isToBack) {
    if (IsLocked()) return;
    infoObject->SetActive(isToBack);
    noInfoObject->SetActive(!isToBack);
    if (ClipPlayer* const clips = _animation()) clips->Play("Turn");
}

// Writes the label only when the count changes, so a drawn figure stays put although cards call
// this repeatedly. Counts up to 99 are replaced by a number drawn with the bounds 50 and 100; 100
// and above appear as they are. The initial -1 lets a first count of 0 through.
void CarouselCard::ShowOnline(int count) {
    if (std::exchange(m_userCount, count) != count)
        labelOnlinePlayer->SetText(Localisation::Get("Number", count <= 99 ? Random::Range(50, 100) : count));
}

// ---- cards ---------------------------------------------------------------------------------------------------------

Object* Carousel::AddCard(int order) {
    Object* const copy = originalObject->Copy(uiCenterOnChild->Owner());
    char          name[16];
    // Zero padding makes names sort like numbers: 7 becomes "007" and comes before "012". This
    // holds for orders from 0 to 999.
    std::snprintf(name, sizeof name, "%03d", order);
    copy->SetName(name);
    copy->SetActive(false);
    // Inserts before the first greater name, so cards of equal order stay in the sequence they
    // were added.
    const auto after = std::find_if(m_listStageSlots.begin(), m_listStageSlots.end(),
                                    [&](const Ref<CarouselCard>& one) { return one->Owner()->Name() > copy->Name(); });
    m_listStageSlots.insert(after, copy->Get<CarouselCard>());
    return copy;
}

// Asking also stores the new reader, so a second call answers false. Whoever gets true must
// rebuild the cards then.
bool Carousel::AreCardsOutdated() {
    const std::string reader = AccountManager::Instance()->GameID() + Localisation::Language();
    return std::exchange(m_madeFor, reader) != reader;
}

// Emptying the shown list too makes the next Arrange lay out the new cards from the start.
void Carousel::ClearCards() {
    for (const Ref<CarouselCard>& card : m_listStageSlots) card->Owner()->Destroy();
    m_listStageSlots.clear();
    m_listShowStageSlots.clear();
}

void Carousel::Arrange() {
    std::vector<Ref<CarouselCard>> wanted;
    for (const Ref<CarouselCard>& card : m_listStageSlots) {
        card->SetActive(card->IsWanted());
        if (card->IsWanted()) wanted.push_back(card);
    }
    const bool isSame      = wanted == m_listShowStageSlots;
    m_listShowStageSlots   = std::move(wanted);
    // Resting places are multiples of cellWidth, so -1 matches none of them and OnUpdate styles
    // the cards again.
    m_shownAt              = -1;
    dragablePanel->canDrag = true;
    if (m_listShowStageSlots.empty()) return;
    if (isSame) return MoveToCard(std::max(CentredCard(), 0));
    // With stakes of 100, 500 and 2000 and chips enough for 500, the strip opens at place 1. The
    // first card beyond the player's means ends the search, even if a cheaper one follows.
    size_t opened = 0, place = 0;
    bool   isWithinMeans = true;
    for (const Ref<CarouselCard>& card : m_listShowStageSlots) {
        card->Owner()->SetLocalPosition({cellWidth * static_cast<float>(place), 0, 0});
        isWithinMeans = isWithinMeans && card->IsAffordable();
        if (isWithinMeans && card->Stake() > m_listShowStageSlots[opened]->Stake()) opened = place;
        ++place;
    }
    MoveToCard(static_cast<int>(opened));
}

// Must follow Arrange, whose layout and drag setting it replaces. The next Arrange allows dragging
// again.
void Carousel::ShowOnly(CarouselCard& card) {
    for (const Ref<CarouselCard>& one : m_listStageSlots) one->SetActive(one == &card);
    m_listShowStageSlots = {&card};
    card.Owner()->SetLocalPosition({});
    MoveToCard(0);
    dragablePanel->canDrag = false;
    m_shownAt              = -1;
}

// The index must lie within the shown cards; it isn't checked here.
void Carousel::MoveToCard(int index) {
    dragablePanel->MoveTo({-cellWidth * static_cast<float>(index), 0, 0});
    Select(m_listShowStageSlots[static_cast<size_t>(index)]);
}

// ---- moving --------------------------------------------------------------------------------------------------------

void Carousel::OnIn(bool isFirstCall) {
    // The arrows are shared between carousels, so each one claims them whenever it comes in. The
    // subscriptions below are added once, or a drag would be reported several times.
    if (const auto arrows = Prefabs().panelStageSelectArrow()) arrows->SetClickDelegate(Bind<&Carousel::OnClickLeftRight>(this));
    if (!isFirstCall) return;
    originalObject->SetActive(false);
    dragablePanel->restrictsAfterDrag = false;
    dragablePanel->dragStarted += Bind<&Carousel::DragStarted>(this);
    uiCenterOnChild->finished += Bind<&Carousel::DragFinished>(this);
}

int Carousel::CentredCard() const {
    const float x = dragablePanel->Owner()->LocalPosition().x;
    // With cells of 446 the reach is 224 to either side: at -500 card 1 is only 54 away and is
    // returned. The extra 1 covers the exact midpoint, where the lower index wins. Beyond either
    // end the result is -1.
    for (int i = 0; i < ShownCount(); ++i)
        if (std::abs(x + cellWidth * static_cast<float>(i)) < cellWidth * 0.5f + 1) return i;
    return -1;
}

void Carousel::Move(bool isLeft) {
    const int centred = CentredCard();
    // The inner max keeps the upper bound at 0 or more, as clamp needs when no card is shown.
    const int next    = centred < 0 ? 0 : std::clamp(centred + (isLeft ? -1 : 1), 0, std::max(ShownCount() - 1, 0));
    dragablePanel->SpringTo({-cellWidth * static_cast<float>(next), 0, 0}, 8, Bind<&Carousel::DragFinished>(this));
    DragStarted();
}

void Carousel::DragStarted() {
    // Without this, Select would return early when the strip settles on the same card, and its
    // neighbours would keep taking touches.
    m_currentSelectObject = nullptr;
    for (const Ref<CarouselCard>& card : m_listShowStageSlots) card->SetCurrentStageSlot(true);
}
void Carousel::DragFinished() {
    if (const int centred = CentredCard(); centred >= 0) Select(m_listShowStageSlots[static_cast<size_t>(centred)]);
}

void Carousel::Select(CarouselCard* selected) {
    if (m_currentSelectObject == selected) return;
    m_currentSelectObject = selected;
    for (const Ref<CarouselCard>& card : m_listShowStageSlots) card->SetCurrentStageSlot(card == selected);
}

void Carousel::OnUpdate() {
    const float x = -dragablePanel->Owner()->LocalPosition().x;
    if (std::exchange(m_shownAt, x) == x) return;
    for (int i = 0; i < ShownCount(); ++i)
        m_listShowStageSlots[static_cast<size_t>(i)]->StandAside(std::min(std::abs(x / cellWidth - static_cast<float>(i)), 1.f));
    ShowArrows();
}

// With five cards the left arrow shows beyond 223 and the right one below 1561, so each disappears
// half a cell before its end. A single card gets neither.
void Carousel::ShowArrows() {
    const auto arrows = Prefabs().panelStageSelectArrow();
    if (!arrows) return;
    const float x = -dragablePanel->Owner()->LocalPosition().x;
    arrows->ShowLeft(x > cellWidth * 0.5f);
    arrows->ShowRight(x < cellWidth * (static_cast<float>(ShownCount()) - 1.5f));
}

}  // namespace bowling
