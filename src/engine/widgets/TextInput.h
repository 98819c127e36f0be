// A field to write in.
#pragma once

#include "engine/widgets/TextBlock.h"
#include "engine/widgets/Widget.h"

namespace engine {

/// One line of text from the keyboard. A touch gives it the focus, a touch elsewhere takes it away.
class TextInput : public Widget {
public:
    const std::string& Text() const { return text; }
    void               SetText(std::string newText);
    bool               HasFocus() const;
    void               SetFocus(bool focus);

    Event<>     submit, change;  ///< submit: the enter key
    int         maxLength  = 0;  ///< characters; 0: no limit
    bool        digitsOnly = false;
    bool        secret     = false;  ///< shows dots
    Words       hint;                ///< shown while it is empty
    Color       textColor, hintColor;
    TextBlock   block;

    bool TakesTouches() const override { return touch; }

    /// What the keyboard says, given to the field in focus.
    static void Type(std::string_view utf8);
    static void Erase();
    static void Submit();

protected:
    void Draw(Canvas& canvas, float opacity) override;
    void OnClick() override;
    void OnDisabled() override;

private:
    std::string text;

    friend struct FieldAccess;
    template <class List>
    void DescribeFields(List& list) {
        list.Add(this, "submit, change, maxLength, digitsOnly, secret, hint, textColor, hintColor", submit, change, maxLength, digitsOnly, secret,
                 hint, textColor, hintColor);
        block.Describe(list, this);
    }
};

}  // namespace engine
