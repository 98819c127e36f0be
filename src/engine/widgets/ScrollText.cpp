#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"

namespace engine {

/// As high as the text in it, up to a limit; a longer one is moved by the finger, and the bar shows how far it is.
///     <scrollText width="460" maxHeight="380"> <scrollView> <label anchor="top" width="430"/> </scrollView>
///       <scrollBar name="bar" anchor="right"/> </scrollText>
class ScrollText final : public Widget {
    Vec2 Size() const override { return {size.x, std::min(TextHeight(), maxHeight)}; }

    void Wake() override { Owner()->GetBelow<ScrollView>(Among::All)->verticalBar = bar; }
    void OnEnabled() override {
        Widget::OnEnabled();
        lastHeight = -1;
    }
    void Step() override {
        const float height = TextHeight();
        if (height == std::exchange(lastHeight, height)) return;
        auto* view    = Owner()->GetBelow<ScrollView>();
        view->canDrag = height > maxHeight;
        bar->SetActive(view->canDrag);
        view->ResetPosition();
    }
    float TextHeight() const {
        const Label* text = Owner()->GetBelow<Label>(Among::All);
        return text ? text->Size().y : 0;
    }

    float          maxHeight = 400;
    Ref<ScrollBar> bar;
    float          lastHeight = -1;

    FIELDS(maxHeight, bar)
};
COMPONENT(ScrollText, Widget)

}  // namespace engine
