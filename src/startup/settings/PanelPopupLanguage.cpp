/*
 * Lists the languages of the game and switches to the one accepted. OnIn copies a slot for each
 * language, a tap only remembers the slot's name, and OnAccept makes the change and returns to the
 * main menu in one-on-one mode. ChangeLanguage is shared with the script command, which switches
 * the language without touching mode or phase.
 */
#include "startup/settings/PanelPopupLanguage.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "data/AccountInfoManager.h"
#include "data/awards/AchievementInfoManager.h"
#include "data/rankings/RankManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/Sprite.h"
#include "engine/workshop/Script.h"
#include "modes/stages/StageInfoManager.h"
#include "modes/tournament/TournamentManager.h"
#include "services/ABTestManager.h"

namespace bowling {

COMPONENT(PanelPopupLanguage, UIPopupPanel)

std::string_view FlagOfLanguage(std::string_view language) {
    // Pairs a language with the country code under which its flag is loaded; Portuguese, for
    // instance, takes the flag of "br".
    static constexpr std::pair<std::string_view, std::string_view> Flags[] = {
        {"German", "de"}, {"Russian", "ru"}, {"French", "fr"},  {"Chinese", "cn"},    {"Japanese", "jp"},
        {"Korean", "kr"}, {"Spanish", "es"}, {"Turkish", "tr"}, {"Portuguese", "br"}, {"Italian", "it"},
    };
    for (const auto& [name, flag] : Flags)
        if (name == language) return flag;
    // English has no entry and ends here, as does any language missing from the table.
    return "us";
}

std::string OwnNameOfLanguage(std::string_view language) { return Localisation::Get("Language_" + std::string(language)); }

void PanelPopupLanguage::OnIn(bool isFirstCall) {
    if (isFirstCall) langSelectOriginalSlot->SetActive(false);
    // The choice starts at the language in use, so accepting without a tap applies that one again.
    m_selectedLanguage = Localisation::Language();
    for (const std::string& language : UILocalizationManager::Instance()->GetLanguageList()) {
        Object* const slot = langSelectOriginalSlot->Copy(langSelectUiGrid->Owner());
        // The name is more than a label: OnSlot reads the chosen language back from it.
        slot->SetName(language);
        slot->SetActive(true);
        slot->Get<Toggle>()->SetText(OwnNameOfLanguage(language));
        slot->Get<Toggle>()->SetOn(language == m_selectedLanguage);
        slot->Get<Toggle>()->click += Bind<&PanelPopupLanguage::OnSlot>(this);
        slot->FindBelow("texFlag")->Get<Picture>()->texture = AccountInfoManager::LoadFlagTexture(FlagOfLanguage(language));
        m_listSlots.emplace_back(slot);
    }
    langSelectUiGrid->Reposition();
}
void PanelPopupLanguage::OnOut() {
    // OnIn builds the whole list at every showing, so the slots must go here or they would appear
    // twice the next time.
    for (const Ref<Object>& slot : m_listSlots) slot->Destroy();
    m_listSlots.clear();
}

void PanelPopupLanguage::OnSlot(Object* slot) { m_selectedLanguage = slot->Name(); }

/// Tables keep their texts in the language in which they were read.
static void ChangeLanguage(const std::string& language) {
    // The language has to be switched first, because each Load below reads its texts in the
    // language then in force.
    UILocalizationManager::Instance()->OnLocalize(language);
    AccountInfoManager::Instance()->Load();
    AchievementInfoManager::Instance()->Load();
    RankManager::Instance()->Load();
    StageInfoManager::Instance()->Load();
    TournamentStageInfoManager::Instance()->Load();
    // Stands after the achievements' Load, so that it works on the freshly read table.
    ABTestManager::Instance()->RemoveAchievementByABTest();
}

void PanelPopupLanguage::OnAccept() {
    ChangeLanguage(m_selectedLanguage);
    GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::OneOnOne);
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
}

/// `language German`
static const ScriptCommand command("language", [](const std::vector<std::string>& words) {
    // The first word is the command itself; `language German` passes "German" on.
    ChangeLanguage(words.at(1));
    return std::string();
});

}  // namespace bowling
