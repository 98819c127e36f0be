// What the equipment shop and its popup over a match have in common: kinds, tiers and the list below them.
#pragma once

#include "shop/equipment/SlotLook.h"

namespace bowling {

class EquipmentList;

class EquipmentBrowser final : public SceneComponent {
public:
    using Title = CommonDefine::EquipTitleType;
    using Sub   = CommonDefine::EquipSubType;

    /// Shows a page: a list with its tabs, or one of the pages with a face of their own. A view ID from 0 on is scrolled to.
    void TitleClickButton(Title title, Sub sub = Sub::Standard, int viewID = -1);
    /// The next title counts as another one, even if it is the same.
    void  Forget() { m_CurrTitle = Title::Max; }
    Title CurrTitle() const { return m_CurrTitle; }
    Sub   CurrSub() const { return m_CurrSub; }
    int   FirstRow() const;  ///< of its list
    void  ShowTitle(Title title, bool isShown);
    void  HidePages();

    /// Of the titles without a list, called as they are.
    Ref<Object> pages;

private:
    void SubClickButton(Sub sub);
    bool HasTab(Sub tab) const;
    void ShowAllMarks();
    bool IsNews(Title title, Sub sub) const;
    void SawNews(Title title, Sub sub);
    void ShowMarks(Object* button, CommonDefine::BadgeType badge) const;
    void OnClickTitleCategory(Object* go);
    void OnClickSubCategory(Object* go);

    bool IsNewLayout() const { return layout == EquipmentLayout::New; }

    EquipmentLayout    layout = EquipmentLayout::New;
    Ref<Object>        titles;         // called as the members of EquipTitleType
    Ref<Object>        m_SubCategory;  // called as those of EquipSubType
    Ref<EquipmentList> list;

    Title m_CurrTitle = Title::Max;
    Sub   m_CurrSub   = Sub::Max;

    FIELDS(layout, titles, m_SubCategory, list)
    OPERATIONS(OnClickTitleCategory, OnClickSubCategory)
};

}  // namespace bowling
