/*
 * Sets the label, icon or flag for a kind of ranking. Four kinds have a fixed word and picture;
 * any other is taken as a league and looked up by its number, and only there can the answer be
 * false.
 */
#include "rewards/rankings/RankingMark.h"

#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

bool ShowRankingMark(RankingType type, int league, Label* label, Sprite* sprite, Picture* flag) {
    const bool isCountry = type == RankingType::Country;
    flag->SetActive(isCountry);
    sprite->SetActive(!isCountry);
    // A league that was not found leaves the sprite grey, so this must be undone before the early
    // returns.
    sprite->grey = false;
    if (isCountry) flag->texture = AccountInfoManager::LoadFlagTexture(*AccountManager::Instance()->CountryCode);
    const auto show = [&](const char* picture, const char* word) {
        sprite->SetSprite(picture);
        label->SetKey(word);
        return true;
    };
    switch (type) {
        case RankingType::Global: return show("globe", "World");
        case RankingType::Country: return show("globe", "Country");
        case RankingType::Friend: return show("friends", "Friends");
        case RankingType::Tournament: return show("trophy", "Ranking_Cups");
        default: break;
    }
    const auto row = RankManager::Instance()->GetMyLeagueInfo(league);
    // Without a league a grey Bronze icon stands beside the words for no rank.
    sprite->grey   = !row;
    sprite->SetSprite("A_LeagueIcon" + (row ? row->strName : "Bronze"));
    label->SetKey(row ? "PanelPopupLeagueRank_Label" + row->strName : "RankT_NoRank");
    return row != nullptr;
}

}  // namespace bowling
