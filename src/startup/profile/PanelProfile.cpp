/*
 * Puts a ProfileFacts on the screen, no matter whose it is. The derived panels gather the facts
 * and call ShowFacts, which writes the plain figures itself and leaves league, equipment and
 * awards to helpers. It may be called repeatedly on an open panel: texts and pictures are
 * overwritten, and the award slots are destroyed and built anew.
 */
#include "startup/profile/PanelProfile.h"

#include "core/DownloadAssetManager.h"
#include "data/AccountInfoManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/rankings/RankManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "rewards/awards/AwardIcon.h"

namespace bowling {

COMPONENT(PanelProfile, UIPopupPanel)

void PanelProfile::ShowFacts(const ProfileFacts& facts) {
    labelName->SetText(facts.name);
    // Hidden where the ID already stands as the name, so that it is not shown twice.
    labelGameID->SetActive(facts.gameID != facts.name);
    labelGameID->SetText(Localisation::Get("PopupMyProfile_GameID", facts.gameID));
    labelLevel->SetText(std::to_string(facts.level));
    spriteExp->SetValue(facts.progress);
    texProfile->texture = facts.picture;
    texFlag->texture    = AccountInfoManager::LoadFlagTexture(facts.country);
    spriteVIP->SetActive(facts.isVIP);
    ShowLeague(facts.league);

    const auto winLine = [](const ProfileFacts::Record& record) {
        return Localisation::Get("PanelPopupMyProfile_Win", record.won, record.played, record.percent);
    };
    const auto percent = [](const ProfileFacts::Record& record) {
        // The cast cuts the fraction off: 66.7 is shown as 66. The line made by winLine gets the
        // uncut value.
        return Localisation::Get("Percent", static_cast<int>(record.percent));
    };
    label1on1Stat->SetText(winLine(facts.oneOnOne));
    labelWinShare->SetText(percent(facts.oneOnOne));
    // The record counts from 0 to 100, the fill from 0 to 1: 75 percent fills 0.75.
    spriteWinShare->fillAmount = facts.oneOnOne.percent / 100;
    labelTotalWinning->SetText(Localisation::Get("Number", facts.totalWinning));
    labelWinStreak->SetText(std::to_string(facts.winStreak));
    // Every card has the same two labels, found by name below it; a record of 3 wins in 5 games
    // gives "3/5" under "won".
    for (const auto& [card, record] : {std::pair(recordTournament, facts.tournament),
                                       {recordTrickShot, facts.trickShot},
                                       {recordPin100, facts.pin100},
                                       {recordQuickFire, facts.quickFire}}) {
        card->FindBelow("percent")->Get<Label>()->SetText(percent(record));
        card->FindBelow("won")->Get<Label>()->SetText(std::to_string(record.won) + "/" + std::to_string(record.played));
    }
    ShowEquipment(facts);
    ShowAwards(facts);
}

void PanelProfile::ShowLeague(int league) {
    // League 0 means none yet and is not looked up. It then shares the path of a missing row: no
    // tier icon, and the text for "no rank".
    const auto row = league != 0 ? RankManager::Instance()->GetMyLeagueInfo(league) : nullptr;
    spriteTier->SetActive(row != nullptr);
    // The row's name completes both the text key and the icon's name, so a new league needs a text
    // and a sprite named to match.
    labelLeague->SetKey(row ? "PanelPopupLeagueRank_Label" + row->strName : "RankT_NoRank");
    if (row) spriteTier->SetSprite("A_LeagueIcon" + row->strName);
}

void PanelProfile::ShowEquipment(const ProfileFacts& facts) {
    using namespace AssetBundleDefine;
    DownloadAssetManager&       packs = *DownloadAssetManager::Instance();
    const EquipmentInfoManager& gear  = *EquipmentInfoManager::Instance();
    // Ball, pin and lane keep the picture they have when no row is found for the ID.
    if (const auto ball = gear.GetBallInfo(facts.ball))
        texBall->texture = packs.GetAsset<Texture>(ball_assetid, BallIconAssetBundleName(ball->assetId));
    if (const auto pin = gear.GetCollectEquipmentInfo(facts.pin))
        texPin->texture = packs.GetAsset<Texture>(pin_assetid, PinIconAssetBundleName(pin->assetId));
    if (const auto lane = gear.GetCollectEquipmentInfo(facts.lane))
        texLane->texture = packs.GetAsset<Texture>(lane_assetid, LaneIconAssetBundleName(lane->assetId));
    // The interior differs from the other three: without a row its picture is hidden. Its row also
    // names the pack itself, while the others build the asset name from the row.
    const auto interior = gear.GetInteriorInfo(facts.interior);
    texInterior->SetActive(interior != nullptr);
    if (interior) texInterior->texture = packs.GetAsset<Texture>(interior->AssetID, stage_subcategory_name);
}

void PanelProfile::ShowAwards(const ProfileFacts& facts) {
    labelAwards->SetText(
        Localisation::Get("PopupMyProfile_Achievement", facts.awards, AchievementInfoManager::Instance()->AchievementCount()));
    // ShowFacts runs again whenever the profile is refreshed, so the earlier slots are removed
    // before the latest awards are copied in.
    for (const Ref<Object>& slot : m_listSlots) slot->Destroy();
    m_listSlots.clear();
    achievementOriginalSlot->SetActive(false);
    for (const auto& award : facts.latestAwards) {
        m_listSlots.emplace_back(achievementOriginalSlot->Copy(achievementUiGrid));
        m_listSlots.back()->SetActive(true);
        m_listSlots.back()->Get<AwardIcon>()->Show(*award);
    }
}

}  // namespace bowling
