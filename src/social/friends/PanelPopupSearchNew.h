// Finds players by their name, or by the nine digits that everybody has.
#pragma once

#include "protocol/FriendRecords.h"
#include "ui/UIPopupPanel.h"
#include "ui/UIScrollSection.h"

namespace engine {
class Button;
class ScrollView;
class TextInput;
}  // namespace engine

namespace bowling {

class PanelPopupSearchNew final : public UIPopupPanel {
public:
    std::string FirstName;  ///< sought as it opens

    /// Nine digits, or at least two characters that are no number.
    static bool CanSearch(std::string_view text);

private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void OnSearch();
    void OnFound(const std::vector<CSearchPlayerInfo>& players);
    void OnPlayer(UIScrollContent& content, Object* slot);
    void GiveUp() { OnFound({}); }

    std::string                    m_prevSearchText;
    std::vector<CSearchPlayerInfo> m_players;
    Ref<TextInput>                 inputSearch;
    Ref<Button>                    btnSearch;
    Ref<Object>                    searchUserOriginalSlot, nowSearchingSlot, noResultSlot, goHelp;
    Ref<ScrollView>                list;
    Ref<UIScrollSection>           searchUseruiGrid;
    FIELDS(inputSearch, btnSearch, searchUserOriginalSlot, nowSearchingSlot, noResultSlot, goHelp, list, searchUseruiGrid)
    OPERATIONS(OnSearch)
};

}  // namespace bowling
