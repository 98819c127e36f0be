// A field to write in.
#pragma once

#include "engine/widgets/Caption.h"
#include "engine/widgets/Widget.h"

namespace engine {

/// One line of text from the keyboard; a long one is seen from its end while somebody writes, else from its beginning. A
/// touch gives it the focus, a touch elsewhere takes it away.
class TextInput : public Widget {
public:
    const std::string& Text() const { return caption.words.text; }
    /// Keeps to the limits below.
    void SetText(std::string_view text);
    bool HasFocus() const { return InFocus() == this; }
    /// What is being composed stays in the field that loses it.
    void SetFocus(bool focus);
    /// The foot of the caret as it was drawn last, in the field's own coordinates.
    Vec2 Caret() const { return caret; }

    Event<> submit, change;  ///< submit: the enter key
    int     maxLength  = 0;  ///< characters; 0: no limit
    bool    digitsOnly = false;
    Words   hint;  ///< shown while it is empty
    Color   textColor, hintColor;
    Caption caption;

    bool TakesTouches() const override { return touch; }

    static TextInput* InFocus();
    /// What the keyboard says to the field in focus.
    static void Type(std::string_view text);
    /// What is being put together from several keys, as in Korean, Japanese and Chinese; Type ends it.
    static void Compose(std::string_view text);
    static bool IsComposing() { return InFocus() && !InFocus()->composing.empty(); }
    static void Erase();
    static void Enter();

protected:
    void Draw(Canvas& canvas) override;
    void OnClick() override { SetFocus(true); }
    void OnDisabled() override;

private:
    void Edit(std::string_view text);

    std::string composing;
    double      editedAt = 0;  ///< real time; the caret blinks from then on
    Vec2        caret;

    friend struct FieldAccess;
    template <class List>
    void DescribeFields(List& list) {
        list.Add(this, "submit, change, maxLength, digitsOnly, hint, textColor, hintColor", submit, change, maxLength, digitsOnly,
                 hint, textColor, hintColor);
        caption.Describe(list, this);
    }
};

}  // namespace engine
