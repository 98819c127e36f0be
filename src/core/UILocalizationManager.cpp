/*
 * Picks the language at start and switches texts and fonts together. On waking, the component
 * reads the font settings of each language from a tagged text, then takes the saved language or
 * that of the system and passes it through OnLocalize, the same path as a later change. OnLocalize
 * adjusts the fonts, switches the texts, tells the scene objects and saves the choice, in that
 * order, so listeners already find the new state.
 */
#include "core/UILocalizationManager.h"

#include "engine/formats/TagReader.h"
#include "engine/storage/Preferences.h"
#include "engine/templates/Resources.h"
#include "engine/templates/Scenes.h"
#include "engine/text/Font.h"

namespace bowling {

static constexpr const char* SavedLanguage = "Language";

/// The language of a first start. Both written forms of Chinese that machines report have players who cannot read the
/// other, so they begin in English.
static const char* OfSystem() {
    switch (Localisation::OfSystem()) {
        case SystemLanguage::Chinese: return "Chinese";
        case SystemLanguage::French: return "French";
        case SystemLanguage::German: return "German";
        case SystemLanguage::Italian: return "Italian";
        case SystemLanguage::Japanese: return "Japanese";
        case SystemLanguage::Korean: return "Korean";
        case SystemLanguage::Portuguese: return "Portuguese";
        case SystemLanguage::Russian: return "Russian";
        case SystemLanguage::Spanish: return "Spanish";
        case SystemLanguage::Turkish: return "Turkish";
        default: return "English";
    }
}

UILocalizationManager* UILocalizationManager::Instance() {
    if (UILocalizationManager* existing = Existing()) return existing;
    // Adding the component is what brings the settings in, through Wake; a later call finds it
    // through Existing, since Wake registers it.
    return Object::Create("UILocalizationManager")->Add<UILocalizationManager>();
}

void UILocalizationManager::Wake() {
    Register(this);
    Scenes::Keep(*Owner());
    // Has to precede OnLocalize, which looks up the fonts in this list.
    ReadLocalInfo(m_listLocalInfo);
    // The word "default" stands for no choice yet. OnLocalize saves the language it gets, so the
    // system is asked once and later starts use the stored name.
    const std::string saved = Preferences::Get(SavedLanguage, "default");
    OnLocalize(saved == "default" ? OfSystem() : saved);
}

void UILocalizationManager::OnLocalize(std::string_view strLanguage) {
    const std::string language(strLanguage);
    // A font without an entry for this language keeps its present look.
    for (const LocalInfo& info : m_listLocalInfo)
        if (const auto data = info.languages.find(language); data != info.languages.end()) Apply(info.fontName, data->second);
    Localisation::SetLanguage(language);
    const std::vector<Object*> roots(Roots().begin(), Roots().end());  // listeners may make objects
    for (Object* root : roots) root->Send("OnLocalizeEnd", {}, true);
    Preferences::Set(SavedLanguage, language);
}

void UILocalizationManager::ReadLocalInfo(std::vector<LocalInfo>& list) {
    // A missing resource reads as empty text: the list stays empty and no font is touched.
    const std::string text = Resources::ReadText("LocalInfo").value_or("");
    for (TagReader reader(text); reader.Next("localinfo");) {
        LocalInfo& info = list.emplace_back();
        while (reader.NextIn("localinfo")) {
            const std::string_view tag  = reader.Name();
            // The first underscore parts language and setting: "Korean_space_x" gives 6, thus
            // "Korean" and "_space_x". Without an underscore, npos is cut to the length, which
            // marks a tag that belongs to no language.
            const size_t           line = std::min(tag.find('_'), tag.size());
            if (tag == "Font") info.fontName = reader.Text();
            if (line == tag.size()) continue;
            // The first tag of a language makes its entry and later ones fill the same entry;
            // settings that are not named keep their defaults, such as scale 1.
            LocalData&             data = info.languages[std::string(tag.substr(0, line))];
            const std::string_view what = tag.substr(line);
            if (what == "_font")
                data.fontName = reader.Text();
            else if (what == "_space_x")
                ReadValue(reader.Text(), data.spaceX);
            else if (what == "_space_y")
                ReadValue(reader.Text(), data.spaceY);
            else if (what == "_ScaleRev")
                ReadValue(reader.Text(), data.scaleRev);
            else if (what == "_pos_x")
                ReadValue(reader.Text(), data.posX);
            else if (what == "_pos_y")
                ReadValue(reader.Text(), data.posY);
        }
    }
}

void UILocalizationManager::Apply(const std::string& fontName, const LocalData& data) {
    const auto font = Font::Find(fontName);
    if (!font) return;
    // Without its file a font would lose all its letters: the old one stays.
    if (auto file = Resources::Load<FontFile>("fonts/" + data.fontName)) font->SetFile(std::move(file));
    // Fractions are cut towards zero, so spacing and offset are whole numbers: -1.5 becomes -1.
    font->SetSpacing({std::trunc(data.spaceX), std::trunc(data.spaceY)});
    font->SetOffset({std::trunc(data.posX), std::trunc(data.posY)});
    // One factor serves all labels, so the last font found in the list that has this language
    // decides it.
    UILabelScale::ms_scaleFactor = data.scaleRev;
}

COMPONENT(UILocalizationManager, SceneComponent)

}  // namespace bowling
