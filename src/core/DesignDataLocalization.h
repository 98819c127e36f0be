// The texts that reference tables name by key: balls, lanes, stages, missions.
#pragma once

#include "core/SceneComponent.h"

#include <map>

namespace bowling {

class DesignDataLocalization : public OVSingleton<DesignDataLocalization> {
public:
    void Load();
    /// In the language of the screens; the key itself if there is no such text.
    std::string Get(std::string_view key) const;
    std::string GetEnglish(std::string_view key) const;

private:
    using Texts = std::map<std::string, std::string, std::less<>>;
    std::string Get(std::string_view language, std::string_view key) const;

    std::map<std::string, Texts, std::less<>> m_dictDataLocalization;  // by language
};

}  // namespace bowling
