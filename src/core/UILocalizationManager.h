// The player's language: chosen at the first start, changed in the options, and the fonts that go with it.
#pragma once

#include "core/SceneComponent.h"
#include "engine/text/Localisation.h"

#include <map>

namespace bowling {

class UILocalizationManager final : public SceneComponent, public SceneSingleton<UILocalizationManager> {
public:
    static UILocalizationManager* Instance();

    /// Texts and fonts change at once, every listening object hears "OnLocalizeEnd", and the next start remembers it.
    void                            OnLocalize(std::string_view strLanguage);
    const std::vector<std::string>& GetLanguageList() const { return Localisation::Languages(); }

    template <class... Values>
    std::string Get(std::string_view strKey, const Values&... args) const {
        return Localisation::Get(strKey, args...);
    }

private:
    /// How a font of the theme looks in one language.
    struct LocalData {
        std::string fontName;  // a file of res/fonts
        float       spaceX = 0, spaceY = 0, scaleRev = 1, posX = 0, posY = 0;
    };
    struct LocalInfo {
        std::string                                   fontName;
        std::map<std::string, LocalData, std::less<>> languages;
    };

    void        Wake() override;
    static void ReadLocalInfo(std::vector<LocalInfo>& list);
    static void Apply(const std::string& fontName, const LocalData& data);

    std::vector<LocalInfo> m_listLocalInfo;
};

/// The shortest way to a text of the screens.
namespace LocalMgr {
using Localisation::Get;
}

/// By how much labels may grow or shrink in the present language.
struct UILabelScale {
    inline static float ms_scaleFactor = 1;
};

}  // namespace bowling
