#pragma once

#include "net/web/WWWObject.h"

namespace bowling {

/// Finished downloads by their keys, small and capital letters alike.
class WWWMemory {
public:
    using Download = std::shared_ptr<WWWObject>;

    /// False if there is no key, or already something under it.
    bool AddWWWObject(const Download& download) {
        return !download->privateKey.empty() && m_dict.emplace(Lower(download->privateKey), download).second;
    }
    bool     IsExistPrivateKey(const std::string& privateKey) const { return m_dict.contains(Lower(privateKey)); }
    Download GetWWWObjectWithPrivateKey(const std::string& privateKey) const {
        const auto found = m_dict.find(Lower(privateKey));
        return found == m_dict.end() ? nullptr : found->second;
    }
    /// False if there is none, or its transfer still runs.
    bool DeleteWWWObject(const std::string& privateKey) {
        const auto found = m_dict.find(Lower(privateKey));
        if (found == m_dict.end() || !Release(*found->second)) return false;
        m_dict.erase(found);
        return true;
    }
    void ClearWWW() {
        std::erase_if(m_dict, [](const auto& entry) { return Release(*entry.second); });
    }

private:
    static bool Release(WWWObject& download) {
        if (download.www && !download.www->IsDone()) return false;
        download.www.reset();
        return true;
    }
    static std::string Lower(std::string key) {
        for (char& c : key)
            if (c >= 'A' && c <= 'Z') c = static_cast<char>(c + 'a' - 'A');
        return key;
    }

    std::map<std::string, Download> m_dict;
};

}  // namespace bowling
