// The board of news.
#pragma once

#include "services/native/News.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class ScrollView;
class Sprite;
}  // namespace engine

namespace bowling {

/// A message, large or as a row; it leads where it speaks of.
class NewsCard final : public SceneComponent {
public:
    void Show(const News::Message& message);

    Event<CommonDefine::NoticeMove> chosen;

private:
    void OnLook() { chosen(m_move); }

    CommonDefine::NoticeMove m_move = CommonDefine::NoticeMove::Invalid;
    Ref<Picture>             picture;
    Ref<Sprite>              spriteIcon;
    Ref<Object>              unread;
    Ref<Label>               title, text, date;
    FIELDS(picture, spriteIcon, unread, title, text, OPTIONAL(date))
    OPERATIONS(OnLook)
};

/// The first message is large. Whoever opens it has read all.
class PanelNewsBoard final : public UIPopupPanel {
public:
    /// Shows what is urgent alone.
    void SetUrgentOnly(bool isUrgentOnly) { m_isUrgentOnly = isUrgentOnly; }

    static inline void (*didAppear)() = nullptr, (*didDisappear)() = nullptr;

private:
    void OnIn(bool isFirstCall) override;
    void OnDisabled() override;
    void OnChosen(CommonDefine::NoticeMove move);

    bool                       m_isUrgentOnly = false;
    Ref<NewsCard>              first, row;
    std::vector<Ref<NewsCard>> m_rows;
    Ref<ScrollView>            list;
    FIELDS(first, row, list)
};

}  // namespace bowling
